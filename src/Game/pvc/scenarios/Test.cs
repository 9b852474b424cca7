namespace Ostrel.Game;

/// <summary>Counts frames, a thousandth each: shows that a scene runs.</summary>
public sealed class Test : Component
{
    public float i;

    protected override void OnUpdate() => i += 0.001f;
}
