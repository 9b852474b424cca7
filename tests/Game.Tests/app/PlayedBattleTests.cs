namespace Ostrel.Game.Tests;

/// <summary>The whole application with a window, as when a person plays against the computer.</summary>
public sealed class PlayedBattleTests
{
    private const float FrameSeconds = 0.02f;

    [Fact]
    public void A_person_gets_his_seat_builds_and_can_play_again()
    {
        ComputerBattle.loadTables();
        using var window = Window.OpenHidden(160, 90);
        ComputeContext.getInstance().begin();
        var app = App.launch();
        var screens = UIManager.launch();
        try
        {
            // Each login brings the game's data anew.
            var before = ComputeContext.scriptDataManager;
            LocalProfile.load().logIn();
            run(() => ComputeContext.scriptDataManager != before);
            foreach (var difficulty in new byte[] { 1, 2 })
            {
                UI_PrefabMgr.setState(UISTATE.LOBBY, false);
                begin(difficulty);
                Assert.Equal(UISTATE.BATTLE, UI_PrefabMgr.getCurState());
                var table = ComputeContext.battleManager.table;
                Assert.Equal(difficulty == 1 ? 2 : 8, table.players.Count(player => player != null));
                Assert.Equal(2, Scenes.All<KingController>().Count);
                Assert.Equal(PlayerManager.myPlayer.playerID, View.PlayerManager.Instance.CurrentPlayer.Data.playerID);

                app.gameOverLogic("test", App.QuitMode.BattleEnd);
                app.gameOverUI("test");
                run(() => Scenes.All<KingController>().Count == 0);
                Assert.Null(ComputeContext.battleManager.table);
            }
        }
        finally
        {
            app.Object.ReleaseNow();
            screens.Object.ReleaseNow();
            App._pvc = false;
            App.pvcDifficulty = 0;
        }
    }

    private static void begin(byte difficulty)
    {
        App._pvc = true;
        App.pvcDifficulty = difficulty;
        CommandLayer.Instance.getRequestListener().joinTeam(PlayerManager.myPlayer.playerID, 74, 1, null, 0, 0);
        run(() => App.battleStarted_);
    }

    private static void run(Func<bool> until)
    {
        var end = DateTime.Now.AddSeconds(30);
        while (!until() && DateTime.Now < end)
        {
            Frame.Step(FrameSeconds);
            Thread.Sleep(5);
        }

        Assert.True(until());
    }
}
