namespace Ostrel.Game;

/// <summary>The login window.</summary>
public partial class UI_LoginController : UI_Window
{
    public static bool showSetNick;

    /// <summary>What is known of a newer version.</summary>
    public static bool canNotloginBecauseForceUpdate, currentVersionIsOld, beforeAppUpdate_IsPlayerLogedin;
    public static string appUpdateNewVersion, appUpdateSize, appUpdateUrl, appUpdateCheckCode;

    public SceneObject LoginGo;
    public object cachedLoginPack;

    /// <summary>Without texts it tells the platform what the account has become.</summary>
    public static void SavedPwdInfo(string userInfo, string pwdInfo)
    {
    }

    public void SetFeadout()
    {
    }

    public void SetToLogin()
    {
    }

    public void startDownload()
    {
    }

    public void ShowCd(bool show, UI_TolvManager.EM_Net_Cmd cmd)
    {
    }

    public void forCdToolResendLoginOnly()
    {
    }

    public void OnGuestBtnClicked()
    {
    }

    public void OnRememberDlgOkClicked()
    {
    }
}
