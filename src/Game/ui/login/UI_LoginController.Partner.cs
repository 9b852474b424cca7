using EM_Net_Cmd = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

// The way in with an account of a partner. Where the game runs without one, the answer says so.
public partial class UI_LoginController
{
    private const float StoreSeconds = 30;

    public SceneObject _goRememberDialog;

    /// <summary>Leads there, where the game runs under a partner.</summary>
    public SceneObject partnerChoice;

    /// <summary>One partner, two to choose from, or a phone's own store.</summary>
    public SceneObject GoOneBtnPlatform, GoTwoBtnPltform, GoIosBtnPlatform;

    /// <summary>Marks the one of the two that the player took last.</summary>
    public SceneObject[] lastPartner = [];

    /// <summary>Who came that way before.</summary>
    public SceneObject goRememberDlgUserName;
    public Label _rememberDlgLbl;

    public void OnGoPartnerLogin()
    {
        SoundHelper.PlaySoundClick();
        _goSubDialog.Active = false;
        _goRememberDialog.Active = true;
        var last = LoadTecentPlatformInfo();
        for (var i = 0; i < lastPartner.Length; i++)
        {
            lastPartner[i].Active = i + 1 == last;
        }

        LoadOldSavedPwdInfo();
    }

    public void OnRememberDlgReturnClicked()
    {
        SoundHelper.PlaySoundClick();
        _goRememberDialog.Active = false;
        _goSubDialog.Active = true;
        OnErrmsgTweenFinish();
    }

    public void OnRememberDlgOkClicked()
    {
        SoundHelper.PlaySoundClick();
        AudioManager.stopBackground();
        if (awaitPartner())
        {
            PlatformSupporter.login();
        }
    }

    /// <summary>A phone's own store takes its time.</summary>
    public void OnIosLoginBtnClicked()
    {
        if (awaitPartner())
        {
            UI_TolvManager._instance.timeOfOut = StoreSeconds;
            PlatformSupporter.login();
        }
    }

    public void OnRememberTwoBtnDlgOkFirstClicked() => choosePartner(1);

    public void OnRememberTwoBtnDlgOkSecondClicked() => choosePartner(2);

    /// <summary>The session has ended, but not the player's visit: he comes back as whom he was.</summary>
    public void SignInAgain()
    {
        if (PlatformSupporter.isMobile)
        {
            OnRememberDlgOkClicked();
        }
        else if (cachedLoginPack == null)
        {
            OnGuestBtnClicked();
        }
        else
        {
            fireUpLogin(cachedLoginPack);
        }
    }

    /// <summary>What becomes of a login at a partner that didn't succeed. Not everything is worth a word.</summary>
    private static string? convertOEMResultCode(int code) => code switch
    {
        (int)APICodes.kUnknown => "pluginLogin_kUnknown",
        (int)APICodes.kLoginFailed => "pluginLogin_kLoginFailed",
        (int)APICodes.kQuitFailed => "pluginLogin_kQuitFailed",
        (int)APICodes.kReInitDone => "pluginLogin_kReInitSucc",
        _ => null,
    };

    /// <summary>Waits for the partner's window, or no longer.</summary>
    private static void ShowCd(bool show, EM_Net_Cmd cmd)
    {
        var hub = UI_TolvManager._instance;
        if (show)
        {
            hub.CurNetCmd = cmd;
            hub.BeginRotate();
        }
        else
        {
            hub.EndRotate();
        }
    }

    private bool awaitPartner()
    {
        if (App.networkNotReachable)
        {
            ShowErrorMsg(Texts.Get("NoNetConnectionError"));
            return false;
        }

        OnErrmsgTweenFinish();
        ShowCd(true, EM_Net_Cmd.ULoginRemember);
        UI_TolvManager._instance.isPlatformLogin = true;
        return true;
    }

    private void choosePartner(int partner)
    {
        SavedTecentPlatformInfo($"{partner}");
        if (awaitPartner())
        {
            PlatformSupporter.login();
        }
    }

    private void OnUCLoginResult(int resultCode, int loginType, string token)
    {
        Logger.Log($"OnUCLoginResult:  resultCode:{resultCode}  loginType:{loginType}");
        ShowCd(false, EM_Net_Cmd.ULoginRemember);
        if (resultCode == (int)APICodes.kLoginOK && LoginWapper.buildPack() is { } pack)
        {
            fireUpLogin(pack);
            return;
        }

        if (convertOEMResultCode(resultCode) is { } text)
        {
            ShowErrorMsg(Texts.Get(text));
        }
    }
}
