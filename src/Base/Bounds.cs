/*
 * Describes a box by its centre and half size, and derives corners and full size from them on each
 * call. Around finds the lowest and highest coordinates of its points, and Between turns that
 * corner pair into centre and extents. With merges two boxes by sending their corners through
 * Around.
 */
namespace Ostrel;

/// <summary>Centre and half size along the world's axes.</summary>
public readonly record struct Bounds(Vector3 Centre, Vector3 Extents)
{
    public Vector3 Min => new(Centre.X - Extents.X, Centre.Y - Extents.Y, Centre.Z - Extents.Z);
    public Vector3 Max => new(Centre.X + Extents.X, Centre.Y + Extents.Y, Centre.Z + Extents.Z);
    public Vector3 Size => new(Extents.X * 2, Extents.Y * 2, Extents.Z * 2);

    /// <summary>
    /// No min coordinate may exceed its max, or that extent turns negative and Contains refuses
    /// every point.
    /// </summary>
    public static Bounds Between(Vector3 min, Vector3 max) => new(
        new Vector3((min.X + max.X) / 2, (min.Y + max.Y) / 2, (min.Z + max.Z) / 2),
        new Vector3((max.X - min.X) / 2, (max.Y - min.Y) / 2, (max.Z - min.Z) / 2));

    /// <summary>The smallest bounds that hold all points.</summary>
    public static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        if (points.Length == 0)
        {
            // A box of size zero at the origin, which With still counts as a point.
            return default;
        }

        var min = points[0];
        var max = points[0];
        foreach (var point in points)
        {
            min = new Vector3(Math.Min(min.X, point.X), Math.Min(min.Y, point.Y), Math.Min(min.Z, point.Z));
            max = new Vector3(Math.Max(max.X, point.X), Math.Max(max.Y, point.Y), Math.Max(max.Z, point.Z));
        }

        return Between(min, max);
    }

    public Bounds With(Bounds other) => Around([Min, Max, other.Min, other.Max]);

    /// <summary>
    /// Points on a face count as inside.
    /// </summary>
    public bool Contains(Vector3 point) =>
        Math.Abs(point.X - Centre.X) <= Extents.X
        && Math.Abs(point.Y - Centre.Y) <= Extents.Y
        && Math.Abs(point.Z - Centre.Z) <= Extents.Z;
}
