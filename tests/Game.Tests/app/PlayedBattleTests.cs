/*
 * Plays whole battles through the real screens and checks what the person sees and what is sent
 * for him. Tests own a PlayedBattle, whose begin and run push frames until the screens have caught
 * up, and then touch the game by the back key, through press and ask, or by calling the screens
 * directly. Two tests put a CallRecorder in place of the request listener only after begin,
 * because begin itself needs the real one to join, and put the network's listener back before they
 * end.
 */
namespace Ostrel.Game.Tests;

public sealed class PlayedBattleTests
{
    [Fact]
    public void A_person_gets_his_seat_builds_and_can_play_again()
    {
        using var played = new PlayedBattle(160, 90);
        // Both kinds of battle run in one application, so the second turn shows whether end has
        // left the way free for another.
        foreach (var difficulty in new byte[] { 1, 2 })
        {
            played.begin(difficulty);
            Assert.Equal(UISTATE.BATTLE, UI_PrefabMgr.getCurState());
            var table = ComputeContext.battleManager.table;
            // Only filled places count: two for one against one, eight for four against four.
            Assert.Equal(difficulty == 1 ? 2 : 8, table.Found().players.Count(player => player != null));
            Assert.Equal(2, Scenes.All<KingController>().Count);
            Assert.Equal(PlayerManager.myPlayer.playerID, View.PlayerManager.Instance.CurrentPlayer.Found().Data.Found().playerID);

            played.end();
            Assert.Null(ComputeContext.battleManager.table);
        }
    }

