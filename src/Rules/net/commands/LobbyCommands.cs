namespace Ostrel;

// The lobby's marks, achievements, the sign-in calendar and daily tasks.

[Command(250, Replaces = true)]
public partial record GetLobbyTags(long playerID, int logicVersion, int recordVersion)
{
    public partial record Answer(LobbyPack tags);
}

[Command(335, Replaces = true)]
public partial record GetAchievements(long playerID)
{
    public partial record Answer(LinkedList<AchievementPack> achievements);
}

[Command(336)]
public partial record CashAchievement(long playerID, short type, byte level)
{
    public partial record Answer(long diamonds, AchievementPack achievement);
}

/// <summary>The answer decides whether a login leads to the lobby or to the sign-in window.</summary>
[Command(337, Replaces = true)]
public partial record GetSignInCalendar(long playerID)
{
    /// <summary>
    /// Bit 0 of the mask is the first of the month. For each VIP level comes the day whose gift it doubles, counted from 0; nothing for the lowest one.
    /// </summary>
    public partial record Answer(
        int signedDays, short year, byte month, byte day, LinkedList<GoodsPack> rewards, [Key(8)] short vipLevel, byte[] doubleDays);
}

[Command(338, Replaces = true)]
public partial record SignIn(long playerID, byte month, byte day)
{
    public partial record Answer(int signedDays, GoodsPack reward);
}

/// <summary>List 1 holds the tasks of the month cards, 0 those of the day.</summary>
[Command(344, Replaces = true)]
public partial record GetDailyTasks(long playerID, byte list, string version, byte language)
{
    public partial record Answer(LinkedList<DailyQuestPack> tasks, int score);
}

[Command(345)]
public partial record CashDailyTask(long playerID, byte type, string version, byte language)
{
    public partial record Answer(LinkedList<DailyQuestPack> tasks, int score, long spiritSouls, long diamonds);
}
