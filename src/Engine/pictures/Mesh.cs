namespace Ostrel.Engine;

/// <summary>A surface of triangles. Arrays can be replaced one by one; after a change inside an array call <see cref="Changed"/>.</summary>
public sealed class Mesh : Asset
{
    private Bounds? bounds;

    public Vector3[] Positions { get; set => Replace(ref field, value); } = [];

    /// <summary>Without them surfaces are smooth across vertices that triangles share.</summary>
    public Vector3[] Normals { get; set => Replace(ref field, value); } = [];
    public Vector2[] TextureCoordinates { get; set => Replace(ref field, value); } = [];
    public Vector4[] Colours { get; set => Replace(ref field, value); } = [];

    /// <summary>Three corners each, clockwise as seen from the front.</summary>
    public int[] Triangles { get; set => Replace(ref field, value); } = [];
    public Matrix4x4[] BindPoses { get; set => Replace(ref field, value); } = [];
    public BoneWeight[] Weights { get; set => Replace(ref field, value); } = [];

    internal CardMesh? OnCard { get; set; }

    /// <summary>Grows with every change, so that whoever keeps a copy knows when to renew it.</summary>
    public int Version { get; private set; }
    public Bounds Bounds => bounds ??= Bounds.Around(Positions);

    static Mesh() => Register(BuiltIn);

    public void Changed()
    {
        bounds = null;
        Version++;
    }

    private void Replace<T>(ref T[] array, T[] value)
    {
        array = value;
        Changed();
    }

    /// <summary>A box, or a plane on the ground that faces up, each 1 long and wide; none for other names.</summary>
    private static Mesh? BuiltIn(string name) => name switch
    {
        "box" => Box,
        "plane" => Plane,
        _ => null,
    };

    public static Mesh Plane { get; } = new()
    {
        Name = "plane",
        Positions = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)],
        Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    public static Mesh Box { get; } = MakeBox();

    private static Mesh MakeBox()
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var coordinates = new List<Vector2>();
        var triangles = new List<int>();
        foreach (var turn in new[] { Space.Turn(0, 0, 0), Space.Turn(90, 0, 0), Space.Turn(180, 0, 0), Space.Turn(270, 0, 0), Space.Turn(0, 0, 90), Space.Turn(0, 0, 270) })
        {
            triangles.AddRange(Plane.Triangles.Select(corner => corner + positions.Count).ToArray());
            coordinates.AddRange(Plane.TextureCoordinates);
            foreach (var corner in Plane.Positions)
            {
                positions.Add(Whole(Space.Rotate(turn, corner + new Vector3(0, 0.5f, 0)), 2));
                normals.Add(Whole(Space.Rotate(turn, Vector3.UnitY), 1));
            }
        }
        return new Mesh
        {
            Name = "box",
            Positions = positions.ToArray(),
            Normals = normals.ToArray(),
            TextureCoordinates = coordinates.ToArray(),
            Triangles = triangles.ToArray(),
        };
    }

    /// <summary>Takes the rounding of the turns out again.</summary>
    private static Vector3 Whole(Vector3 vector, float parts) => new(
        MathF.Round(vector.X * parts) / parts, MathF.Round(vector.Y * parts) / parts, MathF.Round(vector.Z * parts) / parts);
}
