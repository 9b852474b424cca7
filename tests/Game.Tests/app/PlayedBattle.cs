namespace Ostrel.Game.Tests;

/// <summary>The whole application with a window, as when a person plays against the computer.</summary>
public sealed class PlayedBattle : IDisposable
{
    public const byte Guided = 0;

    private const float FrameSeconds = 0.02f;
    private const float LogicFrameSeconds = 1f / FrameManager.kFixedFrameCount;

    public readonly App app;
    private readonly Window window;
    private readonly UIManager screens;

    public PlayedBattle(int width, int height) : this(Window.OpenHidden(width, height))
    {
    }

    /// <param name="quick">The logic runs a frame with each frame of the window, so time passes as fast as both compute.</param>
    public PlayedBattle(Window window, bool quick = false)
    {
        ComputerBattle.loadTables();

        // The guest of an earlier test would go straight in again, and find no server.
        Preferences.SetNumber("login.guest", 0);
        this.window = window;
        app = App.launch();
        if (quick)
        {
            app.logicThread_.Found().stop();
            app.logicThread_ = null;
        }

        screens = UIManager.launch();
        logIn();

        // Otherwise each battle would be a guided one.
        UIManager.novicePacksStateInLogin = true;
    }

    /// <summary>The screen has dealt the fighters, and the countdown runs.</summary>
    public static bool mayBuild => UI_PrefabMgr.isBattle()?.ProphesyResultReady == true && ComputeContext.battleManager.table?.isBuilding() == true;

    /// <param name="difficulty">0 for the guided one, 1 for one against one, 2 for four against four.</param>
    public void begin(byte difficulty)
    {
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);

        // A battle doesn't open above the login, which takes a moment to go.
        run(static () => !UI_PrefabMgr.getWndVisable(WND.USERLOGIN));

        // Nobody answers here what the lobby asks, and as long as it waits nothing can be touched.
        UI_TolvManager._instance.wait.End<Question>();
        if (difficulty == Guided)
        {
            // Not earlier: whoever has just logged in is no newcomer any more.
            UIManager.SetGuildSetting();
        }

        App._pvc = true;
        App.pvcDifficulty = difficulty;
        CommandLayer.Instance.getRequestListener().Found().joinTeam(PlayerManager.myPlayer.playerID, 74, 1, null, 0, 0);

        run(static () => hasBegun() && isShown() && Array.TrueForAll([KingPos.East, KingPos.West], static side => KingBattle.getKingTransform(side).Alive()));
    }

    public void end()
    {
        app.gameOverLogic("test", App.QuitMode.BattleEnd);
        app.gameOverUI("test");
        run(() => Scenes.All<KingController>().Count == 0);
    }

    public void Dispose()
    {
        app.Object.ReleaseNow();
        screens.Object.ReleaseNow();
        window.Dispose();
        App._pvc = UIManager.novicePacksStateInLogin = false;
        App.pvcDifficulty = 0;
    }

    /// <summary>The login is over when the screens have heard of it: what it changes there would else reach into the battle.</summary>
    private static void logIn()
    {
        run(static () => UI_PrefabMgr.getCurState() != UISTATE.LOGIN || UI_PrefabMgr.getWndVisable(WND.USERLOGIN));
        var heard = false;
        UIDelegate.LoginOK hear = (_, _, _, _) => heard = true;
        UIDelegate.Instance.loginOK_ += hear;
        LocalProfile.load().logIn();
        run(() => heard);
        UIDelegate.Instance.loginOK_ -= hear;
    }

    public static void step()
    {
        if (App.Instance.logicThread_ != null)
        {
            Frame.Step(FrameSeconds);
            return;
        }

        // The map is read in real time, and the battle's own would fly past.
        if (hasBegun() && !isShown())
        {
            Frame.Step(FrameSeconds);
            return;
        }

        // The computer thinks in the battle's time too, or it would hardly come to build.
        Battle.Current.robotClock ??= static () => DateTime.UnixEpoch.AddSeconds(Frame.Time);
        if (App._pvcPaused)
        {
            LogicThread.standStill();
        }
        else
        {
            ComputeContext.getInstance().fixedUpdate();
            LogicTime.incFrameCount();
        }

        Frame.Step(LogicFrameSeconds);
    }

    private static bool hasBegun() => ComputeContext.battleManager?.table is { roundInfo.curround_: > 0 };

    private static bool isShown() => App.battleStarted_ && (UI_PrefabMgr.isBattle() != null || UI_PrefabMgr.getCurState() == UISTATE.FINAL);

    /// <summary>What lies in front of the battle, if anything does.</summary>
    private static string textBelowPointer() =>
        string.Join(' ', Touches.At(Input.Pointer)?.Object.Parent?.GetAllInTree<Label>().Select(static label => label.Text) ?? []);

    public static void run(Func<bool> until)
    {
        const int FarTooLong = 60;
        var end = DateTime.Now.AddSeconds(FarTooLong);
        while (!until())
        {
            Assert.True(DateTime.Now < end, $"waited too long in {UI_PrefabMgr.getCurState()}, with the pointer over: {textBelowPointer()}");
            step();
            if (App.Instance.logicThread_ != null)
            {
                // The logic's own thread runs in real time.
                Thread.Sleep(5);
            }
        }
    }
}
