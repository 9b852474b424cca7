namespace Ostrel.Game;

/// <summary>How far the player is with the current level of an achievement, and what it brings.</summary>
public sealed record ItemAchievementInfo(
    bool isLingqu, int type_, string achievementType, int finishedTask, int AllWillFinishedTask, int rewardDiamond, int level)
{
    private const byte Claimed = 3;

    /// <summary>From this type on each level has a text of its own: a better grade of the same set of equipment.</summary>
    private const int FirstSet = 31;

    private static readonly string[] keys_ =
    [
        "achiveLevel", "achiveKill", "achiveCatPower", "achiveShili", "achiveMVP", "achiveYueYue", "achiveProduct", "achiveShalv", "achiveQianghan",
        "achiveCollect", "achiveTrans", "achiveSyis", "achivePlant", "achiveKaiKen", "achiveKJiaSu", "achiveConsume", "achiveCharge", "achiveBingZhong",
        "achiveReplay",
    ];

    private static readonly string[] sets_ = ["achiveXueXi", "achiveKuangbao", "achiveBingshuang", "achiveKYouHun", "achiveShensheng"];

    public string title => Texts.Get(achievementType) + Texts.Get($"level{level}");

    /// <summary>What is to be done, around how much of it has been.</summary>
    public string target => Texts.Get($"{achievementType}_target{(type_ >= FirstSet ? $"_{level}" : "")}");

    /// <summary>None for an achievement that this version doesn't know.</summary>
    public static ItemAchievementInfo of(AchievementPack pack)
    {
        var (keys, place) = pack.type_ >= FirstSet ? (sets_, pack.type_ - FirstSet) : (keys_, pack.type_ - 1);
        return place < 0 || place >= keys.Length ? null : new ItemAchievementInfo(
            pack.cashstatus_ == Claimed, pack.type_, keys[place], pack.finishedno_, pack.targetno_, pack.award_, pack.level_);
    }
}
