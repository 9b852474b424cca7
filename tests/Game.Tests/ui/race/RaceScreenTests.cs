/*
 * Checks how the lobby's data and its race windows react to answers, broadcasts and clicks about
 * race teams. The constructor resets the static lobby data and logs in player 15, then goes to the
 * lobby; Dispose resets the data again, so that no team leaks into another test. Tests put the
 * player into a team with join or by setting raceTeamID, move between screens with open or
 * setState, and press message boxes with answer. What counts at the end is the current state, the
 * visible windows or the requests sent. Messages of the server come in through reply or through
 * UIDelegate and TeamDelegate.
 */
namespace Ostrel.Game.Tests;

/// <summary>What the lobby knows of race teams, and what it asks for.</summary>
public sealed class RaceScreenTests : LobbyScreenTest
{
    private const long Me = 15, Founder = 16, Team = 71;

    /// <summary>
    /// Fetched at each use, so it is right after resetLobbyData too.
    /// </summary>
    private static UI_Data_Lobby lobby => UIManager.getLobbyData();

    public RaceScreenTests()
    {
        UIManager.resetLobbyData();
        // The login has to follow the reset, which would otherwise wipe out the player who is
        // compared with a team's founder.
        lobby.onLogin(new Player { playerID = Me, playerName = "Ann" }, 0, new PlayerLPack { racestep_ = 7 });
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
    }

    public override void Dispose()
    {
        // Done before the base class cleans up, because the data is static and outlives this
        // instance.
        UIManager.resetLobbyData();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Theory]
    [InlineData(true, 0, true)]
    [InlineData(true, 1, false)]
    [InlineData(false, 0, false)]
    public void Only_the_founder_of_a_team_that_has_not_raced_moves_it(bool isFounder, int wins, bool asks)
    {
        join(isFounder ? Me : Founder, wins);
        // join puts the team into area 1, so a click on area 2 means a move. Where a move is not
        // allowed, no question need appear, and answer then does nothing.
        lobby.onRaceAreaItemClickOnRaceMgr(2);
        TestInterface.Wait(0.5f);
        answer("Yes");
        Assert.Equal(asks, asked<UpdateRaceTeam>().Length == 1);
    }

    [Fact]
    public void Whoever_may_not_found_a_team_yet_can_ask_again_at_once()
    {
        lobby.CreateRaceTeam("Wolves", "0", 1);
        Assert.True(UI_TolvManager._instance.wait.IsShown);

        refuse(CreateRaceTeam.ID, ErrorCodes.Ec_Player_Level_Not_Enough);
        Assert.False(UI_TolvManager._instance.wait.IsShown);
        lobby.CreateRaceTeam("Wolves", "0", 1);
        // The calls were not cleared in between, so 2 means that the refused request and the
        // repeated one both went out.
        Assert.Equal(2, asked<CreateRaceTeam>().Length);
    }

    /// <summary>Into a room with others, or a battle.</summary>
    [Theory]
    [InlineData(UISTATE.RACE_TEAM_CREAT, UISTATE.RACE_MANAGE)]
    [InlineData(UISTATE.READY, UISTATE.READY)]
    public void The_new_team_is_shown_unless_its_founder_has_gone_elsewhere_meanwhile(UISTATE where, UISTATE then)
    {
        UI_PrefabMgr.setState(UISTATE.RACE_TEAM_CREAT, false);
        lobby.CreateRaceTeam("Wolves", "0", 1);
        // In the first row this is the screen already shown, so the founder has stayed. In the
        // second he is in the ready room when the answer comes, and must not be pulled out of it.
        UI_PrefabMgr.setState(where, false);
        reply<CreateRaceTeam>(static _ => true, new CreateRaceTeam.Answer(
            new RaceTeamPack { teamid_ = Team, creator_ = Me, name_ = "Wolves", areacode_ = 1 },
            new LinkedList<RaceMemberPack>([new() { playerid_ = Me, playername_ = "Ann", image_ = "" }])));
        // The team is known in both cases; the screen alone depends on where the founder is.
        Assert.Equal((then, Team), (UI_PrefabMgr.getCurState(), lobby.raceTeamID));
    }

