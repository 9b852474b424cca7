namespace Ostrel.Game.Tests;

/// <summary>The whole game, with a new guest in the lobby of a server of its own. Time passes when a test says so.</summary>
internal sealed class GameAtServer : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly Window window = Window.OpenHidden(1280, 720);
    private readonly UIManager screens;
    private readonly App app;

    internal GameAtServer()
    {
        window.Draws = false;
        ComputerBattle.loadTables();
        NetComManager.Instance.useServer($"127.0.0.1:{Server.Host.Gateway.Port}");
        app = App.launch();
        app.logicThread_.Found().stop();

        // Else it would run again when a battle ends, beside the frames that are run here.
        app.logicThread_ = null;

        // An application sets it once in its life, and another test may have taken it away.
        var answers = new ComputeResponseListener();
        CommandLayer.Instance.setResponseListener(answers, answers);
        screens = UIManager.launch();
        try
        {
            enter();
        }
        catch
        {
            // Nobody else would end it, and the next test needs its window and its links.
            Dispose();
            throw;
        }
    }

    internal TestServer Server { get; } = new();

    public void Dispose()
    {
        app.Object.ReleaseNow();
        screens.Object.ReleaseNow();
        window.Dispose();
        NetConnAdmin.Instance.stopAll();
        NetResolution.Instance.resetCache();
        NetComManager.Instance.useAnyServer();
        NetPerference.Instance.playerID = 0;
        CommandLayer.Instance.setRequestListener(null);
        CommandLayer.Instance.setResponseListener(null, null);
        Server.Dispose();
        FriendChartLog.exit();
        folder.Dispose();
    }

    private static void enter()
    {
        UI_PrefabMgr.setState(UISTATE.LOGIN, false);
        Wait(static () => UI_PrefabMgr.getWndComponent<UI_LoginController>(WND.USERLOGIN) != null);

        // Nobody is here to answer whether he wants today's events.
        UI_TolvManager._instance.isDownloaded = true;
        UI_PrefabMgr.getWndComponent<UI_LoginController>(WND.USERLOGIN).OnGuestBtnClicked();
        Wait(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY && PlayerManager.myPlayer != null && UI_Chat_Manager.instance != null);
        UI_PrefabMgr.destroyWnd(WND.FIRST_LOGIN_SET_NICK);
    }

    /// <summary>Requests go out, and what the server has answered comes in.</summary>
    internal static void Exchange()
    {
        for (var frame = 0; frame < 2; frame++)
        {
            ComputeContext.getInstance().fixedUpdate();
            LogicTime.incFrameCount();
            Thread.Sleep(1);
        }
    }

    internal static void Wait(Func<bool> until)
    {
        var end = DateTime.Now.AddSeconds(30);
        while (!until())
        {
            Assert.True(DateTime.Now < end);
            Exchange();
            Frame.Step(0.05f);
        }
    }
}
