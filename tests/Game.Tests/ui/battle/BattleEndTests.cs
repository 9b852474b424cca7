/*
 * Follows a battle from the server's report over the celebration of victory or defeat to the table
 * of results or the lobby. The constructor starts a battle against the computer and takes the
 * screen from lobby to battle, so that the handler behind the report helper is there. A test then
 * sends a report with one record for a seat and reads the windows that appear. App.pvc chooses
 * between a practice battle and one among players. It is static, like the flag for the novice
 * packs, and Dispose resets both.
 */
namespace Ostrel.Game.Tests;

/// <summary>From a battle's report to the result, and on.</summary>
public sealed class BattleEndTests : IDisposable
{
    private readonly TestInterface screen;
    private readonly ComputerBattle battle;
    private readonly UI_Controler_BattleField hud;

    public BattleEndTests()
    {
        // The tables are loaded before the battle that is built on them, and the battle exists
        // before a screen shows it. The battle window can be fetched only after the state has
        // changed to BATTLE.
        ComputerBattle.loadTables();
        battle = new ComputerBattle(new(false, 3, ComputerBattle.Side.Plain, ComputerBattle.Side.Plain), true);
        screen = new TestInterface();
        UIManager.novicePacksStateInLogin = true;
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        UI_PrefabMgr.setState(UISTATE.BATTLE, false);
        hud = UI_PrefabMgr.isBattle().Found();
        TestInterface.Wait(0.1f);
    }

    private static UI_FinalAni celebration(WND type) => UI_PrefabMgr.getWndComponent<UI_FinalAni>(type);

    public void Dispose()
    {
        App.pvc = UIManager.novicePacksStateInLogin = false;
        screen.Dispose();
        battle.end();
    }

    [Theory]
    [InlineData(true, UISTATE.LOBBY)]
    [InlineData(false, UISTATE.FINAL)]
    public void A_report_shows_what_was_gained_and_then_the_way_on(bool againstComputer, UISTATE next)
    {
        // The report below carries records for seats 0 and 9, which have no line in the table.
        // Both faults are announced beforehand, and the valid record must still be shown.
        Faults.Expect("no free seat 0");
        Faults.Expect("no free seat 9");
        App.pvc = againstComputer;
        var me = (byte)hud.myPosition;
        // Experience comes in a call of its own, ahead of the report, and with the same number 7.
        UIDelegate.Instance.pvcShowDownRes(120, 7);
        report(7, new() { position_ = me, win_ = 1, name_ = "[ff0000]Mira", killmedal_ = 1, lumber_ = 31 }, new() { position_ = 0 }, new() { position_ = 9 });

        Assert.Equal(UISTATE.FINAL, UI_PrefabMgr.getCurState());
        var shown = celebration(WND.FINAL_WIN_EFFACT);
        // Among players the label is hidden and its text doesn't matter, so the expected text is
        // put on both sides there.
        Assert.Equal((againstComputer, "+120"), (shown.lblExp.Object.Active, againstComputer ? shown.lblExp.Text : "+120"));
        Assert.Equal((false, true), (shown.goHun.Active, shown.goSha.Active));

        // A medal comes in large, and its word would lie across others.
        var arrival = shown.goSha.Need<TweenScale>();
        // The word may begin to appear only when the medal's own delay and duration are over.
        Assert.True(shown.goSha.ChildByPath("Word").Found().Need<TweenAlpha>().Delay >= arrival.Delay + arrival.Duration);
        var result = UI_PrefabMgr.getWndComponent<UI_WndFinalControler>(WND.FINAL);
        // Seat n has line n - 1. The last line got no record and shows dashes.
        Assert.Equal(("31", "-----"), (result.lines[me - 1].wood.Text, result.lines[7].wood.Text));

        TestInterface.Wait(2);
        TestInterface.Tap(shown.goNextPage);
        TestInterface.Wait(0.1f);
        Assert.Equal(next, UI_PrefabMgr.getCurState());
        // After a practice battle the way leads to the lobby and the table may be gone, so it is
        // asked whether it is alive before it is touched.
        Assert.Equal(!againstComputer, result.Alive() && result.goSubWnd.Active);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Whoever_stood_in_the_east_finds_himself_on_his_own_side_too(int seat)
    {
        UI_PrefabMgr.showWnd(WND.FINAL);
        var result = UI_PrefabMgr.getWndComponent<UI_WndFinalControler>(WND.FINAL);
        result.ShowSides(seat);
        // Seats face each other from both ends: seat 1 is compared with the last one. The player's
        // own seat must have the colour of his side, on whichever side he sat.
        Assert.Equal((Styles.Colour("our_row"), Styles.Colour("their_row")), (ground(seat), ground(SeatedPlayers.Count + 1 - seat)));

        Vector4 ground(int of) => result.lines[of - 1].Need<Image>().Colour;
    }

    [Fact]
    public void A_lost_battle_without_gains_shows_no_empty_sheet()
    {
        report(0, new ShowDownPack { position_ = (byte)hud.myPosition });
        Assert.False(celebration(WND.FINAL_LOST_EFFACT).goHideAll.Active);
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "You are level {0} now!")]
    [InlineData(2, "You are level {0} now: 2 v 2 is open!")]
    [InlineData(5, "You are level {0} now: 4 v 4 is open!")]
    public void A_new_level_is_told_with_the_field_that_it_opens(int gained, string told)
    {
        App.pvc = false;
        var before = PlayerManager.player.level;
        // The limits are set from the player's present level, so the cases hold whatever it is: 2
        // v 2 opens two levels up, 4 v 4 four. A gain of 1 reaches neither, 2 meets the first
        // exactly, and 5 passes both and names the larger field.
        var settings = ComputeContext.scriptDataManager.comData;
        (settings.join2v2needlevel_, settings.join4v4needlevel_) = ((byte)(before + 2), (byte)(before + 4));
        report(0, new ShowDownPack { position_ = (byte)hud.myPosition, win_ = 1, level_ = (short)(before + gained) });
        Assert.Equal(string.Format(told, before + gained), celebration(WND.FINAL_WIN_EFFACT).lblLevel.Text);
    }