    [Fact]
    public void Nobody_opens_rules_that_have_not_come_yet()
    {
        open(UISTATE.RACE_TEAM_CREAT);
        var founding = UI_PrefabMgr.getWndComponent<UI_RaceCreateControler>(WND.RACE_CREATE);
        // Neither the rule nor the areas are there yet, so the click must open nothing. The same
        // click works once both are set.
        founding.onRuleBtnClicked();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ENTER_RULE));

        (lobby.rule, lobby.areaList) = (new RaceRulePack(), new([new RaceAreaPack()]));
        founding.onRuleBtnClicked();
        Assert.True(UI_PrefabMgr.getWndVisable(WND.ENTER_RULE));
    }

    /// <summary>His own team, which he had founded since the login, was missing.</summary>
    [Fact]
    public void Areas_count_the_teams_of_today()
    {
        (lobby.rule, lobby.areaList) = (new RaceRulePack(), new([new RaceAreaPack { areacode_ = 1 }]));
        UI_PrefabMgr.showWnd(WND.RACE_AREA_LIST);
        // The window is already open with the remembered area, whose team count is 0. The answer
        // says 1, and the row on show has to follow it.
        reply<GetRaceRule>(static _ => true, new GetRaceRule.Answer(new RaceRulePack(), new([new RaceAreaPack { areacode_ = 1, teamcount_ = 1 }])));
        TestInterface.Wait(0.1f);
        Assert.Equal(string.Format(Texts.Get("race.teams"), 1), Assert.Single(Scenes.All<UI_ItemRaceArea>())._num.Text);
    }

    [Fact]
    public void In_the_ranking_one_finds_his_own_team()
    {
        lobby.raceTeamID = Team;
        var row = UI_PrefabMgr.getPrefab(WND.ITEM_RACE_TOPN).Copy(parent: UI_Root.Instance.go).Need<UI_IteamRaceTopn>();
        // One row is filled twice, first with the own team and then with another, so the mark has
        // to be switched off as well as on. The spread runs the query once and in that order.
        bool[] mine = [.. new[] { Team, Team + 1 }.Select(team =>
        {
            row.Show(new RaceTeamPack { teamid_ = team, name_ = "Wolves", creatorname_ = "Bob", rank_ = 1 });
            return row.mine.Active;
        })];
        Assert.Equal([true, false], mine);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(Team, true)]
    public void Whoever_was_invited_finds_back_to_his_team_where_races_are_not_offered(long team, bool finds)
    {
        UIManager.novicePacksStateInLogin = true;
        lobby.raceTeamID = team;
        open(UISTATE.MAIL);
        // The lobby was already shown when the team was set. Going to the mail and back enters it
        // again, so that it decides anew about its button.
        open(UISTATE.LOBBY);
        Assert.Equal(finds, Scenes.Any<UI_LobbyRaceBtn>() != null);
    }

    /// <summary>Nor does he go on to race for it.</summary>
    [Theory]
    [InlineData(UISTATE.LOBBY)]
    [InlineData(UISTATE.RACE_MANAGE)]
    [InlineData(UISTATE.READY)]
    public void The_lobby_offers_no_way_to_a_team_that_its_founder_has_just_dropped(UISTATE where)
    {
        UIManager.novicePacksStateInLogin = true;
        join(Founder, 0);
        open(where);
        // The ready room has to be set up as a race first, since the dropped team matters to a
        // race room.
        if (where == UISTATE.READY)
        {
            UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(UI_Controler_Enter.RL_4V4, ModelType.Race, null);
        }

        UIDelegate.Instance.showDropRaceTeamBroadcast(true);
        TestInterface.Wait(0.5f);
        // Whichever of the three screens was open, the player ends in the lobby, and the button is
        // gone because the team was the one reason to show it.
        Assert.Equal((UISTATE.LOBBY, null), (UI_PrefabMgr.getCurState(), Scenes.Any<UI_LobbyRaceBtn>()));
    }

    [Fact]
    public void Whoever_is_invited_to_a_training_reads_that_it_is_one()
    {
        UI_PrefabMgr.setState(UISTATE.READY, false);
        var room = UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY);
        // The room starts with an empty group that says nothing of training. The group that joins
        // afterwards has istrain_ 1, and the title has to change with it.
        room.Setup(UI_Controler_Enter.RL_4V4, ModelType.Race, new TeamGroupPack());
        TeamDelegate.Instance.teamInfo.Found().Invoke(TeamAction.TeamActionType.JoinTeam,
            new TeamGroupPack { opseq_ = 1, creator_ = Founder, istrain_ = 1, playerinfolist_ = new([new PlayerInfoPack { playerid_ = Founder, name_ = "Bob", position_ = 1 }]) }, null);
        Assert.Equal(Texts.Get("raceMatchUITitle_Train"), room.firstWndTitleLbl.Text);
    }

    [Fact]
    public void An_invitation_during_a_battle_is_asked_about_afterwards()
    {
        UI_PrefabMgr.setState(UISTATE.BATTLE, false);
        UIDelegate.Instance.showInviteToRaceTeamResult(Founder, "Bob", Team, "Wolves", [1, 2]);
        TestInterface.Wait(0.5f);
        // During the battle the invitation is kept and not shown. Coming back to the lobby brings
        // up its box.
        Assert.Null(box());

        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        TestInterface.Wait(0.5f);
        answer("Yes");
        var joining = Assert.Single(asked<AnswerRaceInvitation>());
        // Yes is sent as isAgreed 1, and the inviter, the team and the token go back as they came
        // with the invitation.
        Assert.Equal((Me, Team, (byte)1, Founder, "Bob"), (joining.playerID, joining.teamID, joining.isAgreed, joining.inviterID, joining.inviterName));
        Assert.Equal([1, 2], joining.token.Found());
    }

    [Fact]
    public void Whoever_plays_against_the_computer_can_join_a_team_meanwhile()
    {
        App._pvc = true;
        try
        {
            UIDelegate.Instance.showInviteToRaceTeamResult(Founder, "Bob", Team, "Wolves", [1, 2]);
            TestInterface.Wait(0.5f);
            answer("Yes");
            Assert.Single(asked<AnswerRaceInvitation>());
        }
        finally
        {
            // The flag is static, so it is put back even if an assertion throws; otherwise later
            // tests would run as if a battle against the computer were on.
            App._pvc = false;
        }
    }

    /// <summary>Who had left it open since yesterday read that today's races are over.</summary>
    [Fact]
    public void A_teams_page_that_stays_open_knows_the_races_of_the_new_day()
    {
        (lobby.rule, lobby.areaList) = (new RaceRulePack { racetimeperday_ = 5 }, new([new RaceAreaPack()]));
        join(Founder, 0);
        // All 5 races of the day are used, so starting leaves the player on the team's page. After
        // the wait the count is 0 of 5, and the same click leads to the ready room.
        tellTeam(racesToday: 5);
        Assert.Equal(UISTATE.RACE_MANAGE, start());

        TestInterface.Wait(8);
        tellTeam(racesToday: 0);
        Assert.Equal(UISTATE.READY, start());

        void tellTeam(int racesToday) => reply<GetRaceMembers>(static _ => true, new GetRaceMembers.Answer(
            new(Enumerable.Range(1, 4).Select(static id => new RaceMemberPack { playerid_ = id, playername_ = "Bob", image_ = "" })),
            new RaceTeamPack { teamid_ = Team, creator_ = Founder, name_ = "Wolves", areacode_ = 1, todayracecount_ = racesToday }));

        // Presses start and returns the screen it led to: RACE_MANAGE means that it was refused.
        static UISTATE start()
        {
            UI_PrefabMgr.getWndComponent<UI_RaceTeamMgr>(WND.RACE_MANAGE).onStartGameClicked();
            return UI_PrefabMgr.getCurState();
        }
    }

    /// <summary>
    /// Zero seconds means that no opening time is known, so no time is told. From a minute on, two
    /// units are checked: 90061 s is 1 d 1 h 1 min 1 s, of which the row expects 1 d 1 h. Contains
    /// lets other text stand around them.
    /// </summary>
    [Theory]
    [InlineData(0, "isn't open now")]
    [InlineData(59, "59 s")]
    [InlineData(60, "1 min 0 s")]
    [InlineData(3661, "1 h 1 min")]
    [InlineData(90061, "1 d 1 h")]
    public void A_closed_race_says_when_it_opens(int seconds, string expected) => Assert.Contains(expected, UI_RaceTeamMgr.remainningMsgInfo(true, seconds));

    /// <summary>
    /// Takes the way of an accepted invitation. If founder is Me the player owns the team,
    /// otherwise he is a mere member.
    /// </summary>
    private static void join(long founder, int wins) => UIDelegate.Instance.showRaceInviteAgreeResult(
        new LinkedList<RaceMemberPack>([new() { playerid_ = founder, playername_ = "Bob", image_ = "" }]),
        new RaceTeamPack { teamid_ = Team, creator_ = founder, name_ = "Wolves", areacode_ = 1, wins_ = wins });

    /// <summary>
    /// Takes the last matching child of the root, or null if no box is open.
    /// </summary>
    private static SceneObject? box() => UI_Root.Instance.go.Children.LastOrDefault(static box => box.Get<UI_MessageBoxBtnHandler>() != null);

    private static void answer(string button)
    {
        // Without a box this does nothing and does not fail, so a test that needs the answer has
        // to check what was sent.
        if (box() is { } question)
        {
            tap(question.ChildByPath($"Question/Box/{button}"));
            TestInterface.Wait(0.5f);
        }
    }
}
