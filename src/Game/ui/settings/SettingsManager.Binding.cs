using EM_Net_Cmd = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

// A guest is known by his device alone. With an address and a password he finds his player again on any other.
public partial class SettingsManager
{
    private const int ShortestKey = 5;

    public InputField TextloginName, TextLoginPwd;

    /// <summary>Asks for a one-time code; once is enough.</summary>
    public Button colliderAccountKey;

    public void OnClickGetAccountKey()
    {
        if (isAddress())
        {
            TextloginName.Enabled = false;
            UI_TolvManager._instance.Await(EM_Net_Cmd.ULoginGetAccountKey);
            UIAction.Instance.getAccountkey(TextloginName.Text, false, LoginPack.DistributeType.KORVEND);
        }
    }

    public void OnClickBindBtn()
    {
        if (!isAddress())
        {
            return;
        }

        if (TextLoginPwd.Text.Length < ShortestKey)
        {
            toast(TextLoginPwd.Text == "" ? "pwdCannotEmpty" : "pwdLength");
            return;
        }

        UI_TolvManager._instance.Await(EM_Net_Cmd.UVerifyAccountKey);
        UIAction.Instance.verifyAccountKey(TextloginName.Text, TextLoginPwd.Text);
    }

    /// <summary>Stays until it was read.</summary>
    private static void tell(string key) => UIManager.CreatMessageBox(false, Texts.Get(key), null, 1);

    private bool isAddress()
    {
        var name = TextloginName.Text;
        var isRight = UI_LoginController.isEmail(name) || UI_LoginController.isPhone(name);
        if (!isRight)
        {
            toast(name == "" ? "nameCannotEmpty" : "emailPhoneRegex");
        }

        return isRight;
    }

    private void OnAccountKeyResult(int keyTryTimeLeft, string pwdDefault)
    {
        UI_TolvManager._instance.Answered(EM_Net_Cmd.ULoginGetAccountKey);
        colliderAccountKey.Enabled = false;
        if (keyTryTimeLeft < 0)
        {
            // Then a password of the player's own does.
            TextloginName.Enabled = true;
            tell("settings.noCodes");
        }
    }

    private void OnVerifyAccountKeyResult(byte ret)
    {
        UI_TolvManager._instance.Answered(EM_Net_Cmd.UVerifyAccountKey);
        tell(ret != 0 ? "settings.bound" : "settings.notBound");
    }
}
