namespace Ostrel.Game;

/// <summary>Pieces of ice, or whatever its template shows, fall around a place and burst on the ground.</summary>
public sealed class BlizzardSkillController : SkillController
{
    /// <summary>How many pieces.</summary>
    public int m_num = 5;

    /// <summary>Above the ground, on average; the higher, the wider they fall.</summary>
    public float m_height = 20;

    /// <summary>They start so much higher or lower.</summary>
    public float m_heightSize = 10;

    /// <summary>What shows where a piece lands.</summary>
    public SceneObject BlizzardPrefab;

    private float radius => m_height / 5;

    /// <summary>Only the pieces show; where the caster stands nothing falls.</summary>
    protected override EffectBatcher.HolderType? holderType => null;

    protected override void _onUpdateEvent()
    {
        if (state_ == SkillState.kPlaying)
        {
            for (var i = 0; i < m_num; i++)
            {
                BlizzardMoveable.create(Perfab, startPoint(), Object.Rotation, BlizzardPrefab, Object.Position.Y);
            }

            state_ = SkillState.kDeath;
        }
        else
        {
            releaseComponent(true);
        }
    }

    private Vector3 startPoint()
    {
        var (sine, cosine) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        var away = radius * MathF.Sqrt(Random.Shared.NextSingle());
        return Object.Position + new Vector3(cosine * away, m_height + m_heightSize * (Random.Shared.NextSingle() * 2 - 1), sine * away);
    }
}
