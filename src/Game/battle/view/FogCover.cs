namespace Ostrel.Game;

/// <summary>A bank of clouds over a part of the map, as large as its object's scale says. It opens from its middle, and closes again.</summary>
public sealed class FogCover : Component
{
    public enum Look
    {
        Closed,

        /// <summary>One sees through a gap.</summary>
        Torn,

        /// <summary>Only shreds along its edge are left.</summary>
        Open,
        Gone,
    }

    /// <summary>How far from the middle to the edge the fog goes with each look.</summary>
    private const float Gap = 0.62f, Edge = 0.8f;

    private const float Spacing = 5.6f, PuffRadius = 4.7f, PuffHeight = 3, FadeSeconds = 0.9f;

    /// <summary>The clouds drift a little, back and forth.</summary>
    private const float Drift = 1.6f, DriftSeconds = 19;
    private const int Corners = 8;

    private static readonly Vector4 light = new(0.98f, 0.985f, 1, 1), dark = new(0.66f, 0.77f, 0.91f, 1);
    private static readonly Vector3 sun = Vector3.Normalize(new Vector3(0.45f, 0.7f, -0.55f));

    /// <summary>From its top down, in parts of its size.</summary>
    private static readonly (float radius, float height)[] puff = [(0.5f, 0.87f), (0.87f, 0.5f), (1, -0.05f), (0.78f, -0.6f)];

    private static readonly Material soft = new() { Name = "Fog", Shader = "Unlit" };

    /// <summary>Each goes with a look, and with all that are more open.</summary>
    private readonly List<(Renderer clouds, Look until)> banks = [];
    private SceneObject? clouds;

    /// <summary>So wide no shreds are left along its near edge, where those come in who open it; 0 for no such way.</summary>
    public float Entry;

    /// <summary>What lies under this one, if any, is left to it: one would see nothing when it opens.</summary>
    public FogCover? Beside;

    public Look look { get; private set; }

    public void show(Look wanted)
    {
        if (look == wanted)
        {
            return;
        }

        var before = look;
        look = wanted;
        foreach (var (clouds, until) in banks)
        {
            if (before < until != wanted < until)
            {
                clouds.Enabled = true;
                MeshAlpha.Begin(clouds.Object, FadeSeconds, wanted < until ? 1 : 0);
            }
        }
    }

    protected override void OnStarted()
    {
        if (Window.Current == null)
        {
            return;
        }

        // Its scale is an extent and must not stretch the clouds.
        clouds = new SceneObject("Clouds", Object.Parent) { Position = Object.Position };
        var (width, depth) = (Object.LocalScale.X, Object.LocalScale.Z);
        const float Bank = Spacing * 9;
        for (var x = -width / 2; x < width / 2; x += Bank)
        {
            for (var z = -depth / 2; z < depth / 2; z += Bank)
            {
                gather(x, z, Math.Min(Bank, width / 2 - x), Math.Min(Bank, depth / 2 - z));
            }
        }
    }

    protected override void OnUpdate()
    {
        if (clouds != null)
        {
            clouds.Position = Object.Position + new Vector3(Drift * MathF.Sin(Frame.Time * MathF.Tau / DriftSeconds), 0, 0);
            hideWhatHasFaded();
        }
    }

    protected override void OnEnabled() => clouds?.Active = true;

    protected override void OnDisabled() => clouds?.Active = false;

    private void hideWhatHasFaded()
    {
        foreach (var (clouds, until) in banks)
        {
            if (look >= until && clouds.Enabled && clouds.Material.Colour.W <= 0)
            {
                clouds.Enabled = false;
            }
        }
    }

    private void gather(float west, float south, float width, float depth)
    {
        MeshBuilder[] layers = [new(), new(), new()];
        var (across, along) = ((int)MathF.Ceiling(width / Spacing), (int)MathF.Ceiling(depth / Spacing));
        var (right, ahead) = (new Vector3(width / across / 2, 0, 0), new Vector3(0, 0, depth / along / 2));
        for (var column = 0; column < across; column++)
        {
            for (var row = 0; row < along; row++)
            {
                var random = new Random(((int)west * 31 + column) * 1009 + (int)south * 31 + row);
                var middle = new Vector3(west + (column + 0.5f) * width / across, 0, south + (row + 0.5f) * depth / along);
                if (Beside?.covers(Object.Position + middle) == true)
                {
                    continue;
                }

                var sheet = middle with { Y = -PuffHeight * 0.2f };
                layers[0].Quad(sheet - right - ahead, sheet - right + ahead, sheet + right + ahead, sheet + right - ahead, dark);
                middle += new Vector3(random.NextSingle() - 0.5f, (random.NextSingle() - 0.5f) * 0.5f, random.NextSingle() - 0.5f) * (Spacing * 0.5f);
                var away = outwards(middle) + 0.2f * (random.NextSingle() - 0.5f);
                var isOnEntry = middle.Z < 0 && Math.Abs(middle.X) < Entry / 2;
                addPuff(layers[away < Gap ? 0 : away < Edge || isOnEntry ? 1 : 2], middle, 0.75f + 0.55f * random.NextSingle(), random.NextSingle() * 360);
            }
        }

        for (var layer = 0; layer < layers.Length; layer++)
        {
            if (!layers[layer].Empty)
            {
                var renderer = new SceneObject("Bank", clouds).Add<MeshRenderer>();
                renderer.Mesh = layers[layer].Build("Fog");
                renderer.Mesh.MoveToCard();
                renderer.SharedMaterial = soft;
                renderer.CastsShadow = false;
                banks.Add((renderer, Look.Torn + layer));
            }
        }
    }

    private bool covers(Vector3 point)
    {
        var (away, size) = (point - Object.Position, Object.LocalScale / 2);
        return Math.Abs(away.X) < size.X && Math.Abs(away.Z) < size.Z;
    }

    /// <summary>From 0 in the middle to 1 at the edge; a long bank opens along its whole length.</summary>
    private float outwards(Vector3 point)
    {
        const float Long = 1.6f;
        var (width, depth) = (Object.LocalScale.X / 2, Object.LocalScale.Z / 2);
        var (x, z) = (Math.Abs(point.X) / width, Math.Abs(point.Z) / depth);
        return depth > width * Long ? x : width > depth * Long ? z : MathF.Sqrt(x * x + z * z);
    }

    private static void addPuff(MeshBuilder bank, Vector3 middle, float size, float turn)
    {
        var above = middle + new Vector3(0, PuffHeight * size, 0);
        for (var corner = 0; corner < Corners; corner++)
        {
            face(above, at(0, corner), at(0, corner + 1));
            for (var ring = 1; ring < puff.Length; ring++)
            {
                face(at(ring - 1, corner), at(ring, corner), at(ring, corner + 1));
                face(at(ring - 1, corner), at(ring, corner + 1), at(ring - 1, corner + 1));
            }
        }

        // Softer than daylight makes it, or the clouds would look like rocks.
        void face(Vector3 a, Vector3 b, Vector3 c)
        {
            var facing = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            bank.Triangle(a, b, c, Vector4.Lerp(dark, light, Math.Clamp(0.35f + Vector3.Dot(facing, sun) * 0.75f, 0, 1)));
        }

        Vector3 at(int ring, int corner)
        {
            var (sine, cosine) = MathF.SinCos((corner % Corners / (float)Corners + turn / 360) * MathF.Tau);
            return middle + new Vector3(sine * PuffRadius * puff[ring].radius, PuffHeight * puff[ring].height, cosine * PuffRadius * puff[ring].radius) * size;
        }
    }
}
