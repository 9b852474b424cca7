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


    /// <summary>A battle was entered since the login.</summary>
    public static bool enteredBattle;

    /// <summary>Clear in the guided first battle: there the guide speaks, not the screen.</summary>
    public static bool novicePacksStateInLogin;
    public static bool oldNovicePacksStateInLogin;
    public static bool noviceGainedTag;
    public static bool appShareEnabled;

    /// <summary>The guided battle was started once more from the choice of modes.</summary>
    private static bool isClickGuildBtn;

    private static UI_Data_Lobby _lobbyData;

    private PaymentHelper payments_;

    /// <summary>Brings the interface on the stage, with the login window first.</summary>
    public static UIManager launch()
    {
        SettingsManager.applyLanguage();
        return new SceneObject("UI").Add<UIManager>();
    }

    public static UI_Data_Lobby getLobbyData()
    {
        if (_lobbyData == null)
        {
            _lobbyData = new UI_Data_Lobby();
            _lobbyData.init();
        }

        return _lobbyData;
    }

    public static void resetLobbyData()
    {
        _lobbyData?.destroy();
        _lobbyData = null;
    }

    /// <summary>Makes the next battle a guided one, until <see cref="ResetGuildSetting"/>.</summary>
    public static void SetGuildSetting()
    {
        oldNovicePacksStateInLogin = novicePacksStateInLogin;
        novicePacksStateInLogin = false;
        isClickGuildBtn = true;
    }

    public static void ResetGuildSetting()
    {
        if (isClickGuildBtn)
        {
            isClickGuildBtn = false;
            novicePacksStateInLogin = oldNovicePacksStateInLogin;
            oldNovicePacksStateInLogin = false;
        }
    }

    public static void SetNullAvataToDefault(ref string avataName) => avataName = PlayerManager.avatarOf(avataName);

    public static bool CheckDiamondEnough(long targetNum) => PlayerManager.myPlayer?.diamonds >= targetNum;

    public static bool CheckdSpiritsoulEnough(long targetNum) => PlayerManager.myPlayer?.jinPo >= targetNum;

    public static void RefreshPackData() => GoodsAction.Instance.getGoods();

    protected override void OnCreated()
    {
        App.onStartEvent += OnStartRound;
        AtEnd(static () => App.onStartEvent -= OnStartRound);
        PlatformSupporter.onSessionEvent += OnSessionEvent;
        AtEnd(static () => PlatformSupporter.onSessionEvent -= OnSessionEvent);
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
        Listen(() => ref PlayerDelegate.Instance.getSllOrderResponse, UI_Controler_DiamondMall.GetSllOrderResponse);
    }

    protected override void OnStarted()
    {
        payments_ = PaymentHelper.createPaymentHelper(UI_Controler_DiamondMall.onPaymentEvent);
        UI_Controler_Lobby.needGetFarmInfoFromServer = true;
        if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
        {
            UI_PrefabMgr.showWindowAsync(WND.USERLOGIN, null, UI_Root.Instance.go, null);
        }
    }

    protected override void OnUpdate() => payments_?.updatePendingReqeust();

    protected override void OnDestroyed()
    {
        payments_?.Dispose();
        UI_Root.End();
    }
}
