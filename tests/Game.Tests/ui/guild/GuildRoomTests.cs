/*
 * Plays through the guild's room as a player sees it, with the test in the place of the server.
 * The constructor puts player 1 into guild 7 and opens the room; bring then delivers the member
 * list, from which the room learns his rank. Tests tap parts of the window and read the requests
 * this causes with asked. Answers go back through Lobby.Tell or reply, news through MessageManager
 * and refusals through UIDelegate. Invitations and notices of expulsion are tested across screens
 * too, since they may have to wait for the lobby. Much of the interface fades or locks for a
 * moment, hence the many calls of TestInterface.Wait.
 */
using OstrelRank = Ostrel.OstrelRank;

namespace Ostrel.Game.Tests;

/// <summary>The guild's own room: who may do what there, and that nothing is paid or shown twice.</summary>
public sealed class GuildRoomTests : LobbyScreenTest
{
    private const long Me = 1;
    /// <summary>
    /// The size the test server gives in each PagePack; the first page of the applicants' test is
    /// full with it.
    /// </summary>
    private const int PageSize = 20;

    public GuildRoomTests()
    {
        (PlayerManager.player.playerID, PlayerManager.player.diamonds, PlayerManager.player.jinPo) = (Me, 100, 100);
        // The guild must be set before the room is opened, because a player without one is led to
        // OSTREL_CREATE instead.
        PlayerManager.Instance.group = guild(7);
        open(UISTATE.OSTREL_MEMBER);
    }

    [Theory]
    [InlineData(OstrelRank.ArmyCommander, true, true, true)]
    [InlineData(OstrelRank.General, false, true, false)]
    [InlineData(OstrelRank.Soldier, false, false, false)]
    public void Each_rank_finds_only_what_it_may_do(OstrelRank rank, bool renames, bool admits, bool manages)
    {
        bring(rank);
        // The expected values repeat one right for each part that depends on it: three for
        // renaming, four for admitting, one for managing. Expel is asked for its own Active, as it
        // lies on a page that isn't open and would never count as shown.
        Assert.Equal(
            (renames, renames, renames, admits, admits, admits, admits, manages),
            (shown("Card/Rename"), shown("MembersPage/WhoMayJoin"), part("ActivityPage/Expel").Active, shown("Card/Badge/Change"), shown("Card/Write"),
                shown("MembersPage/Applications"), shown("MembersPage/Invite"), shown("MembersPage/List/Rows/2/Manage")));
    }

    [Fact]
    public void A_list_fades_in_when_it_was_asked_for_but_not_with_news()
    {
        bring(OstrelRank.ArmyCommander);
        // bring waits 0.1 seconds, so a list that fades in is still below 0.9 here, while one that
        // is merely refreshed already stands at 1.
        Assert.InRange(alphaOf(room.GridMember), 0, 0.9f);
        TestInterface.Wait(0.5f);
        // This is news from the server and not a request of the player, so the list that follows
        // it must appear without a fade.
        MessageManager.Instance.showMessage((int)MessageType.OstrelMember, [guild(7), new LinkedList<OstrelMemberPack>()]);
        bring(OstrelRank.ArmyCommander);
        Assert.Equal(1, alphaOf(room.GridMember));
        tap(part("MembersPage/Invite"));
        Lobby.Tell(new GetPlayersToInvite.Answer(new([new PlayerInfoPack { playerid_ = 3, name_ = "Cat" }])));
        Assert.InRange(alphaOf(room.GridInviteList), 0, 0.9f);

        static float alphaOf(RecordList list) => list.Need<Panel>().Alpha;
    }

