/*
 * Keeps the four edges of a rectangle, with Top above Bottom as y grows, and widens it over points
 * and other areas. To gather bounds, start from Nothing and keep the result of each With, since an
 * Area itself doesn't change.
 */
namespace Ostrel.Engine;

/// <summary>An upright rectangle.</summary>
public readonly record struct Area(float Left, float Bottom, float Right, float Top)
{
    /// <summary>Holds nothing; adding to it gives what was added.</summary>
    public static readonly Area Nothing = new(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);

    public float Width => Right - Left;
    public float Height => Top - Bottom;
    public Vector2 Middle => new((Left + Right) / 2, (Bottom + Top) / 2);
    /// <summary>
    /// An area without width or height, such as a single point, still counts as something.
    /// </summary>
    public bool IsNothing => Right < Left || Top < Bottom;

    public static Area Around(Vector2 middle, Vector2 size) =>
        new(middle.X - size.X / 2, middle.Y - size.Y / 2, middle.X + size.X / 2, middle.Y + size.Y / 2);

    public bool Contains(Vector2 point) => point.X >= Left && point.X <= Right && point.Y >= Bottom && point.Y <= Top;

    public Area With(Vector2 point) =>
        new(Math.Min(Left, point.X), Math.Min(Bottom, point.Y), Math.Max(Right, point.X), Math.Max(Top, point.Y));

    /// <summary>
    /// A reversed area has to be skipped: (8, 0, 5, 1) would push a Right of 1 out to 5 although it
    /// holds nothing.
    /// </summary>
    public Area With(in Area other) => other.IsNothing
        ? this
        : new(Math.Min(Left, other.Left), Math.Min(Bottom, other.Bottom), Math.Max(Right, other.Right), Math.Max(Top, other.Top));

    /// <summary>A corner, counted around from the lower left.</summary>
    public Vector2 Corner(int index) => index switch
    {
        0 => new(Left, Bottom),
        1 => new(Left, Top),
        2 => new(Right, Top),
        _ => new(Right, Bottom),
    };
}
