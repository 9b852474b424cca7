namespace Ostrel.Engine;

/// <summary>The part of the picture outside of which nothing is drawn, in pixels. Its edges are smooth.</summary>
public readonly record struct ClipArea(float Left, float Bottom, float Right, float Top)
{
    public static readonly ClipArea None = new(-32000, -32000, 32000, 32000);

    public ClipArea Within(in ClipArea other) => new(
        Math.Max(Left, other.Left), Math.Max(Bottom, other.Bottom), Math.Min(Right, other.Right), Math.Min(Top, other.Top));
}
