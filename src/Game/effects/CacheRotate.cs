namespace Ostrel.Game;

/// <summary>Turns its object steadily around the way it looks.</summary>
public sealed class CacheRotate : Component
{
    /// <summary>Degrees a second.</summary>
    public float speed = 5;

    protected override void OnUpdate() => Object.LocalRotation = Space.Combine(Object.LocalRotation, Space.Turn(0, 0, speed * Frame.Delta));
}
