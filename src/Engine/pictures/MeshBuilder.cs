namespace Ostrel.Engine;

/// <summary>Puts a surface together out of flat, coloured pieces and copies of other surfaces.</summary>
public sealed class MeshBuilder
{
    private readonly List<Vector3> positions = new();
    private readonly List<Vector3> normals = new();
    private readonly List<Vector4> colours = new();
    private readonly List<int> triangles = new();

    public bool Empty => positions.Count == 0;

    /// <summary>Corners clockwise as seen from the front.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector4 colour)
    {
        var facing = Vector3.Cross(b - a, c - a);
        if (facing == Vector3.Zero)
        {
            return;
        }

        var normal = Vector3.Normalize(facing);
        foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
        {
            triangles.Add(positions.Count);
            positions.Add(corner);
            normals.Add(normal);
            colours.Add(colour);
        }
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector4 colour)
    {
        Triangle(a, b, c, colour);
        Triangle(a, c, d, colour);
    }

    /// <summary>A copy that stands as the other surface does without any motion.</summary>
    public void Add(Mesh mesh, Vector3 position, float yaw, float scale)
    {
        var turn = Space.Turn(0, yaw, 0);
        foreach (var corner in mesh.Triangles)
        {
            triangles.Add(corner + positions.Count);
        }

        for (var i = 0; i < mesh.Positions.Length; i++)
        {
            positions.Add(position + Space.Rotate(turn, mesh.Positions[i] * scale));
            normals.Add(Space.Rotate(turn, mesh.Normals[i]));
            colours.Add(mesh.Colours.Length > 0 ? mesh.Colours[i] : Vector4.One);
        }
    }

    /// <summary>Begins anew. Surfaces that were built stay as they are.</summary>
    public void Clear()
    {
        positions.Clear();
        normals.Clear();
        colours.Clear();
        triangles.Clear();
    }

    public Mesh Build(string name) => new()
    {
        Name = name,
        Positions = [.. positions],
        Normals = [.. normals],
        Colours = [.. colours],
        Triangles = [.. triangles],
    };
}
