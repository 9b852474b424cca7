/*
 * Drives the login window through its own handlers and through the calls that report a login, a
 * refusal or a lost session, and checks which dialog, message or window state the player ends up
 * with. The method title shows the window and hands out its component; an account or file that a
 * test relies on is written before that. What a login remembers is read from the preferences
 * login.account and login.guest, which Dispose takes away again. Where something has to fade or
 * time out, TestInterface.Wait moves the time on.
 */
namespace Ostrel.Game.Tests;

public sealed class LoginScreenTests : LobbyScreenTest
{
    /// <summary>
    /// Runs after each test, so that the next one doesn't start with this one's account.
    /// </summary>
    public override void Dispose()
    {
        Preferences.Remove("login.account");
        Preferences.Remove("login.guest");
        base.Dispose();
    }

    /// <summary>The file of an older client may hold a password, too; it is none of this one's business.</summary>
    [Fact]
    public void Who_played_with_an_older_client_finds_his_account_in_the_form()
    {
        var file = Path.Combine(Device.DataFolder, "avata.png");
        // The old file is plain text with a key and a value on each line, whatever its ending
        // says. The account holds a colon of its own, so a reader that cuts at the last colon
        // would lose part of it.
        File.WriteAllLines(file, [$"{UI_LoginController.PwdKey}:secret", $"{UI_LoginController.NameKey}:ann:1@example.com", $"{UI_LoginController.NickKey}:Ann"]);
        try
        {
            var login = title();
            login.OnGoAccountLogin();
            login.OnReturnBtnClicked();
            Assert.Equal(("ann:1@example.com", ""), (login.TextloginName.Text, login.TextLoginPwd.Text));
            Assert.Equal("Ann", login._rememberDlgLbl.Text);
        }
        finally
        {
            // Deleted even when an assertion fails, or a later test would find Ann's account.
            File.Delete(file);
        }
    }

    /// <summary>Behind the large button he would begin anew, as a guest.</summary>
    [Theory]
    [InlineData("ann@example.com", true)]
    [InlineData("", false)]
    public void Who_came_with_an_account_finds_its_form(string account, bool hasForm)
    {
        Preferences.SetText("login.account", account);
        var login = title();
        login.SetToLogin();
        // An empty account counts as none. The form and the title's buttons exclude each other, so
        // one flag gives both expected values.
        Assert.Equal((hasForm, !hasForm), (login._goMainDialog.Active, login._goSubDialog.Active));
    }

    /// <summary>He may have an account, and pressed the wrong button.</summary>
    [Fact]
    public void A_guest_comes_back_by_himself_once_he_has_a_name()
    {
        Preferences.SetText("login.account", "ann@example.com");
        title();
        (SettingsManager.guestLogin, UI_LoginController.showSetNick) = (true, true);
        // The login alone must not make him a returning guest: the number stays 0 and the earlier
        // account is kept. It turns to 1 when the change of his name has been answered.
        UIDelegate.Instance.showLoginOK(PlayerManager.player, 0, new PlayerLPack(), 0);
        Assert.Equal((0, "ann@example.com"), (Preferences.GetNumber("login.guest"), Preferences.GetText("login.account")));
        UI_PrefabMgr.getWndComponent<UI_FirstLoginSetNick>(WND.FIRST_LOGIN_SET_NICK).OnOkClicked();
        reply<ChangeNameOrImage>(static _ => true);
        Assert.Equal(1, Preferences.GetNumber("login.guest"));
    }

    [Fact]
    public void A_device_without_partners_says_so_and_waits_for_nobody()
    {
        var login = title();
        login.OnGoPartnerLogin();
        login.OnRememberDlgOkClicked();
        TestInterface.Wait(0.2f);
        PlatformSupporter.updateApi();
        Assert.Equal(Texts.Get("pluginLogin_kUnknown"), login._errMsgLbl.Text);
        Assert.True(login._goErrMsg.Active);
        // No waiting window may stay open over the message, as no partner will answer.
        Assert.False(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));