    [Fact]
    public void Who_has_chosen_no_picture_has_the_same_one_everywhere()
    {
        App.pvc = false;
        report(0, new ShowDownPack { position_ = (byte)hud.myPosition });
        var line = UI_PrefabMgr.getWndComponent<UI_WndFinalControler>(WND.FINAL).lines[hud.myPosition % SeatedPlayers.Count];
        line.ShowPlayer(1, "Mira", "", 0);
        Assert.Equal(VipInfoHelper.GetInstance().GetPlayerImageName(""), line.sphead.Picture);
    }

    [Theory]
    [InlineData(1, WND.FINAL_WIN_EFFACT, "final.fled")]
    [InlineData(0, WND.FINAL_LOST_EFFACT, "final.away")]
    public void Where_a_side_was_left_alone_both_read_so(byte win, WND window, string why)
    {
        App.pvc = false;
        // Called directly, because the helper passes 0 as second argument and a side that was left
        // alone is told by a 1.
        UIDelegate.Instance.battleReport_.Found().Invoke(new LinkedList<ShowDownPack>([new() { position_ = (byte)hud.myPosition, win_ = win }]), 1, 0, null);
        Assert.Equal(Texts.Get(why), celebration(window).lblWhy.Text);
    }

    /// <param name="kind">Of what has struck the king most.</param>
    /// <param name="seat">Whose lane it came down, or who sent it.</param>
    [Theory]
    [InlineData(MonsterBasic.Type.COMPUTER_MONSTER, 0, "Your king fell in round 1", false)]
    [InlineData(MonsterBasic.Type.COMPUTER_MONSTER, 1, "Your king fell in round 1: creeps broke through your lane", false)]
    [InlineData(MonsterBasic.Type.COMPUTER_MONSTER, 3, "Your king fell in round 1: creeps broke through [a]Bo's lane", false)]
    [InlineData(MonsterBasic.Type.LOWER_WOOD_MONSTER, 5, "Your king fell in round 1 to creeps sent by Mira", false)]
    [InlineData(MonsterBasic.Type.COMPUTER_MONSTER, 3, "Your king fell in round 1: creeps broke through a teammate's lane", true)]
    public void Whoever_has_lost_reads_what_has_beaten_his_king(byte kind, byte seat, string told, bool isPractice)
    {
        App.pvc = isPractice;
        (battle.table.players[3], battle.table.players[5]) = (new Player { playerID = 33, playerName = "[a]Bo" }, new Player { playerID = 55, playerName = "Mira" });
        var wounds = Battle.Current.side(KingPos.West).wounds;
        // Seat 0 means that nothing has wounded the king. Then the text names the round alone.
        if (seat > 0)
        {
            wounds.Add(new Monster(900, new MonsterBasic { type = kind, maxAttack = 9, moveSpeed = 1, attackRange = 1 }, KingPos.West, seat), 1);
            // A weaker second attacker, 4 against 9, down the lane of seat 2. The text must follow
            // the first one.
            wounds.Add(new Monster(901, new MonsterBasic { type = MonsterBasic.Type.COMPUTER_MONSTER, maxAttack = 4, moveSpeed = 1, attackRange = 1 }, KingPos.West, 2), 1);
        }

        // The king falls before the report arrives, so the reason is there when the window of
        // defeat is built.
        Showdown.fall(battle.table, KingPos.West);
        report(0, new ShowDownPack { position_ = (byte)hud.myPosition });
        // Strip takes the colours away but leaves "[a]Bo" whole, so brackets in a player's name
        // are shown as he wrote them.
        Assert.Equal(told, Markup.Strip(celebration(WND.FINAL_LOST_EFFACT).lblWhy.Text));
    }

