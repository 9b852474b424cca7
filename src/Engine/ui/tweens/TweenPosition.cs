namespace Ostrel.Engine;

/// <summary>The object's place below its parent.</summary>
public sealed class TweenPosition : Tween
{
    public Vector3 From, To;

    protected override void Show(float share) => Object.LocalPosition = From + (To - From) * share;
}