    /// <summary>Three computers with much wood kept their news over the field for whole fights.</summary>
    [Fact]
    public void Who_makes_the_king_stronger_is_told_once_a_round()
    {
        using var played = new PlayedBattle(160, 90);
        played.begin(2);
        var lines = UI_PrefabMgr.isBattle().Found().lines;
        Assert.True(isTold("Ann"));
        Assert.False(isTold("Ann"));
        Assert.True(isTold("Ben"));
        // Nothing but the round changes between the last refusal and the next success, so it is
        // the round that lets Ann be told again.
        ComputeContext.battleManager.table.Found().roundInfo.curround_++;
        Assert.True(isTold("Ann"));

        bool isTold(string name)
        {
            // Lines of an earlier call would otherwise still name the player and count as told.
            // The message then goes to the king as the logic would send it, and one frame lets the
            // screen take it.
            lines.Forget();
            KingBattle.Instance.getKingMonster(KingBattle.KingPos.West).Found()
                .postMsg(MsgDir.Logic2UI, MsgID.ShowUPKing, MsgLevel.UIMessage, true, (byte)KingMananger.UPKingType.UpAttack, name, 0L);
            Frame.Step(0.03f);
            return lines.titles.Any(line => line.Text.Contains(name, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void Whoever_leaves_by_the_back_key_is_paid_for_his_rounds_as_by_the_button()
    {
        using var played = new PlayedBattle(160, 90);
        played.begin(1);
        var network = CommandLayer.Instance.getNetRequestListener();
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out var sent));

        // No news push the question away. Unanswered it goes as soon as a second press no longer leaves, and they stay.
        var lines = UI_PrefabMgr.isBattle().Found().lines;
        // The screen joins title and text without a space, so the expected line is built in the
        // same way.
        var question = Texts.Get("SystemMsgTitle") + Texts.Get("TapBackEscape");
        ask(played);
        UIManager.ShowAlertMsg("news");
        // The news stands behind the question instead of replacing it; whatever follows the first
        // two lines doesn't matter.
        Assert.Equal([question, "news"], lines.titles.Select(static line => line.Text).Take(2));
        PlayedBattle.run(() => !played.app.surrender);
        Assert.Contains(lines.titles, static line => line.Text == "news");
        Assert.DoesNotContain(lines.titles, line => line.Text == question);

        ask(played);
        var asked = Frame.Time;
        // The answer comes a second later in frame time, well within the roughly three seconds for
        // which the question holds.
        PlayedBattle.run(() => Frame.Time > asked + 1);
        press();
        PlayedBattle.run(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY);
        // Put back before the asserts, so that a failing one doesn't leave the recorder to the
        // tests that follow.
        CommandLayer.Instance.setRequestListener(network);
        // Exactly one call of this name is demanded, while calls of other names may stand beside
        // it.
        Assert.Single(sent.names, "pvcShowDown");
        Assert.False(played.app.surrender);
    }

    /// <summary>He was told how to leave the game.</summary>
    [Fact]
    public void The_back_key_does_nothing_while_a_room_waits_for_an_answer()
    {
        using var played = new PlayedBattle(160, 90);
        // There is no begin here, so the test gets past the login and the lobby's questions by
        // itself, in the same order as begin does.
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        PlayedBattle.run(static () => !UI_PrefabMgr.getWndVisable(WND.USERLOGIN));
        UI_TolvManager._instance.wait.End<Question>();
        UI_PrefabMgr.setState(UISTATE.MONSTERCENTER, false);
        PlayedBattle.run(static () => UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
        press();
        Assert.Equal((false, UISTATE.MONSTERCENTER), (played.app.surrender, UI_PrefabMgr.getCurState()));

        // Nor does he hear it in the lobby later.
        UI_TolvManager._instance.wait.End<Question>();
        // With the wait ended, the same key that did nothing before now leads back to the lobby.
        press();
        PlayedBattle.run(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY);

        // There he is asked whether he leaves, and no longer once he opens a room.
        ask(played);
        UI_PrefabMgr.setState(UISTATE.MONSTERCENTER, false);
        PlayedBattle.step();
        PlayedBattle.step();
        Assert.False(played.app.surrender);

        // Asked anew, he has as long to answer as before.
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        ask(played);
        var asked = Frame.Time;
        PlayedBattle.run(() => !played.app.surrender);
        // Measured in frame time, of which each step gives 0.02 seconds. The press in ask has
        // already stepped two frames when the time is taken, so up to 0.04 of the three seconds
        // may be gone. A question that still ran on the earlier one's time would end below the
        // range.
        Assert.InRange(Frame.Time - asked, 2.9f, 3.2f);

        // The choice of battles is on its way.
        ask(played);
        UI_Controler_Lobby._instance.Found().GoEnter();
        PlayedBattle.step();
        press();
        Assert.False(played.app.surrender);
    }

    [Fact]
    public void Whoever_follows_an_invitation_out_of_his_battle_is_paid_for_his_rounds_too()
    {
        using var played = new PlayedBattle(160, 90);
        played.begin(1);
        var network = CommandLayer.Instance.getNetRequestListener();
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out var sent));
        UI_WndFinalControler.pvc = true;
        // The invitation is only announced here; the next call accepts it, and that is what leaves
        // the battle.
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)Ostrel.ModelType.Group, "", new TeamGroupPack(), 0);
        UIManager.InviteMessageBoxResult(true);
        CommandLayer.Instance.setRequestListener(network);
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());
        Assert.Single(sent.names, "pvcShowDown");
    }

    /// <summary>Whoever had lost his link went from one fight into the next, and read until its end that nobody was left.</summary>
    [Fact]
    public void A_new_round_shows_the_creeps_that_are_there_even_if_they_are_as_many_as_before()
    {
        // With quick there is no logic thread: the logic advances only inside step, so nothing
        // changes the table between the lines of this test.
        using var played = new PlayedBattle(Window.OpenHidden(160, 90), quick: true);
        played.begin(1);
        var table = ComputeContext.battleManager.table.Found();
        (table.myMonsterCount, table.enemyMonsterCount) = (3, 3);
        PlayedBattle.step();
        Assert.Equal(("03", "03"), shown());

        // The counts stay at three across the new round, so a screen that wrote them only when
        // they changed would have no cause to write them again.
        View.PlayerManager.Instance.CurrentPlayer.Found().Data.Found().postMsg(
            MsgDir.Logic2UI, MsgID.RoundBegin, MsgLevel.CannotDiscard, true, ComputeContext.scriptDataManager.needLevelInfo(2), TestBattle.BuildStep);
        PlayedBattle.step();
        PlayedBattle.step();
        Assert.Equal(("03", "03"), shown());
        played.end();

        static (string, string) shown()
        {
            var clock = UI_PrefabMgr.isBattle().Found().clock;
            return (clock.west.Text, clock.east.Text);
        }
    }

    /// <summary>Something may lie in front at first.</summary>
    private static void ask(PlayedBattle played) => PlayedBattle.run(() =>
    {
        // Call this only while surrender is false: the press comes before the check, and would
        // otherwise be the second one, which answers the question. A try that doesn't count is
        // repeated by run after one more step.
        press();
        return played.app.surrender;
    });

    /// <summary>
    /// One frame with the key down and one with it up, so that the next call is a new press and not
    /// a key still held.
    /// </summary>
    private static void press()
    {
        Input.ReportKey(Key.Escape, true);
        PlayedBattle.step();
        Input.ReportKey(Key.Escape, false);
        PlayedBattle.step();
    }
}
