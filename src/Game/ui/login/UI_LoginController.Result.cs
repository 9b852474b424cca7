/*
 * Takes the answer to a login. A refused one shows its reason and leaves the player at the title;
 * an accepted one fills the lobby's data, tells the partner who plays, and goes on to the naming
 * window or straight into the lobby. The way on depends on showSetNick, and what is remembered
 * also on SettingsManager.guestLogin as the request left it.
 */
namespace Ostrel.Game;

// The server's answer to a login, and the way on into the lobby.
public partial class UI_LoginController
{
    private void OnLoginResult(Player? selfPlayer, int errorCode, PlayerLPack? plpack, long myRaceTeamID)
    {
        Logger.Log($"OnLoginResult: {errorCode}");
        if (!CheckServerResultOK(errorCode) || selfPlayer == null || plpack == null)
        {
            PlatformSupporter.logout();
            TextLoginPwd.Text = "";
            return;
        }

        // A guest who has yet to choose a name isn't remembered here; the naming window calls this
        // again once he has one.
        rememberWayIn(!showSetNick);
        if (!SettingsManager.guestLogin)
        {
            Preferences.SetText(LastAccount, TextloginName.Text);
        }

        UIManager.resetLobbyData();
        UIManager.getLobbyData().onLogin(selfPlayer, myRaceTeamID, plpack);
        var hub = UI_TolvManager._instance;
        hub.onlineSec = selfPlayer.onlineSec;
        hub.IsFirstInBat = false;
        UIManager.OnLoginOk();
        hub.takePrices(ComputeContext.scriptDataManager.comData);
        hub.allTryMonsterList = PlayerManager.Instance.getTreeTryMonsters();
        _goMainDialog.Active = _goSubDialog.Active = _goRememberDialog.Active = false;
        UI_WndReadyControler.ResetOpID();
        // The naming window reads this as it closes, and enters the lobby only when it is set.
        UIManager.novicePacksStateInLogin = true;
        UIManager.noviceGainedTag = selfPlayer.isGetNovicePacks != 0;
        Logger.Log($"SavedPwdInfo nick: {selfPlayer.playerName}");
        SavedPwdInfo();
        PlatformSupporter.setUserData(selfPlayer.playerID, selfPlayer.playerName, $"{selfPlayer.playerID}");
        if (showSetNick)
        {
            UI_PrefabMgr.showWnd(WND.FIRST_LOGIN_SET_NICK);
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
        else
        {
            CurrDayFirstLoginShowUI(selfPlayer.playerID.ToString());
        }
    }

    /// <summary>The answer decides whether the day's gift comes before the lobby.</summary>
    private void CurrDayFirstLoginShowUI(string account)
    {
        SaveAccountInfo(account);
        UI_TolvManager._instance.EnterLobby();
    }

    private bool CheckServerResultOK(int code)
    {
        // 0 and 100 to 299 pass; 99 and 300 don't.
        if (code is 0 or >= 100 and < 300)
        {
            return true;
        }

        // 453 looks up the text ErrorCode453; a code without a text of its own is put by its
        // number into the general one.
        ShowErrorMsg(code switch
        {
            ErrorCodes.Ec_Too_Many_Tries => Texts.Get("login.too_many"),
            452 => Texts.Get("LoginFailNameOrPwdError"),
            453 or 454 or 455 => Texts.Get("ErrorCode" + code),
            _ => string.Format(Texts.Get("LoginErrorCodeDetial"), code),
        });
        return false;
    }
}