        // Who has read it sees the title again.
        TestInterface.Wait(7);
        Assert.False(login._goErrMsg.Active);
    }

    [Fact]
    public void A_new_player_whose_name_got_lost_on_the_way_can_send_it_again()
    {
        open(UISTATE.LOBBY);
        UI_PrefabMgr.showWnd(WND.FIRST_LOGIN_SET_NICK);
        var window = UI_PrefabMgr.getWndComponent<UI_FirstLoginSetNick>(WND.FIRST_LOGIN_SET_NICK);
        window.edt.Text = "Ann";
        window.OnOkClicked();
        // The second press comes while the first question is still open, and must send nothing.
        window.OnOkClicked();
        Assert.Single(asked<ChangeNameOrImage>());
        // Past the time-out the question counts as lost, so the third press sends again, which
        // makes two in all.
        TestInterface.Wait(UI_TolvManager._instance.timeOfOut + 1);
        window.OnOkClicked();
        Assert.Equal(2, asked<ChangeNameOrImage>().Length);
    }

    /// <summary>His password may be right by then, and he would doubt it.</summary>
    [Fact]
    public void Whoever_has_tried_too_often_isnt_told_that_his_password_is_wrong()
    {
        var login = title();
        // The refusal brings a code and no player, and the code has to choose the message.
        UIDelegate.Instance.showLoginOK(null, ErrorCodes.Ec_Too_Many_Tries, null, 0);
        Assert.Equal(Texts.Get("login.too_many"), login._errMsgLbl.Text);
    }

    /// <summary>The login has taken the ways in away, and only its lobby would bring him on.</summary>
    [Theory]
    [InlineData("refused", UISTATE.LOBBY)]
    [InlineData("session gone", UISTATE.LOGIN)]
    [InlineData("maintenance", UISTATE.LOGIN)]
    [InlineData("other device", UISTATE.LOGIN)]
    public void Whoever_is_cut_off_between_the_login_and_the_lobby_finds_a_way_on(string end, UISTATE expected)
    {
        var login = title();
        UIDelegate.Instance.showLoginOK(PlayerManager.player, 0, new PlayerLPack(), 0);
        // The ways in are gone now, so each end below has to bring the lobby or give them back.
        Assert.False(login._goSubDialog.Active);
        switch (end)
        {
            case "refused":
                // The open questions are ended first, then the sign-in calendar is refused with an
                // error; that must not keep him from the lobby.
                UI_TolvManager._instance.wait.End<Question>();
                UIDelegate.Instance.showErrorResponse(GetSignInCalendar.ID, 500, "");
                break;
            case "session gone":
                UIManager.OnPlayerLeave(null, true);
                break;
            case "maintenance":
                UIManager.OnServiceUnavailable(0);
                break;
            default:
                UIManager.OnMyAccountKickedByServer();
                break;
        }

        Assert.Equal(expected, UI_PrefabMgr.getCurState());
        // ActiveInTree also asks for the window around the dialog, since a dialog in a hidden
        // window helps nobody. Where the lobby is expected, the condition holds without looking at
        // the title.
        Assert.True(expected != UISTATE.LOGIN || login._goSubDialog.ActiveInTree);
    }

    [Fact]
    public void Whoever_is_sent_back_while_the_title_still_fades_finds_a_new_one()
    {
        title();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        // A tenth of a second is too short for the title to fade out, so he is sent back in the
        // middle of it.
        TestInterface.Wait(0.1f);
        UIManager.OnMyAccountKickedByServer();
        TestInterface.Wait(1);
        // Asks for the window that is shown now and doesn't keep the one that title returned,
        // which was already fading. An alpha of 1 proves that this one is fully visible.
        var login = UI_PrefabMgr.getShownComponent<UI_LoginController>(WND.USERLOGIN).Found();
        Assert.Equal((true, 1), (login._goSubDialog.ActiveInTree, login.Need<Panel>().Alpha));
    }

    private UI_LoginController title()
    {
        UI_PrefabMgr.showWnd(WND.USERLOGIN);
        return UI_PrefabMgr.getWndComponent<UI_LoginController>(WND.USERLOGIN);
    }
}
