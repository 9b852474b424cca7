namespace Ostrel.Game;

/// <summary>What a tab of the activity window is about.</summary>
public sealed record ActMaininfo(ActMaininfo.Kind acttype, string actName, ActivityPack? activity = null, bool judgePlural = false)
{
    /// <summary>States of a step.</summary>
    public const byte Claimable = 1, Unfinished = 2, Claimed = 3;

    /// <summary>A server's activities are of the first two.</summary>
    public enum Kind { Normal = 1, Picture, GiftCode, SignUp }

    /// <summary>Something waits behind the tab.</summary>
    public bool canget { get => field || steps.Any(static step => step.cashstatus_ == Claimable); init; }

    public IEnumerable<ActivityDetailPack> steps => activity?.detaillist_ ?? [];

    /// <summary>None for a kind that this version can't show.</summary>
    public static ActMaininfo? of(ActivityPack activity, bool isDaily) =>
        (Kind)activity.type_ is Kind.Normal or Kind.Picture ? new((Kind)activity.type_, activity.name_, activity, isDaily) : null;

    public ActivityDetailPack? stepOf(int activityID, byte detailID) =>
        activity?.id_ == activityID ? steps.FirstOrDefault(step => step.detailid_ == detailID) : null;
}
