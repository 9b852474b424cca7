namespace Ostrel.Game;

/// <summary>What a member gave his guild on each day of two weeks, from Sunday to Saturday.</summary>
public class ItemOstrelContributeCtl : Component
{
    private const int Week = 7, Days = 2 * Week;

    public Label memberName;
    public SceneObject chooseBorder;

    /// <summary>This week's days, then those of the last one.</summary>
    public Label[] contributeNum = [];

    private long memberPlayerId;
    private Action<long>? chosen;

    /// <param name="member">Whose gifts are shown.</param>
    /// <param name="now">Milliseconds since 1970, as the server has it.</param>
    /// <param name="isChosen">He is the one that the player has tapped.</param>
    /// <param name="choose">Hears of a tap.</param>
    public void showUI(OstrelMemberPack member, long now, bool isChosen, Action<long> choose)
    {
        (memberPlayerId, chosen) = (member.playerid_, choose);
        memberName.Text = Markup.Literal(member.playername_);
        chooseBorder.Active = isChosen;
        var days = changeWeekdayToList(member, now);
        for (var i = 0; i < contributeNum.Length; i++)
        {
            contributeNum[i].Text = $"{days[i]}";
            contributeNum[i].Colour = Styles.Colour(days[i] == 0 ? "soft" : "ink");
            contributeNum[i].Object.Parent!.Child("Ground")!.Active = days[i] > 0;
        }
    }

    public void click() => chosen?.Invoke(memberPlayerId);

    /// <summary>Nothing stands on days that are still to come, or on which he wasn't a member.</summary>
    internal static int?[] changeWeekdayToList(OstrelMemberPack member, long now)
    {
        int[] gifts =
        [
            member.todaycontribution_, member.pre01daycontribution_, member.pre02daycontribution_, member.pre03daycontribution_, member.pre04daycontribution_,
            member.pre05daycontribution_, member.pre06daycontribution_, member.pre07daycontribution_, member.pre08daycontribution_, member.pre09daycontribution_,
            member.pre10daycontribution_, member.pre11daycontribution_, member.pre12daycontribution_, member.pre13daycontribution_,
        ];
        // The server counts days by UTC. By the player's own clock gifts would stand below other days for some hours of each.
        var today = UI_TolvManager.LocalDateTime(now).Date;
        var daysHere = (today - UI_TolvManager.LocalDateTime(member.jointime_).Date).Days;
        var weekday = (int)today.DayOfWeek;
        var shown = new int?[Days];
        for (var ago = 0; ago <= weekday + Week && ago <= Math.Max(0, daysHere); ago++)
        {
            shown[ago <= weekday ? weekday - ago : Days + weekday - ago] = gifts[ago];
        }

        return shown;
    }
}
