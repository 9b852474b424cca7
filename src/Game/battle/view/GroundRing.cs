namespace Ostrel.Game;

/// <summary>A ring on the ground: below who is selected, or as far as somebody strikes.</summary>
public static class GroundRing
{
    private const int Corners = 48;

    /// <summary>The ground isn't even, and lines lie on it.</summary>
    private const float Above = 0.12f;

    private static readonly Material light = new() { Name = "Ring", Shader = "Transparent", Culling = false };

    /// <param name="radius">Its outer edge, in units of the parent.</param>
    /// <param name="inside">How much of the colour fills it.</param>
    public static SceneObject create(string name, SceneObject parent, float radius, float width, Vector4 colour, float inside)
    {
        MeshBuilder ring = new();
        var faint = colour with { W = colour.W * inside };
        var dark = new Vector4(0.08f, 0.06f, 0.05f, colour.W * 0.55f);
        for (var i = 0; i < Corners; i++)
        {
            Vector3 from = onCircle(i), to = onCircle(i + 1);
            band(radius, radius + width * 0.4f, dark);
            band(radius - width, radius, colour);
            if (inside > 0)
            {
                ring.Triangle(default, from * (radius - width), to * (radius - width), faint);
            }

            void band(float inner, float outer, Vector4 tint) => ring.Quad(from * inner, from * outer, to * outer, to * inner, tint);
        }

        SceneObject thing = new(name, parent);
        thing.LocalPosition = new Vector3(0, Above, 0);
        thing.LocalRotation = Quaternion.Identity;
        thing.LocalScale = Vector3.One;
        var renderer = thing.Add<MeshRenderer>();
        renderer.Mesh = ring.Build(name);
        renderer.SharedMaterial = light;
        renderer.CastsShadow = false;
        return thing;
    }

    private static Vector3 onCircle(int corner) => new(MathF.Sin(corner * MathF.Tau / Corners), 0, MathF.Cos(corner * MathF.Tau / Corners));
}
