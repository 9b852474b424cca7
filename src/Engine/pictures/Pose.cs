namespace Ostrel.Engine;

/// <summary>Where a bone stands below its parent.</summary>
public record struct Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale);
