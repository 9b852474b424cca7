namespace Ostrel.Game;

/// <summary>The application object's own life: start-up, one frame of the main thread, and the end.</summary>
public partial class App
{
    /// <summary>Frames of the last full second.</summary>
    public static int framesFinal;

    /// <summary>The server is asked once whether this version is still good.</summary>
    private static bool _isVersionChecked;

    private int framesAccumulated_;
    private float oneSecondTimer_;

    /// <summary>All bundles are there; no battle can be shown before.</summary>
    private bool asset_loaded_;

    /// <summary>Puts the application object on the stage; it stays until the program ends.</summary>
    public static App launch() => new SceneObject("App").Add<App>();

    public static int UpdateRate => framesFinal;

    protected override void OnCreated()
    {
        instance_ = this;
        battleStarted_ = false;
        Frame.Suspended += onApplicationPause;
        FrameManager.initFrameManager();
        PlatformSupporter.initPlatform();
        TaskManager.initManager();
        AudioManager.createManager();
        AudioManager.resume();
        _ = AudioMessageDevice.Instance;
        ComputeContext.getInstance().init(new ComputeResponseListener());
        NetComManager.Instance.initNetCom();
        cacheCheck();
        ActivitySystem.initSystem();
        UIDelegate.Instance.start_ += onBeginBattleEvent;
        logicThread_ = new LogicThread();
        logicThread_.start(ComputeContext.getInstance());
        Logger.Log($"Client Version: {version} Lang: {systemLanguage}");
        Logger.Log($"{Environment.OSVersion} {PathManager.kPersistentDataPath} {PathManager.kDataPath}");
        quitStep_ = QuitStep.None;

        // The title opens before the first frame, and shows how far the files are.
        AssetManager.Instance.initAssetFiles(this);
    }

    protected override void OnStarted()
    {
        var assets = AssetManager.Instance;
        assets.onAssetLoadedEvent += onAssetLoadedEvent;
        AtEnd(() => assets.onAssetLoadedEvent -= onAssetLoadedEvent);
        assets.asyncInitAssets();
    }

    protected override void OnUpdate()
    {
        networkNotReachable = !Device.NetworkReachable && !NetPerference.Instance.isServerHere;
        if (quitStep_ == QuitStep.ProcessQuit)
        {
            Logger.Log("Update QuitStep.ProcessQuit");
            PauseCheck.runOnUiThread();
            return;
        }

        FrameManager.checkOperateTimer();
        if (!_isVersionChecked && NetResolution.Instance.getOKGateway() != null)
        {
            CommandLayer.Instance.getRequestListener()?.clientVersionCheck(LoginPack.DistributeType.UNKNOWN);
            _isVersionChecked = true;
            return;
        }

        if (checkBackKey())
        {
            return;
        }

        showQuitPrompt();
        countFrame();
        updateBattle();
    }

    protected override void OnDestroyed()
    {
        Logger.Log("App exiting...");
        Frame.Suspended -= onApplicationPause;
        quitPrompt.release();
        UIDelegate.Instance.start_ -= onBeginBattleEvent;

        // Whoever closes the window has played his rounds against the computer, too.
        UIAction.Instance.closePVC();
        gameOverLogic("application quit", QuitMode.AppQuit);
        gameOverUI("application quit");
        AudioMessageDevice.Instance.Dispose();
        FriendChartLog.exit();
        AudioManager.stopBackground();
        AudioManager.cleanupAll();
        PlatformSupporter.quit();
        PlatformSupporter.finiPlatform();
        ActivitySystem.finiSystem();
        TaskManager.finiManager();
        ComputeContext.getInstance().end();
        AssetManager.Instance.finiAsset();
        AssetBundleLoader.BundleHandlerManager.Instance.cleanup();
        Logger.Log("App exit done.");
        instance_ = null;
    }

    /// <summary>A partner's button hides while nobody looks.</summary>
    private static void onApplicationPause(bool paused)
    {
        PauseCheck.Instance.onApplicationPause_(paused);
        if (paused)
        {
            PlatformSupporter.hideButton();
        }
        else
        {
            PlatformSupporter.showButton(0.8f, 0.5f);
        }
    }

    private void countFrame()
    {
        if (oneSecondTimer_ < 1)
        {
            oneSecondTimer_ += Frame.Delta;
        }
        else
        {
            framesFinal = framesAccumulated_;
            framesAccumulated_ = 0;
            oneSecondTimer_ = Frame.Delta;
        }

        framesAccumulated_++;
    }
}
