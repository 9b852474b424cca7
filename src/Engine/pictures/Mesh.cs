namespace Ostrel.Engine;

/// <summary>A surface of triangles. Arrays can be replaced one by one; after a change inside an array call <see cref="Changed"/>.</summary>
public sealed class Mesh : Asset
{
    private Vector3[] positions = [];
    private Bounds? bounds;

    public Vector3[] Positions
    {
        get => positions;
        set
        {
            positions = value;
            Changed();
        }
    }

    public Vector3[] Normals = [];
    public Vector2[] TextureCoordinates = [];
    public Vector4[] Colours = [];
    public int[] Triangles = [];
    public Matrix4x4[] BindPoses = [];
    public BoneWeight[] Weights = [];

    /// <summary>Grows with every change, so that whoever keeps a copy knows when to renew it.</summary>
    public int Version { get; private set; }
    public Bounds Bounds => bounds ??= Bounds.Around(positions);

    static Mesh() => Register(BuiltIn);

    public void Changed()
    {
        bounds = null;
        Version++;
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
