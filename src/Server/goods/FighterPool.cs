using System.Security.Cryptography;

namespace Ostrel.Server;

/// <summary>The fighters that not everybody has from the start.</summary>
internal sealed class FighterPool(Store store, Economy economy, Holdings holdings, ScriptDataManager data)
{
    public MonsterBasic[] Kinds { get; } =
        [.. data.getBuildMonsters().SelectMany(tier => tier).Where(kind => !economy.Start.Race.Contains(kind.ethnicID)).OrderBy(kind => kind.mID)];

    /// <summary>Some that the player neither has nor will find in his letters: fewer, or none, when little is left.</summary>
    public MonsterBasic[] PickNew(long player, int count)
    {
        var owned = holdings.Fighters(player).Concat(InLetters(player)).ToHashSet();
        var open = Kinds.Where(kind => !owned.Contains(kind.mID)).ToArray();
        RandomNumberGenerator.Shuffle<MonsterBasic>(open);
        return [.. open.Take(count)];
    }

    private List<short> InLetters(long player) => store.List(
        "SELECT mail_goods.id FROM mail JOIN mail_goods ON mail = mail.id WHERE player = $1 AND is_cashed = 0 AND type = $2",
        row => row.GetInt16(0), player, (int)Goods.GoodsType.VipMonster);
}
