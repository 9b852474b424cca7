/*
 * Shows the race team's seats, tallies and area, and checks whether a race or training may start.
 * OnCreated ties the seats to this window, asks for the data and draws what is known; OnUpdate
 * goes on asking, and onMemberListDataOk draws it all again from the lobby data. Clicks on a seat
 * come back through its host. The start buttons check what differs between race and training, and
 * StartGame checks what both need.
 */
namespace Ostrel.Game;

/// <summary>The player's race team: who is in it, how it does, and the way into a race.</summary>
public class UI_RaceTeamMgr : UI_Window
{
    private const float PollSeconds = 7;
    private const int LeastRacers = 4;

    /// <summary>Before the answer.</summary>
    private const string Unknown = "-";

    public UI_RaceSeat[] seats = [];
    public Label teamName, teamID, teamArea, teamScore, teamLevel, teamWinNum, teamLostNum, clientInfo, dropBtnLbl;
    public SceneObject topnBtn;

    /// <summary>The login doesn't tell how long races stay closed, so the first question can't wait.</summary>
    private float sendRaceReadInfoRequestCD;

    private static UI_Data_Lobby lbData => UIManager.getLobbyData();

    /// <summary>How long until races, or training, are open.</summary>
    public static string remainningMsgInfo(bool battle, int secLeft)
    {
        // Days, hours, minutes and seconds are the parts of one span, not totals: 90061 seconds
        // are 1 day, 1 hour, 1 minute and 1 second.
        var left = TimeSpan.FromSeconds(secLeft);
        var mode = Texts.Get(battle ? "race.title" : "raceMgrStartTraining");
        // The largest part above zero picks the text. Zero and negative times are caught first, so
        // the other texts only get a time that is still to pass.
        return secLeft < 1 ? string.Format(Texts.Get("raceMgrTrainBtnError"), mode)
            : left.Days > 0 ? string.Format(Texts.Get("raceMgrStartGameErrorD"), mode, left.Days, left.Hours, left.Minutes, left.Seconds)
            : left.Hours > 0 ? string.Format(Texts.Get("raceMgrStartGameErrorH"), mode, left.Hours, left.Minutes, left.Seconds)
            : left.Minutes > 0 ? string.Format(Texts.Get("raceMgrStartGameErrorM"), mode, left.Minutes, left.Seconds)
            : string.Format(Texts.Get("raceMgrStartGameErrorS"), mode, left.Seconds);
    }

    public void onMemberListDataOk()
    {
        // Without team data there are no members, which leaves name and ID blank and the tallies
        // at a dash. Members beyond the number of seats are left out.
        var members = lbData.isTeamDataOk ? lbData.raceMemberList.Take(seats.Length).ToArray() : [];
        for (var i = 0; i < seats.Length; i++)
        {
            // Past the last member this gives null, which Show takes as an empty seat: with 3
            // members, seats[3] is the first of these.
            seats[i].Show(members.ElementAtOrDefault(i));
            // Show has just marked a seat without a member as free. That is taken back while the
            // team is unknown, or places would seem open before anyone has been counted.
            seats[i].free.Active &= lbData.isTeamDataOk;
        }

        var team = members.Length > 0 ? lbData.raceTeam : null;
        teamName.Text = Markup.Literal(team?.name_ ?? "");
        teamID.Text = team == null ? "" : string.Format(Texts.Get("raceTeamID"), team.teamid_);
        (teamScore.Text, teamLevel.Text) = (tally(team?.score_), tally(team?.rank_));
        (teamWinNum.Text, teamLostNum.Text) = (tally(team?.wins_), tally(team?.losts_));
        dropBtnLbl.Text = Texts.Get(lbData.isCreator ? "raceDropBtnOwner" : "raceDropBtn");
        onRuleDataOk();
        if (UI_PrefabMgr.getShownComponent<UI_ReadyMemberListCtl>(WND.WND_READY_INVITE) is { } friends)
        {
            // The members were cut to the number of seats above, so this can only be reached with
            // at least MostMembers seats.
            if (members.Length == UI_Data_Lobby.MostMembers)
            {
                friends.Close();
            }
            else
            {
                friends.LeaveOutWhoCame();
            }
        }
    }

    public void onRuleDataOk()
    {
        teamArea.Text = lbData.raceTeam is { } team ? lbData.areaName(team.areacode_) : Unknown;
        clientInfo.Text = lbData.rule?.clientinfo_ ?? "";
    }

