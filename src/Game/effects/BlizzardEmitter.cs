namespace Ostrel.Game;

/// <summary>Lets copies of a template fall from above its place, wave after wave. The template moves by itself.</summary>
public sealed class BlizzardEmitter : Component
{
    /// <summary>For what never reaches the ground.</summary>
    private const float LongestFall = 10;

    public SceneObject? blizzard_shootTrail;

    /// <summary>Seconds until the first wave, and between two.</summary>
    public float m_startTime = 1, m_time = 1.5f;

    /// <summary>Copies in each wave.</summary>
    public int m_num = 5;

    /// <summary>Half the width of the square over which they begin.</summary>
    public float m_size = 10;

    /// <summary>In the world, on average; they begin so much higher or lower.</summary>
    public float m_height = 20, m_heightSize = 10;

    private readonly List<(SceneObject piece, float begun)> falling = [];

    protected override void OnUpdate()
    {
        takeFallen();
        if (m_startTime > 0)
        {
            m_startTime -= Frame.Delta;
            return;
        }

        m_startTime = m_time;
        for (var i = 0; i < m_num && blizzard_shootTrail != null; i++)
        {
            var start = new Vector3(Object.Position.X + around(m_size), m_height + around(m_heightSize), Object.Position.Z + around(m_size));
            falling.Add((blizzard_shootTrail.Copy(position: start), Frame.Time));
        }
    }

    protected override void OnDisabled()
    {
        falling.ForEach(static fallen => fallen.piece.release());
        falling.Clear();
    }

    private static float around(float most) => most * (Random.Shared.NextSingle() * 2 - 1);

    private void takeFallen()
    {
        for (var i = falling.Count - 1; i >= 0; i--)
        {
            var (piece, begun) = falling[i];
            if (!piece.Alive() || piece.Position.Y < 0 || Frame.Time - begun > LongestFall)
            {
                piece.release();
                falling.RemoveAt(i);
            }
        }
    }
}