    [Fact]
    public void Whoever_comes_back_to_a_page_begins_at_its_top_with_nobody_chosen()
    {
        const int log = 3, activity = 4;
        var list = part("ActivityPage/List/Rows").Need<ScrollView>();
        openActivity();
        tap(part("ActivityPage/List/Rows/2"));
        list.Position = Vector2.One;
        // Y runs from 0 at the top to 1 at the bottom. The button to expel is usable only while
        // somebody is chosen, so it tells whether the choice was kept.
        Assert.Equal((1, true), (list.Position.Y, room.OstrelContributeKickOutBtn.Usable));
        room.Out_OnTabClick(log);
        openActivity();
        Assert.Equal((0, false), (list.Position.Y, room.OstrelContributeKickOutBtn.Usable));

        room.Out_OnTabClick(0);
        var member = part("MembersPage/List/Rows/2").Need<ItemMemberClickStyle>();
        member.onItemMemberClickSetStyle();
        Assert.True(member.backGround.Active);
        room.Out_OnTabClick(log);
        room.Out_OnTabClick(0);
        Assert.False(member.backGround.Active);

        static void openActivity()
        {
            room.Out_OnTabClick(activity);
            // Thirty members, with the ids 1 to 30, give the list a bottom that can be scrolled
            // to.
            bring([new() { playerid_ = Me, position_ = (byte)OstrelRank.ArmyCommander }, .. Enumerable.Range(2, 29).Select(static id => new OstrelMemberPack { playerid_ = id })]);
        }
    }

    /// <summary>He may have refused, or have been a member in between.</summary>
    [Fact]
    public void Who_was_invited_can_be_invited_again_when_the_list_is_opened_anew()
    {
        bring(OstrelRank.ArmyCommander);
        foreach (var _ in new[] { "first", "again" })
        {
            TestInterface.Wait(0.5f);
            tap(part("MembersPage/Invite"));
            Lobby.Tell(new GetPlayersToInvite.Answer(new([new PlayerInfoPack { playerid_ = 3, name_ = "Cat" }])));
            var row = room.GridInviteList.RowOf(3L).Found().Need<ItemInviteShowInfo>();
            // In the second round this is the same player 3 who was invited in the first, so the
            // mark must have been dropped when the list came anew.
            Assert.False(row.GoBtnHadInvite.Active);
            tap(row.GoBtnInvite);
            Lobby.Tell(new InviteToGuild.Answer(new(), guild(7)));
            Assert.True(row.GoBtnHadInvite.Active);
            // Closes the list of players, so that the next round opens it again.
            room.GoInvite.Active = false;
        }
    }

    [Fact]
    public void Applicants_of_all_pages_stand_there_once_and_go_when_they_are_admitted()
    {
        bring(OstrelRank.ArmyCommander);
        tap(part("MembersPage/Applications"));
        bringApplicants(1, 1, PageSize, 21);
        TestInterface.Wait(0.5f);
        // Reaching the end of the list is what makes the room ask for the second page.
        part("Applications/Content/List/Rows").Need<ScrollView>().Position = Vector2.One;
        TestInterface.Wait(0.1f);
        Assert.Equal(2, asked<GetGuildApplications>()[^1].page);
        // Somebody moved up between the two requests, so applicant 20 comes on both pages. Twenty
        // and two rows must make 21, not 22.
        bringApplicants(2, PageSize, 21, 21);
        Assert.Equal(21, applicants.Count);

        // When somebody else has changed his mind, the first page comes once more.
        room.MessageTriggerRedDot();
        // This first page replaces the rows of both earlier ones and leaves applicant 1 alone.
        bringApplicants(1, 1, 1, 1);
        tap(part("Applications/Content/List/Rows/1/Admit"));
        Lobby.Tell(new AdmitToGuild.Answer(guild(7)));
        TestInterface.Wait(0.5f);
        // With the last applicant gone the list closes by itself and the red dot at its button
        // goes out.
        Assert.Equal((0, false, false), (applicants.Count, part("Applications").Active, part("MembersPage/Applications/Dot").Active));
    }

    [Fact]
    public void A_double_tap_admits_one_though_the_next_moves_up_below_it()
    {
        bring(OstrelRank.ArmyCommander);
        tap(part("MembersPage/Applications"));
        bringApplicants(1, 1, 3, 3);
        tap(part("Applications/Content/List/Rows/1/Admit"));
        Lobby.Tell(new AdmitToGuild.Answer(guild(7)));
        bring(OstrelRank.ArmyCommander);
        // Applicant 2 now stands where 1 stood. Only 0.2 seconds have passed since the first tap,
        // so the next one must still be taken as its double.
        bringApplicants(1, 2, 3, 2);
        tap(part("Applications/Content/List/Rows/2/Admit"));
        Assert.Single(asked<AdmitToGuild>());

        // After half a second more a tap is meant for the new row and is sent.
        TestInterface.Wait(0.5f);
        tap(part("Applications/Content/List/Rows/2/Admit"));
        Assert.Equal(2, asked<AdmitToGuild>().Length);
    }

