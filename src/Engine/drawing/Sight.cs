/*
 * Tests spheres against six planes taken from a matrix that leads to clip space, so that what lies
 * wholly outside one plane can be left out.
 */
namespace Ostrel.Engine;

/// <summary>What a camera or the sun sees, as six planes.</summary>
internal readonly struct Sight
{
    private readonly Vector4 left, right, bottom, top, near, far;

    internal Sight(in Matrix4x4 matrix)
    {
        // Vectors are rows here, so a column of the matrix, dotted with a point, gives one clip
        // coordinate. Inside means -w < x < w, hence w + x and w - x.
        var x = new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
        var y = new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        var z = new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
        var w = new Vector4(matrix.M14, matrix.M24, matrix.M34, matrix.M44);
        left = Even(w + x);
        right = Even(w - x);
        bottom = Even(w + y);
        top = Even(w - y);
        near = Even(w + z);
        far = Even(w - z);
    }

    /// <summary>
    /// May say yes to a sphere just outside a corner, but not no to one that reaches in.
    /// </summary>
    internal bool Meets(Vector3 centre, float radius)
    {
        var point = new Vector4(centre, 1);
        return Vector4.Dot(left, point) > -radius && Vector4.Dot(right, point) > -radius
            && Vector4.Dot(bottom, point) > -radius && Vector4.Dot(top, point) > -radius
            && Vector4.Dot(near, point) > -radius && Vector4.Dot(far, point) > -radius;
    }

    /// <summary>
    /// With a normal of length 1 the dot product is a distance, comparable with a radius.
    /// </summary>
    private static Vector4 Even(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
