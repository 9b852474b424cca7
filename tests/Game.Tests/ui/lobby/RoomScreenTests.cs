/*
 * Plays the way into a battle: the choice of battles, the room, invitations and the questions that
 * come between, with the test speaking for the server. A room is opened as READY and then given
 * its rule, mode and team by Setup, which has to come before any news about it. Team news goes
 * through TeamDelegate, usually by hear, invitations through UIManager.InviteJoinInfo, and the
 * names in sent show what the screens asked for in return. Tests that reach the loading of a
 * battle end it themselves, because that state is shared.
 */
using Ostrel.Server;
using ModelType = Ostrel.ModelType;
using TeamActionType = Ostrel.Game.TeamAction.TeamActionType;

namespace Ostrel.Game.Tests;

public sealed class RoomScreenTests : LobbyScreenTest
{
    /// <summary>A second request would meet a room that is gone, and the host would be thrown out of his own battle.</summary>
    [Fact]
    public void The_host_starts_the_battle_once()
    {
        // hear names player 1 as the creator, so this makes the player the host.
        PlayerManager.player.playerID = 1;
        UIManager.getLobbyData().myPlayerID = 1;
        open(UISTATE.READY);
        var room = UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY);
        room.Setup(UI_Controler_Enter.RL_1V1, ModelType.Custom, null);
        hear(TeamActionType.CreateTeam, 1);
        room.OnReadyBtnClicked();
        // The server's news of the start must not make the room ask for the match a second time.
        hear(TeamActionType.MatchStart, 2);
        Assert.Single(sent.names, "matchTeam");
    }

    /// <summary>
    /// hear seats player 1 at position 1 and player 2 at position 7, which lie on different sides.
    /// So player 1 finds his own side first and player 2 finds it second.
    /// </summary>
    [Theory]
    [InlineData(1, "ready.mine", "ready.theirs")]
    [InlineData(2, "ready.theirs", "ready.mine")]
    public void Everybody_reads_which_side_of_the_room_is_his(long me, string first, string second)
    {
        UIManager.getLobbyData().myPlayerID = me;
        open(UISTATE.READY);
        var room = UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY);
        room.Setup(UI_Controler_Enter.RL_4V4, ModelType.Custom, new TeamGroupPack());
        hear(TeamActionType.JoinTeam, 1);
        Assert.Equal([Texts.Get(first), Texts.Get(second)], room.sideNames.Select(static name => name.Text));
    }

    /// <summary>He would build there while nobody hears him, and nothing would ever end it.</summary>
    [Fact]
    public void Whoever_stops_his_search_once_the_battle_has_begun_goes_into_it()
    {
        open(UISTATE.ENTER);
        open(UISTATE.READY);
        // A table means that the battle has begun. The same click that leads out of the room
        // further down has to do nothing while it is there.
        ComputeContext.battleManager.table = new Table();
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).OnLeaveBtnClicked();
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());

        ComputeContext.battleManager.table = null;
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).OnLeaveBtnClicked();
        Assert.Equal(UISTATE.ENTER, UI_PrefabMgr.getCurState());
    }

    /// <summary>The logic runs beside the screens. Nobody would hear him in that battle, and he couldn't leave it.</summary>
    [Fact]
    public void Whoever_stops_his_search_while_the_battle_begins_stays_where_he_is_and_can_play_again()
    {
        open(UISTATE.ENTER);
        open(UISTATE.READY);
        NetPerference.Instance.computeNodeID_ = "C00001";
        UIDelegate.Instance.start_ = App.Instance.onBeginBattleEvent;
        // Hooked to the change of screens, the table appears when the leaving is already under
        // way. This plays the logic that begins a battle in just that moment.
        UI_PrefabMgr.onStateChangeEvent += begin;
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).OnLeaveBtnClicked();
        // The event is static. Left in place, begin would set a table at every later change of
        // screens.
        UI_PrefabMgr.onStateChangeEvent -= begin;
        // The round's start arrives after he has left, and must neither load a battle nor keep the
        // table.
        UIDelegate.Instance.startRound(new LevelInfo { level = 1 }, 3);
        Assert.Equal((UISTATE.ENTER, false, null), (UI_PrefabMgr.getCurState(), App.isBattleLoading, ComputeContext.battleManager.table));
        Assert.Single(sent.names, "leaveTeam");

        // Node, table and start come again as for a new battle, and this time it has to load. That
        // shows that the refusal before has left nothing blocked.
        NetPerference.Instance.computeNodeID_ = "C00001";
        begin();
        UIDelegate.Instance.startRound(new LevelInfo { level = 1 }, 3);
        Assert.True(App.isBattleLoading);
        App.Instance.leaveLoadingBattle("test");
        UIDelegate.Instance.start_ = null;

        static void begin() => ComputeContext.battleManager.table = new Table();
    }

    /// <summary>The choice of battles would open, and the battle in front of it a moment later.</summary>
    [Fact]
    public void A_slow_disk_gets_all_the_time_it_needs_and_whoever_goes_meanwhile_can_play_again()
    {
        open(UISTATE.LOBBY);
        open(UISTATE.ENTER);
        UI_Controler3DLoading.Show(true, true);
        // Emptied on purpose: the handler found further down must have been set again after this
        // line, or no later battle could start.
        UIDelegate.Instance.start_ = null;
        App.Instance.onBeginBattleEvent(new LevelInfo { level = 1 }, 3);
        // A whole minute of loading must not make the screen give up.
        TestInterface.Wait(60);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING));

        UIManager.OnPlayerLeave(null, true);
        // He comes out in the lobby, not in the choice of battles that was open before the
        // loading.
        Assert.Equal((UISTATE.LOBBY, false), (UI_PrefabMgr.getCurState(), App.isBattleLoading));
        UIDelegate.Instance.start_.Found().Invoke(new LevelInfo { level = 1 }, 3);
        Assert.True(App.isBattleLoading);
        App.Instance.leaveLoadingBattle("test");
    }

    /// <summary>Every other one would have no chat, no hints and no hero.</summary>
    [Fact]
    public void A_guided_battle_that_never_began_guides_no_other_one()
    {
        UIManager.novicePacksStateInLogin = true;
        open(UISTATE.ENTER);
        UI_PrefabMgr.getWndComponent<UI_Controler_Enter>(WND.ENTER).OnOpenGuildeWnd();
        Assert.False(UIManager.novicePacksStateInLogin);
        // No battle comes within these 40 seconds, so the flag that the guided battle cleared has
        // to be set again.
        TestInterface.Wait(40);
        Assert.True(UIManager.novicePacksStateInLogin);
    }

    /// <summary>"Play again" would do nothing.</summary>
    [Fact]
    public void A_guest_whose_battle_has_failed_stays_a_guest_in_the_next()
    {
        open(UISTATE.READY);
        // Setup was never called here, so the mode can only come from the team that is handed over
        // with the failure.
        UI_WndReadyControler.OnJoinTableFail(new TeamGroupPack { ruleid_ = UI_Controler_Enter.RL_2V2, modeid_ = (byte)ModelType.Group, creator_ = 5 });
        Assert.Equal(ModelType.Group, UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).mode);
        Assert.True(UI_WndFinalControler.iAmIsInvitedIn);
    }

    /// <summary>He could choose a second kind of his own there.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(7, false)]
    public void Who_looks_for_a_battle_may_be_led_back_into_his_own(long room, bool isCalledBack)
    {
        open(UISTATE.READY);
        // The assignment inside the call gives the chosen kind to the choice of battles as well,
        // so that screen and room agree on Personal.
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_1V1, UI_Controler_Enter.saveTypeID = ModelType.Personal, null);
        // Only the room's number differs between the cases: 0 counts as being called back, 7 as an
        // ordinary room.
        hear(TeamActionType.JoinTeam, 2, room: room);
        Assert.Equal(isCalledBack, Session.Current.Part<RoomVisit>().isCalledBack);
    }

    [Fact]
    public void Who_comes_late_ends_the_search()
    {
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_4V4, ModelType.Group, null);
        hear(TeamActionType.MatchStart, 2, status: 2);
        // hear sends status 1 unless told otherwise, so this news takes the room out of the status
        // 2 in which it was searching.
        hear(TeamActionType.JoinTeam, 3);
        // Well past the 94 seconds after which another test finds the question about waiting on,
        // so a search that still counted would show it.
        TestInterface.Wait(125);
        Assert.Empty(Scenes.All<UI_MessageBoxBtnHandler>());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Whoever_has_never_fought_is_led_to_the_guided_battle(int wins)
    {
        PlayerManager.player.wins = wins;
        // The wins are set before the screens open, so that the choice is built from them.
        open(UISTATE.LOBBY);
        open(UISTATE.ENTER);
        var choice = UI_PrefabMgr.getWndComponent<UI_Controler_Enter>(WND.ENTER);
        Assert.Equal(wins == 0, choice.first.ActiveInTree);
        Assert.All(choice.later, thing => Assert.Equal(wins > 0, thing.ActiveInTree));
    }

    [Fact]
    public void Locked_battles_look_alike()
    {
        ComputeContext.scriptDataManager.comData = new ComPack { join2v2needlevel_ = 3, join4v4needlevel_ = 5 };
        // Level 1 is below both 3 and 5, so all these buttons are locked and must share one
        // picture.
        PlayerManager.player.level = 1;
        open(UISTATE.LOBBY);
        open(UISTATE.ENTER);
        var choice = UI_PrefabMgr.getWndComponent<UI_Controler_Enter>(WND.ENTER);
        Assert.Single(choice._2v2Btns.Concat(choice._4v4Btns).Select(static button => button.Need<Image>().Picture).Distinct());
    }

    /// <summary>And can still choose another one.</summary>
    [Fact]
    public void Whoever_presses_a_locked_battle_reads_which_level_he_lacks()
    {
        ComputeContext.scriptDataManager.comData = new ComPack { join2v2needlevel_ = 3, join4v4needlevel_ = 5 };
        // Level 3 just reaches what 2v2 needs and misses the 5 of 4v4, so one test sees both a
        // locked and an open battle.
        PlayerManager.player.level = 3;
        open(UISTATE.LOBBY);
        open(UISTATE.ENTER);
        var choice = UI_PrefabMgr.getWndComponent<UI_Controler_Enter>(WND.ENTER);
        tap(choice._4v4Btns[0].Object);
        var box = Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());
        Assert.Equal(string.Format(Texts.Get("EnterLockTag"), 5), box.textMsg.Text);
        // Taken away at once, so that the next tap doesn't meet the box.
        box.Object.ReleaseNow();
        tap(choice._2v2Btns[0].Object);
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());
    }

    [Fact]
    public void The_back_key_leads_out_of_what_lies_in_front()
    {
        open(UISTATE.LOBBY);
        open(UISTATE.ENTER);
        // The rules lie over the choice of battles. The back key should close them first, then the
        // choice, and the invitation last.
        UI_PrefabMgr.showWnd(WND.ENTER_RULE);

        // It came by itself, and isn't refused before the rest is closed.
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)Ostrel.ModelType.Group, "", new TeamGroupPack(), 0);
        TestInterface.Wait(1);
        Assert.True(UI_WayOut.GoBack());
        TestInterface.Wait(1);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ENTER_RULE));
        Assert.Equal(UISTATE.ENTER, UI_PrefabMgr.getCurState());

        Assert.True(UI_WayOut.GoBack());
        TestInterface.Wait(1);
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
        Assert.True(UI_PrefabMgr.getWndVisable(WND.INVITE_NOTICE));
        Assert.True(UI_WayOut.GoBack());
        Assert.False(UI_PrefabMgr.getWndVisable(WND.INVITE_NOTICE));
        // With the lobby alone left, there is nothing more to go back from.
        Assert.False(UI_WayOut.GoBack());
    }

    /// <summary>He would stand in an empty room where nobody ever comes.</summary>
    [Theory]
    [InlineData(UISTATE.READY)]
    [InlineData(UISTATE.RACE_MANAGE)]
    public void The_way_back_leads_into_no_room_that_one_has_left_and_to_no_team_that_one_has_lost(UISTATE left)
    {
        open(UISTATE.LOBBY);
        open(left);
        // The mail is opened over the room or the team, so the way back would pass through it if
        // it were still remembered.
        open(UISTATE.MAIL);
        UI_PrefabMgr.WndReturn();
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
    }

    [Theory]
    [InlineData(UISTATE.LOBBY)]
    [InlineData(UISTATE.ENTER)]
    public void Whoever_left_others_alone_reads_how_long_he_waits(UISTATE before)
    {
        open(before);
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_1V1, ModelType.Personal, null);
        UIDelegate.Instance.escapePunishment(60);
        // He returns to the screen from which he entered the room, whichever of the two it was.
        Assert.Equal(before, UI_PrefabMgr.getCurState());
        // Only the words before the first placeholder are compared, so the wording of the time is
        // left open.
        Assert.StartsWith(Texts.Get("PlayerBtlEnterPunishAlert").Split("{0}")[0], Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>()).textMsg.Text);
    }

    /// <summary>The server calls in the name of one who plays on. It isn't his invitation.</summary>
    [Fact]
    public void Whoever_has_lost_his_battle_reads_that_it_goes_on()
    {
        open(UISTATE.DAILY_SIGN);
        // The same call is made twice. On the gift's screen it stays unseen, and in the lobby it
        // shows, so only the screen makes the difference.
        call();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.INVITE_NOTICE), "It would lie over the day's gift.");

        open(UISTATE.LOBBY);
        call();
        // In the Personal mode the strip speaks of his own battle and its kind, and doesn't name
        // Rowan.
        Assert.Equal(string.Format(Texts.Get("invite.back"), Texts.Get("EnterType2v2")), UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE).lbl.Text);

        static void call() => UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)ModelType.Personal, "", new(), 0);
    }

    /// <summary>Whoever answered the strip then was thrown out of what he did meanwhile, and too late.</summary>
    [Theory]
    [InlineData(ModelType.Personal, 5)]
    [InlineData(ModelType.Group, 55)]
    public void An_invitation_closes_when_nobody_calls_any_more(ModelType mode, int pause)
    {
        open(UISTATE.LOBBY);
        List<bool> isOffered = [];
        // He is called in the first two rounds only. With a pause of 5 the strip is seen at 5 and
        // 10 seconds and is gone at 16, which is 11 after the last call. With 55 it is gone 61
        // after the last call. The time therefore runs from the latest call, not from the first.
        foreach (var seconds in new[] { pause, pause, 6 })
        {
            if (isOffered.Count < 2)
            {
                UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)mode, "", new(), 0);
            }

            TestInterface.Wait(seconds);
            isOffered.Add(UI_PrefabMgr.getWndVisable(WND.INVITE_NOTICE));
        }

        Assert.Equal([true, true, false], isOffered);
    }

    /// <summary>The server calls every other second. No cross would take the strip away.</summary>
    [Fact]
    public void Whoever_leaves_his_battle_to_itself_hears_no_more_of_it_for_a_while()
    {
        open(UISTATE.LOBBY);
        call(ModelType.Personal);
        tap(UI_PrefabMgr.getWnd(WND.INVITE_NOTICE).ChildByPath("Box/No").Found());
        // The refusal silences further calls to his own battle, while an invitation of the Group
        // mode still comes through below.
        call(ModelType.Personal);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.INVITE_NOTICE));
        call(ModelType.Group);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.INVITE_NOTICE));

        static void call(ModelType mode) => UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)mode, "", new(), 0);
    }

    [Fact]
    public void The_question_whether_he_joins_goes_as_its_notice_would()
    {
        open(UISTATE.LOBBY);
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)ModelType.Group, "", new(), 0);
        UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE).OnClickedBtn();
        // The question is still there after 55 seconds and gone after 61, the same span in which a
        // notice of the Group mode closes.
        TestInterface.Wait(55);
        Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());
        TestInterface.Wait(6);
        Assert.Empty(Scenes.All<UI_MessageBoxBtnHandler>());
    }

    /// <summary>Only the notice was closed, and a tap later the battle was lost.</summary>
    [Fact]
    public void Whoever_would_lose_a_battle_that_goes_on_without_him_is_asked_before_he_enters_a_room()
    {
        open(UISTATE.LOBBY);
        open(UISTATE.ENTER);
        var modes = UI_PrefabMgr.getWndComponent<UI_Controler_Enter>(WND.ENTER);
        call(ModelType.Personal);
        // Refusing closes the notice, but the battle still goes on and has to be remembered for
        // the clicks that follow.
        UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE).Refuse();
        modes.On1v1Clicked();
        answer("No", UISTATE.ENTER);

        call(ModelType.Group);
        UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE).OnClickedBtn();
        // The first yes accepts the invitation and only brings up the next question, about the
        // battle he would lose. So he is still at the choice, and the no keeps him there.
        answer("Yes", UISTATE.ENTER);
        answer("No", UISTATE.ENTER);

        modes.On1v1Clicked();
        // Agreeing to the loss is what finally opens the room.
        answer("Yes", UISTATE.READY);

        // The server brings him back into it.
        open(UISTATE.ENTER);
        call(ModelType.Personal);
        // This button stands for the same rule and mode as the battle that calls him, so he goes
        // into the room without a question.
        UI_PrefabMgr.getWndComponent<UI_Controler_Enter>(WND.ENTER).On2v2_Fast_Clicked();
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());

        static void call(ModelType mode) => UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)mode, "", new(), 0);

        // Waits on both sides of the tap, so that the box has come and the change of screens is
        // done. Assert.Single also fails when two boxes lie over each other.
        static void answer(string button, UISTATE screen)
        {
            TestInterface.Wait(0.5f);
            tap(Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>()).Object.Below(button));
            TestInterface.Wait(0.5f);
            Assert.Equal(screen, UI_PrefabMgr.getCurState());
        }
    }

    /// <summary>It stood half below the new room, or again in the lobby.</summary>
    [Fact]
    public void Who_is_called_away_leaves_no_gift_window_behind()
    {
        open(UISTATE.LOBBY);
        UI_TolvManager.ShowEffectContent("", "h_siwangqishi", "Death Knight", 0, "A new hero");
        // Goes straight to the room without closing the window, as a call from outside would.
        open(UISTATE.READY);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.EFFECT_CONTENT));
    }

    [Fact]
    public void Who_accepts_an_invitation_comes_to_the_one_he_was_asked_about()
    {
        open(UISTATE.LOBBY);
        TeamGroupPack rowans = new() { teamgroupid_ = 1 }, hazels = new() { teamgroupid_ = 2 };
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)ModelType.Group, "", rowans, 1);
        UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE).OnClickedBtn();
        // Hazel's invitation arrives while the question about Rowan's is open. The yes must still
        // mean Rowan's.
        UIManager.InviteJoinInfo("Hazel", UI_Controler_Enter.RL_4V4, (byte)ModelType.Group, "", hazels, 2);
        TestInterface.Wait(0.5f);
        tap(Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>()).Object.Below("Yes"));
        TestInterface.Wait(0.5f);
        // Compares the very object, so a join with Hazel's team or a second join would fail.
        Assert.Same(rowans, Assert.Single(sent.the("joinTeam").OfType<TeamGroupPack>()));
    }

    [Fact]
    public void Whoever_answers_the_call_too_late_is_told_so_in_the_lobby()
    {
        open(UISTATE.LOBBY);
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)ModelType.Personal, "", new TeamGroupPack(), 0);
        UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE).OnClickedBtn();
        // His own battle takes him into the room at once, without the question that an invitation
        // of the Group mode brings.
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());
        UIManager.showErrorResponse(JoinTeam.ID, 515, "");
        // He had come from the call in the lobby, so he returns there and reads that he was late,
        // not that a room is full.
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
        Assert.Equal(Texts.Get("invite.late"), UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }

    [Fact]
    public void Who_finds_nobody_is_asked_whether_he_waits_on()
    {
        const float longest = 90;
        open(UISTATE.LOBBY);
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_1V1, ModelType.Personal, null);
        // The yes comes first and must start the count anew, since the second round again finds no
        // box for 92 seconds. The no then leads back to the lobby.
        foreach (var (answer, screen) in new[] { ("Yes", UISTATE.READY), ("No", UISTATE.LOBBY) })
        {
            // The computer may come a moment later than the clock says.
            TestInterface.Wait(longest + 2);
            Assert.Empty(Scenes.All<UI_MessageBoxBtnHandler>());
            // The box is missing at 92 seconds and there at 94, so it has to come between the two.
            TestInterface.Wait(2);
            var box = Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());
            Assert.Equal(Texts.Get("MatchWaitTooLong"), box.textMsg.Text);
            tap(box.Object.Below(answer));
            TestInterface.Wait(0.5f);
            Assert.Equal(screen, UI_PrefabMgr.getCurState());
        }
    }

    /// <summary>A race's room also counts until the race may begin.</summary>
    [Fact]
    public void A_race_team_that_looks_for_another_reads_nothing_else_behind_the_question()
    {
        const float longest = 90;
        open(UISTATE.READY);
        var room = UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY);
        room.Setup(UI_Controler_Enter.RL_4V4, ModelType.Race, null);
        // Invoked directly, as hear hands over no race information and its status 1 wouldn't mean
        // a search.
        TeamDelegate.Instance.teamInfo.Found().Invoke(TeamActionType.MatchStart,
            new TeamGroupPack { opseq_ = 1, status_ = 2, playerinfolist_ = new([new PlayerInfoPack { playerid_ = 1, name_ = "Rowan", position_ = 1 }]) }, new RaceReadyInfoPack());
        TestInterface.Wait(longest + 2);
        Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());
        // Only the beginning is compared, since the label may go on after these words.
        Assert.StartsWith(Texts.Get("ReadyFindingGame"), room.lblWaiting.Text);
    }

    /// <summary>The battle's screen would answer in his place, and lead him out again.</summary>
    [Fact]
    public void Nobody_is_asked_any_more_whether_he_waits_when_the_battle_has_come()
    {
        const float longest = 90;
        open(UISTATE.LOBBY);
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_1V1, ModelType.Personal, null);
        // Late enough for the question to be open, which the next check makes sure of before the
        // battle comes.
        TestInterface.Wait(longest + 4);
        Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());
        hear(TeamActionType.FinishMatch, 1);
        Assert.Empty(Scenes.All<UI_MessageBoxBtnHandler>());
        // The found match has put up the loading window, and it is taken down so that it doesn't
        // outlast the test.
        UI_Controler3DLoading.Show(false, false);
    }

    /// <summary>He was asked while he still looked for a battle. The server would take him for one who leaves the others alone.</summary>
    [Fact]
    public void A_late_yes_to_an_invitation_leads_nobody_out_of_the_battle_that_loads()
    {
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_1V1, ModelType.Personal, null);
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)ModelType.Group, "", new TeamGroupPack(), 0);
        // Asks directly, so the question is already open when the match is found.
        UIManager.AskAboutInvitation("Join Rowan?");
        hear(TeamActionType.FinishMatch, 1);
        Assert.Empty(Scenes.All<UI_MessageBoxBtnHandler>());
        // The box is gone, but its answer is given all the same, as one already on its way would
        // be.
        UIManager.InviteMessageBoxResult(true);
        // This single request is the one that Setup made for his own search. A second would mean
        // that he had joined Rowan.
        Assert.Single(sent.names, "joinTeam");
        UI_Controler3DLoading.Show(false, false);
    }

    [Fact]
    public void A_full_room_sends_back_to_the_choice_and_says_so()
    {
        open(UISTATE.READY);
        UIManager.showErrorResponse(JoinTeam.ID, 515, "");
        // No screen was open before the room, and the refusal leads to the choice of battles. The
        // text differs from the one for a call that was answered too late.
        Assert.Equal(UISTATE.ENTER, UI_PrefabMgr.getCurState());
        Assert.Equal(Texts.Get("RoomIsNotValid"), UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }

    /// <summary>The host's last invitation can arrive after his start.</summary>
    [Fact]
    public void What_was_still_asked_of_a_room_leads_nobody_out_of_its_battle()
    {
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_1V1, ModelType.Custom, null);
        hear(TeamActionType.FinishMatch, 1);
        // The same error number as for a refused joining, but for an invitation. It must not lead
        // out of the room once the match is found.
        UIManager.showErrorResponse(InviteToTeam.ID, 515, "");
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());
        UI_Controler3DLoading.Show(false, false);
    }

    /// <summary>The host would begin with a guest who isn't there.</summary>
    [Fact]
    public void Who_turns_round_at_the_door_leaves_the_room_too()
    {
        open(UISTATE.READY);
        // A team handed to Setup makes the player a guest, who asks to join at once.
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_2V2, ModelType.Group, new TeamGroupPack());
        open(UISTATE.LOBBY);
        // Keeps only the requests whose names end in Team, so that other traffic doesn't disturb
        // the order being checked.
        Assert.Equal(["joinTeam", "leaveTeam"], sent.names.Where(static name => name.EndsWith("Team", StringComparison.Ordinal)));
    }

    /// <summary>The new room may be full by now, and the old one would begin without him.</summary>
    [Theory]
    [InlineData(ModelType.Group, new[] { "joinTeam", "leaveTeam", "joinTeam" })]
    [InlineData(ModelType.Personal, new[] { "joinTeam", "joinTeam" })] // his own battle, which he must not leave
    public void Who_follows_an_invitation_out_of_a_room_has_left_it(ModelType mode, string[] expected)
    {
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_2V2, ModelType.Group, new TeamGroupPack());
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)mode, "", new TeamGroupPack(), 0);
        // Answers yes for the player without opening the box. The first joinTeam expected comes
        // from Setup, and what follows it comes from here.
        UIManager.InviteMessageBoxResult(true);
        Assert.Equal(expected, sent.names.Where(static name => name.EndsWith("Team", StringComparison.Ordinal)));
    }

    /// <summary>His room was still fading, and would have taken the search with it.</summary>
    [Fact]
    public void Whose_opponent_goes_at_once_looks_for_another()
    {
        open(UISTATE.LOBBY);
        open(UISTATE.READY);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_1V1, ModelType.Personal, null);
        hear(TeamActionType.FinishMatch, 1);
        // Comes right after the found match, while the room is still on its way out.
        UI_WndReadyControler.OnJoinTableFail(new TeamGroupPack { ruleid_ = UI_Controler_Enter.RL_1V1, modeid_ = (byte)ModelType.Personal });
        // Gives whatever was still closing the time to end, so that it would take the new search
        // with it here if it could.
        TestInterface.Wait(1);
        hear(TeamActionType.FinishMatch, 1);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING));
        UI_Controler3DLoading.Show(false, false);
    }

    [Fact]
    public void What_was_said_in_one_room_is_not_read_in_the_next()
    {
        open(UISTATE.READY);
        // Held across the change of rooms, because the same talk has to be emptied and not just
        // replaced.
        var talk = UI_TolvManager._instance.RoomChat;
        talk.Add(ChatInfo.ofMine("Ready?"), true);
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)ModelType.Group, "", new TeamGroupPack(), 0);
        UIManager.InviteMessageBoxResult(true);
        Assert.Empty(talk.lines);
    }

    /// <summary>Another server, or the same one started anew, knows nothing of who was looking for a battle.</summary>
    [Fact]
    public void Who_looks_for_a_battle_asks_again_when_his_link_is_back()
    {
        // Here a real connection on this machine is used, since the loss and return of the link
        // are what the room has to notice.
        using var game = new GameServer();
        NetResolution.Instance.init([]);
        NetPerference.Instance.load([new("G00001", "127.0.0.1", game.Open("G00001").Port)]);
        try
        {
            wait(static () => NetResolution.Instance.getOKGateway() != null);
            open(UISTATE.READY);
            UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_1V1, ModelType.Personal, null);
            NetConnAdmin.Instance.stop("G00001", false);
            wait(static () => NetResolution.Instance.getOKGateway() == null);
            // Checked while the link is down: the loss alone must not send a second request, only
            // the return may.
            Assert.Single(sent.names, "joinTeam");
            wait(static () => NetResolution.Instance.getOKGateway() != null);
            Assert.Equal(2, sent.names.Count(static name => name == "joinTeam"));
        }
        finally
        {
            // Connections and known gateways are shared by the process, so they are cleared even
            // when a check has failed.
            NetConnAdmin.Instance.stopAll();
            NetResolution.Instance.resetCache();
        }

        // Nothing moves the network on by itself here, so each look also updates it, checks its
        // links and lets the screen run for a moment. When the limit is reached, SpinUntil returns
        // false and the check fails.
        static void wait(Func<bool> isSo)
        {
            // In milliseconds, so twenty seconds at the longest.
            const int longest = 20_000;
            Assert.True(SpinWait.SpinUntil(
                () =>
                {
                    NetResolution.Instance.update();
                    NetConnAdmin.Instance.checkHealthByNetCompoent();
                    TestInterface.Wait(0.01f);
                    return isSo();
                },
                longest));
        }
    }

    /// <summary>He has gone from one room to another, and the first one's host goes as well.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_a_room_still_says_to_whom_has_left_it_changes_nothing_in_his_next(bool isGuest)
    {
        open(UISTATE.READY);
        var room = UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY);
        // A guest knows the number of his new room from the start. Whoever opens his own has none
        // yet, and must still not take room 1 for it.
        room.Setup(UI_Controler_Enter.RL_4V4, ModelType.Group, isGuest ? new TeamGroupPack { teamgroupid_ = 2 } : null);
        tell(TeamActionType.LeaveTeam, new TeamGroupPack { teamgroupid_ = 1, opseq_ = 9 });
        tell(TeamActionType.SyncTeam, teamOf(1, 9, "Rowan"));
        // Its number 1 is lower than the 9 of the room he left. The news must be heard all the
        // same, so the old room's count may not be carried over.
        tell(TeamActionType.JoinTeam, teamOf(2, 1, "Hazel"));
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());
        Assert.Equal("Hazel", room.itemList[0].userNick.Text);

        static void tell(TeamActionType news, TeamGroupPack team) => TeamDelegate.Instance.teamInfo.Found().Invoke(news, team, null);

        static TeamGroupPack teamOf(long id, int number, string player) =>
            new() { teamgroupid_ = id, opseq_ = number, status_ = 1, playerinfolist_ = new([new PlayerInfoPack { playerid_ = id, name_ = player, position_ = 1 }]) };
    }

    /// <summary>
    /// Plays one piece of team news from the server and waits for the screen to follow. Both
    /// players are always in it, Rowan as the creator at position 1 and Hazel at 7. Tests raise the
    /// number with each further news of the same room, as it becomes the pack's opseq_.
    /// </summary>
    private static void hear(TeamActionType news, int number, byte status = 1, long room = 1)
    {
        PlayerInfoPack[] players = [new() { playerid_ = 1, name_ = "Rowan", position_ = 1 }, new() { playerid_ = 2, name_ = "Hazel", position_ = 7 }];
        TeamDelegate.Instance.teamInfo.Found().Invoke(news, new TeamGroupPack { teamgroupid_ = room, opseq_ = number, creator_ = 1, status_ = status, playerinfolist_ = new(players) }, null);
        TestInterface.Wait(0.1f);
    }
}
