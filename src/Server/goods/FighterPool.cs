using System.Security.Cryptography;

namespace Ostrel.Server;

/// <summary>The fighters that not everybody has from the start.</summary>
internal sealed class FighterPool(Economy economy, Holdings holdings, ScriptDataManager data)
{
    public MonsterBasic[] Kinds { get; } =
        [.. data.getBuildMonsters().SelectMany(tier => tier).Where(kind => !economy.Start.Race.Contains(kind.ethnicID)).OrderBy(kind => kind.mID)];

    /// <summary>Some that the player doesn't have yet: fewer, or none, when little is left.</summary>
    public MonsterBasic[] PickNew(long player, int count)
    {
        var owned = holdings.Fighters(player).ToHashSet();
        var open = Kinds.Where(kind => !owned.Contains(kind.mID)).ToArray();
        RandomNumberGenerator.Shuffle<MonsterBasic>(open);
        return [.. open.Take(count)];
    }
}
