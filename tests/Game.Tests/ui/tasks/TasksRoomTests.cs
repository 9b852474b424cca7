/*
 * Checks the order of the daily tasks, their claims, the flight of rewards, the ways that tasks
 * lead to and which achievements are shown. The constructor opens the room, and each test then
 * plays the server through Lobby.Tell, taps where needed and waits for the screen to follow. The
 * helper tasks builds the lists for the answers, and rows reads the result back as the player sees
 * it, from top to bottom.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>The room of tasks and achievements: in which order things stand, and that each claim shows its own reward.</summary>
public sealed class TasksRoomTests : LobbyScreenTest
{
    private const byte Claimable = 1, Unfinished = 2, Claimed = 3, Delayed = 4;
    private const byte SmallChest = 29;

    public TasksRoomTests()
    {
        open(UISTATE.ACHIVEMENT);
        stopWaiting();
    }

    [Fact]
    public void What_can_be_claimed_stands_above_what_is_done()
    {
        // Seven tasks go in and six rows come out, as type 0 gets none. Type 2 stands between the
        // claimable 1 and 7 though it is unfinished, so the status alone doesn't decide the order.
        // A score of 45 fills half of the bar.
        Lobby.Tell(new GetDailyTasks.Answer(tasks((5, Unfinished), (1, Claimable), (7, Claimable), (2, Unfinished), (9, Claimed), (8, Delayed), (0, Claimable)), 45));
        TestInterface.Wait(0.1f);
        Assert.Equal([1, 2, 7, 5, 8, 9], rows.Select(static row => row.Info.type_));
        Assert.Equal(0.5f, window.Part<ProgressBar>("TodayPage/Score").Value);
    }

    [Fact]
    public void A_claim_that_was_refused_leaves_nothing_to_the_next_one()
    {
        Lobby.Tell(new GetDailyTasks.Answer(tasks((7, Claimable), (SmallChest, Claimable)), 30));
        tap(rows[0].BtnLingqu);
        Assert.Equal(7, Assert.Single(asked<CashDailyTask>()).type);

        // The claim for task 7 ends without a reward. If the room still remembered it, the answer
        // for the chest would be taken for that of task 7.
        refuse();
        TestInterface.Wait(0.6f);
        tap(window.ChildByPath("TodayPage/Chest30"));
        Lobby.Tell(new CashDailyTask.Answer(tasks((7, Claimable), (SmallChest, Claimed)), 30, 50, 0));
        TestInterface.Wait(0.1f);
        // Task 7 is still open to a claim, and what is shown belongs to the chest.
        Assert.True(rows[0].BtnLingqu.Active);
        Assert.Equal(50, UI_PrefabMgr.getWndComponent<EffectContentOneGoodsCtl>(WND.EFFECT_CONTENT).Count);
    }

    [Fact]
    public void A_claimed_task_sinks_when_its_reward_has_flown()
    {
        Lobby.Tell(new GetDailyTasks.Answer(tasks((3, Claimable), (4, Unfinished)), 0));
        tap(rows[0].BtnLingqu);
        Lobby.Tell(new CashDailyTask.Answer(tasks((3, Claimed), (4, Unfinished)), 20, 20, 0));
        TestInterface.Wait(0.1f);
        // The task is claimed already but keeps its place while the reward flies. Only after the
        // longer wait does it sink below the unfinished one.
        Assert.Equal([3, 4], rows.Select(static row => row.Info.type_));
        TestInterface.Wait(1.6f);
        Assert.Equal([4, 3], rows.Select(static row => row.Info.type_));
    }

    [Theory]
    [InlineData(1, "Diamonds")]
    [InlineData(3, "Souls")]
    public void A_reward_flies_to_where_it_is_counted(byte task, string purse)
    {
        Lobby.Tell(new GetDailyTasks.Answer(tasks((task, Claimable)), 0));
        tap(rows[0].BtnLingqu);
        Lobby.Tell(new CashDailyTask.Answer(tasks((task, Claimed)), 20, 20, 0));
        // Long enough for the reward to arrive, and short enough that its flying copy is still
        // there to be measured.
        TestInterface.Wait(1);
        var reward = Assert.Single(Scenes.All<PrefabRewardCopyManager>()).twnPos.Object;
        Assert.InRange(Vector3.Distance(window.ChildByPath($"Head/{purse}/Text").Found().Position, reward.Position), 0, 0.001f);
    }

    /// <summary>The farm and the smithy are pages of one room.</summary>
    [Theory]
    [InlineData("speedUp", 0)]
    [InlineData("smelt", 1)]
    [InlineData("transform", 2)]
    [InlineData("upgrade", 3)]
    public void Work_at_the_farm_and_in_the_smithy_has_its_way_there(string counts, int page)
    {
        // Type and destination come from the server's own table, so the test also fails when that
        // table leads somewhere else than the game does.
        var task = Economy.Load().Tasks.List.First(task => task.Counts == counts);
        Lobby.Tell(new GetDailyTasks.Answer(new([new DailyQuestPack { type_ = task.Type, cashstatus_ = Unfinished, targetno_ = 1, name_ = "", goto_ = task.LeadsTo }]), 0));
        TestInterface.Wait(0.1f);
        // The task is unfinished, so the row is used to go to the work and not to claim.
        tap(rows[0].GoBtnTaskGoComplete);
        TestInterface.Wait(0.5f);
        Assert.Equal(UISTATE.EQUIPMENT, UI_PrefabMgr.getCurState());
        Assert.Equal(page, UI_PrefabMgr.getWndComponent<UI_Equiment_Manager>(WND.EQUIPMENT).prevSelIdx);
    }

    /// <summary>Type 17 counts them.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(60, 2)]
    public void Nobody_is_asked_to_buy_diamonds_where_none_are_sold(int bought, int shown)
    {
        var data = ComputeContext.scriptDataManager;
        var before = data.comData;
        // Empty data stands for a shop that sells no diamonds.
        data.comData = new ComPack();
        // The target of type 17 is 60. With 0 bought it is hidden and only type 16 is left; with
        // 60 bought it is reached and both are shown.
        Lobby.Tell(new GetAchievements.Answer(new([
            new AchievementPack { type_ = 16, level_ = 1, targetno_ = 100 }, new AchievementPack { type_ = 17, level_ = 1, targetno_ = 60, finishedno_ = bought }])));
        TestInterface.Wait(0.1f);
        // Put back ahead of the assertion, because other tests share this data and a failed
        // assertion would skip what follows it.
        data.comData = before;
        Assert.Equal(shown, UI_PrefabMgr.getWndComponent<UI_Achievement_Manager>(WND.ACHIVEMENT).achievements.Count);
    }

    private static SceneObject window => UI_PrefabMgr.getWnd(WND.ACHIVEMENT);

    /// <summary>
    /// Sorted by height, since the order in the tree need not be the one on the screen. Read anew
    /// at each use, so a row fetched before an answer may stand elsewhere after it.
    /// </summary>
    private static ShowItemTaskInfo[] rows =>
        [.. window.ChildByPath("TodayPage/List/Rows").Found().GetAllInTree<ShowItemTaskInfo>().OrderByDescending(static row => row.Object.LocalPosition.Y)];

    /// <summary>
    /// Each task, chests included, gets the same target and the same 50 souls; tests tell them
    /// apart by type and status.
    /// </summary>
    private static LinkedList<DailyQuestPack> tasks(params (byte type, byte status)[] all) => new(all.Select(static task =>
        new DailyQuestPack { type_ = task.type, cashstatus_ = task.status, targetno_ = 1, sendspiritsoul_ = 50, name_ = "" }));
}
