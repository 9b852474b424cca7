namespace Ostrel.Game;

/// <summary>Lets the texture of its widget run. The texture must repeat.</summary>
public sealed class UI_NcTextureUvAnimation : Component
{
    /// <summary>Lengths of the texture in a second.</summary>
    public float m_fScrollSpeedX = 1, m_fScrollSpeedY;

    /// <summary>How often the texture stands side by side.</summary>
    public float m_fTilingX = 1, m_fTilingY = 1;
    public float m_fOffsetX, m_fOffsetY;

    /// <summary>The texture's pieces stay as large as they are when the object is scaled.</summary>
    public bool m_bFixedTileSize;

    /// <summary>Without it, it runs once and ends where it began.</summary>
    public bool m_bRepeat = true;

    /// <summary>Removes the object after that.</summary>
    public bool m_bAutoDestruct;

    private TextureImage? m_Mtl;
    private Vector2 m_OriginalScale, m_OriginalTiling, m_RepeatOffset, m_EndOffset;

    /// <summary>Begins anew.</summary>
    public void ResetAnimation()
    {
        Enabled = true;
        m_Mtl = Get<TextureImage>();
        m_RepeatOffset = new Vector2(rest(m_fOffsetX + m_fTilingX), rest(m_fOffsetY + m_fTilingY));
        m_EndOffset = Vector2.One - new Vector2(rest(m_fTilingX), rest(m_fTilingY));
        if (m_Mtl?.Texture == null)
        {
            Enabled = false;
        }
    }

    [NoCaller("for effects whose speed changes")]
    public void SetFixedTileSize(bool bFixedTileSize) => m_bFixedTileSize = bFixedTileSize;

    /// <summary>Makes it so much faster.</summary>
    [NoCaller("for effects whose speed changes")]
    public void OnUpdateEffectSpeed(float fSpeedRate) => (m_fScrollSpeedX, m_fScrollSpeedY) = (m_fScrollSpeedX * fSpeedRate, m_fScrollSpeedY * fSpeedRate);

    /// <summary>Takes the present size for the one that the pieces were made for.</summary>
    public void OnUpdateToolData() =>
        (m_OriginalScale, m_OriginalTiling) = (new Vector2(Object.WorldScale.X, Object.WorldScale.Y), new Vector2(m_fTilingX, m_fTilingY));

    protected override void OnStarted()
    {
        OnUpdateToolData();
        ResetAnimation();
    }

    protected override void OnUpdate()
    {
        if (m_Mtl?.Texture == null)
        {
            return;
        }

        if (m_bFixedTileSize)
        {
            // A window that opens out of nothing may have had no size yet.
            m_fTilingX = m_fScrollSpeedX != 0 && m_OriginalScale.X != 0 ? m_OriginalTiling.X * Object.WorldScale.X / m_OriginalScale.X : m_fTilingX;
            m_fTilingY = m_fScrollSpeedY != 0 && m_OriginalScale.Y != 0 ? m_OriginalTiling.Y * Object.WorldScale.Y / m_OriginalScale.Y : m_fTilingY;
        }

        var step = new Vector2(m_fScrollSpeedX, m_fScrollSpeedY) * Frame.RealDelta;
        (m_fOffsetX, m_fOffsetY) = (m_fOffsetX + step.X, m_fOffsetY + step.Y);
        m_RepeatOffset += step;
        var ended = !m_bRepeat && (isOver(m_RepeatOffset.X) || isOver(m_RepeatOffset.Y));
        if (ended)
        {
            m_fOffsetX = isOver(m_RepeatOffset.X) ? m_EndOffset.X : m_fOffsetX;
            m_fOffsetY = isOver(m_RepeatOffset.Y) ? m_EndOffset.Y : m_fOffsetY;
            Enabled = false;
        }

        m_Mtl.Part = new Vector4(rest(m_fOffsetX), rest(m_fOffsetY), m_fTilingX, m_fTilingY);
        if (ended && m_bAutoDestruct)
        {
            Object.Release();
        }
    }

    private static bool isOver(float share) => share is < 0 or > 1;

    private static float rest(float value) => value - MathF.Floor(value);
}