    /// <summary>The others have fled, say.</summary>
    [Fact]
    public void A_battle_that_ended_while_it_was_loaded_shows_its_result()
    {
        // Without its window and with the states forgotten, the game is where it stands while a
        // battle loads. The report that follows has to be kept until the battle's state is set.
        UI_PrefabMgr.destroyWnd(WND.BATTLE);
        UI_PrefabMgr.forgetStates();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        LogicEventListener.initListener();
        report(0, new ShowDownPack { position_ = (byte)hud.myPosition, win_ = 1 });
        ComputeContext.battleManager.networkDisconnected_ = true;
        UI_PrefabMgr.setState(UISTATE.BATTLE, false);
        // The broken link is told as soon as the window is there. The result takes its place a
        // moment later.
        Assert.True(UI_PrefabMgr.isBattle().Found().lines.offline.Active);
        TestInterface.Wait(0.1f);
        Assert.Equal((UISTATE.FINAL, false, true), (UI_PrefabMgr.getCurState(), UI_PrefabMgr.getWndVisable(WND.BATTLE), UI_PrefabMgr.getWndVisable(WND.FINAL_WIN_EFFACT)));
    }

    [Fact]
    public void After_a_battle_that_the_server_has_ended_the_lobby_says_why()
    {
        // No player is named here, and the game leads to the lobby with a box that gives the
        // reason.
        UIManager.OnPlayerLeave(null, true);
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
        Assert.Equal(Texts.Get("UAreKickedServer"), Scenes.All<UI_MessageBoxBtnHandler>().Single().textMsg.Text);
    }

    [Theory]
    [InlineData(UISTATE.LOBBY)]
    [InlineData(UISTATE.FINAL)]
    public void A_warning_of_the_battle_ends_with_it_and_so_does_a_flying_number(UISTATE next)
    {
        UIManager.FlyItem(UIManager.FlyItemType.Wood, default, 3);
        UIManager.ShowAlertMsgAtCenter("More gold!", true);
        UI_PrefabMgr.showWnd(WND.PK_DRAW_EFFECT);
        UI_PrefabMgr.setState(next, false);
        Assert.Equal((false, false), (UI_PrefabMgr.getWndVisable(WND.ALERT_MSG), UI_PrefabMgr.getWndVisable(WND.PK_DRAW_EFFECT)));
        // The two windows are gone at once, but the flying number needs one more frame to be
        // released.
        Frame.Step(0.02f);
        Assert.Empty(UI_Root.Instance.tsSubPanel.GetAllInTree<UI_FlyNum>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_question_about_leaving_halts_the_battle_and_a_no_leaves_it_as_it_was(bool halted)
    {
        // The pause from before the question has to survive a "no": a battle that was halted stays
        // halted, and a running one goes on. A "yes" clears the pause in both cases, so that it
        // doesn't reach the next battle.
        App._pvcPaused = halted;
        hud.OnExitBtnClicked();
        Assert.True(App._pvcPaused);
        hud.ExitConfirmMsgBoxResult(false);
        Assert.Equal((halted, UISTATE.BATTLE), (App._pvcPaused, UI_PrefabMgr.getCurState()));
        hud.ExitConfirmMsgBoxResult(true);
        Assert.Equal((false, UISTATE.LOBBY), (App._pvcPaused, UI_PrefabMgr.getCurState()));
    }

    [Fact]
    public void Log_files_that_are_asked_for_during_a_battle_go_out_after_it()
    {
        var log = Path.Combine(App.persistentPath, "logger", "d.gz");
        Files.Replace(log, "what happened"u8);
        // Port 0 lets the system choose a free one, which LocalEndpoint then names in the address
        // below.
        using var server = new System.Net.Sockets.TcpListener(System.Net.IPAddress.Loopback, 0);
        server.Start();
        UI_TolvManager._instance.ReportLogBroadcast($"http://{server.LocalEndpoint}/logs", 0, long.MaxValue, "x", 0);
        TestInterface.Wait(1);
        // A second of battle has passed, and nobody may have connected yet.
        Assert.False(server.Pending());

        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        TestInterface.Wait(0.1f);
        Patience.Until(server.Pending);
        using var client = server.AcceptTcpClient();
        var (said, part) = ("", new byte[4096]);
        // A read returns what has arrived so far, which may be a part of the request. The pieces
        // are joined until the file's content, which comes last, is complete.
        while (!said.EndsWith("what happened", StringComparison.Ordinal))
        {
            said += System.Text.Encoding.ASCII.GetString(part, 0, client.GetStream().Read(part));
        }

        // Answers the upload, so that the sender isn't left waiting.
        client.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8);
        Assert.Contains("fileName=d.gz", said);
        File.Delete(log);
    }

    /// <summary>
    /// Plays the server's report through the delegate that the running game has set. It takes one
    /// record for a player, and fails if no handler is there.
    /// </summary>
    private static void report(long op, params ShowDownPack[] records) => UIDelegate.Instance.battleReport_.Found().Invoke(new LinkedList<ShowDownPack>(records), 0, op, null);
}
