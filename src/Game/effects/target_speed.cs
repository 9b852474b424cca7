namespace Ostrel.Game;

/// <summary>Moves its object steadily backwards.</summary>
public sealed class target_speed : Component
{
    /// <summary>In each effect step, in world units.</summary>
    public float m_speed = 0.01f;

    protected override void OnUpdate() => Object.Position -= Object.Forward * (m_speed * Frame.EffectSteps);
}
