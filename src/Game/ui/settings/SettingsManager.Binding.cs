using System.Net;

namespace Ostrel.Game;

// A guest is known by his device alone. With an address and a password he finds his player again on any other.
public partial class SettingsManager
{
    private const int ShortestKey = 5;

    /// <summary>The last player on this device who can be found from others, too.</summary>
    private const string SecuredPlayer = "login.secured";

    /// <summary>Two servers may give the same number.</summary>
    private static string me => $"{Lobby.Me}-{PlayerManager.myPlayer?.registeTime}";

    private static bool isSecured => Preferences.GetText(SecuredPlayer) == me;

    /// <summary>The server runs on this computer, and no other device finds the account there.</summary>
    private static bool isHere => IPAddress.TryParse(NetComManager.Instance.server?.address, out var address) && IPAddress.IsLoopback(address);

    /// <summary>What an address and a password are good for.</summary>
    public Label bindNote;

    public InputField TextloginName, TextLoginPwd;

    /// <summary>Asks for a one-time code; once is enough.</summary>
    public Button colliderAccountKey;

    public void OnClickGetAccountKey()
    {
        if (isAddress())
        {
            TextloginName.Enabled = false;
            this.AskForCode(TextloginName.Text, isNew: false, answer => AccountKeyResult(answer.triesLeft));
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

        this.Ask(new VerifyAccountKey(TextloginName.Text, TextLoginPwd.Text), answer => OnVerifyAccountKeyResult(answer.result));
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

    private void AccountKeyResult(int keyTryTimeLeft)
    {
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
        if (ret == 0)
        {
            tell("settings.notBound");
            return;
        }

        tell(isHere ? "settings.boundHere" : "settings.bound");
        Preferences.SetText(SecuredPlayer, me);
        showBasics();
    }
}
