/*
 * Shows four particle systems, a jagged line and a comet with a trail side by side. Fire, Sparks,
 * Ring and Smoke each hand their settings to Make, which builds the object, its renderer and its
 * system. The line is laid once and stays as it is, while the comet moves itself in each update
 * and draws its trail behind it.
 */
namespace Ostrel.Stage;

public sealed class Effects : Exhibit
{
    public override string About => "fire, sparks, smoke, a magic ring, lines and trails";
    public override float BestMoment => 2.2f;

    public override void Show()
    {
        Studio.Build(new Vector3(0, 4, -10), 14, 45);
        Fire(new Vector3(-4.5f, 0.1f, 0));
        Sparks(new Vector3(-1.5f, 0.2f, 0));
        Ring(new Vector3(1.5f, 0.1f, 0));
        Smoke(new Vector3(5, 0.1f, 2));

        var line = new SceneObject("Lightning").Add<LineRenderer>();
        line.SharedMaterial = new Material { Shader = "Additive" };
        (line.Widths, line.Colours) = ([0.25f, 0.1f], [new Vector4(0.5f, 0.8f, 1, 1), new Vector4(0.9f, 0.6f, 1, 1)]);
        // Twelve points from x -4.5 to 4.3. Steps of 2.4 radians throw the sine up and down
        // between neighbours, with heights of 3, 3.17 and 2.75 to begin with, so the line looks
        // random but is the same each time.
        for (var i = 0; i < 12; i++)
        {
            line.Points.Add(new Vector3(-4.5f + i * 0.8f, 3 + MathF.Sin(i * 2.4f) * 0.25f, 1));
        }

        new SceneObject("Comet").Add<Comet>();
    }

    /// <summary>
    /// Turning by 270 degrees about X points the object's forward axis straight up, so particles
    /// rise. The settings run last, when object, renderer and system are all there.
    /// </summary>
    private static ParticleSystem Make(Vector3 position, string shader, Action<ParticleSystem> settings)
    {
        var source = new SceneObject("Particles") { Position = position, Angles = new Vector3(270, 0, 0) };
        source.Add<ParticleRenderer>().SharedMaterial = new Material { Shader = shader };
        var system = source.Add<ParticleSystem>();
        settings(system);
        return system;
    }

    private static void Fire(Vector3 position) => Make(position, "Additive", static fire =>
    {
        (fire.Rate, fire.Life, fire.Speed, fire.Size, fire.Radius, fire.Angle, fire.Variety) = (35, 1, 2, 0.45f, 0.35f, 8, 0.4f);
        fire.SizeOverLife = [0.6f, 1, 0.7f, 0.1f];
        // The last colour has no alpha, so a flame fades out instead of vanishing at the end of
        // its life.
        fire.ColourOverLife = [new(1, 0.85f, 0.3f, 0.6f), new(1, 0.45f, 0.1f, 0.5f), new(0.7f, 0.1f, 0.05f, 0)];
    });

    private static void Sparks(Vector3 position)
    {
        var sparks = Make(position, "Additive", static sparks =>
        {
            (sparks.Rate, sparks.Life, sparks.Speed, sparks.Size, sparks.Gravity, sparks.Angle, sparks.Variety) = (80, 1.2f, 6, 0.07f, 1, 30, 0.3f);
            sparks.ColourOverLife = [new(1, 1, 0.7f, 1), new(1, 0.6f, 0.2f, 1), new(1, 0.3f, 0.1f, 0)];
        });
        // Stretch belongs to the renderer, which the settings above don't get, so it is fetched
        // from the same object afterwards.
        sparks.Get<ParticleRenderer>()!.Stretch = 0.04f;
    }

    private static void Ring(Vector3 position) => Make(position, "Additive", static ring =>
    {
        (ring.Shape, ring.Rate, ring.Life, ring.Speed, ring.Size, ring.Radius, ring.Gravity) = (ParticleShape.Ring, 90, 1.4f, 0.15f, 0.22f, 1, -0.15f);
        // Alpha goes 0, 1, 0: the particles fade in as well as out.
        ring.ColourOverLife = [new(0.5f, 0.4f, 1, 0), new(0.6f, 0.5f, 1, 1), new(0.3f, 0.9f, 1, 0)];
    });

    /// <summary>
    /// Drawn with "Transparent", because adding light could only brighten what lies behind, and
    /// grey smoke has to cover it.
    /// </summary>
    private static void Smoke(Vector3 position) => Make(position, "Transparent", static smoke =>
    {
        (smoke.Rate, smoke.Life, smoke.Speed, smoke.Size, smoke.Radius, smoke.Turned, smoke.Spin, smoke.Variety) = (14, 2.5f, 1.6f, 0.8f, 0.2f, 360, 20, 0.3f);
        smoke.SizeOverLife = [0.5f, 1.2f, 1.8f];
        smoke.ColourOverLife = [new(0.35f, 0.33f, 0.32f, 0), new(0.5f, 0.48f, 0.46f, 0.5f), new(0.7f, 0.7f, 0.7f, 0)];
    });

    private sealed class Comet : Component
    {
        protected override void OnCreated()
        {
            var trail = Object.Add<TrailRenderer>();
            trail.SharedMaterial = new Material { Shader = "Transparent" };
            (trail.Life, trail.Widths) = (0.7f, [0.5f, 0.3f, 0]);
            trail.Colours = [new(1, 1, 1, 0.9f), new(1, 0.7f, 0.2f, 0.8f), new(1, 0.2f, 0.1f, 0)];
            // Puts the comet on its path at once, so that the trail doesn't begin with a streak
            // from the origin.
            OnUpdate();
        }

        protected override void OnUpdate()
        {
            // SinCos gives the sine first, hence y before x. The path is an ellipse 3.6 wide and
            // 1.8 high, and a round takes Tau / 4, about 1.57 seconds.
            var (y, x) = MathF.SinCos(Frame.Time * 4);
            Object.Position = new Vector3(2.5f + x * 1.8f, 2.8f + y * 0.9f, 0);
        }
    }
}
