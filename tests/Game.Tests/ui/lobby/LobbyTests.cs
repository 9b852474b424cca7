/*
 * Drives the lobby window and checks what it shows, with the test giving the server's answers. The
 * constructor opens the lobby, so each test starts inside it, after the base class has put its
 * recorder and listeners in place. From there a test brings news through tell, give or a shared
 * manager, moves between screens with open, and reads buttons, dots and labels below root. Waiting
 * is part of the checks, since buttons slide, fade and jump over several frames. Some tests change
 * shared managers or static fields.
 */
namespace Ostrel.Game.Tests;

/// <summary>What waits in the lobby, and where its buttons lead.</summary>
public sealed class LobbyTests : LobbyScreenTest
{
    public LobbyTests()
    {
        // The base constructor has run by now, so whatever the lobby asks while opening is already
        // recorded in sent.
        open(UISTATE.LOBBY);
    }

    /// <summary>
    /// Looked up at each use, because a window that is destroyed and shown again has another root
    /// than the one held before.
    /// </summary>
    private static SceneObject root => UI_PrefabMgr.getWnd(WND.LOBBY).Child("Root").Found();

    /// <summary>It would cover the field, and his king could fall behind it.</summary>
    [Fact]
    public void A_notice_waits_until_the_player_is_back_from_his_battle()
    {
        open(UISTATE.LOBBY);
        open(UISTATE.BATTLE);
        UI_TolvManager._instance.WorldChartResponse(new MessagePack { messagetype_ = 6, message_ = new(["The servers rest at noon."]) }, new ChartPack { sendtime_ = 91 });
        // Half a second passes before the look, so a notice that merely opens a little late would
        // be caught too.
        TestInterface.Wait(0.5f);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_SYSTEM_NOTICE));
        open(UISTATE.LOBBY);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_SYSTEM_NOTICE));
    }

    [Fact]
    public void Of_all_that_waits_the_most_pressing_thing_calls()
    {
        // Three things wait at once. The tree still needs 60 seconds and can't ripen during the
        // three seconds in which calling() watches.
        tell(new GetLobbyTags.Answer(new LobbyPack { newmail_ = 1, newdailyquest_ = 1, farmremainsec_ = 60 }));
        Assert.Equal("Top/Mail", calling());
        open(UISTATE.MAIL);
        open(UISTATE.LOBBY);
        // This answer leaves out the mail, so the call must pass on to the daily quest.
        tell(new GetLobbyTags.Answer(new LobbyPack { newdailyquest_ = 1, farmremainsec_ = 60 }));
        Assert.Equal("Right/Tasks", calling());
    }

    /// <summary>He would be asked whether he leaves the game.</summary>
    [Fact]
    public void The_back_key_brings_the_buttons_back_to_who_looks_around()
    {
        // The place is compared exactly at the end, so the buttons have to be at rest before it is
        // read.
        TestInterface.Wait(2);
        // Both must be false: no step back was taken, and the question about leaving isn't open.
        Assert.False(UI_WayOut.GoBack() || UI_WayOut.IsThere);
        var heroes = root.ChildByPath("Bottom/Heroes").Found();
        var inSight = heroes.ToWorld(default);
        UI_Controler_Lobby._instance.Found().right.SwitchClick();
        TestInterface.Wait(2);
        Assert.NotEqual(inSight, heroes.ToWorld(default));
        // True means that the key was used up by bringing the buttons back. The same key finds
        // nothing more to do further down.
        Assert.True(UI_WayOut.GoBack());
        TestInterface.Wait(2);
        Assert.Equal(inSight, heroes.ToWorld(default));
        Assert.False(UI_WayOut.GoBack() || UI_WayOut.IsThere);
    }

    /// <summary>What was asked in this very frame isn't under way yet, and can still be taken back.</summary>
    [Fact]
    public void Who_comes_back_from_his_tasks_asks_what_waits_now()
    {
        open(UISTATE.ACHIVEMENT);
        UI_PrefabMgr.getWndComponent<UI_Achievement_Manager>(WND.ACHIVEMENT).OnReturnLobbyClicked();
        TestInterface.Wait(0.1f);
        var question = sent.calls.FindLastIndex(static call => call is ("send", [GetLobbyTags, ..]));
        // FindLastIndex gives -1 when nothing matches. Without any question this reads -1 >
        // something of at least -1 and fails, so the test can't pass on an empty record.
        Assert.True(question > sent.calls.FindLastIndex(static call => call.name == "cancelAllCmdResend"));
    }

    [Fact]
    public void A_tree_that_ripens_meanwhile_calls()
    {
        var dot = root.ChildByPath("Bottom/Smithy/Dot");
        // One second remains. tell lets 0.1 pass and the next wait 0.5, so the first look comes at
        // about 0.6 seconds and the second at about 1.3.
        tell(new GetLobbyTags.Answer(new LobbyPack { farmremainsec_ = 1 }));
        TestInterface.Wait(0.5f);
        Assert.False(dot.Found().Active);
        TestInterface.Wait(0.7f);
        Assert.True(dot.Active);
    }

    [Fact]
    public void Heroes_call_until_everything_is_worn()
    {
        // Shifts bind tighter than the bar, so this packs 3, 3 and 2 into one number, 0x03030002.
        const int Weapon = 3 << 24 | 3 << 16 | 2;
        PlayerManager.Instance.initHeroEquipments([new HeroEquipmentPack { heroname_ = "h_dafashi" }]);
        var dot = root.ChildByPath("Bottom/Heroes/Dot");
        give((Goods.GoodsType.Equipment, Weapon, 1));
        Assert.True(dot.Found().Active);
        // Without arguments the backpack's answer is empty. Nothing is left to put on, which is
        // how the test plays that everything is worn.
        give();
        Assert.False(dot.Active);
        Assert.Equal("", UI_TolvManager._instance.HeroNameCurCanWear);
    }

    [Fact]
    public void Whoever_stays_over_midnight_is_called_to_the_new_gift()
    {
        // The clock is read once, so both calendars are reckoned from the same moment.
        var (hub, today) = (UI_TolvManager._instance, DateTime.UtcNow);
        hub.EnterLobby();
        tell(calendar(today.AddDays(-1), isSigned: true));
        Assert.False(hub.IsRedDotSign);
        tell(calendar(today, isSigned: false));
        Assert.True(root.ChildByPath("Right/Activities/Dot").Found().Active);

        // One bit stands for each day, counted from zero: the 5th sets 1 << 4, which is 16. Month
        // and year come from the same date, so yesterday is also right on the first of a month.
        static GetSignInCalendar.Answer calendar(DateTime day, bool isSigned) =>
            new(isSigned ? 1 << (day.Day - 1) : 0, (short)day.Year, (byte)day.Month, (byte)day.Day, new(), 0, []);
    }

    [Fact]
    public void What_the_server_said_at_the_login_runs_once_however_often_the_lobby_opens()
    {
        // The lobby is already open, so the message can only be taken up when the window is built
        // again below.
        PlayerManager.Instance.message_ = new([new MessagePack { message_ = new(["Bread and beer at noon"]) }]);
        for (var time = 0; time < 2; time++)
        {
            UI_PrefabMgr.destroyWnd(WND.LOBBY);
            UI_PrefabMgr.showWnd(WND.LOBBY);
        }

        // The player's data is shared, so it is emptied before the check, which may throw.
        PlayerManager.Instance.message_ = null;
        Assert.Single(UI_TolvManager._instance.mGameBroadCastList, static news => news is { isLoop: true, messageContent: "Bread and beer at noon" });
    }

    /// <summary>A letter tells him of it, and his profile told the old numbers until the next login.</summary>
    [Fact]
    public void Who_has_lost_a_battle_that_he_stayed_away_from_sees_his_new_power()
    {
        // Earlier steps may have asked already, so only the one question added by the letter is
        // counted.
        var before = asked<RefreshPlayer>().Length;
        MessageManager.Instance.showMessage((int)MessageType.NewMail, []);
        Assert.Equal(before + 1, asked<RefreshPlayer>().Length);
        tell(new RefreshPlayer.Answer(new PlayerInfoPack { name_ = "Mira", image_ = "", power_ = 8 }, []));
        Assert.Equal("8", root.GetInTree<UI_Lobby_Left>().Found().lblPower.Text);
    }

    [Fact]
    public void Whoever_comes_back_reads_news_from_their_beginning()
    {
        const string Words = "Mira has won a hero";
        UI_TolvManager._instance.mGameBroadCastList.Add(new(static () => Words, static () => "", 9, false, 1));
        var strip = root.GetInTree<NewsStrip>().Found();
        TestInterface.Wait(5);
        // The text has moved more than 100 to the left of its starting edge, so a later start from
        // the beginning can be told from running on.
        Assert.True(strip.label.Object.LocalPosition.X < strip.right.LocalPosition.X - 100);
        open(UISTATE.MAIL);
        open(UISTATE.LOBBY);
        // open has let 0.5 seconds pass, so this look comes at about 2.9 seconds after the return
        // and the next at about 3.1. The strip has to appear between them.
        TestInterface.Wait(2.4f);
        Assert.False(strip.ground.Active);
        TestInterface.Wait(0.2f);
        Assert.Equal(Words, strip.label.Text);
        Assert.InRange(strip.label.Object.LocalPosition.X, strip.right.LocalPosition.X - 50, strip.right.LocalPosition.X);
    }

    /// <summary>The server gives it once, and would say that a second time.</summary>
    [Fact]
    public void A_gift_that_came_while_the_player_was_elsewhere_is_shown_and_not_asked_for_again()
    {
        UIManager.enteredBattle = true;
        open(UISTATE.MAIL);
        open(UISTATE.LOBBY);
        open(UISTATE.MAIL);
        // The gift arrives while the mail is open, so only the next opening of the lobby can show
        // it.
        UI_GuidePkgShow.goodsList = [new Goods(Goods.GoodsType.Seed, 1 << 16 | 1, 3)];
        open(UISTATE.LOBBY);
        // Every question since the constructor counts here, so the lobby's repeated openings may
        // have asked only once altogether.
        Assert.Single(asked<GetNovicePack>());
        Assert.True(UI_PrefabMgr.getWndVisable(WND.GUIDE_PACKAGE_SHOW));
    }

    [Fact]
    public void A_gift_that_comes_while_the_buttons_make_room_for_the_battles_waits_until_he_is_back()
    {
        TestInterface.Tap(root.Child("Battle"));
        // No time passes between the tap and the gift, so it comes while the buttons are still
        // moving.
        UI_GuidePkgShow.goodsList = [new Goods(Goods.GoodsType.Seed, 1 << 16 | 1, 3)];
        TestInterface.Wait(0.4f);
        Assert.Equal(UISTATE.ENTER, UI_PrefabMgr.getCurState());
        open(UISTATE.LOBBY);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.GUIDE_PACKAGE_SHOW));
    }

    [Fact]
    public void A_question_that_comes_while_the_buttons_make_room_for_the_battles_is_answered_first()
    {
        // Null means not answered yet, which a plain bool couldn't tell from a no.
        bool? answer = null;
        TestInterface.Tap(root.Child("Battle"));
        UIManager.Ask("Do you come?", ok => answer = ok, "invite.join");
        TestInterface.Wait(1);
        Assert.Null(answer);
        // Going back closes the question as a no, and only then is the way to the battles checked.
        Assert.True(UI_MessageBoxBtnHandler.GoBack());
        TestInterface.Wait(0.5f);
        Assert.Equal((false, UISTATE.ENTER), (answer, UI_PrefabMgr.getCurState()));
    }

    /// <summary>And none of them stays pale.</summary>
    [Fact]
    public void Buttons_fade_in_for_whoever_comes_back()
    {
        open(UISTATE.MAIL);
        // open would wait until the fading is over, so the state is set directly and the panel is
        // read in its first moment.
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        Assert.Equal(0, root.Need<Panel>().Alpha);
        TestInterface.Wait(0.1f);
        // Leaves after 0.1 seconds, in the middle of the fading. The next opening must still end
        // at full strength, not at the value where it was broken off.
        UI_PrefabMgr.setState(UISTATE.MAIL, false);
        open(UISTATE.LOBBY);
        Assert.Equal(1, root.Need<Panel>().Alpha);
    }

    [Fact]
    public void What_a_battle_brought_shows_also_when_the_player_was_here_before_the_server_said_so()
    {
        // The answer comes while the lobby is already open, so the label has to follow without a
        // new opening. The 7 is the level it shows.
        answers.pvcShowDownRes(60, 0, 100, 7, 1);
        TestInterface.Wait(0.1f);
        Assert.Equal(string.Format(Texts.Get("gameLevelLv"), 7), root.Part<Label>("Left/Card/Avatar/Level").Text);
    }

    [Theory]
    [InlineData("Left/Card", UISTATE.IMAGE_PLAYER)]
    [InlineData("Bottom/Heroes", UISTATE.HERO_WEAR)]
    [InlineData("Bottom/Smithy", UISTATE.EQUIPMENT)]
    [InlineData("Bottom/Fighters", UISTATE.MONSTERCENTER)]
    [InlineData("Battle", UISTATE.ENTER)]
    public void Buttons_lead_to_their_screens_and_back(string button, UISTATE screen)
    {
        TestInterface.Tap(root.ChildByPath(button));
        TestInterface.Wait(0.4f);
        Assert.Equal(screen, UI_PrefabMgr.getCurState());
        open(UISTATE.LOBBY);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.LOBBY));
    }

    [Fact]
    public void The_view_is_cleared_and_comes_back_and_a_new_lobby_shows_everything()
    {
        var (look, battle) = (root.ChildByPath("Right/Look"), root.Child("Battle"));
        // Read before the tap, as the height to which the new opening must return.
        var place = battle.Found().LocalPosition;
        TestInterface.Tap(look);
        TestInterface.Wait(0.5f);
        Assert.True(battle.LocalPosition.Y < place.Y - 100);

        // The way takes a moment, and nobody turns around on it.
        Assert.False(look.Found().Need<TouchArea>().Enabled);
        // Lets the movement end, so that the lobby is left with its view cleared.
        TestInterface.Wait(0.5f);
        open(UISTATE.MAIL);
        open(UISTATE.LOBBY);
        Assert.Equal(place.Y, root.Child("Battle").Found().LocalPosition.Y, 0.01f);
        Assert.Equal(1, Preferences.GetNumber("IsSwith"));
    }

    /// <summary>The only one of some that moves within two seconds.</summary>
    private static string calling()
    {
        TestInterface.Wait(0.1f);
        string[] all = ["Top/Mail", "Right/Tasks", "Bottom/Smithy"];
        var highest = all.ToDictionary(static name => name, static _ => 0f);
        var rest = all.ToDictionary(static name => name, height);
        // 150 steps of 0.02 are three seconds. The steps are small so that a short jump isn't
        // passed over between two looks.
        for (var step = 0; step < 150; step++)
        {
            Frame.Step(0.02f);
            foreach (var name in all)
            {
                highest[name] = Math.Max(highest[name], Math.Abs(height(name) - rest[name]));
            }
        }

        // Fails when none or more than one has moved by more than 5, and otherwise returns the
        // name of the one that did.
        return Assert.Single(all, name => highest[name] > 5);

        static float height(string name) => root.ChildByPath(name + "/Picture").Found().LocalPosition.Y;
    }
}
