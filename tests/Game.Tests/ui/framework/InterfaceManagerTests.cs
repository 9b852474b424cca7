/*
 * Checks the version check, message boxes, error texts and forced returns to the login screen that
 * `UIManager` handles. The tests call its static methods as the network or the player would, then
 * read the result from the windows or from `box`. The version and the login flags are static and
 * outlive a test, so `Dispose` puts them back before it takes down the screen.
 */
namespace Ostrel.Game.Tests;

public sealed class InterfaceManagerTests : IDisposable
{
    private readonly TestInterface screen = new();
    /// <summary>
    /// Read when the test object is made, before a test can put its own version in place.
    /// </summary>
    private readonly string version = App.version;

    public void Dispose()
    {
        App.version = version;
        UI_LoginController.canNotloginBecauseForceUpdate = UI_LoginController.currentVersionIsOld = false;
        screen.Dispose();
    }

    /// <summary>
    /// Takes the last child that carries the handler, and is null when no box is open.
    /// </summary>
    private SceneObject? box => screen.Root.Children.LastOrDefault(child => child.Get<UI_MessageBoxBtnHandler>() != null);

    /// <summary>
    /// Part by part, 10 is more than 9, though as text "1.10.0" would sort before "1.9.9". A fourth
    /// part doesn't count. A running version with a missing or unreadable part, or an empty offer,
    /// counts as old.
    /// </summary>
    [Theory]
    [InlineData("1.10.0", "1.9.9", false)]
    [InlineData("1.2.3", "1.2.3.9", false)]
    [InlineData("1.2.3", "1.2.4", true)]
    [InlineData("1.2", "1.0.0", true)]
    [InlineData("1.2.3", "", true)]
    [InlineData("1.2.x", "1.2.3", true)]
    public void Versions_are_compared_as_numbers(string running, string offered, bool isOld)
    {
        App.version = running;
        Assert.Equal(isOld, UIManager.isMyVersionOld(offered));
    }

    [Fact]
    public void Only_a_newer_version_is_offered_and_a_forced_one_can_t_be_refused()
    {
        App.version = "1.2.3";
        // Neither offer opens a box: the first has three fields instead of four, and the second is
        // the version that already runs.
        UIManager.OnGameUpdateResult(false, "1.2.4;12M;address");
        UIManager.OnGameUpdateResult(false, "1.2.3;12M;address;digest");
        Assert.Null(box);
        UIManager.OnGameUpdateResult(true, "1.2.4;12M;address;digest");
        // The first argument forces the update, so the button that would refuse it is hidden.
        Assert.False(box.Found().Below("No").Found().Active);
        Assert.Contains("1.2.4", box.Below("Message").Found().Need<Label>().Text);
    }