    public void OnReturnClicked()
    {
        // After founding, the way leads to the lobby, as the founding screen has nothing left for
        // a player with a team: its OK would only bring him here again.
        if (UI_PrefabMgr.getSavedOldState() == UISTATE.RACE_TEAM_CREAT)
        {
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
        else
        {
            UI_PrefabMgr.WndReturn();
        }
    }

    public void onRuleBtnClicked() => lbData.openWhenKnown(WND.ENTER_RULE);

    public void onAreaClicked() => lbData.openWhenKnown(WND.RACE_AREA_LIST);

    public void onDropRaceTeamBtnClicked() => lbData.onUIBtnClickDropRaceTeam();

    public void onPlayerItemClick(UI_RaceSeat seat)
    {
        // A taken seat shows its player. An empty one lets the creator invite and tells others
        // that they can't; until the team is known it does nothing.
        if (seat.member is { } member)
        {
            UIManager.ShowPlayerHintInfo(member.goodatmst_, member.online_, member.level_, member.playername_, member.playerid_, member.combatpower_,
                member.winrate_, member.mvplv_, member.troopslv_, member.killlv_, member.woodlv_, member.spiritlv_, member.image_, member.viplv_, false, 0, null);
        }
        else if (lbData.isTeamDataOk && lbData.isCreator)
        {
            UI_PrefabMgr.showWnd(WND.WND_READY_INVITE);
        }
        else if (lbData.isTeamDataOk)
        {
            toast(Texts.Get("raceMgrMatesClickInviteError"));
        }
    }

    public void onStartGameClicked()
    {
        // The opening time is checked before the day's count. With 3 races a day, a count of 3 is
        // already refused.
        if (!lbData.isRaceBattleEnabled)
        {
            refuse(true, lbData.getReadySecLeft);
        }
        else if (lbData.isTeamDataOk && lbData.isRuleOk && lbData.raceTeam.todayracecount_ >= lbData.rule.racetimeperday_)
        {
            toast(string.Format(Texts.Get("raceCountUsedupError"), lbData.rule.racetimeperday_));
        }
        else
        {
            StartGame(false);
        }
    }

    public void onTrainClicked()
    {
        // Training depends on its own opening time, and the day's count of races isn't looked at.
        if (lbData.isRaceTrainEnabled)
        {
            StartGame(true);
        }
        else
        {
            refuse(false, lbData.getTrainingReadySecLeft);
        }
    }

    public void onTopNClicked() => UI_PrefabMgr.showWnd(WND.WND_RACE_TOPN);

    protected override void OnCreated()
    {
        foreach (var seat in seats)
        {
            // Must be set for a seat to answer clicks, since one without a host ignores them.
            seat.host = this;
        }

        lbData.GetRuleData();

        // A team that was founded just now is known already.
        if (!lbData.isTeamDataOk || UI_PrefabMgr.getSavedOldState() != UISTATE.RACE_TEAM_CREAT)
        {
            lbData.GetRaceTeamData();
        }

        onMemberListDataOk();
    }

    /// <summary>Members come online and go, others race for the team or move it, and a new day has races of its own.</summary>
    protected override void OnUpdate()
    {
        sendRaceReadInfoRequestCD -= Frame.Delta;
        // The countdown runs on below zero while there is no team or no data, so the first
        // question goes out in the first frame that has both.
        if (sendRaceReadInfoRequestCD <= 0 && lbData.raceTeamID != 0 && lbData.isTeamDataOk)
        {
            sendRaceReadInfoRequestCD = PollSeconds;
            lbData.AskWhoIsReady(this, onMemberListDataOk);
            lbData.GetRaceTeamData();
        }
    }

    /// <summary>
    /// Only a missing number becomes the dash; 0 is a result and is shown as a number.
    /// </summary>
    private static string tally(int? number) => number is { } known ? UIManager.amount(known) : Unknown;

    private static void toast(string text) => UI_TolvManager._instance.ToastInfo(text);

    private static void refuse(bool battle, int secLeft)
    {
        toast(remainningMsgInfo(battle, secLeft));
        lbData.GetRuleData();
    }

    private static void StartGame(bool isTrain)
    {
        if (!lbData.isTeamDataOk)
        {
            return;
        }

        // Counts all members, online or not, for races and training alike: 3 are refused, 4 may go
        // on.
        if (lbData.raceMemberList.Count < LeastRacers)
        {
            toast(Texts.Get("raceStartGameNumError"));
            return;
        }

        UIManager.LeaveBattleFor(UI_Controler_Enter.RL_4V4, ModelType.Race, () =>
        {
            // Set within the callback and before OnRace, so the mode stays as it was if the
            // callback isn't run.
            lbData.isTraining = isTrain;
            UI_Controler_Enter.OnRace();
        });
    }
}
