namespace Ostrel;

/// <summary>
/// Rotations in plain float arithmetic, so that placements are equal to the last bit on every machine. Space is
/// left-handed: x right, y up, z forward. Angles are degrees: x is the pitch (positive looks down), y the yaw (90 looks
/// along x), z the roll; about fixed axes the roll comes first, then the pitch, then the yaw.
/// </summary>
public static class Space
{
    /// <summary>An angle that misses a whole number by less than rounding costs was that number.</summary>
    private const double AngleNoise = 0.0005;

    public static Vector3 Rotate(Quaternion rotation, Vector3 vector)
    {
        // v + 2w(u x v) + 2u x (u x v), with u the rotation's axis part.
        var x = 2 * (rotation.Y * vector.Z - rotation.Z * vector.Y);
        var y = 2 * (rotation.Z * vector.X - rotation.X * vector.Z);
        var z = 2 * (rotation.X * vector.Y - rotation.Y * vector.X);
        return new Vector3(
            vector.X + rotation.W * x + (rotation.Y * z - rotation.Z * y),
            vector.Y + rotation.W * y + (rotation.Z * x - rotation.X * z),
            vector.Z + rotation.W * z + (rotation.X * y - rotation.Y * x));
    }

    /// <summary>The rotation that turns by <paramref name="inner"/> first and by <paramref name="outer"/> then.</summary>
    public static Quaternion Combine(Quaternion outer, Quaternion inner) => new(
        outer.W * inner.X + outer.X * inner.W + outer.Y * inner.Z - outer.Z * inner.Y,
        outer.W * inner.Y + outer.Y * inner.W + outer.Z * inner.X - outer.X * inner.Z,
        outer.W * inner.Z + outer.Z * inner.W + outer.X * inner.Y - outer.Y * inner.X,
        outer.W * inner.W - outer.X * inner.X - outer.Y * inner.Y - outer.Z * inner.Z);

    public static Quaternion Inverse(Quaternion rotation) => new(-rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    public static Quaternion Turn(float pitch, float yaw, float roll) =>
        Combine(Turn(Vector3.UnitY, yaw), Combine(Turn(Vector3.UnitX, pitch), Turn(Vector3.UnitZ, roll)));

    public static Quaternion Turn(Vector3 angles) => Turn(angles.X, angles.Y, angles.Z);

    /// <summary>A turn about an axis of length 1.</summary>
    public static Quaternion Turn(Vector3 axis, float degrees)
    {
        var (sine, cosine) = Math.SinCos(degrees * (Math.PI / 360));
        return new Quaternion(axis.X * (float)sine, axis.Y * (float)sine, axis.Z * (float)sine, (float)cosine);
    }

    /// <summary>The rotation without roll that looks along a direction.</summary>
    public static Quaternion LookAlong(Vector3 direction)
    {
        var level = Math.Sqrt((double)direction.X * direction.X + (double)direction.Z * direction.Z);
        return Turn(Degrees(Math.Atan2(-direction.Y, level)), Degrees(Math.Atan2(direction.X, direction.Z)), 0);
    }

    /// <summary>Pitch, yaw and roll, each from 0 to below 360. A whole angle that was set reads back whole.</summary>
    public static Vector3 Angles(Quaternion rotation)
    {
        var forward = Rotate(rotation, Vector3.UnitZ);
        var right = Rotate(rotation, Vector3.UnitX);
        var level = Math.Sqrt((double)forward.X * forward.X + (double)forward.Z * forward.Z);
        var pitch = Degrees(Math.Atan2(-forward.Y, level));

        // Straight up or down yaw and roll turn about the same axis: all of it counts as yaw.
        if (level < 1e-6)
        {
            return new Vector3(pitch, Degrees(Math.Atan2(-right.Z, right.X)), 0);
        }

        var up = Rotate(rotation, Vector3.UnitY);
        return new Vector3(pitch, Degrees(Math.Atan2(forward.X, forward.Z)), Degrees(Math.Atan2(right.Y, up.Y)));
    }

    public static float Dot(Vector3 a, Vector3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    private static float Degrees(double radians)
    {
        var degrees = radians * (180 / Math.PI);
        if (degrees < 0)
        {
            degrees += 360;
        }

        var whole = Math.Round(degrees);
        if (Math.Abs(degrees - whole) < AngleNoise)
        {
            degrees = whole;
        }

        return degrees >= 360 ? 0 : (float)degrees;
    }
}
