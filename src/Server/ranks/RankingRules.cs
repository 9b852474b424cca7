namespace Ostrel.Server;

/// <summary>Prizes for places in rankings.</summary>
public sealed record RankingRules(RankingRules.Prize[] Rise)
{
    public sealed record Prize(int From, int To, Dictionary<string, int> Goods);
}
