namespace Ostrel.Game;

/// <summary>
/// Whose a unit is, seen at a glance: it stands on a base, as toys do, blue for the local player's side, red for the other, and its
/// paint leans to that colour.
/// </summary>
public static class TeamBase
{
    private const int Corners = 18;

    /// <summary>Of the smaller half of the body.</summary>
    private const float Reach = 1.15f;
    private const float Least = 0.5f, Most = 1.35f, Above = 0.07f, Rim = 0.14f;

    private static readonly Mesh blue = build(new Vector4(0.16f, 0.45f, 0.95f, 1)), red = build(new Vector4(0.9f, 0.2f, 0.16f, 1));
    private static readonly Vector4 cool = new(0.84f, 0.94f, 1.08f, 1), warm = new(1.1f, 0.8f, 0.74f, 1);
    private static readonly Material paint = new() { Name = "Base", Shader = "Transparent", Culling = false };
    private static readonly Dictionary<string, Material> paints = [];

    /// <summary>Creeps that go for the other king are, too.</summary>
    public static bool isOurs(Monster monster) => monster.kingPos == KingBattle.Instance.myKingPos;

    /// <summary>Switched off at first.</summary>
    public static Renderer put(SceneObject figure, Monster monster)
    {
        var half = monster.position.boundsExtends;
        var radius = Math.Clamp(Math.Min(half.X, half.Z) * Reach, Least, Most) / figure.WorldScale.Y;
        SceneObject thing = new("Base", figure) { LocalPosition = new Vector3(0, Above, 0), LocalRotation = Quaternion.Identity, LocalScale = new Vector3(radius, 1, radius) };
        var renderer = thing.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.CastsShadow) = (isOurs(monster) ? blue : red, paint, false);
        renderer.Enabled = false;
        return renderer;
    }

    /// <summary>Units of one kind and side share their paint, by whose name they are drawn together.</summary>
    public static void tint(Renderer body, Monster monster)
    {
        var ours = isOurs(monster);
        var name = $"{monster.basicName} {(ours ? "blue" : "red")}";
        if (!paints.TryGetValue(name, out var tinted))
        {
            tinted = body.SharedMaterial?.Copy() ?? new Material();
            tinted.Name = name;
            tinted.Colour *= ours ? cool : warm;
            paints.Add(name, tinted);
        }

        body.SharedMaterial = tinted;
    }

    private static Mesh build(Vector4 colour)
    {
        MeshBuilder disc = new();
        var (rim, inside) = (colour with { W = 0.9f }, colour with { W = 0.35f });
        for (var corner = 0; corner < Corners; corner++)
        {
            Vector3 from = at(corner), to = at(corner + 1);
            disc.Triangle(default, from * (1 - Rim), to * (1 - Rim), inside);
            disc.Quad(from * (1 - Rim), from, to, to * (1 - Rim), rim);
        }

        return disc.Build("Base");
    }

    private static Vector3 at(int corner) => new(MathF.Sin(corner * MathF.Tau / Corners), 0, MathF.Cos(corner * MathF.Tau / Corners));
}
