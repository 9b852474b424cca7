namespace Ostrel.Engine;

/// <summary>A plane through a point.</summary>
public readonly record struct Plane3(Vector3 Normal, Vector3 Point)
{
    /// <summary>The distance is always given: 0 for a parallel ray, negative when the plane lies behind.</summary>
    public bool Hit(Ray ray, out float distance)
    {
        var slope = Space.Dot(Normal, ray.Direction);
        distance = slope == 0 ? 0 : Space.Dot(Normal, Point - ray.Origin) / slope;
        return distance > 0;
    }
}
