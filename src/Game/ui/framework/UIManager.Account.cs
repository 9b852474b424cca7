namespace Ostrel.Game;

// A new version, and the ends that a session can find.
public partial class UIManager
{
    /// <summary>Ends the session and goes back to the login screen.</summary>
    /// <param name="forAppUpdate">The login screen downloads the new version at once.</param>
    /// <param name="platformLogout">Otherwise the same account signs in again.</param>
    public static void Logout(bool forAppUpdate, bool platformLogout)
    {
        closeSession();
        if (platformLogout && UI_PrefabMgr.getCurState() != UISTATE.LOGIN)
        {
            PlatformSupporter.logout();
        }

        UI_PrefabMgr.setState(UISTATE.LOGIN, forAppUpdate);
        UI_TolvManager._instance.ResetInitState();
        App.Instance.gameOverLogic("Logout", App.QuitMode.Logout);
        if (!platformLogout)
        {
            UI_PrefabMgr.getWndComponent<UI_LoginController>(WND.USERLOGIN).SignInAgain();
        }
    }

    /// <summary>Somebody has signed in to the account elsewhere.</summary>
    public static void OnMyAccountKickedByServer()
    {
        closeSession();
        if (UI_PrefabMgr.getCurState() != UISTATE.LOGIN)
        {
            PlatformSupporter.logout();
        }

        UI_PrefabMgr.setState(UISTATE.LOGIN, false);
        UI_TolvManager._instance.ResetInitState();
        tell(Texts.Get("AcountDoubleLogin"));
    }

    /// <param name="endTime">Milliseconds since 1970.</param>
    public static void OnServiceUnavailable(long endTime)
    {
        switch (UI_PrefabMgr.getCurState())
        {
            case UISTATE.BATTLE:
                return;
            case UISTATE.LOGIN:
                var login = UI_PrefabMgr.getWndComponent<UI_LoginController>(WND.USERLOGIN);
                login.cachedLoginPack = null;
                login.OfferWaysIn();
                UIAction.Instance.clearAllCmdResend();
                break;
            default:
                Logout(false, true);
                break;
        }

        tell(string.Format(Texts.Get("MaintenceInfo"), getISO8601LocalDateTimeString(UI_TolvManager.UTCToLocalTimeAndShow(endTime))));
    }

    public static void OnLoginOk() => sceneCamChangedTimes = 0;

    public static void OnNewPlayerGiftOk(List<Goods> goodsList) => UI_GuidePkgShow.goodsList = goodsList;

    /// <summary>Numbers with dots, of which three count. Whatever can't be read counts as old.</summary>
    public static bool isMyVersionOld(string? newVersion)
    {
        if (!(App.version.Split('.') is [var a, var b, var c, ..] && newVersion?.Split('.') is [var x, var y, var z, ..])
            || !(int.TryParse(a, out var major) && int.TryParse(b, out var minor) && int.TryParse(c, out var patch))
            || !(int.TryParse(x, out var newMajor) && int.TryParse(y, out var newMinor) && int.TryParse(z, out var newPatch)))
        {
            return true;
        }

        return (major, minor, patch).CompareTo((newMajor, newMinor, newPatch)) < 0;
    }

    public static void OnGameUpdateResult(bool isForce, string? url) => offerUpdate(isForce, url, AcceptUpdateGameExecutable);

    public static void AcceptUpdateGameExecutable(bool ok)
    {
        if (ok)
        {
            Logout(true, true);
        }
        else if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
        {
            showLoginPane(true);
        }
    }

    /// <summary>Guests pass the title within a second, and its questions go with it. So the lobby asks once more.</summary>
    public static void remindOfUpdate()
    {
        if (UI_LoginController.currentVersionIsOld && !UI_LoginController.beforeAppUpdate_IsPlayerLogedin)
        {
            askForUpdate(AcceptUpdateGameExecutable);
        }
    }

    /// <summary>Without the new version there is no way on.</summary>
    public static void OnAppForceUpdateMsgBoxResult(bool ok) => Logout(true, true);

    /// <param name="url">Version, size, address and digest, with semicolons between them.</param>
    private static void offerUpdate(bool isForce, string? url, UI_MessageBoxBtnHandler.MessageBoxEvent answered)
    {
        if (url?.Split(';') is not [var version, var size, var address, var digest, ..] || !isMyVersionOld(version))
        {
            return;
        }

        if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
        {
            showLoginPane(false);
        }

        UI_LoginController.canNotloginBecauseForceUpdate = isForce;
        UI_LoginController.currentVersionIsOld = true;
        UI_LoginController.appUpdateNewVersion = version;
        UI_LoginController.appUpdateSize = size;
        UI_LoginController.appUpdateUrl = address;
        UI_LoginController.appUpdateCheckCode = digest;
        askForUpdate(answered);
    }

    private static void askForUpdate(UI_MessageBoxBtnHandler.MessageBoxEvent answered)
    {
        UI_LoginController.beforeAppUpdate_IsPlayerLogedin = UI_PrefabMgr.getCurState() != UISTATE.LOGIN;
        CreatMessageBoxForAppUpdate($"{Texts.Get("NewVersionAppAvalable")}  {Texts.Get("VersionTag")}:{UI_LoginController.appUpdateNewVersion}",
            UI_LoginController.appUpdateSize, answered, UI_LoginController.canNotloginBecauseForceUpdate);
    }

    private static void showLoginPane(bool visible)
    {
        UI_PrefabMgr.getWndComponent<UI_LoginController>(WND.USERLOGIN).LoginGo.Active = visible;
    }

    /// <summary>Somebody else uses the phone, or the partner has forgotten the player. The log-out follows when all news of the frame are heard.</summary>
    public static void OnSessionEventResult(int resultCode, int platformType, string msg)
    {
        if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
        {
            Logger.Log("OnSessionEventResult is login now");
            return;
        }

        var result = (SessionCodes)resultCode;
        Logger.Log($"OnSessionEventResult{result}   {msg}");
        if (result is SessionCodes.kSessionSwitchOK or SessionCodes.kSessionSwitchFail or SessionCodes.kSessionInvalid)
        {
            UI_SaveUIRootGameObject.trigerRelogin = true;
            UI_SaveUIRootGameObject.reloginParm = result != SessionCodes.kSessionSwitchOK;
        }
    }

    private static void closeSession()
    {
        // Nobody will answer what was asked in it.
        UI_TolvManager.IfAny?.EndRotate();
        Session.StartAnew();
        UI_PrefabMgr.destroyWnd(WND.PLAYER_INFO_HINT, WND.WND_SYSTEM_NOTICE, WND.FIRST_LOGIN_SET_NICK, WND.INVITE_NOTICE);
        UI_Controler3DLoading.Show(false, false);
        App.Instance.leaveLoadingBattle("the session ends");
        PlatformSupporter.hideButton();
    }
}
