namespace Ostrel.Game;

/// <summary>Keeps its object at one height, so that a shadow stays on the ground while its owner jumps.</summary>
public sealed class ShadowController : Component
{
    /// <summary>In the world.</summary>
    public float m_Y = 0.5f;

    protected override void OnLateUpdate() => Object.Position = Object.Position with { Y = m_Y };
}
