/*
 * Sends logins as a guest or with an account, and asks for one-time codes under a countdown. A
 * typed login passes the checks on address and length, then goes through fireUpLogin, which keeps
 * the pack in cachedLoginPack and sends it from there; a partner's login joins at that point,
 * while a guest's is sent without being kept. The answer to a code request sets accountKeyCD,
 * retryTimes and pwdDefault_; OnUpdate runs the countdown, and showCodeButton draws the button
 * from the first two.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Ostrel.Game;

// What is sent from the title.
public partial class UI_LoginController
{
    private const int ShortestPassword = 5;
    private const int CodeSeconds = 60;

    public InputField TextloginName, TextLoginPwd;

    /// <summary>Sends a one-time code that can stand in place of the password.</summary>
    public Button getKeyBtn;
    public Label lblAccountKeyBtn;

    /// <summary>The last login that was sent, for another try.</summary>
    public LoginPack? cachedLoginPack;

    /// <summary>Stands in for what is typed; a server that hands out passwords has sent it.</summary>
    private string pwdDefault_ = "";

    /// <summary>Seconds until the next code may be asked for; 0 when it may.</summary>
    private float accountKeyCD;

    /// <summary>Codes that the server still sends for this account.</summary>
    private int retryTimes = 1;

    public void OnGuestBtnClicked()
    {
        // Phones know the player already.
        if (PlatformSupporter.isMobile)
        {
            OnRememberDlgOkClicked();
            return;
        }

        TextloginName.Text = TextLoginPwd.Text = _accountNameLoad = "";
        this.LogIn(new LoginPack { logintype_ = (byte)LoginPack.LoginType.GUEST, distributetype_ = (int)LoginPack.DistributeType.KORVEND });
        SettingsManager.guestLogin = true;
    }

    public void forCdToolResendLoginOnly()
    {
        if (cachedLoginPack != null)
        {
            this.LogIn(cachedLoginPack);
            SettingsManager.guestLogin = false;
        }
    }

    public void OnLoginBtnClicked()
    {
        var account = TextloginName.Text;
        var password = TextLoginPwd.Text;
        if (!isAddress(account))
        {
            return;
        }

        // A one-time code is typed into the same field, so it has to be this long too: four
        // characters are turned away, five pass.
        if (password.Length < ShortestPassword)
        {
            ShowErrorMsg(Texts.Get(password == "" ? "pwdCannotEmpty" : "pwdLength"));
            return;
        }

        _accountNameLoad = account;
        fireUpLogin(new LoginPack
        {
            playername_ = account,
            password_ = pwdDefault_ == "" ? GetMd5(password) : pwdDefault_,
            logintype_ = (byte)LoginPack.LoginType.USERNAME,
            distributetype_ = (byte)LoginPack.DistributeType.KORVEND,
            accountkey_ = password,
        });
    }

    public void OnGetAccountKeyCliked()
    {
        if (isAddress(TextloginName.Text))
        {
            this.AskForCode(TextloginName.Text, isNew: true, answer => OnAccountKeyResult(answer.triesLeft, answer.defaultPassword));
        }
    }

    /// <summary>Another account may have codes left.</summary>
    public void OnLoginNameEditChanged()
    {
        // Edits during the countdown change nothing. Once it is over, a count of 0 or less goes
        // back to 1, which makes the button usable again.
        if (retryTimes < 1 && accountKeyCD <= 0)
        {
            retryTimes = 1;
            showCodeButton();
        }
    }

    public static bool isEmail(string text) => email().IsMatch(text);

    public static bool isPhone(string text) => phone().IsMatch(text);

    public static string GetMd5(string input) => PasswordDigest.Of(input);

    protected override void OnUpdate()
    {
        followLoading();
        followDownload();
        if (accountKeyCD <= 0)
        {
            return;
        }

        // The last step may end a little below 0, hence the tests for <= 0. From then on the
        // method returns early, so the message below comes once per countdown.
        accountKeyCD -= Frame.Delta;
        showCodeButton();
        if (accountKeyCD <= 0 && retryTimes < 1)
        {
            ShowErrorMsg(Texts.Get("AccountKeyTimesOut"));
        }
    }

    private void fireUpLogin(LoginPack pack)
    {
        if (canNotloginBecauseForceUpdate)
        {
            ShowErrorMsg(Texts.Get("CurAppVersionIsOldCanNotLogin"));
            // Whoever comes through a partner is signed in there already, so a refusal signs him
            // out again. The cached pack stays as it was.
            PlatformSupporter.logout();
            return;
        }

        cachedLoginPack = pack;
        OnErrmsgTweenFinish();
        forCdToolResendLoginOnly();
    }

    private void OnAccountKeyResult(int keyTryTimeLeft, string? pwdDefault)
    {
        pwdDefault_ = pwdDefault ?? "";
        retryTimes = keyTryTimeLeft;
        // With 2 left the button waits 60 seconds and works again; with 0 it waits as long, then
        // stays locked with a message. Below 0 there is no wait, and it locks at once.
        accountKeyCD = keyTryTimeLeft < 0 ? 0 : CodeSeconds;
        showCodeButton();
        if (keyTryTimeLeft < 0)
        {
            ShowErrorMsg(Texts.Get("AccountKeyTimesOut"));
        }
    }

    private bool isAddress(string account)
    {
        if (isEmail(account) || isPhone(account))
        {
            return true;
        }

        ShowErrorMsg(Texts.Get(account == "" ? "nameCannotEmpty" : "emailPhoneRegex"));
        return false;
    }

    private void showCodeButton()
    {
        getKeyBtn.Usable = accountKeyCD <= 0 && retryTimes >= 1;
        // Rounded up, so that 59.2 shows as 60 and the last fraction of a second as 1, not 0.
        lblAccountKeyBtn.Text = accountKeyCD > 0
            ? string.Format(Texts.Get("AccountKeyCD"), (int)MathF.Ceiling(accountKeyCD))
            : Texts.Get("LabelGetValidFirst");
    }

    /// <summary>
    /// \z allows nothing after the match, not even the line break that $ would let pass.
    /// </summary>
    [GeneratedRegex(@"^[a-z0-9A-Z._-]+@[a-z0-9A-Z.-]+\.[a-zA-Z]{2,}\z")]
    private static partial Regex email();

    [GeneratedRegex(@"^[0-9+-]{6,17}\z")]
    private static partial Regex phone();
}
