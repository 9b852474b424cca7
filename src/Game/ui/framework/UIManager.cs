using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Game;

/// <summary>
/// What screens, battle and network ask of the interface, wherever the player is. All of it can be called without any window, as
/// battles without a screen do: then nothing happens. Main thread only.
/// </summary>
public partial class UIManager : Component
{
    /// <summary>The languages, by the names of their files of texts.</summary>
    public const string EnLang = "en";
    public const string CnLang = "zh";

    private static Newcomer newcomer => Session.Current.Part<Newcomer>();

    /// <summary>A battle was entered since the login.</summary>
    public static bool enteredBattle { get => newcomer.enteredBattle; set => newcomer.enteredBattle = value; }

    /// <summary>Clear in the guided first battle: there the guide speaks, not the screen.</summary>
    public static bool novicePacksStateInLogin { get => newcomer.novicePacksStateInLogin; set => newcomer.novicePacksStateInLogin = value; }
    public static bool oldNovicePacksStateInLogin { get => newcomer.oldNovicePacksStateInLogin; set => newcomer.oldNovicePacksStateInLogin = value; }
    public static bool noviceGainedTag { get => newcomer.noviceGainedTag; set => newcomer.noviceGainedTag = value; }
    public static bool appShareEnabled
    {
        get => Session.Current.Part<ServerOffer>().appShareEnabled;
        set => Session.Current.Part<ServerOffer>().appShareEnabled = value;
    }

    private PaymentHelper? payments;

    /// <summary>Brings the interface on the stage, with the login window first.</summary>
    public static UIManager launch()
    {
        SettingsManager.applyLanguage();
        return new SceneObject("UI").Add<UIManager>();
    }

    public static UI_Data_Lobby getLobbyData() => Session.Current.Part<UI_Data_Lobby>();

    public static void resetLobbyData() => Session.Current.Forget<UI_Data_Lobby>();

    /// <summary>Makes the next battle a guided one, until <see cref="ResetGuildSetting"/>.</summary>
    public static void SetGuildSetting()
    {
        oldNovicePacksStateInLogin = novicePacksStateInLogin;
        novicePacksStateInLogin = false;
        newcomer.isClickGuildBtn = true;
    }

    public static void ResetGuildSetting()
    {
        if (newcomer.isClickGuildBtn)
        {
            newcomer.isClickGuildBtn = false;
            novicePacksStateInLogin = oldNovicePacksStateInLogin;
            oldNovicePacksStateInLogin = false;
        }
    }

    public static void SetNullAvataToDefault([NotNull] ref string? avataName) => avataName = PlayerManager.avatarOf(avataName!);

    public static bool CheckDiamondEnough(long targetNum) => PlayerManager.myPlayer?.diamonds >= targetNum;

    public static bool CheckdSpiritsoulEnough(long targetNum) => PlayerManager.myPlayer?.jinPo >= targetNum;

    [NoCaller("for screens that change what one owns without asking")]
    public static void RefreshPackData() => Lobby.Send(new GetBackpack(Lobby.Me));

    protected override void OnCreated()
    {
        App.onStartEvent += OnStartRound;
        AtEnd(static () => App.onStartEvent -= OnStartRound);
        PlatformSupporter.onSessionEvent += OnSessionEventResult;
        AtEnd(static () => PlatformSupporter.onSessionEvent -= OnSessionEventResult);
        Touches.Ended += UI_PrefabMgr.OnToolTipEnd;
        AtEnd(static () => Touches.Ended -= UI_PrefabMgr.OnToolTipEnd);
        var news = UIDelegate.Instance;
        Listen(() => ref news.gameUpdate, OnGameUpdateResult);
        Listen(() => ref news.playerLeave_, OnPlayerLeave);
        Listen(() => ref news.serviceUnavailable_, OnServiceUnavailable);
        Listen(() => ref news.kickOutPlayer_, OnMyAccountKickedByServer);
        Listen(() => ref news.errorResponse, showErrorResponse);
        Listen(() => ref TeamDelegate.Instance.joinTableFail, UI_WndReadyControler.OnJoinTableFail);
        Listen(() => ref TeamDelegate.Instance.inviteJoinInfo, InviteJoinInfo);
        Listen(() => ref GoodsDelegate.Instance.novicePacksResponse, OnNewPlayerGiftOk);
    }

    protected override void OnStarted()
    {
        payments = PaymentHelper.createPaymentHelper(UI_Controler_DiamondMall.onPaymentEvent);
        if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
        {
            UI_PrefabMgr.showWindowAsync(WND.USERLOGIN, null, UI_Root.Instance.go, null);
        }
    }

    protected override void OnUpdate() => payments?.updatePendingReqeust();

    protected override void OnDestroyed()
    {
        payments?.Dispose();
        UI_Root.End();
    }
}
