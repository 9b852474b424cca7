/*
 * Checks name and identity number on the device, has the server verify them and then locks the
 * fields. ComfireRealNameBtn_Click sends only what passes its checks; VarifyRealNameResponse locks
 * on success, and showName does so from the stored name when the identity tab is opened.
 */
namespace Ostrel.Game;

// The player proves his name once. Of what he typed only the first character is shown again.
public partial class SettingsManager
{
    private const int LegalAge = 18;

    public InputField RealName, RealIDCard;
    public Button ComfireBtn;
    public Label ComfireText;

    /// <summary>
    /// A missing player, missing myInfo or empty name all count as not proven.
    /// </summary>
    private static bool ComfireOrNot => !string.IsNullOrEmpty(verified?.realName);

    private static MyInfo? verified => PlayerManager.myPlayer?.myInfo;

    public void ComfireRealNameBtn_Click()
    {
        if (ComfireOrNot)
        {
            toast("SettingUI_ComfireNameDone");
        }
        else if (RealName.Text.Trim() == "")
        {
            toast("SettingUI_ComfireNameFail");
        }
        else if (!IdentityCardVerifier.verify18(RealIDCard.Text))
        {
            // Only the number has to be typed again; the name stays.
            RealIDCard.Text = "";
            toast("SettingUI_ComfireNameFail");
        }
        else if (!IdentityCardVerifier.checkLegalAge(RealIDCard.Text, LegalAge))
        {
            RealIDCard.Text = "";
            toast("SettingUI_ComfireNameNoAge");
        }
        else
        {
            this.Ask(new VerifyRealName(Lobby.Me, RealIDCard.Text, RealName.Text), answer => VarifyRealNameResponse(answer.result));
        }
    }

    private static void toast(string key) => UI_TolvManager._instance.ToastInfo(Texts.Get(key));

    private void VarifyRealNameResponse(byte result)
    {
        toast(result == 0 ? "SettingUI_ComfireNameSucc" : "SettingUI_ComfireNameFail");
        // Here 0 means success, whereas in OnVerifyAccountKeyResult 0 means failure.
        if (result == 0)
        {
            lockName(RealName.Text);
        }
    }

    private void showName()
    {
        if (ComfireOrNot)
        {
            lockName(verified!.realName);
        }
    }

    private void lockName(string name)
    {
        // Runes keep a character made of two UTF-16 units whole. First needs a name that isn't
        // blank, or it throws.
        RealName.Text = name.Trim().EnumerateRunes().First() + Texts.Get("SettingUI_ComfireNameHide2");
        RealIDCard.Text = Texts.Get("SettingUI_ComfireNameHide");
        ComfireText.Text = Texts.Get("SettingUI_ComfireNameDoned");
        RealName.Enabled = RealIDCard.Enabled = ComfireBtn.Enabled = false;
    }
}
