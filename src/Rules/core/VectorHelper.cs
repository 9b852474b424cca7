/*
 * Compares and measures vectors by X and Z, leaving height out, and compares yaws by Y.
 */
namespace Ostrel;

/// <summary>Geometry on the ground plane.</summary>
public static class VectorHelper
{
    /// <summary>
    /// Compares exactly, without a tolerance, so results of different calculations may count as
    /// unequal.
    /// </summary>
    [NoCaller("one of several forms; the others are in use")]
    public static bool compareVector3WithXZ(Vector3 a, Vector3 b) => a.X == b.X && a.Z == b.Z;

    /// <summary>Whether the yaws differ in whole degrees.</summary>
    [NoCaller("one of several forms; the others are in use")]
    public static bool compareEulerAngles(Vector3 a, Vector3 b) => (int)a.Y != (int)b.Y;

    /// <summary>
    /// The sign tells on which side of a b lies: (1, 0) and (0, 1) in X and Z give 1, swapped they
    /// give -1, and parallel vectors give 0.
    /// </summary>
    public static float CrossIgnoreY(Vector3 a, Vector3 b) => a.X * b.Z - a.Z * b.X;
    [NoCaller("one of several forms; the others are in use")]
    public static float CrossIgnoreY2(Vector3 a, Vector3 b) => CrossIgnoreY(a, b);

    /// <summary>
    /// Differences of 3 in X and 4 in Z give 5, whatever the heights.
    /// </summary>
    public static float DistanceIgnoreY(Vector3 a, Vector3 b)
    {
        var x = a.X - b.X;
        var z = a.Z - b.Z;
        return (float)Math.Sqrt(x * x + z * z);
    }
}
