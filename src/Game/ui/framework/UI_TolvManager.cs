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
    private bool isShowingErrorValid;
    private float validTimer;

    internal readonly WaitSign wait = new();

    /// <summary>Among the answers that are missing is that to <see cref="CurNetCmd"/>.</summary>
    internal bool isCommandLate;

    /// <summary>Seconds that an answer may take.</summary>
    public float timeOfOut = 10;

    /// <summary>The wait is for the platform's login.</summary>
    public bool isPlatformLogin;

    /// <summary>What is waited for, to be sent again after a time-out.</summary>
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

    /// <summary>Says that an answer is missing, and offers to ask again.</summary>
    public void ToastInfoNoDelete(string text) => notice(WND.WND_ERRORVALIDTIMEOUT, text);

    public void ToastInfoTecentNocallBack(string text) => notice(WND.WND_ERRORVALIDTIMEOUTTECENT, text);

    public void ToastRemainNotEnough() => ToastInfo(Texts.Get("LeftRemainNotEnough"));

    /// <summary>Shows that the answer to the latest command is waited for.</summary>
    public void BeginRotate() => wait.Begin(CurNetCmd);

    /// <summary>Nobody waits for the answers to commands any more. Whoever has asked by <see cref="Lobby"/> still does.</summary>
    public void EndRotate() => wait.End<EM_Net_Cmd>();

    /// <summary>Waits for the answer to a command. When it doesn't come, the player is asked whether to send it again.</summary>
    public void Await(EM_Net_Cmd command)
    {
        CurNetCmd = command;
        BeginRotate();
    }

    /// <summary>The same for a request of which only the first answer counts.</summary>
    public void Await(EM_Net_Cmd command, ref bool isAnswered)
    {
        isAnswered = false;
        Await(command);
    }

    /// <summary>The answer has come. Was it late, the question about it goes.</summary>
    public void Answered(EM_Net_Cmd command)
    {
        wait.End(command);
        CloseWndErrorValidTimeOut(command);
    }

    /// <returns>Whether it is the first one.</returns>
    public bool Answered(EM_Net_Cmd command, ref bool isAnswered)
    {
        Answered(command);
        var isFirst = !isAnswered;
        isAnswered = true;
        return isFirst;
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

    /// <summary>An answer that came late takes back the notice about it.</summary>
    public void CloseWndErrorValidTimeOut(EM_Net_Cmd cmd)
    {
        if (cmd == CurNetCmd)
        {
            CloseWndErrorValidTimeOut();
        }
    }

    /// <summary>As before the login.</summary>
    public void ResetInitState()
    {
        CurNetCmd = EM_Net_Cmd.unknown;
        CloseWndErrorValidTimeOut();
    }

    protected override void OnCreated()
    {
        instance_ = this;
        Listen(() => ref GoodsDelegate.Instance.backpack, BackpackGoods);
        Listen(() => ref MessageManager.Instance.ostrelMessage, OstrelMessage);
        Listen(() => ref UIDelegate.Instance.errorResponse, leavingRefused);
        Listen(() => ref MessageManager.Instance.ostrelInviteMessage, OstrelInviteMessage);
        Listen(() => ref PlayerDelegate.Instance.worldChartResponse, WorldChartResponse);
        Listen(() => ref PlayerDelegate.Instance.getClientResListResponse, getClientResList);
        Listen(() => ref PlayerDelegate.Instance.reportLogBroadcast, ReportLogBroadcast);
        UI_PrefabMgr.showWnd(WND.UISOUND);
    }

    protected override void OnUpdate()
    {
        trials.Count(Frame.Delta);
        countToast(Frame.Delta);
        countWait(Frame.Delta);
        online.Count(Frame.Delta);
        watchDownload();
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

        isCommandLate = late.OfType<EM_Net_Cmd>().Any();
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
