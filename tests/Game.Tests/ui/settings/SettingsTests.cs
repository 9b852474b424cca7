/*
 * Checks the tabs and pages of the settings window: where tabs stand, how a proven name is shown,
 * and what is said about securing a guest's account. Login flags, language, player and server are
 * static and mostly set before showWnd, so that the window opens with them. Each test then finds
 * the one SettingsManager on the screen and works on it directly.
 */
namespace Ostrel.Game.Tests;

/// <summary>The settings' window.</summary>
public sealed class SettingsTests : LobbyScreenTest
{
    /// <summary>The identity number is asked for in Chinese only, so its tab comes while the window is open.</summary>
    [Fact]
    public void A_tab_that_another_language_brings_has_a_place_of_its_own()
    {
        (SettingsManager.guestLogin, SettingsManager.realNameEnable) = (true, true);
        Texts.Language = UIManager.EnLang;
        UI_PrefabMgr.showWnd(WND.SETTINGS);
        var settings = Scenes.All<SettingsManager>().Single();
        TestInterface.Wait(0.5f);
        Texts.Language = UIManager.CnLang;
        settings.ShowTabs();
        TestInterface.Wait(0.5f);
        // Hidden tabs keep a position too and are left out. Two visible tabs on the same spot
        // would count once in Distinct and make the number too small.
        var places = settings.tabItems.Where(static tab => tab.Object.Active).Select(static tab => tab.Object.LocalPosition).ToArray();
        Assert.Equal(3, places.Distinct().Count());
    }

    [Fact]
    public void A_proven_name_shows_its_whole_first_character()
    {
        const int identity = 1;
        // This first character lies beyond the 16-bit range and takes two chars in a .NET string,
        // so code that took one char of it would show half a character.
        const string shown = "\U00020BB7**";
        PlayerManager.myPlayer.myInfo = new MyInfo { realName = shown };
        UI_PrefabMgr.showWnd(WND.SETTINGS);
        var settings = Scenes.All<SettingsManager>().Single();
        settings.Out_OnTabClick(identity);
        Assert.Equal(shown, settings.RealName.Text);
    }

    /// <summary>The page says that the account exists on this device only.</summary>
    [Fact]
    public void Whose_account_is_secured_is_no_longer_asked_to_secure_it()
    {
        const int basics = 0, secure = 2;
        SettingsManager.guestLogin = true;
        UI_PrefabMgr.showWnd(WND.SETTINGS);
        var settings = Scenes.All<SettingsManager>().Single();
        settings.Out_OnTabClick(secure);
        (settings.TextloginName.Text, settings.TextLoginPwd.Text) = ("ann@example.com", "rowan tree");
        settings.OnClickBindBtn();
        reply<VerifyAccountKey>(static _ => true, new VerifyAccountKey.Answer(1));
        // Once the server has agreed, the tab goes, and the page shown has to change to the
        // basics, as its own tab is no longer there.
        Assert.Equal((false, true), (settings.tabItems[secure].Object.Active, settings.RootsGo[basics].Active));
        Preferences.Remove("login.secured");
    }

    /// <summary>Else he trusts the promise, changes his computer, and finds a new player.</summary>
    [Theory]
    [InlineData("127.0.0.1:8701", "settings.bindNoteHere")]
    [InlineData("[::1]:8701", "settings.bindNoteHere")]
    [InlineData("192.0.2.7:8701", "settings.bindNote")]
    public void Nobody_is_promised_an_account_anywhere_that_lies_on_his_computer(string server, string note)
    {
        // Chosen before the window opens. The loopback addresses of IPv4 and IPv6 both bring the
        // note about this computer, another address brings the general one.
        Assert.True(NetComManager.Instance.useServer(server));
        UI_PrefabMgr.showWnd(WND.SETTINGS);
        Assert.Equal(Texts.Get(note), Scenes.All<SettingsManager>().Single().bindNote.Text);
        // Takes back the choice of server, which is kept outside this test.
        NetComManager.Instance.useAnyServer();
    }
}
