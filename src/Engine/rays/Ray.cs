namespace Ostrel.Engine;

/// <summary>A start and a direction of length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => new(
        Origin.X + Direction.X * distance, Origin.Y + Direction.Y * distance, Origin.Z + Direction.Z * distance);
}
