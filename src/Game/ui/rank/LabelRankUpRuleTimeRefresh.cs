namespace Ostrel.Game;

/// <summary>Says when the day of the climbers begins and ends, by the player's own clock.</summary>
public class LabelRankUpRuleTimeRefresh : Component
{
    private static readonly TimeSpan begins = TimeSpan.Zero, ends = new(23, 50, 0);

    protected override void OnStarted()
    {
        var (begin, end) = (begins, ends);
        BJTimeAsStandardHelper.GetTimeAsBJTime(ref begin);
        BJTimeAsStandardHelper.GetTimeAsBJTime(ref end);
        var until = $"{end:hh\\:mm}";
        until = end < begin ? Texts.Get("rank.next_day").Replace("{0}", until) : until;
        Need<Label>().Text = Texts.Get("RankRuleFirstToFour").Replace("{0}", $"{begin:hh\\:mm}").Replace("{1}", until);
    }
}
