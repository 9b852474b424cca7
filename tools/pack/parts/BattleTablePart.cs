/*
 * Gathers the shared GameData, Balance and Skills into one JSON object and writes it under the
 * name that carries LogicVersion, from which LoadRules later reads it back. Entries are cloned on
 * the way, so the shared data stays usable for other parts.
 */
namespace Ostrel.Pack;

/// <summary>The battle table: kinds, rounds, skills, upgrades and prices in one file.</summary>
public sealed class BattleTablePart : AssetPart
{
    /// <summary>The tables serve this logic version and every later one, until a newer file stands beside them.</summary>
    public const int LogicVersion = 1;

    public override void Run(Workshop shop)
    {
        var data = shop.Shared<GameData>();
        var balance = shop.Shared<Balance>();
        var table = new JsonObject
        {
            ["playerMonsterBasics"] = list(data.Fighters.Select(kind => kind.Packed)),
            ["heroBasics"] = list(data.Heroes.Select(kind => kind.Packed)),
            ["woodBasics"] = list(data.WoodMonsters.Select(kind => kind.Packed)),
            ["computerMonsterBasics"] = list(data.Creeps.Select(kind => kind.Packed)),
            ["kingBasics"] = list([data.King.Packed]),
            ["levelInfos"] = list(data.Rounds),
            ["woodMonsterInfos"] = list(data.WoodOffers),
            ["heroUpgradeInfo"] = list(data.HeroLevels),
            ["attackArmors"] = attackArmors(balance["attackArmors"]),
            ["kingUpgradeInfo"] = balance["kingUpgradeInfo"].DeepClone(),
            ["spriteInfo"] = balance["spriteInfo"].DeepClone(),
        };
        // A lookup gives an empty sequence for a key without skills, so such a key becomes an
        // empty list or null below instead of an exception.
        var skills = shop.Shared<Skills>().All.ToLookup(skill => skill.Key);
        foreach (var (key, type) in Skills.Keys)
        {
            table[key] = type.IsArray ? list(skills[key].Select(skill => skill.Pack())) : skills[key].FirstOrDefault()?.Pack();
        }

        shop.WriteTable($"ScriptData_{LogicVersion}.txt", table);
    }

    /// <summary>
    /// A JsonNode can have only one parent, and adding one that already has a parent throws, hence
    /// the clones.
    /// </summary>
    private static JsonArray list(IEnumerable<JsonObject> entries) => new([.. entries.Select(entry => entry.DeepClone())]);

    /// <summary>
    /// Flattens the rows into one entry per pair: a row "2" of [100, 70] gives attack type 2 with
    /// armour type 1 at 100 and with armour type 2 at 70.
    /// </summary>
    private static JsonArray attackArmors(JsonObject table) => list(table.SelectMany(row => row.Value!.AsArray().Select((percent, index) => new JsonObject
    {
        ["attackType"] = int.Parse(row.Key),
        ["armorType"] = index + 1,
        ["percent"] = percent!.DeepClone(),
    })));
}
