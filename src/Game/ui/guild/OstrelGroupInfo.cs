namespace Ostrel.Game;

/// <summary>A guild in the list of those that one can join.</summary>
public sealed class OstrelGroupInfo(OstrelPack pack, bool isApplied)
{
    /// <summary>For its card, while the server hasn't told more.</summary>
    public readonly OstrelGlobalInfo overview = OstrelGlobalInfo.of(pack);

    public readonly long ostrelID = pack.id_;
    public readonly int ostrelIdx = pack.index_;
    public readonly string ostrelName = pack.name_, badgepath = pack.badgepath_;
    public readonly int currentCount = pack.persons_, limitCount = pack.personsthr_, ostrelLevel = pack.level_, powcat = pack.combatpower_;

    /// <summary>The lowest level of players who may apply.</summary>
    public readonly short joinlevel_ = pack.joinlevel_;

    /// <summary>The player waits for its answer.</summary>
    public bool isApplied = isApplied;
}
