namespace Ostrel.Game;

/// <summary>How far the player is with the current level of an achievement, and what it brings.</summary>
public sealed record ItemAchievementInfo(
    bool isLingqu, int type_, string achievementType, int finishedTask, int AllWillFinishedTask, int rewardDiamond, int level, string picture)
{
    private const byte Claimed = 3;

    /// <summary>For diamonds that were bought.</summary>
    private const int Patron = 17;

    /// <summary>From this type on each level has a text of its own: a better grade of the same set of equipment.</summary>
    private const int FirstSet = 31;

    private static readonly (string key, string picture)[] singles =
    [
        ("achiveLevel", "icon_star"), ("achiveKill", "icon_kill"), ("achiveCatPower", "XunZhang4"), ("achiveShili", "icon_rank"),
        ("achiveMVP", "icon_crown"), ("achiveYueYue", "icon_fight"), ("achiveProduct", "icon_wood"), ("achiveShalv", "icon_sword"),
        ("achiveQianghan", "icon_army"), ("achiveCollect", "f_xuexi"), ("achiveTrans", "s_xilianshi"), ("achiveSyis", "icon_smith"),
        ("achivePlant", "shenshengxiaoshu"), ("achiveKaiKen", "icon_home"), ("achiveKJiaSu", "s_feiliao"), ("achiveConsume", "icon_shop"),
        ("achiveCharge", "icon_diamond"), ("achiveBingZhong", "icon_summon"), ("achiveReplay", "icon_replay"),
    ];

    private static readonly (string key, string picture)[] sets =
    [
        ("achiveXueXi", "e_xuexiwuqi4"), ("achiveKuangbao", "e_kuangbaowuqi4"), ("achiveBingshuang", "e_bingshuangwuqi4"),
        ("achiveKYouHun", "e_youhunwuqi4"), ("achiveShensheng", "e_shenshengwuqi4"),
    ];

    public string title => Texts.Get(achievementType) + Texts.Get($"level{level}");

    /// <summary>What is to be done, around how much of it has been.</summary>
    public string target => Texts.Get($"{achievementType}_target{(type_ >= FirstSet ? $"_{level}" : "")}");

    /// <summary>Where nothing is sold, nobody can begin to be a patron.</summary>
    public bool isReachable => type_ != Patron || finishedTask > 0 || UI_Controler_DiamondMall.isOpen;

    /// <summary>None for an achievement that this version doesn't know.</summary>
    public static ItemAchievementInfo? of(AchievementPack pack)
    {
        var (keys, place) = pack.type_ >= FirstSet ? (sets, pack.type_ - FirstSet) : (singles, pack.type_ - 1);
        return place < 0 || place >= keys.Length ? null : new ItemAchievementInfo(
            pack.cashstatus_ == Claimed, pack.type_, keys[place].key, pack.finishedno_, pack.targetno_, pack.award_, pack.level_, keys[place].picture);
    }
}
