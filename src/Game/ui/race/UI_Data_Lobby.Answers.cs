namespace Ostrel.Game;

// What has become of races and the own team, by the player's questions and by what others do.
public partial class UI_Data_Lobby
{
    private readonly Subscriptions news = new();

    private static UISTATE state => UI_PrefabMgr.getCurState();

    private static UI_RaceTeamMgr? management => UI_PrefabMgr.getShownComponent<UI_RaceTeamMgr>(WND.RACE_MANAGE);

    private static bool isBusy => state == UISTATE.LOGIN || !UI_PrefabMgr.AcceptInvite();

    public UI_Data_Lobby() => init();

    public void Dispose() => destroy();

    public void init()
    {
        var news = UIDelegate.Instance;
        this.news.Listen(() => ref news.inviteToRaceTeamResult_, onOtherInviteMeToTeam);
        this.news.Listen(() => ref news.raceInviteAgreeResult_, onSelfConfirmedJoinTeamResult);
        this.news.Listen(() => ref news.dropRaceTeamBroadcast_, onDropRaceTeamBroadcast);
    }

    public void destroy() => news.End();

    public void onCreateRaceTeamError() => toast("raceCreateTeamError");

    /// <summary>The player has dropped or left his team, or the server doesn't know it any more.</summary>
    public void onDropRaceTeamResult()
    {
        if (raceTeam != null && state != UISTATE.LOGIN)
        {
            if (isCreator)
            {
                toast("raceDropRet_Owner", raceTeam.name_);
            }
            else if (state == UISTATE.RACE_MANAGE)
            {
                toast("raceDropRet_Mates", raceTeam.name_);
            }
            else
            {
                toast("raceDropRet_Mates_OtherPlaces", raceTeam.name_, creatorName());
            }
        }

        leaveManagement();
        forgetTeam();
    }

    private void leaveManagement()
    {
        // The lobby that opens now looks whether there is a team to go to.
        raceTeamID = 0;
        var isInRoom = state == UISTATE.READY && !isBusy && UI_PrefabMgr.getShownComponent<UI_WndReadyControler>(WND.READY)?.mode == ModelType.Race;
        if (state == UISTATE.RACE_MANAGE || isInRoom)
        {
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
    }

    private void takeRules(GetRaceRule.Answer answer)
    {
        (rule, areaList) = (answer.rule, answer.areas);
        management?.onRuleDataOk();
    }

    private void enterFounded(RaceTeamPack? team, LinkedList<RaceMemberPack> member)
    {
        if (team == null || member is not { Count: 1 })
        {
            return;
        }

        if (member.First!.Value.playerid_ != myPlayerID)
        {
            EngineLog.Warning($"The founder of race team {team.teamid_} is somebody else.");
            return;
        }

        // Whoever has given up waiting finds his team in the lobby.
        take(team, member);
        if (state == UISTATE.RACE_TEAM_CREAT)
        {
            UI_PrefabMgr.setState(UISTATE.RACE_MANAGE, false);
        }
    }

    private void takeMembers(LinkedList<RaceMemberPack>? memberList, RaceTeamPack team)
    {
        raceMemberList = memberList ?? raceMemberList;
        raceTeam = team;
        management?.onMemberListDataOk();
    }

    private void takeChange(RaceTeamPack newTeamPack, int retCode)
    {
        if (retCode != 0)
        {
            toast("raceTeamInfoChangeError");
            return;
        }

        raceTeam = newTeamPack;
        management?.onMemberListDataOk();
    }

    /// <summary>The creator has dropped the team of all.</summary>
    private void onDropRaceTeamBroadcast(bool gotTeamData)
    {
        var isSignedIn = state != UISTATE.LOGIN;
        leaveManagement();
        if (isSignedIn && raceTeam != null)
        {
            if (isCreator)
            {
                toast("raceDropRet_Owner", raceTeam.name_);
            }
            else if (isBusy)
            {
                // A box would stand between him and his field.
                toast("raceDropRet_Mates_OtherPlaces", raceTeam.name_, creatorName());
            }
            else
            {
                UIManager.CreatMessageBox(false, string.Format(Texts.Get("raceDropRet_Mates_OtherPlaces"), raceTeam.name_, creatorName()), null, 1);
            }
        }

        forgetTeam();
    }

    /// <summary>The player has joined a team, or somebody has joined or left his.</summary>
    private void onSelfConfirmedJoinTeamResult(LinkedList<RaceMemberPack> newMemberList, RaceTeamPack? newTeam)
    {
        if (newTeam == null || newMemberList is not { Count: > 0 })
        {
            return;
        }

        if (isTeamDataOk || raceTeamID != 0)
        {
            if (newTeam.teamid_ == raceTeamID)
            {
                take(newTeam, newMemberList);
                management?.onMemberListDataOk();
            }
        }
        else
        {
            // Whoever is busy finds his new team when he comes back to the lobby.
            take(newTeam, newMemberList);
            if (!isBusy)
            {
                UI_PrefabMgr.setState(UISTATE.RACE_MANAGE, false);
            }
        }
    }

    private void take(RaceTeamPack team, LinkedList<RaceMemberPack> members) => (raceTeamID, raceTeam, raceMemberList) = (team.teamid_, team, members);

    private void forgetTeam() => (raceTeamID, raceTeam, raceMemberList) = (0, null, []);

    private string creatorName() => raceMemberList.FirstOrDefault(member => member.playerid_ == raceTeam?.creator_)?.playername_ ?? "";
}
