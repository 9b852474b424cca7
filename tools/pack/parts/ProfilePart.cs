namespace Ostrel.Pack;

/// <summary>The account of a player without a server. Its free races must hold a fighter for every tier, or there is nothing to build.</summary>
public sealed class ProfilePart : AssetPart
{
    private const string Source = "data/profile.json";
    private const int Tiers = 6;

    public override int Order => 1;

    public override void Run(Workshop shop)
    {
        var table = shop.Read(Source);
        table["startGold"] = shop.Shared<Balance>()["rounds"].Whole("startGold");

        // The window of the VIP levels opens before a server has told its own.
        foreach (var (name, levels) in shop.Read("server/economy.json")["vip"]!.AsObject().Where(static entry => entry.Key.StartsWith("daily", StringComparison.Ordinal) || entry.Key is "packFighters" or "packEquipment"))
        {
            table[name] = levels!.DeepClone();
        }

        var profile = JsonMapper.ToObject<LocalProfile>(table.ToJsonString());
        var data = shop.Shared<GameData>();
        var kinds = data.Fighters.Select(kind => kind.Packed).ToArray();
        for (var tier = 1; tier <= Tiers; tier++)
        {
            if (!kinds.Any(kind => kind["level"]?.GetValue<int>() == tier && profile.freeRaces.Contains((short)(kind["ethnicID"]?.GetValue<int>() ?? 0))))
            {
                shop.Fault(Source, "", "freeRaces", "no fighter of tier " + tier);
            }
        }

        if (data.Heroes.TrueForAll(kind => kind.Packed["name"]?.GetValue<string>() != profile.hero))
        {
            shop.Fault(Source, "", "hero", $"there is no '{profile.hero}'");
        }

        shop.WriteTable($"Profile_{BattleTablePart.LogicVersion}.txt", table);
    }
}
