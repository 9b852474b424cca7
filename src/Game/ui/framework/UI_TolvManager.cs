namespace Ostrel.Game;

/// <summary>
/// What all screens share, from the first window to the end of the program: short notices, the wait for an answer, and what one
/// screen leaves for another.
/// </summary>
public partial class UI_TolvManager : Component
{
    public class RewardMonster
    {
        public required MonsterBasic monster;
        public bool isClicked;
    }

    private const float ToastSeconds = 2;

    private static UI_TolvManager? instance_;

    /// <summary>Lives with the root of the interface, so every screen has it.</summary>
    public static UI_TolvManager _instance => instance_ ?? throw new InvalidOperationException("The interface has no root");

    /// <summary>For whoever may run without an interface, or ends after it.</summary>
    public static UI_TolvManager? IfAny => instance_;

    /// <summary>The heroes' camp behind the lobby.</summary>
    public static SceneObject? Lobby_HeroGo;

    public static int OstrelTechTotalTime = 28800;

    /// <summary>The text of the notice that was shown last.</summary>
    private Label? LabelValid;
    private float validTimer;

    /// <summary>The notice that is shown goes by itself.</summary>
    internal bool isShowingErrorValid { get; private set; }

    internal readonly WaitSign wait = new();

    /// <summary>Seconds that an answer may take.</summary>
    public float timeOfOut = 10;

    /// <summary>The wait is for the platform's login.</summary>
    public bool isPlatformLogin;

    /// <summary>What is waited for, if it isn't the lobby's server.</summary>
    public EM_Net_Cmd CurNetCmd;

    public bool isLogger;

    /// <summary>A notice that goes by itself.</summary>
    public void ToastInfo(string text)
    {
        if (isLogger)
        {
            Logger.Log($"toastContent:{text}");
        }

        if (notice(WND.ERRORVALID, text))
        {
            isShowingErrorValid = true;
            validTimer = 0;
        }
    }

    /// <summary>What is shown in the place of a notice that goes by itself doesn't go with it.</summary>
    public void KeepToast() => isShowingErrorValid = false;

    /// <summary>Says that an answer is missing, and offers to ask again.</summary>
    public void ToastInfoNoDelete(string text) => notice(WND.WND_ERRORVALIDTIMEOUT, text);

    public void ToastInfoTecentNocallBack(string text) => notice(WND.WND_ERRORVALIDTIMEOUTTECENT, text);

    public void ToastRemainNotEnough() => ToastInfo(Texts.Get("LeftRemainNotEnough"));

    /// <summary>Shows that something else than an answer of the lobby's server is waited for. Whoever asks that by <see cref="Lobby"/> waits by himself.</summary>
    public void BeginRotate() => wait.Begin(CurNetCmd);

    public void EndRotate() => wait.End<EM_Net_Cmd>();

    /// <summary>Whoever has begun a battle waits for nothing from the lobby, and isn't asked there whether to try again.</summary>
    public void EndWaits()
    {
        wait.End<object>();
        Lobby.GiveUp();
        CloseWndErrorValidTimeOut();
    }

    /// <summary>The same with a mark of the window's own.</summary>
    [NoCaller("for waits with a mark of the window's own")]
    public void BeginRotate(SceneObject spinner)
    {
        spinner.Active = true;
        spinner.Get<TweenAlpha>()?.Restart();
    }

    public void EndRotate(SceneObject spinner)
    {
        spinner.Get<TweenAlpha>()?.Reset();
        spinner.Active = false;
    }

    public void CloseWndErrorValidTimeOut() => UI_PrefabMgr.destroyWnd(WND.WND_ERRORVALIDTIMEOUT);

    /// <summary>As before the login.</summary>
    public void ResetInitState()
    {
        CurNetCmd = EM_Net_Cmd.unknown;
        CloseWndErrorValidTimeOut();

        // Whoever logs in next is asked about packages again. A question that the logout took away wasn't answered by anybody.
        isDownloaded = false;
    }

    protected override void OnCreated()
    {
        instance_ = this;
        Listen(() => ref GoodsDelegate.Instance.backpack, BackpackGoods);
        Listen(() => ref MessageManager.Instance.ostrelMessage, OstrelMessage);
        Listen(() => ref UIDelegate.Instance.errorResponse, refused);
        Listen(() => ref MessageManager.Instance.ostrelInviteMessage, OstrelInviteMessage);
        Listen(() => ref PlayerDelegate.Instance.worldChartResponse, WorldChartResponse);
        Listen(() => ref PlayerDelegate.Instance.reportLogBroadcast, ReportLogBroadcast);
        UI_PrefabMgr.showWnd(WND.UISOUND);
    }

    protected override void OnUpdate()
    {
        trials.Count(Frame.Delta, DateTime.UtcNow);
        countToast(Frame.Delta);
        countWait(Frame.Delta);
        online.Count(Frame.Delta);
        watchDownload();
        openNotices();
    }

    protected override void OnDestroyed() => instance_ = null;

    private bool notice(WND type, string text)
    {
        UI_PrefabMgr.showWnd(type);
        LabelValid = UI_PrefabMgr.getWnd(type).GetInTree<Label>();
        if (!LabelValid.Alive())
        {
            return false;
        }

        LabelValid.Text = text;
        return true;
    }

    private void countToast(float seconds)
    {
        if (isShowingErrorValid && (validTimer += seconds) > ToastSeconds)
        {
            isShowingErrorValid = false;
            UI_PrefabMgr.destroyWnd(WND.ERRORVALID);
        }
    }

    private void countWait(float seconds)
    {
        var late = wait.Count(seconds, timeOfOut);
        if (late.Length == 0)
        {
            isPlatformLogin &= wait.IsShown;
            return;
        }

        foreach (var question in late.OfType<Question>())
        {
            question.IsLate = true;
        }

        if (!isPlatformLogin)
        {
            ToastInfoNoDelete(Texts.Get("ErrorTimeout"));
        }
        else if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
        {
            ToastInfoTecentNocallBack(Texts.Get("kErrorTecent"));
        }
    }
}