    [Fact]
    public void Who_leaves_while_the_head_thinks_it_over_is_not_expelled()
    {
        bring(OstrelRank.ArmyCommander);
        tap(part("MembersPage/List/Rows/2/Manage"));
        tap(part("Managing/Sheet/Expel"));
        MessageManager.Instance.showMessage((int)MessageType.OstrelMember, [guild(7), new LinkedList<OstrelMemberPack>()]);
        // Bob is missing from this list. The sheet about him must close, and the question that is
        // still open must lead to no request even when it is answered with Yes.
        bring(new OstrelMemberPack { playerid_ = Me, position_ = (byte)OstrelRank.ArmyCommander });
        TestInterface.Wait(0.5f);
        Assert.False(part("Managing").Active);
        tap(answer("Yes"));
        TestInterface.Wait(0.5f);
        Assert.Empty(asked<ExpelFromGuild>());
    }

    [Fact]
    public void Who_is_expelled_stands_in_the_lobby_with_nothing_left_to_answer()
    {
        bring(OstrelRank.Soldier);
        tap(part("MembersPage/Exit"));
        TestInterface.Wait(0.5f);
        MessageManager.Instance.showMessage((int)MessageType.KickOutOstrel, [guild(7), new OstrelMemberPack()]);
        TestInterface.Wait(0.5f);
        // Being expelled also takes away the question whether he wants to leave, as there is
        // nothing left to leave.
        Assert.Equal((UISTATE.LOBBY, 0), (UI_PrefabMgr.getCurState(), Scenes.All<UI_MessageBoxBtnHandler>().Count));

        // The way back leads to where guilds are found.
        open(UISTATE.OSTREL_MEMBER);
        Assert.Equal(UISTATE.OSTREL_CREATE, UI_PrefabMgr.getCurState());
    }

    [Fact]
    public void Who_leaves_for_another_guild_finds_it_behind_the_notice()
    {
        bring(OstrelRank.Soldier);
        tap(part("MembersPage/Exit"));
        TestInterface.Wait(0.5f);
        tap(answer("Yes"));
        TestInterface.Wait(0.5f);
        // The notice overtakes the reply to his own request. As he asked to leave, its button
        // brings him to OSTREL_CREATE and not to the lobby, where the expelled go.
        MessageManager.Instance.showMessage((int)MessageType.KickOutOstrel, [guild(7), new OstrelMemberPack()]);
        reply<LeaveGuild>(static _ => true);
        TestInterface.Wait(0.5f);
        stopWaiting();
        tap(UI_PrefabMgr.getWnd(WND.TEMP_INFO_TOLV).ChildByPath("Question/Box/Yes"));
        TestInterface.Wait(0.5f);
        Assert.Equal(UISTATE.OSTREL_CREATE, UI_PrefabMgr.getCurState());
    }

    /// <summary>Somebody accepts an invitation while the last member thinks over whether the guild shall end.</summary>
    [Fact]
    public void Who_was_not_let_go_and_is_expelled_later_stands_in_the_lobby()
    {
        bring(OstrelRank.Soldier);
        tap(part("MembersPage/Exit"));
        TestInterface.Wait(0.5f);
        tap(answer("Yes"));
        TestInterface.Wait(0.5f);
        Assert.Single(asked<LeaveGuild>());
        // The refusal must make the room forget that he wanted to leave. Otherwise the message
        // below would be taken for his own departure and lead to OSTREL_CREATE.
        UIDelegate.Instance.showErrorResponse(LeaveGuild.ID, 400, "");
        MessageManager.Instance.showMessage((int)MessageType.KickOutOstrel, [guild(7), new OstrelMemberPack()]);
        TestInterface.Wait(0.5f);
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
    }

