/*
 * Fetches four sorts of unit by way of ModelPrefabs, each twice. The prewarm calls come first,
 * then the front row is spawned directly and the back row through the Async methods, which hand
 * over the finished figure in a callback. Both rows use the same names, so the two ways can be
 * compared.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>Each sort of unit out of its bundle: the front row within the call, the one behind it later and turned.</summary>
public sealed class Prototypes : Exhibit
{
    private const float Apart = 2.6f;

    public override string About => "units out of their bundles: fighter, creep, creep for wood and lumberjack, in front at once, behind a frame later";

    public override void Show()
    {
        Studio.Build(new Vector3(0, 7, -11), 30, 45);
        const string Fighter = "1_kulouzhanshi", Summoner = "7_minbing", Feller = "Lumberjack";
        // If the group already lists names, the first is taken; if the list is empty or null, Load
        // brings the group in first. Both ways cut off the file extension, as the spawn calls take
        // bare names.
        var creep = AssetManager.Instance.namesOf(MonsterDefine.kCreeperTypeName) is [var first, ..] ? Path.ChangeExtension(first, null) : Load(MonsterDefine.kCreeperTypeName);
        ModelPrefabs.prewarmFighter(Fighter);
        ModelPrefabs.prewarmCreep(creep);
        ModelPrefabs.prewarmSummoner(Summoner);
        ModelPrefabs.prewarmModel(MonsterDefine.kFellerTypeName, Feller);

        ModelPrefabs.spawnFighter(Fighter, At(0, 0));
        ModelPrefabs.spawnCreep(creep, At(1, 0));
        ModelPrefabs.spawnSummoner(Summoner, At(2, 0));
        ModelPrefabs.spawnFeller(Feller, At(3, 0));

        var turned = Space.Turn(0, 180, 0);
        ModelPrefabs.spawnFighterAsync(Fighter, At(0, 1), Walk, turned);
        ModelPrefabs.spawnCreepAsync(creep, At(1, 1), Walk, turned);
        ModelPrefabs.spawnSummonerAsync(Summoner, At(2, 1), Walk, turned);
        // This call passes no rotation, so the callback turns the figure itself, and it doesn't
        // start a walk as the other three do.
        ModelPrefabs.spawnFellerAsync(Feller, At(3, 1), static feller => feller.Yaw = 180);
    }

    /// <summary>
    /// Columns 0 to 3 stand at x -3.9, -1.3, 1.3 and 3.9. Row 1 is 2.6 farther from the camera.
    /// </summary>
    private static Vector3 At(int column, int row) => new((column - 1.5f) * Apart, 0, row * Apart);

    /// <summary>
    /// A figure without a ModelAnimation just stands.
    /// </summary>
    private static void Walk(SceneObject figure) => figure.Get<ModelAnimation>()?.Play("walk");

    private static string Load(string group)
    {
        // Has to come before the names are read; a group that has none even then makes [0] throw.
        AssetManager.Instance.loadNow(group);
        return Path.ChangeExtension(AssetManager.Instance.namesOf(group)[0], null);
    }
}
