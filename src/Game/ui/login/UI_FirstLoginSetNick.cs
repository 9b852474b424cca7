namespace Ostrel.Game;

/// <summary>Asks a new player for his name before anything else of the lobby shows.</summary>
public class UI_FirstLoginSetNick : UI_Window
{
    private const int NameTaken = 461;

    /// <summary>The characters of <see cref="GetAsciicode"/>: from '0' to 'z'.</summary>
    private const int FromCharV = 48, ToCharV = 122;

    /// <summary>The lobby waits behind it.</summary>
    public static UI_FirstLoginSetNick? _instance;

    public InputField edt;

    private string _strEditDefault;

    /// <summary>Draws for <see cref="GetAsciicode"/> alone.</summary>
    private StableIRandom r_ascCode;

    /// <summary>The name is on its way; then it is his.</summary>
    private bool msgSend, allFinished;

    public void OnOkClicked()
    {
        if (msgSend || allFinished)
        {
            return;
        }

        var name = edt.Text.Trim();
        edt.Text = name = name == "" ? _strEditDefault : name;
        var hub = UI_TolvManager._instance;
        if (hub.IsRefused(ref name, edt))
        {
            return;
        }

        msgSend = true;
        this.Ask(new ChangeNameOrImage(Lobby.Me, name, null), _ => showPlayerAvatar());
    }

    public void SetRandomNickName()
    {
        var (first, second, between) = Texts.Language == "en"
            ? (pick(UI_TolvManager.FirstNickEnglishNames), pick(UI_TolvManager.SecondNickEnglishNames), " ")
            : (pick(UI_TolvManager.FirstNickNames), pick(UI_TolvManager.SecondsNickNames), "");
        if (between == "" && first.Length is >= 1 and <= 3)
        {
            between = "的";
        }

        edt.Text = first + between + second;
        edt.SelectAll();

        static string pick(string[] parts) => parts is { Length: > 0 } ? parts[Random.Shared.Next(parts.Length)].Trim() : "";
    }

    /// <summary>A character by chance.</summary>
    [NoCaller("for names of single letters; the random name is made of whole words")]
    public int GetAsciicode()
    {
        r_ascCode ??= new StableIRandom(DateTime.Now.Millisecond);
        return FromCharV + r_ascCode.Next(ToCharV - FromCharV + 1);
    }

    /// <summary>The closing has been seen. The day's gift decides how the lobby greets him.</summary>
    public void OnCloseEffactFinish()
    {
        Object.ReleaseNow();
        UI_Controler_Lobby._instance?.OnNamed();
        NoUILobby.instance?.Welcome();
        if (UIManager.novicePacksStateInLogin)
        {
            UI_TolvManager._instance.EnterLobby();
        }
    }

    protected override void OnCreated()
    {
        _instance = this;
        Listen(() => ref UIDelegate.Instance.errorResponse, showErrorResponse);
        edt.Text = _strEditDefault = PlayerManager.player?.playerName ?? "";
    }

    protected override void OnStarted() => edt.SelectAll();

    /// <summary>Without an answer he may try again: there is no other way on from here.</summary>
    protected override void OnUpdate() => msgSend &= UI_PrefabMgr.getWndVisable(WND.CACHEROTATE);

    protected override void OnDestroyed() => _instance = null;

    private void showPlayerAvatar()
    {
        Logger.Log("SavedPwdInfo");
        UI_LoginController.SavedPwdInfo();
        UI_LoginController.rememberWayIn(hasName: true);
        allFinished = true;
        ToastTipMsgHelper.CloseToastWhenCloseWnd();
        Close();
    }

    private void showErrorResponse(int cmdID, int errorCode, string msg)
    {
        if (cmdID != ChangeNameOrImage.ID)
        {
            return;
        }

        msgSend = false;
        if (errorCode == NameTaken)
        {
            UI_TolvManager._instance.ToastInfo(Texts.Get("EC_Exists_Same_Nick_Name"));
        }
    }
}
