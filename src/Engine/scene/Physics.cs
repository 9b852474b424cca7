/*
 * Declares the data that ray queries pass around: rays, bounds, planes and hits are values that
 * can't change once made, while colliders are components whose measures are public fields.
 */
namespace Ostrel.Engine;

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => throw new NotImplementedException();
}

/// <summary>Centre and half size along the world's axes.</summary>
public readonly record struct Bounds(Vector3 Centre, Vector3 Extents)
{
    public Vector3 Min => throw new NotImplementedException();
    public Vector3 Max => throw new NotImplementedException();
    public Vector3 Size => throw new NotImplementedException();
}

public readonly record struct Plane3(Vector3 Normal, Vector3 Point)
{
    /// <summary>The distance is always given: 0 for a parallel ray, negative when the plane lies behind.</summary>
    public bool Hit(Ray ray, out float distance) => throw new NotImplementedException();
}

/// <summary>
/// Two hits are equal only if collider, point and distance all are. A default one has a null
/// collider, despite the type.
/// </summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);

/// <summary>
/// Each shape brings its own Hit, whereas Nearest and All are static and can't be overridden.
/// </summary>
public abstract class Collider : Component
{
    public abstract bool Hit(Ray ray, float longest, out RayHit hit);

    /// <summary>
    /// As a mask with one bit a layer, -1 has all 32 bits set.
    /// </summary>
    public static bool Nearest(Ray ray, float longest, out RayHit hit, int layers = -1) => throw new NotImplementedException();
    public static List<RayHit> All(Ray ray, float longest, int layers = -1) => throw new NotImplementedException();
}

public sealed class BoxCollider : Collider
{
    public Vector3 Centre;
    /// <summary>
    /// Whole edge lengths, unlike the half sizes in Bounds: an edge of 1 here corresponds to an
    /// extent of 0.5 there.
    /// </summary>
    public Vector3 Size = Vector3.One;

    public override bool Hit(Ray ray, float longest, out RayHit hit) => throw new NotImplementedException();
}

public sealed class CapsuleCollider : Collider
{
    public Vector3 Centre;
    public float Radius = 0.5f;
    public float Height = 2;

    public override bool Hit(Ray ray, float longest, out RayHit hit) => throw new NotImplementedException();
}
