namespace Ostrel.Stage;

/// <summary>The hero's camp. Out of focus it is "assets/ui/photos/camp.jpg", which lies behind the rooms.</summary>
public sealed class Camp : Exhibit
{
    private readonly Random random = new(5);

    public override string About => "the hero's camp, as it lies behind the rooms";

    public override float BestMoment => 0.5f;

    public override void Show()
    {
        var camera = Studio.Build(new Vector3(0.2f, 2.35f, -9.4f), 4.4f, 30);
        camera.Object.Angles = new Vector3(4.4f, -0.6f, 0);
        var light = Scenes.Any<Daylight>()!;
        light.Object.Angles = new Vector3(32, 30, 0);
        (light.HazeStart, light.HazeEnd, light.ShadowDistance) = (30, 190, 50);

        Stand("camp_tent", -4.1f, 4.2f, 205, 1.25f);
        Stand("camp_banner", -1.9f, 2.6f, 180, 0.95f);
        Stand("camp_rack", -3.5f, 1.2f, 190);
        Stand("camp_chest", -2.25f, 0.2f, 200);
        Stand("camp_barrel", -4.7f, 0.9f, 0);
        Stand("camp_castle", 4.2f, 27, 180, 1.25f);
        Stand("camp_dummy", 3.55f, 2.1f, 185);
        Stand("camp_anvil", 2.75f, 1.5f, 200);
        Stand("camp_logs", 2, 0, 0);
        Stand("camp_flames", 2, 0, 0);
        Stand("camp_bench", 3.3f, -0.1f, 100);
        Stand("camp_hound", 0.95f, -0.4f, 200, 0.75f);
        Scatter();
        foreach (var (x, y, size) in new[] { (-16f, 14.5f, 2.6f), (12f, 17f, 2.2f), (26f, 15f, 3f) })
        {
            Stand("camp_cloud", x, 50, 0, size, y);
        }
    }

    private void Scatter()
    {
        for (var i = 0; i < 9; i++)
        {
            Stand("camp_mountain", (i - 4) * 15f + random.Next(-3, 4), 90 + i % 3 * 8, random.Next(-30, 30), 13 + random.Next(0, 10));
        }

        for (var i = 0; i < 70; i++)
        {
            var z = 11 + random.NextSingle() * 30;
            var x = (random.NextSingle() - 0.5f) * (14 + z * 1.5f);
            if (Math.Abs(x - z * 0.12f) > 1 + z * 0.17f)
            {
                Stand(i % 3 == 0 ? "tree" : "pine", x, z, random.Next(360), 0.9f + random.NextSingle() * 0.6f);
            }
        }

        for (var i = 0; i < 90; i++)
        {
            Stand(i % 5 == 0 ? "camp_flower" : "camp_tuft", (random.NextSingle() - 0.5f) * 13, -3.5f + random.NextSingle() * 10, random.Next(360), 0.7f + random.NextSingle() * 0.6f);
        }
    }

    private static void Stand(string model, float x, float z, float yaw, float size = 1, float y = 0)
    {
        var figure = (Model.Load(model) ?? throw new FileNotFoundException(model)).Make(model);
        (figure.Position, figure.Angles, figure.LocalScale) = (new Vector3(x, y, z), new Vector3(0, yaw, 0), new Vector3(size));
        figure.Get<ModelAnimation>()?.Play("idle");
    }
}
