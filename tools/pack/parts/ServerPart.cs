namespace Ostrel.Pack;

/// <summary>The numbers of the game server. They name goods and heroes, which must exist.</summary>
public sealed class ServerPart : AssetPart
{
    private const string Source = "server/economy.json";
    private static readonly string[] currencies = ["diamonds", "spiritSouls"];

    public override int Order => 1;

    public override void Run(Workshop shop)
    {
        var economy = shop.Read(Source);
        shop.Write(Source, economy.ToJsonString());
        var tables = shop.Read(GoodsTablePart.Source);
        var known = new[] { "seeds", "fruits", "stones", "prop" }.SelectMany(table => tables[table]!.AsArray()).Select(entry => entry!["name"]!.GetValue<string>())
            .Concat(shop.Shared<Equipments>().All.Select(entry => entry.Piece["name"]!.GetValue<string>())).Concat(currencies).ToHashSet();
        JsonObject[] lists = [economy["start"]!["goods"]!.AsObject(), economy["novice"]!["goods"]!.AsObject(), economy["draws"]!["prizes"]!.AsObject(), economy["farm"]!["fertilizers"]!.AsObject(),
            .. economy["signIn"]!["rewards"]!.AsArray().Select(reward => reward!.AsObject())];
        foreach (var (name, quantity) in lists.SelectMany(list => list))
        {
            if (!known.Contains(name) || quantity!.GetValue<int>() < 1)
            {
                shop.Fault(Source, "", name, "no goods, or less than one");
            }
        }

        if (economy["signIn"]!["rewards"]!.AsArray().Count != 31)
        {
            shop.Fault(Source, "signIn", "rewards", "needs one for each of 31 days");
        }
    }
}
