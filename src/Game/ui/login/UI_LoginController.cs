namespace Ostrel.Game;

/// <summary>The title: one click brings a guest in, another way asks for an account.</summary>
public partial class UI_LoginController : UI_Window
{
    /// <summary>Guests come back by themselves.</summary>
    private const string ComesAsGuest = "login.guest";

    /// <summary>Whoever has an account types only his password the next time.</summary>
    private const string LastAccount = "login.account";

    public static bool showSetNick { get => Session.Current.Part<Newcomer>().showSetNick; set => Session.Current.Part<Newcomer>().showSetNick = value; }

    /// <summary>What is known of a newer version.</summary>
    public static bool canNotloginBecauseForceUpdate, currentVersionIsOld, beforeAppUpdate_IsPlayerLogedin;
    public static string appUpdateNewVersion = "", appUpdateSize = "", appUpdateUrl = "", appUpdateCheckCode = "";

    /// <summary>Nobody has left the game on purpose since the program started.</summary>
    private static bool goesStraightIn = true;

    public SceneObject LoginGo;

    /// <summary>The choice between guest and account, and the account's form.</summary>
    public SceneObject _goSubDialog, _goMainDialog;
    public Label _versionLbl;

    /// <summary>The tick before the user agreement.</summary>
    public SceneObject agreementChecked;

    /// <summary>A message, and how it comes and goes.</summary>
    public SceneObject _goErrMsg;
    public Label _errMsgLbl;

    /// <summary>Fades the whole window; its end destroys it.</summary>
    public TweenAlpha _wndTweenAlpha;

    public void SetToLogin()
    {
        LoginGo.Active = true;
        _goSubDialog.Active = false;
        OfferWaysIn();
        if (goesStraightIn && Preferences.GetNumber(ComesAsGuest) != 0)
        {
            entersAtOnce = true;
            OnGuestBtnClicked();
        }

        goesStraightIn = false;
    }

    /// <summary>
    /// A login has taken them away. When the session ends before the lobby is there, the player needs them again. Whoever has an account finds
    /// its form: behind the large button he would begin anew, as a guest.
    /// </summary>
    public void OfferWaysIn()
    {
        if (!_goSubDialog.Active && !_goMainDialog.Active && !_goRememberDialog.Active)
        {
            _goMainDialog.Active = TextloginName.Text != "" && Preferences.GetNumber(ComesAsGuest) == 0;
            _goSubDialog.Active = !_goMainDialog.Active;
        }
    }

    public void SetFeadout()
    {
        picture.Active = true;
        endScene();
        _wndTweenAlpha.Restart();
    }

    public void OnTeenerFinish() => UI_PrefabMgr.destroyWnd(WND.USERLOGIN);

    public void OnGoAccountLogin()
    {
        TextLoginPwd.Text = "";
        _goMainDialog.Active = true;
        _goSubDialog.Active = false;
    }

    public void OnReturnBtnClicked()
    {
        TextLoginPwd.Text = "";
        if (LoadOldSavedPwdInfo() && TextloginName.Text == "")
        {
            TextloginName.Text = _accountNameLoad;
        }

        _goMainDialog.Active = false;
        _goSubDialog.Active = true;
        OnErrmsgTweenFinish();
    }

    /// <summary>Ticks the agreement, or not. The server asks nobody for it.</summary>
    public void agreeBtnClick() => agreementChecked.Active = !agreementChecked.Active;

    public void showAgreement()
    {
        Logger.Log("showAgreement");
        UI_SystemNotice.SetData(Texts.Get("login.agreement.text"), null, "login.agreement");
    }

    public void ShowReleaseNotece() => UI_SystemNotice.SetData(Texts.LoadReleaseNotesTxt(), null, "AppUpdate_AlertTitle");

    public void OnErrmsgTweenFinish() => _goErrMsg.Active = false;

    protected override void OnCreated()
    {
        _goErrMsg.Active = _goRememberDialog.Active = goRememberDlgUserName.Active = false;
        var hasStore = OperatingSystem.IsIOS();
        partnerChoice.Active = PlatformSupporter.isMobile || hasStore;
        (GoOneBtnPlatform.Active, GoTwoBtnPltform.Active, GoIosBtnPlatform.Active) = (!hasStore, false, hasStore);
        AtEnd(endDownload);
        watchLoading();
        PlatformSupporter.onLoginEvent += OnUCLoginResult;
        AtEnd(() => PlatformSupporter.onLoginEvent -= OnUCLoginResult);
        showCodeButton();
        TextloginName.Text = Preferences.GetText(LastAccount);
        Listen(() => ref UIDelegate.Instance.loginOK_, OnLoginResult);
        UIManager.SetVersion(_versionLbl);
    }

    protected override void OnStarted()
    {
        UI_PrefabMgr.FixFlash_End();
        showScene();
    }

    protected override void OnDestroyed() => endScene();

    private void ShowErrorMsg(string text)
    {
        _errMsgLbl.Text = text;
        _goErrMsg.Active = true;
        Tween.RestartAll(_goErrMsg);
    }
}
