/*
 * Opens the creep window the way a record does and checks its stock, scrolling and timing. The
 * constructor steps a battle to its building phase, sets the replay flag, shows the battle screen
 * and only then the creep window, which needs that screen for init. Tests drive the window
 * directly or let interface time pass with TestInterface.Wait. The flags and the play speed
 * outlive a test, so they are set back afterwards.
 */
namespace Ostrel.Game.Tests;

/// <summary>The window of creeps as a record opens it: by itself, without the battle's button.</summary>
public sealed class RecordedCreepsTests : IDisposable
{
    private readonly ComputerBattle battle;
    private readonly TestInterface ui;
    private readonly UI_Controler_BattleField screen;
    private readonly UI_WndWoodMonsterControler window;

    public RecordedCreepsTests()
    {
        ComputerBattle.loadTables();
        battle = new ComputerBattle(new(false, 3, ComputerBattle.Side.Plain, ComputerBattle.Side.Plain), true);
        // Only the battle is stepped here; the interface doesn't exist yet.
        while (!battle.table.isBuilding())
        {
            battle.fixedUpdate();
        }

        ui = new TestInterface();
        UIManager.novicePacksStateInLogin = ComputeContext.battleManager._replay = true;
        LogicEventListener.initListener();
        UI_PrefabMgr.showWnd(WND.BATTLE);
        screen = UI_PrefabMgr.isBattle().Found();
        UI_PrefabMgr.showWnd(WND.CHOOSE_WOOD_MONSTER);
        window = UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER);
        window.init(screen);
        window.SetVisableForReplay(true);
        TestInterface.Wait(1);
    }

    public void Dispose()
    {
        UIManager.novicePacksStateInLogin = ComputeContext.battleManager._replay = false;
        ui.Dispose();
        battle.end();
    }

    [Fact]
    public void Later_rounds_bring_more_kinds()
    {
        // The bound is inclusive: a kind with unLockRound 12 is open in round 12, and one with 13
        // is still locked.
        screen.OnBuildStart(new LevelInfo { level = 12, monsterName = "7_minbing" }, (byte)CommandLayer.RoundStep.Building);
        Assert.All(window.Object.GetAllInTree<UI_ItemCreateMonsterHandler>(true), static entry => Assert.Equal(entry.unLockRound > 12, entry.btnLocked));
    }

    /// <summary>He could send more than there are.</summary>
    [Fact]
    public void What_a_player_sent_before_his_game_was_started_anew_is_not_in_stock()
    {
        var (kind, me) = (UIAction.Instance.getWoodMonsters()[0], PlayerManager.player);
        battle.table.ordersBefore = 3;
        // ToArray runs the lazy Select now, so that all four orders exist before the window is
        // built anew.
        var sent = Enumerable.Range(1, 4).Select(number => battle.table.createWoodMonsterInStagingArea_i(Table.idOf(me.position, 1, number), kind.monsterName, me, 7)).ToArray();

        // The first one was sent for the fight that runs.
        sent[0].Found().removeFromStagingArea();

        // A new window has to work out its stock from the table. Of the orders 1 to 4, the first
        // has left the staging area and the fourth lies beyond the 3 of ordersBefore, so two are
        // missing from the full count.
        UI_PrefabMgr.destroyWnd(WND.CHOOSE_WOOD_MONSTER);
        UI_PrefabMgr.showWnd(WND.CHOOSE_WOOD_MONSTER);
        var anew = UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER);
        anew.init(screen);
        Assert.Equal(kind.count - 2, anew.Object.GetAllInTree<UI_ItemCreateMonsterHandler>(true).Single(entry => entry.strIcoName == kind.monsterName).available);
    }

    [Fact]
    public void It_opens_where_the_player_saw_it()
    {
        var before = window.listLow.Object.LocalPosition.Y;
        // The window is hidden while the round and the lumber change, so the list has to be
        // scrolled by the opening itself.
        window.SetVisableForReplay(false);
        TestInterface.Wait(1);
        battle.table.roundInfo.curround_ = 20;
        // The price of the dearest kind is added, so that lumber keeps no kind out of reach.
        PlayerManager.player.changeLumber(UIAction.Instance.getWoodMonsters().Max(static kind => (int)kind.lumber), true, false);
        window.SetVisableForReplay(true);
        Assert.True(window.listLow.Object.LocalPosition.Y > before);
    }

    /// <summary>At three times its speed the record had sent creeps that the window didn't have yet.</summary>
    [Theory]
    [InlineData(1, false, 2)]
    [InlineData(3, false, 6)]
    [InlineData(3, true, 0)]
    public void They_come_back_in_the_time_of_the_battle(int speed, bool isHalted, float seconds)
    {
        var entry = window.Object.GetAllInTree<UI_ItemCreateMonsterHandler>(true)[0];
        entry.OnCreateWoodMonster();
        // Read after the sending, which is what starts the wait.
        var before = entry.remainTime;
        (FrameManager.playSpeed, App._pvcPaused) = ((FrameManager.PlaySpeed)speed, isHalted);
        TestInterface.Wait(2);
        (FrameManager.playSpeed, App._pvcPaused) = (FrameManager.PlaySpeed.Normal, false);
        // Two seconds of waiting count as 2 at normal speed, as 6 at triple speed and as 0 while
        // halted; the tolerance takes up the length of frames. Speed and pause are already back to
        // normal, so a failure here doesn't spoil later tests.
        Assert.Equal(seconds, before - entry.remainTime, 0.2);
    }

    /// <summary>It lay over the last digits of the countdown.</summary>
    [Fact]
    public void The_plate_of_a_round_goes_sooner_when_the_record_is_quick()
    {
        FrameManager.playSpeed = FrameManager.PlaySpeed.Quadruple;
        screen.OnBuildStart(ComputeContext.scriptDataManager.needLevelInfo(2), (byte)CommandLayer.RoundStep.Building);
        // The plate must be seen shortly after the round starts, or its absence two seconds later
        // would prove nothing.
        TestInterface.Wait(0.1f);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.ROUND_ALERT));
        TestInterface.Wait(2);
        FrameManager.playSpeed = FrameManager.PlaySpeed.Normal;
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ROUND_ALERT));
    }

    /// <summary>He was dragged out of another card, because his own one was still empty.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(4, true)]
    public void Who_was_chosen_as_own_fighter_is_in_his_card_in_time(int speed, bool isThere)
    {
        FrameManager.playSpeed = (FrameManager.PlaySpeed)speed;
        UIManager.OnShowSelectCollectedMonster(["7_minbing"], "7_minbing");
        // Half a second is too short at speed 1 and long enough at speed 4, which shows that the
        // delay shrinks with the play speed.
        TestInterface.Wait(0.5f);
        FrameManager.playSpeed = FrameManager.PlaySpeed.Normal;
        Assert.Equal(isThere, screen.cards.own.strName == "7_minbing");
    }

    [Fact]
    public void What_it_tells_of_a_kind_goes_with_it()
    {
        window.Object.GetAllInTree<UI_ItemCreateMonsterHandler>(true)[0].replayPress();
        Assert.True(UI_PrefabMgr.getWndVisable(WND.DETIAL_INFO));
        // Hiding the creep window must also close the details that a press on one of its entries
        // opened.
        window.SetVisableForReplay(false);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.DETIAL_INFO));
    }
}
