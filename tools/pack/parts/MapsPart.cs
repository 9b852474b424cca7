/*
 * Brings each battle map up in the game's own static state and lends the scene to a callback. Run
 * passes it to MapRules and Draw to a picture, both by way of Visit, which sets that state up and
 * puts it back. As the state is shared, visits must not overlap.
 */
namespace Ostrel.Pack;

/// <summary>Loads the battle maps as the game does and tests them against <see cref="MapRules"/>; also draws them.</summary>
public sealed class MapsPart : AssetPart
{
    internal static readonly (string Name, int Type)[] Maps = [("ostrel_1v1", SceneSwitcher.k1V1), ("ostrel_4v4", SceneSwitcher.k4V4)];

    public override bool OnlyChecks => true;

    public override void Run(Workshop shop)
    {
        var lumberjacks = shop.Read("data/balance.json")["spriteInfo"]!["maxSprites"]!.GetValue<int>();
        foreach (var (name, type) in Maps)
        {
            var file = $"maps/{name}.scene";
            // A map that is absent or has faults in its scene file is passed over here without a
            // report, so that it is never loaded.
            if (shop.ListBelow(name + ".scene").Contains(file) && SceneReader.Check(file).Count == 0)
            {
                Visit(name, type, scene => new MapRules(scene, lumberjacks, (thing, message) => shop.Fault(file, thing, "", message)).Check());
            }
        }
    }

    public static void Draw(string folder)
    {
        foreach (var (name, type) in Maps)
        {
            Visit(name, type, scene =>
            {
                using FieldPicture picture = new(scene);
                picture.save(Path.Combine(folder, name + ".png"), name);
            });
        }
    }

    internal static void Visit(string name, int type, Action<SceneObject> look)
    {
        // The type must be set before the callback runs, since MapRules reads is1V1 to choose its
        // checks.
        SceneSwitcher.change(type, null, null);
        Battle.startAnew();
        var scene = Scenes.Load(name);
        try
        {
            // The heights of the small map are made in the scene's first frame.
            Frame.Step(0.01f);
            AstarObstacles.initPlaneRange();
            look(scene);
        }
        finally
        {
            // Runs even if the callback throws, and leaves the 1v1 type set whatever came before.
            Scenes.Unload(scene);
            App.Instance.players = [];
            Battle.startAnew();
            SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
        }
    }
}
