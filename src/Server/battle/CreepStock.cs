namespace Ostrel.Server;

/// <summary>Clients hold a few creeps of each kind, and get the next one after a while.</summary>
/// <param name="pace">How many times as fast as people he gets them. Tools, who play without a limit, have as many as they can pay for.</param>
internal sealed class CreepStock(ScriptDataManager data, double pace)
{
    /// <summary>How many of each kind are missing, and since when that many.</summary>
    private readonly Dictionary<string, (double Missing, DateTime Since)> stocks = [];

    /// <summary>On a dead link he may have sent all, and what came since. So many of the cheapest as wood allows would overrun any king.</summary>
    public bool Has(string creep) => double.IsInfinity(pace) || MissingOf(creep) + 1 <= 2 * OfferOf(creep).count;

    public void Take(string creep) => stocks[creep] = (MissingOf(creep) + 1, Clock.Steady);

    private double MissingOf(string creep) => stocks.TryGetValue(creep, out var stock)
        ? Math.Max(0, stock.Missing - ((Clock.Steady - stock.Since).TotalMilliseconds * pace / OfferOf(creep).cdMS)) : 0;

    private WoodMonsterInfo OfferOf(string creep) => data.scriptData.woodMonsterInfos.First(kind => kind.monsterName == creep);
}
