/*
 * Builds a flat grid mesh under a new object when the component starts, and another with each
 * further call of Create. One helper makes corners, normals, texture coordinates and cells row by
 * row, so that their indices agree. Both lengths must be at least 2, as the texture coordinates
 * divide by the length less one.
 */
namespace Ostrel.Game;

/// <summary>Lays a fine grid below its object when it starts.</summary>
public sealed class CreatePlane : Component
{
    /// <summary>Between two corners.</summary>
    private const float Step = 0.1f;

    /// <summary>Corners in a row, and rows.</summary>
    public int lengthX = 50, lengthY = 50;
    public Material mat;
    public float levelYPosition;

    protected override void OnStarted() => Create();

    public void Create()
    {
        var renderer = new SceneObject("Plane", Object) { LocalPosition = Vector3.Zero }.Add<MeshRenderer>();
        (renderer.SharedMaterial, renderer.CastsShadow) = (mat, false);
        renderer.Mesh = new Mesh
        {
            Name = "Plane",
            Positions = each(lengthX, lengthY, (column, row) => new Vector3(column * Step, levelYPosition, row * Step)),
            Normals = each(lengthX, lengthY, static (_, _) => Vector3.UnitY),
            TextureCoordinates = each(lengthX, lengthY, (column, row) => new Vector2(column / (float)(lengthX - 1), row / (float)(lengthY - 1))),
            Triangles = [.. each(lengthX - 1, lengthY - 1, cell).SelectMany(static corners => corners)],
        };
    }

    private int[] cell(int column, int row)
    {
        // Corners are numbered along the rows: with 50 in a row, cell (0, 0) has near 0 and far
        // 50, giving the triangles 0, 51, 1 and 0, 50, 51.
        var (near, far) = (column + row * lengthX, column + (row + 1) * lengthX);
        return [near, far + 1, near + 1, near, far, far + 1];
    }

    private static T[] each<T>(int columns, int rows, Func<int, int, T> make) =>
        [.. Enumerable.Range(0, rows).SelectMany(row => Enumerable.Range(0, columns).Select(column => make(column, row)))];
}
