namespace Ostrel.Engine;

/// <summary>
/// One particle as a plain record, in the space of its system. Size and colour are those of its birth: how they change over
/// life follows from the record when it is drawn.
/// </summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>In degrees, in the picture.</summary>
    public float Rotation;
    public float Size;
    public Vector4 Colour;
    public uint Seed;

    /// <summary>Seconds that are left of <see cref="StartLife"/>.</summary>
    public float Remaining;
    public float StartLife;

    /// <summary>From 0 at birth to 1 at the end.</summary>
    public readonly float Age => StartLife > 0 ? Math.Clamp(1 - Remaining / StartLife, 0, 1) : 1;
}
