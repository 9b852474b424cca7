namespace Ostrel.Engine;

/// <summary>A start and a direction of length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => new(
        Origin.X + Direction.X * distance, Origin.Y + Direction.Y * distance, Origin.Z + Direction.Z * distance);
}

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

public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);
