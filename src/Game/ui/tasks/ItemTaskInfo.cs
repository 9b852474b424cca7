namespace Ostrel.Game;

/// <summary>A task of the day, a card's daily diamonds, or a chest that opens at a score.</summary>
public sealed record ItemTaskInfo(
    byte cashstatus_, int type_, string taskType, int finishedTask, int targetTask, string name, byte gotowho, int rewardDiamond, int rewardJingPo,
    short remainingdays_)
{
    public const byte Claimable = 1, Unfinished = 2, Claimed = 3, Delayed = 4;

    private const int LastCard = 2;
    private const int FirstChest = 29, LastChest = 31;

    private const string AnyTask = "icon_task";

    private static readonly (string key, string picture)[] keys =
    [
        ("", AnyTask), ("TaskAg", "TaskAg"), ("TaskAu", "TaskAu"), ("TaskBattleOnce", "icon_fight"), ("TaskBattleEight", "icon_fight"),
        ("TaskTransOnce", "s_xilianshi"), ("TaskTransThree", "s_xilianshi"), ("TaskPlantSpeedOnce", "s_feiliao"), ("TaskPlantSpeedThree", "s_feiliao"),
        ("TaskSysiOnce", "icon_smith"), ("TaskSysiThree", "icon_smith"), ("TaskSysiBuildUpOnce", "s_jinjieshi"), ("TaskSysiBuildUpThree", "s_jinjieshi"),
        ("TaskSysiBuildUpTen", "s_jinjieshi"), ("TaskYuYanOnce", "s_yuyanka"), ("TaskYuYanTen", "s_yuyanka"), ("AnyChenHao", "icon_crown"),
        ("Donate30", "icon_guild"), ("Donate90", "icon_guild"),
    ];

    private static readonly string[] chestKeys = ["Task30JiFen", "Task60JiFen", "Task90JiFen"];

    public bool isCard => type_ is > 0 and <= LastCard;

    /// <summary>Which chest it is, from 0; below 0 for a task.</summary>
    public int chest => type_ is >= FirstChest and <= LastChest ? type_ - FirstChest : -1;

    public string picture => type_ < keys.Length ? keys[type_].picture : AnyTask;

    public bool isTask => type_ is > 0 and < FirstChest;

    /// <summary>What can be had comes first, what is done last; cards lead as long as they have something to give.</summary>
    public int order => cashstatus_ switch
    {
        Claimable or Unfinished when isCard => 0,
        Claimable => 1,
        Unfinished => 2,
        Delayed => 3,
        _ => 4,
    };

    public static ItemTaskInfo of(DailyQuestPack pack) => new(
        pack.cashstatus_, pack.type_, keyOf(pack.type_), pack.finishedno_, pack.targetno_, pack.name_, pack.goto_, pack.senddiamond_, pack.sendspiritsoul_,
        pack.remainingdays_);

    private static string keyOf(int type) => type switch
    {
        >= FirstChest and <= LastChest => chestKeys[type - FirstChest],
        _ => type < keys.Length ? keys[type].key : "",
    };
}
