/*
 * Ships the JSON files of the server folder and checks the goods they hand out. Run gathers the
 * known names from the goods tables, the equipment and the currencies, then writes each file and
 * tests what FindGoods digs out of it. A fault doesn't keep a file from being written.
 */
namespace Ostrel.Pack;

/// <summary>The numbers of the game server, with the start gold of all battles. They name goods and heroes, which must exist.</summary>
public sealed class ServerPart : AssetPart
{
    private const string Folder = "server/";
    private const string Economy = "server/economy.json";
    private static readonly string[] currencies = ["diamonds", "spiritSouls"];

    /// <summary>Under these names stand quantities by the names of goods.</summary>
    private static readonly string[] lists = ["goods", "prizes", "fertilizers"];

    public override int Order => 1;

    public override void Run(Workshop shop)
    {
        var tables = shop.Read(GoodsTablePart.Source);
        var known = new[] { "seeds", "fruits", "stones", "prop" }.SelectMany(table => tables[table]!.AsArray()).Select(entry => entry!["name"]!.GetValue<string>())
            .Concat(shop.Shared<Equipments>().All.Select(entry => entry.Piece["name"]!.GetValue<string>())).Concat(currencies).ToHashSet();
        foreach (var file in shop.ListBelow("*.json").Where(file => file.StartsWith(Folder, StringComparison.Ordinal)))
        {
            var rules = shop.Read(file);
            if (file == Economy)
            {
                // Taken from the balance so that server and battles can't disagree; it must be set
                // before the file is written below.
                rules["battle"]!["startGold"] = shop.Shared<Balance>()["rounds"].Whole("startGold");
            }

            shop.Write(file, rules.ToJsonString());
            foreach (var (name, quantity) in FindGoods(rules))
            {
                // The name is tested first, so an unknown one is reported whatever its quantity
                // holds.
                if (!known.Contains(name) || quantity!.GetValue<int>() < 1)
                {
                    shop.Fault(file, "", name, "no goods, or less than one");
                }
            }
        }

        if (shop.Read(Economy)["signIn"]!["rewards"]!.AsArray().Count != 31)
        {
            shop.Fault(Economy, "signIn", "rewards", "needs one for each of 31 days");
        }
    }

    /// <summary>
    /// Walks the whole tree, and what counts as goods depends on the key above it. {"goods": {"a":
    /// 2}} yields a with 2, and {"rewards": [{"a": 1}, {"b": 3}]} yields a with 1 and b with 3.
    /// Entries found this way are not searched any deeper, and plain values yield nothing.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, JsonNode?>> FindGoods(JsonNode? node) => node switch
    {
        JsonObject entries => entries.SelectMany(entry => entry.Value is JsonObject goods && lists.Contains(entry.Key) ? goods
            : entry is { Key: "rewards" or "places", Value: JsonArray days } ? days.SelectMany(day => day!.AsObject())
            : FindGoods(entry.Value)),
        JsonArray entries => entries.SelectMany(FindGoods),
        _ => [],
    };
}