    /// <summary>It may be the rank of who asks, a general too many, or a guild that he is no longer in.</summary>
    [Theory]
    [InlineData(AppointInGuild.ID, 403)]
    [InlineData(AppointInGuild.ID, 400)]
    [InlineData(ContributeToGuild.ID, 403)]
    public void What_the_server_refuses_is_said_and_looked_up_again(int command, int error)
    {
        bring(OstrelRank.ArmyCommander);
        // The room has asked for its members before, so only the difference counts: a refusal must
        // cause exactly one more request.
        var before = asked<GetGuildMembers>().Length;
        UIDelegate.Instance.showErrorResponse(command, error, "");
        Assert.Equal(before + 1, asked<GetGuildMembers>().Length);
        Assert.Equal(Texts.Get("guild.forbidden"), UI_PrefabMgr.getWnd(WND.ERRORVALID).GetInTree<Label>().Found().Text);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.None)]
    public void A_motto_is_kept_however_its_writer_leaves_it(Key key)
    {
        bring(OstrelRank.ArmyCommander);
        var field = UI_OstrelMain_Manager._instance.Found().InputSlogan;
        field.HasFocus = true;
        TextEntry.ReportText("Onward");
        TextEntry.ReportKey(key);
        TestInterface.Wait(0.1f);
        // After Enter the field loses the focus as well. Single below makes sure that the two ways
        // of finishing don't send the motto twice.
        field.HasFocus = false;
        Assert.Equal("Onward", asked<ChangeGuildSlogan>().Single().slogan);
    }

    [Fact]
    public void Whose_guild_has_ended_without_him_reads_so_like_anybody_who_is_expelled()
    {
        refuse(GetGuildMembers.ID, ErrorCodes.Ec_Ostrel_Locked);
        TestInterface.Wait(0.5f);
        // The refusal of the member list alone must clear the guild, since no message of an
        // expulsion arrives in this case.
        Assert.Null(PlayerManager.Instance.group);
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
        Assert.Contains(UI_PrefabMgr.getWnd(WND.TEMP_INFO_TOLV).GetAllInTree<Label>(), static label => label.Text == Texts.Get("OstrelMainMsgKick"));
    }

    /// <summary>The server would keep its own lowest level, and say nothing.</summary>
    [Fact]
    public void Nobody_can_let_in_players_below_the_level_that_all_guilds_need()
    {
        Session.Current.Part<ServerOffer>().settings.jointostrelneedlevel_ = 2;
        bring(OstrelRank.ArmyCommander);
        tap(part("MembersPage/WhoMayJoin"));
        // An empty label is the hardest start: the room has to find a number by itself, and three
        // steps down must still end at the 2 set above.
        room.LabelJoinLevel.Text = "";
        for (var i = 0; i < 3; i++)
        {
            room.BtnClickMinus();
        }

        Assert.Equal("2", room.LabelJoinLevel.Text);
    }

    [Fact]
    public void A_motto_of_several_lines_becomes_one()
    {
        bring(OstrelRank.ArmyCommander);
        var field = room.InputSlogan;
        field.HasFocus = true;
        TextEntry.ReportText("For the\nforest");
        TestInterface.Wait(0.1f);
        field.HasFocus = false;
        // The line break becomes a space, so the words on both sides of it stay apart.
        Assert.Equal("For the forest", asked<ChangeGuildSlogan>().Single().slogan);
    }

    /// <summary>He corrects it, or leaves it as it is and gets the old one back.</summary>
    [Fact]
    public void A_refused_motto_can_be_corrected()
    {
        bring(OstrelRank.ArmyCommander);
        var field = room.InputSlogan;
        field.HasFocus = true;
        TextEntry.ReportText("[EU] Onward");
        TestInterface.Wait(0.1f);
        field.HasFocus = false;
        UIDelegate.Instance.showErrorResponse(ChangeGuildSlogan.ID, ErrorCodes.Ec_Exists_Bad_Word, "[");
        // The refused text stays in the field, so that only the bad part has to be changed.
        Assert.Equal("[EU] Onward", field.Text);

        // He leaves the field without a change. The same text must not be sent again, and the
        // motto from before the attempt comes back.
        field.HasFocus = false;
        Assert.Single(asked<ChangeGuildSlogan>());
        Assert.Equal("", field.Text);
    }

    [Fact]
    public void Of_two_invitations_each_gets_its_own_answer()
    {
        PlayerManager.Instance.group = null;
        var hub = UI_TolvManager._instance;
        hub.OstrelInviteMessage(guild(8), "Bob", 2);
        hub.OstrelInviteMessage(guild(9), "Cat", 3);
        TestInterface.Wait(0.5f);
        // The later invitation lies in front, so No goes to guild 9 and Yes, after that box has
        // closed, to guild 8.
        tap(answer("No"));
        TestInterface.Wait(0.5f);
        tap(answer("Yes"));
        TestInterface.Wait(0.5f);
        Assert.Equal([(9, 0), (8, 1)], asked<AnswerGuildInvitation>().Select(static answer => (answer.guildID, (int)answer.isAgreed)));

        // By then he may have found another guild.
        PlayerManager.Instance.group = guild(7);
        open(UISTATE.LOBBY);
        // The reply to a refusal must move nobody, even though he is in a guild by now. The reply
        // to the Yes opens the room.
        reply<AnswerGuildInvitation>(static answer => answer.isAgreed == 0);
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
        PlayerManager.Instance.group = guild(8);
        reply<AnswerGuildInvitation>(static answer => answer.isAgreed == 1, new AnswerGuildInvitation.Answer([], guild(8), new OstrelMemberPack()));
        Assert.Equal(UISTATE.OSTREL_MEMBER, UI_PrefabMgr.getCurState());
    }

    /// <summary>Its OK led him out of the new guild's room.</summary>
    [Fact]
    public void Who_joins_another_guild_reads_no_more_that_he_has_left_his()
    {
        open(UISTATE.LOBBY);
        MessageManager.Instance.showMessage((int)MessageType.KickOutOstrel, [guild(7), new OstrelMemberPack()]);
        UI_TolvManager._instance.OstrelInviteMessage(guild(8), "Bob", 2);
        TestInterface.Wait(0.5f);
        tap(answer("Yes"));
        TestInterface.Wait(0.5f);
        // His tap alone leaves the notice standing; it goes when the server's reply puts him into
        // the new guild.
        Assert.True(UI_PrefabMgr.getWndVisable(WND.TEMP_INFO_TOLV));
        PlayerManager.Instance.group = guild(8);
        reply<AnswerGuildInvitation>(static _ => true, new AnswerGuildInvitation.Answer([], guild(8), new OstrelMemberPack()));
        Assert.Equal((UISTATE.OSTREL_MEMBER, false), (UI_PrefabMgr.getCurState(), UI_PrefabMgr.getWndVisable(WND.TEMP_INFO_TOLV)));
    }

    /// <summary>The server tells it again to whoever was away for a moment.</summary>
    [Fact]
    public void An_invitation_that_comes_again_asks_no_second_time_until_it_is_answered()
    {
        PlayerManager.Instance.group = null;
        invite();
        invite();
        TestInterface.Wait(0.5f);
        // The repeated invitation finds its question still open and adds no second box. Once it is
        // answered, the same guild may ask again.
        Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());
        tap(answer("No"));
        TestInterface.Wait(0.5f);
        invite();
        Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());

        static void invite() => UI_TolvManager._instance.OstrelInviteMessage(guild(8), "Bob", 2);
    }

    [Theory]
    [InlineData(UISTATE.LOGIN)]
    [InlineData(UISTATE.READY)]
    public void An_invitation_that_comes_at_the_wrong_moment_waits_for_the_lobby(UISTATE state)
    {
        PlayerManager.Instance.group = null;
        open(state);
        UI_TolvManager._instance.OstrelInviteMessage(guild(8), "Bob", 2);
        // No box appears here, but the invitation is kept. Opening the lobby brings it up, and the
        // answer still names guild 8.
        Assert.Empty(Scenes.All<UI_MessageBoxBtnHandler>());
        open(UISTATE.LOBBY);
        TestInterface.Wait(0.5f);
        tap(answer("Yes"));
        TestInterface.Wait(0.5f);
        Assert.Equal((8, 1), asked<AnswerGuildInvitation>().Select(static answer => (answer.guildID, (int)answer.isAgreed)).Single());
    }

    /// <summary>Nobody has said no.</summary>
    [Fact]
    public void An_invitation_that_another_screen_covers_is_asked_again()
    {
        PlayerManager.Instance.group = null;
        UI_TolvManager._instance.OstrelInviteMessage(guild(8), "Bob", 2);
        // A change of screen refuses all open boxes. For an invitation that must not count as a
        // No, so nothing may be sent and the lobby has to ask again.
        open(UISTATE.ENTER);
        Assert.Empty(Scenes.All<UI_MessageBoxBtnHandler>());
        open(UISTATE.LOBBY);
        Assert.Empty(asked<AnswerGuildInvitation>());
        tap(answer("No"));
        TestInterface.Wait(0.5f);
        // Just one answer is sent in all, the one he gave himself.
        Assert.Equal(0, Assert.Single(asked<AnswerGuildInvitation>()).isAgreed);
    }

    /// <summary>Only those who fight are written a letter.</summary>
    [Fact]
    public void Who_is_expelled_in_the_room_before_a_battle_reads_it_in_the_lobby()
    {
        open(UISTATE.READY);
        MessageManager.Instance.showMessage((int)MessageType.KickOutOstrel, [guild(7), new OstrelMemberPack()]);
        // The notice is held back in READY and shown as soon as the lobby opens.
        Assert.False(UI_PrefabMgr.getWndVisable(WND.TEMP_INFO_TOLV));
        open(UISTATE.LOBBY);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.TEMP_INFO_TOLV));
    }

    /// <summary>The battle would refuse the invitation by itself, and the notice would lie over it.</summary>
    [Fact]
    public void Nothing_of_guilds_comes_up_while_a_battle_loads()
    {
        open(UISTATE.ENTER);
        // While the loading screen is shown, both the notice and the invitation are held back. The
        // invitation comes up in the lobby once loading has ended.
        UI_Controler3DLoading.Show(true, true);
        MessageManager.Instance.showMessage((int)MessageType.KickOutOstrel, [guild(7), new OstrelMemberPack()]);
        UI_TolvManager._instance.OstrelInviteMessage(guild(8), "Bob", 2);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.TEMP_INFO_TOLV));
        Assert.Empty(Scenes.All<UI_MessageBoxBtnHandler>());
        UI_Controler3DLoading.Show(false, false);
        open(UISTATE.LOBBY);
        Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());
    }

    [Theory]
    [InlineData(100, 10, true)]
    [InlineData(101, 10, false)]
    [InlineData(100, 0, false)]
    public void One_gives_what_one_has_as_often_as_one_may(int price, short left, bool isSent)
    {
        // He owns 100. A price of exactly that is allowed, 101 is too much, and with no gifts left
        // even a price he could pay sends nothing.
        bring(OstrelRank.Soldier);
        tap(part("Card/Give"));
        bringContributions(7, price, left);
        tap(part("Contributions/Content/Souls/Give"));
        Assert.Equal(isSent, asked<ContributeToGuild>().Length > 0);
    }

    [Fact]
    public void A_chest_shows_its_reward_once_though_the_answer_comes_twice()
    {
        bring(OstrelRank.Soldier);
        tap(part("Card/Give"));
        bringContributions(7, 10, 10);
        tap(part("Contributions/Content/Chest1"));
        Assert.Equal(1, asked<CashGuildReward>().Single().level);
        var reward = new GoodsPack { type_ = (byte)Goods.GoodsType.Coin, id_ = 2, quantity_ = 140, addedquantity_ = 40 };
        answer();
        TestInterface.Wait(0.5f);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.EFFECT_CONTENT));
        // The window is destroyed so that a second showing of the reward would be noticed.
        UI_PrefabMgr.destroyWnd(WND.EFFECT_CONTENT);
        answer();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.EFFECT_CONTENT));

        // Static, because the same answer is sent twice: the first turns the first chest from 1 to
        // 3, the second finds it so.
        void answer() => reply<CashGuildReward>(static _ => true, new CashGuildReward.Answer([3, 2, 2, 2], reward, 0, 10, guild(7)));
    }

    [Fact]
    public void What_the_guild_may_study_is_looked_up_again_after_a_contribution()
    {
        bring(OstrelRank.Soldier);
        room.Out_OnTabClick(1);
        Assert.Single(asked<GetGuildTechs>());
        // Stands for a finished contribution. The page is already open, so without a new request
        // it would go on showing the old state.
        room.OnContributed();
        Assert.Equal(2, asked<GetGuildTechs>().Length);
    }

    /// <summary>Half of the offer would slip out of sight below him.</summary>
    [Fact]
    public void A_fighter_who_joins_shines_and_moves_no_other()
    {
        string[] offer = ["5_qishi", "6_qinglong", "2_jingyinggongjianshou", "4_mushi", "1_bingshen", "1_kulouwang"];
        bring(OstrelRank.Soldier);
        room.Out_OnTabClick(2);
        Lobby.Tell(new GetGuildFighters.Answer(new(offer), 1000, 400, 10, 0, 3));
        TestInterface.Wait(1);
        var first = part("FightersPage/List/Rows/1");
        // The place is noted before the purchase. The answer brings the same six fighters, so the
        // bought one must be marked where it stands and not be sorted to another row.
        var place = first.Position;
        tap(first.Child("Buy"));
        Lobby.Tell(new BuyGuildFighter.Answer(offer[0], new(offer), 600, 1));
        TestInterface.Wait(0.5f);
        Assert.True(first.Need<OstrelMainMonsterBuyController>().joined.Object.ActiveInTree);
        Assert.Equal(place, first.Position);
    }

    [Fact]
    public void Another_guilds_study_that_is_done_asks_for_that_guild()
    {
        PlayerManager.Instance.group = null;
        OtherOstrelManager.Show(8);
        TestInterface.Wait(0.1f);
        var other = UI_PrefabMgr.getWndComponent<OtherOstrelManager>(WND.OTHEROSTRELROOT);
        other.Internal_OnTabClickEnd(1);
        Lobby.Tell(new GetGuildTechs.Answer(new([new() { type_ = 2, curlv_ = 1, maxlv_ = 3, timeleft_ = 1 }]), 0, 1, guild(8)));
        Assert.Single(asked<GetGuildTechs>());
        TestInterface.Wait(1.5f);
        // The study has 1 left and runs out during the wait. The second request must name guild 8
        // like the first, although the player has no guild of his own.
        Assert.Equal([8, 8], asked<GetGuildTechs>().Select(static question => question.guildID));
    }

    [Fact]
    public void Another_guilds_chests_do_not_call()
    {
        PlayerManager.Instance.group = null;
        OtherOstrelManager.Show(8);
        TestInterface.Wait(0.1f);
        var gifts = UI_PrefabMgr.getWndComponent<OtherOstrelManager>(WND.OTHEROSTRELROOT).gxController;
        gifts.Open(8);
        bringContributions(8, 10, 10);
        // The answer is the same that lets the player open a chest in his own guild, yet no chest
        // here may show that it is ready.
        Assert.All(gifts.BaoXiangInfo, static chest => Assert.False(chest.ready.Active));
    }

    /// <summary>A Wednesday; the numbers are the gifts of so many days ago.</summary>
    [Theory]
    [InlineData(30, "3 2 1 0 - - - 10 9 8 7 6 5 4")]
    [InlineData(3, "3 2 1 0 - - - - - - - - - -")]
    [InlineData(0.6, "- - 1 0 - - - - - - - - - -")]
    [InlineData(0, "- - - 0 - - - - - - - - - -")]
    [InlineData(-2, "- - - 0 - - - - - - - - - -")]
    public void Gifts_stand_below_their_days(double daysHere, string shown)
    {
        // The first seven places are this week from Sunday to Saturday and the last seven are the
        // week before. On a Wednesday that gives 3 2 1 0, three days still to come, and then 10
        // down to 4.
        var noon = new DateTimeOffset(2026, 12, 23, 12, 0, 0, TimeSpan.Zero);
        // The extra hour moves him off the full day. With 0.6 he joined at 20:36 on Tuesday, so
        // yesterday counts although it is less than a day ago; with -2 he joins in the future and
        // today is shown all the same.
        var member = new OstrelMemberPack { jointime_ = noon.AddDays(-daysHere).AddHours(-1).ToUnixTimeMilliseconds() };
        for (var ago = 1; ago <= 13; ago++)
        {
            // The fields run from pre01 to pre13 and each gets its own number of days as its
            // value, so a misplaced day shows at once. The cast is needed, since reflection
            // doesn't put a boxed int into a short field.
            typeof(OstrelMemberPack).GetField($"pre{ago:00}daycontribution_").Found().SetValue(member, (short)ago);
        }

        Assert.Equal(shown, string.Join(' ', ItemOstrelContributeCtl.changeWeekdayToList(member, noon.ToUnixTimeMilliseconds()).Select(static gift => gift?.ToString() ?? "-")));
    }

    private static RecordList applicants => part("Applications/Content/List/Rows").Need<RecordList>();

    private static SceneObject part(string path) => UI_PrefabMgr.getWnd(WND.OSTRELMEMBER).ChildByPath(path).Found();

    /// <summary>Of the question in front.</summary>
    private static SceneObject answer(string button) => Scenes.All<UI_MessageBoxBtnHandler>()[^1].Object.ChildByPath("Question/Box/" + button).Found();

    /// <summary>
    /// False also when only a page or sheet around the part is hidden.
    /// </summary>
    private static bool shown(string path) => part(path).ActiveInTree;

    private static OstrelPack guild(int id) => new() { id_ = id, creator_ = Me, name_ = "Night Watch", badgepath_ = "varnoktubiao1", persons_ = 2, personsthr_ = 30 };

    private static UI_OstrelMain_Manager room => UI_OstrelMain_Manager._instance.Found();

    /// <summary>
    /// The smallest guild that can be managed: the player in the given rank and Bob, a soldier with
    /// the id 2, whose row many tests tap.
    /// </summary>
    private static void bring(OstrelRank rank) =>
        bring(new() { playerid_ = Me, position_ = (byte)rank }, new() { playerid_ = 2, playername_ = "Bob", position_ = (byte)OstrelRank.Soldier });

    private static void bring(params OstrelMemberPack[] members)
    {
        Lobby.Tell(new GetGuildMembers.Answer(new(members), guild(7), new(), 0, 0, new(), 0, 0));
        // Gives the room a moment to build its rows, short enough for a fade to be seen still
        // running.
        TestInterface.Wait(0.1f);
    }

    /// <summary>
    /// The ids from first to last, both included, make up the page. The total in all may be larger,
    /// which tells the room that there is more to ask for.
    /// </summary>
    private static void bringApplicants(int page, int first, int last, int all)
    {
        Lobby.Tell(new GetGuildApplications.Answer(
            new(Enumerable.Range(first, last - first + 1).Select(static id => new ApplicationPack { playerid_ = id, playername_ = $"{id}" })),
            new PagePack { curpage_ = page, pagesize_ = PageSize, totalcount_ = all }));
        TestInterface.Wait(0.1f);
    }

    /// <summary>
    /// Delivers the gifts page of the given guild with four chests. Tests vary the price and how
    /// many gifts are left; the rest stays the same.
    /// </summary>
    private static void bringContributions(int ostrel, int price, short left)
    {
        var reward = new GoodsPack { type_ = (byte)Goods.GoodsType.Coin, id_ = 2, addedquantity_ = 40 };
        Lobby.Tell(new GetGuildContribution.Answer(left, 10, new([10, 30, 80, 150]), new([reward, reward, reward, reward]), guild(ostrel), price, 8, [1, 2, 2, 2], 0, 3, 0));
        TestInterface.Wait(0.5f);
    }
}
