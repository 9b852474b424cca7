namespace Ostrel.Game.Tests;

public sealed class PlayedBattleTests
{
    [Fact]
    public void A_person_gets_his_seat_builds_and_can_play_again()
    {
        using var played = new PlayedBattle(160, 90);
        foreach (var difficulty in new byte[] { 1, 2 })
        {
            played.begin(difficulty);
            Assert.Equal(UISTATE.BATTLE, UI_PrefabMgr.getCurState());
            var table = ComputeContext.battleManager.table;
            Assert.Equal(difficulty == 1 ? 2 : 8, table.Found().players.Count(player => player != null));
            Assert.Equal(2, Scenes.All<KingController>().Count);
            Assert.Equal(PlayerManager.myPlayer.playerID, View.PlayerManager.Instance.CurrentPlayer.Found().Data.Found().playerID);

            played.end();
            Assert.Null(ComputeContext.battleManager.table);
        }
    }

    [Fact]
    public void Whoever_leaves_by_the_back_key_is_paid_for_his_rounds_as_by_the_button()
    {
        using var played = new PlayedBattle(160, 90);
        played.begin(1);
        var network = CommandLayer.Instance.getNetRequestListener();
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out var sent));

        // Something of the battle's may lie in front at first.
        PlayedBattle.run(() =>
        {
            press();
            return played.app.surrender;
        });
        var asked = Frame.Time;
        PlayedBattle.run(() => Frame.Time > asked + 1);
        press();
        PlayedBattle.run(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY);
        CommandLayer.Instance.setRequestListener(network);
        Assert.Single(sent.names, "pvcShowDown");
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
        UIManager.InviteJoinInfo("Rowan", UI_Controler_Enter.RL_2V2, (byte)Ostrel.ModelType.Group, "", new TeamGroupPack(), 0);
        UIManager.InviteMessageBoxResult(true);
        CommandLayer.Instance.setRequestListener(network);
        Assert.Equal(UISTATE.READY, UI_PrefabMgr.getCurState());
        Assert.Single(sent.names, "pvcShowDown");
    }

    private static void press()
    {
        Input.ReportKey(Key.Escape, true);
        PlayedBattle.step();
        Input.ReportKey(Key.Escape, false);
        PlayedBattle.step();
    }
}
