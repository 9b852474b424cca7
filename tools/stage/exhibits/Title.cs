namespace Ostrel.Stage;

/// <summary>The scene of "assets/ui/photos/title.jpg", which fills the window while the game starts and lies behind the login: take it at 2520x1080, so that every shape of screen shows the name.</summary>
public sealed class Title : Exhibit
{
    private static readonly Vector4 lane = new(0.83f, 0.70f, 0.50f, 1), ours = new(0.72f, 0.88f, 1.25f, 1), theirs = new(1.25f, 0.74f, 0.66f, 1);

    private readonly Random random = new(7);

    public override string About => "two kings, two armies, one lane: what shows while the game starts";

    public override float BestMoment => 0.35f;

    public override void Show()
    {
        var camera = Studio.Build(new Vector3(0, 2.7f, -15), 0, 36);
        camera.Object.Angles = new Vector3(-4, 0, 0);
        var light = Scenes.Any<Daylight>()!;
        light.Object.Angles = new Vector3(38, 28, 0);
        (light.HazeStart, light.HazeEnd) = (40, 260);

        Studio.Box(new Vector3(0, 0.01f, -2), new Vector3(60, 0.02f, 6), lane).CastsShadow = false;
        Plant();
        RaiseMountains();
        foreach (var (x, y, z, size) in new[] { (-17f, 15.5f, 45f, 2.6f), (13f, 18.5f, 45f, 3.2f), (24f, 13f, 45f, 2.2f), (-27f, 12f, 45f, 2.4f), (-6f, 17.5f, 50f, 1.8f) })
        {
            Stand("camp_cloud", x, z, 0, size, "idle", y);
        }

        Stand("king_blue", -7.3f, 0.6f, 118, 1.15f, "idle");
        Stand("king_red", 7.3f, 0.6f, 242, 1.15f, "idle");
        string[][] armies =
        [
            ["3_duizhang", "3_shaobing", "3_jingyinglieren", "3_yeren", "3_bingmosaman", "3_langqishi"],
            ["4_jumoyongshi", "4_busiwushi", "4_duxingxia", "4_mushi", "4_dawuyi", "4_mengma"],
        ];
        for (var side = 0; side < 2; side++)
        {
            for (var i = 0; i < armies[side].Length; i++)
            {
                var way = side == 0 ? -1 : 1;
                Stand(armies[side][i], way * (0.9f + i * 0.78f), -2.4f + i % 2 * 1.3f, side == 0 ? 85 : 275, 0.82f, i < 2 ? "attack" : "walk", colour: side == 0 ? ours : theirs);
            }
        }

        var logo = new SceneObject("Logo", InterfaceRoot.Main.Object) { LocalPosition = new Vector3(0, 236, 0) }.Add<Image>();
        (logo.Atlas, logo.Picture, logo.Size) = (Atlas.Find("lobby"), "logo_en", new Vector2(760, 241));
    }

    private static void Stand(string model, float x, float z, float yaw, float size, string clip, float y = 0, Vector4? colour = null)
    {
        var figure = (Model.Load(model) ?? throw new FileNotFoundException(model)).Make(model, material: new Material { Colour = colour ?? Vector4.One });
        (figure.Position, figure.Angles, figure.LocalScale) = (new Vector3(x, y, z), new Vector3(0, yaw, 0), new Vector3(size));
        figure.Get<ModelAnimation>()!.Play(clip);
        figure.Get<SkinnedRenderer>()!.CastsShadow = y == 0;
    }

    private void Plant()
    {
        string[] kinds = ["tree", "pine", "maple", "bush"];
        for (var i = 0; i < 150; i++)
        {
            // The middle stays open, so that one looks along a valley.
            var (x, z) = ((random.NextSingle() - 0.5f) * 64, 5 + random.NextSingle() * 28);
            if (Math.Abs(x) < 1 + z * 0.28f)
            {
                continue;
            }

            Stand(kinds[random.Next(kinds.Length)], x, z, random.Next(360), 0.9f + random.NextSingle() * 0.6f, "idle");
        }
    }

    private void RaiseMountains()
    {
        for (var i = 0; i < 13; i++)
        {
            Stand("camp_mountain", (i - 6) * 13f + random.Next(-3, 4), 75 + i % 3 * 6, random.Next(-30, 30), 13f + random.Next(0, 11), "idle");
        }
    }
}
