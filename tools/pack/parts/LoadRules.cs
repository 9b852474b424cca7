
/*
 * Reads the packed battle and goods tables back from the shop's output, loads them and turns
 * failed assertions into faults. It has to run after the parts that write those tables, hence the
 * high Order.
 */
namespace Ostrel.Pack;

/// <summary>Loads the finished tables with the game's own code, as a login does, and reports everything that it objects to.</summary>
public sealed class LoadRules : AssetPart
{
    public override int Order => 200;

    public override bool OnlyChecks => true;

    public override void Run(Workshop shop)
    {
        var battle = read(shop, "ScriptData");
        var goods = read(shop, "equipment");
        // The event is static, so the handler must come off again even when loading throws;
        // otherwise later assertions would still be reported here.
        Logger.assertionFailed += report;
        try
        {
            JsonMapper.ToObject<ScriptData>(battle).loadScriptData([], [], [], [], []);
        }
        finally
        {
            Logger.assertionFailed -= report;
        }

        _ = new ScriptDataManager(battle, goods);

        void report(object? complaint) => shop.Fault("ScriptData", "", "", complaint?.ToString() ?? "");
    }

    private static string read(Workshop shop, string table)
    {
        var loader = new JsonLoader();
        loader.LoadContent([.. shop.Output[$"{table}_{BattleTablePart.LogicVersion}.txt"]]);
        // A table that yields null stops the run with its name.
        return loader.readScriptData() ?? throw new InvalidDataException(table + " can't be unpacked");
    }
}