    [Fact]
    public void The_back_key_refuses_the_question_in_front()
    {
        List<(string, bool)> answers = [];
        UIManager.CreatMessageBox(true, "Leave?", ok => answers.Add(("Leave", ok)), 1);
        UIManager.CreatMessageBox(true, "Really?", ok => answers.Add(("Really", ok)), 1);
        foreach (var expected in (string[])["Really", "Leave"])
        {
            Assert.True(UI_MessageBoxBtnHandler.GoBack());
            // The answered box needs time to go before the next press can reach the one behind it.
            TestInterface.Wait(1);
            Assert.Equal((expected, false), answers[^1]);
        }

        // False tells the caller that no box took the key.
        Assert.False(UI_MessageBoxBtnHandler.GoBack());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_back_key_closes_what_only_tells_something(bool isAwaited)
    {
        UIManager.CreatMessageBox(false, "The server rests.", isAwaited ? static _ => { } : null, 1);
        Assert.True(UI_MessageBoxBtnHandler.GoBack());
        TestInterface.Wait(1);
        // A box without a callback is gone by now, so the second press finds nothing. One with a
        // callback takes the key but stays open, and so takes it again.
        Assert.Equal(isAwaited, UI_MessageBoxBtnHandler.GoBack());
    }

    /// <summary>What a code does beside its words shows on the screen.</summary>
    [Theory]
    [InlineData(1, 457, "Ec_Diamond_Not_Enough")]
    [InlineData(1, 658, "raceInviteError_Offline")]
    [InlineData(AnswerRaceInvitation.ID, 652, "raceInviteError_Gone")]
    [InlineData(266, 400, "LevelJoinConditionErrorCode")]
    [InlineData(ChangeGuildSlogan.ID, 463, "gameShieldWords")]
    [InlineData(ApplyForFriend.ID, 458, "friend.already")]
    [InlineData(DownloadRecord.ID, 458, "record.gone")]
    [InlineData(AnswerGuildInvitation.ID, 458, "guild.invitation.over")]
    [InlineData(AdmitToGuild.ID, 458, "guild.application.over")]
    public void Refusals_have_words(int command, int code, string key)
    {
        // The words depend on command and code together: 458 means "friend.already" for a friend
        // request but "record.gone" for a download.
        UIManager.showErrorResponse(command, code, "");
        Assert.Equal(Texts.Get(key), UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }

    [Fact]
    public void What_the_player_has_to_read_doesnt_go_with_the_notice_before_it()
    {
        UI_TolvManager._instance.ToastInfo("Saved");
        TestInterface.Wait(1);
        UIManager.ShowErrorCodeWnd("Too dear");
        // The toast began four seconds ago and would have closed the window after two. Both share
        // this window, so the error has to cancel the toast's timer.
        TestInterface.Wait(3);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
    }

    [Fact]
    public void A_sign_that_names_can_not_have_is_told()
    {
        UIManager.showErrorResponse(ChangeGuildSlogan.ID, ErrorCodes.Ec_Exists_Bad_Word, "[");
        Assert.Contains("[", UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }

    [Fact]
    public void A_name_of_one_letter_is_refused_with_what_is_wrong()
    {
        // The same code with another command carries two numbers, the least and the greatest
        // length, which fill the two places in the text.
        UIManager.showErrorResponse(ChangeNameOrImage.ID, ErrorCodes.Ec_Exists_Bad_Word, "2 16");
        Assert.Equal(string.Format(Texts.Get("name.length"), 2, 16), UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }

    [Fact]
    public void A_hint_goes_with_the_touch_that_asked_for_it()
    {
        var manager = new SceneObject("Interface").Add<UIManager>();
        screen.Root.Add<TouchArea>();
        touch(true);
        UIManager.OnShowItemHint("Horn", "Wakes the dead");
        TestInterface.Wait(0.1f);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.BACK_PACK_ITEM_HINT));
        touch(false);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.BACK_PACK_ITEM_HINT));
        // The manager was made without a parent, so it is released by hand.
        manager.Object.ReleaseNow();

        static void touch(bool begins)
        {
            // The key is only reported here; the frame that follows lets the components react to
            // it.
            Input.ReportKey(Key.MouseLeft, begins);
            Frame.Step(0.02f);
        }
    }

    [Fact]
    public void Whoever_has_applied_to_too_many_guilds_reads_how_many_he_may()
    {
        // The server sends the limit as text, and it goes into the message in place of the general
        // words for this code.
        UIManager.showErrorResponse(ApplyForGuild.ID, ErrorCodes.Ec_Already_Handled, "10");
        Assert.Equal(string.Format(Texts.Get("guild.applications.most"), 10), UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }

    [Theory]
    [InlineData(CashActivity.ID, "ActivityTimeout")]
    [InlineData(GrabRedPacket.ID, "redPacketTimeout")]
    public void What_is_over_is_called_by_its_name(int command, string key)
    {
        // One code has two texts here, chosen by the command that was refused.
        UIManager.showErrorResponse(command, 483, "");
        Assert.Equal(Texts.Get(key), UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
    }

    [Fact]
    public void An_unknown_refusal_says_nothing()
    {
        UIManager.showErrorResponse(1, 477, "");
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
    }

    [Fact]
    public void Who_signs_in_elsewhere_ends_the_session_here()
    {
        // The lobby, the login flag, an open wait and the download mark are all set first, so that
        // each later check can show that the kick has cleared it.
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        UIManager.novicePacksStateInLogin = true;
        UI_TolvManager._instance.Ask(new GetBackpack(1));
        UI_TolvManager._instance.isDownloaded = true;
        Assert.True(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
        UIManager.OnMyAccountKickedByServer();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
        Assert.Equal((UISTATE.LOGIN, false), (UI_PrefabMgr.getCurState(), UIManager.novicePacksStateInLogin));
        Assert.False(UI_TolvManager._instance.isDownloaded);
        Assert.Equal(Texts.Get("AcountDoubleLogin"), box.Found().Below("Message").Found().Need<Label>().Text);
    }

    [Fact]
    public void A_server_that_rests_says_until_when()
    {
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        // The time is passed as Unix milliseconds. Noon in the middle of May lies in 2030 in every
        // time zone, so looking for the year holds wherever the test runs.
        UIManager.OnServiceUnavailable(new DateTimeOffset(2030, 5, 17, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds());
        Assert.Equal(UISTATE.LOGIN, UI_PrefabMgr.getCurState());
        Assert.Contains("2030", box.Found().Below("Message").Found().Need<Label>().Text);
    }
}
