using FoundRaceTeam = Ostrel.CreateRaceTeam;

namespace Ostrel.Game;

// What the server tells of races and the own team.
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
        this.news.Listen(() => ref news.queryRaceRuleResult_, QueryRaceRuleResult);
        this.news.Listen(() => ref news.creatRaceTeamResult_, CreatRaceTeamResult);
        this.news.Listen(() => ref news.queryRaceMemberListResult_, QueryRaceMemberListResult);
        this.news.Listen(() => ref news.raceTeamUpdateResult_, RaceTeamUpdateResult);
        this.news.Listen(() => ref news.inviteToRaceTeamResult_, onOtherInviteMeToTeam);
        this.news.Listen(() => ref news.raceInviteAgreeResult_, onSelfConfirmedJoinTeamResult);
        this.news.Listen(() => ref news.dropRaceTeamResult_, onDropRaceTeamResult);
        this.news.Listen(() => ref news.dropRaceTeamBroadcast_, onDropRaceTeamBroadcast);
        this.news.Listen(() => ref news.leaveRaceTeamResult_, onDropRaceTeamResult);
        this.news.Listen(() => ref news.raceReadyInfoResult_, onRaceReadyInfoResult);
        this.news.Listen(() => ref news.rankRaceTeamListResult_, onRankListResult);
    }

    public void destroy() => news.End();

    /// <summary>Whatever the reason was, the player may try again.</summary>
    public void onRefused(int command)
    {
        switch (command)
        {
            case GetRaceRule.ID:
                ruleGetFromServer.End();
                break;
            case FoundRaceTeam.ID:
                createTeamFromServer.End();
                break;
            case GetRaceMembers.ID:
                getRaceTeamDataFromServer.End();
                break;
        }
    }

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

    private static void leaveManagement()
    {
        if (state == UISTATE.RACE_MANAGE)
        {
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
    }

    private void QueryRaceRuleResult(RaceRulePack rl, LinkedList<RaceAreaPack> areas)
    {
        ruleGetFromServer.End();
        (rule, areaList) = (rl, areas);
        management?.onRuleDataOk();
    }

    private void CreatRaceTeamResult(RaceTeamPack? team, LinkedList<RaceMemberPack> member)
    {
        createTeamFromServer.End();
        if (team == null || member is not { Count: 1 })
        {
            return;
        }

        if (member.First!.Value.playerid_ != myPlayerID)
        {
            EngineLog.Warning("CreatRaceTeamResult  --> server error!");
            return;
        }

        take(team, member);
        UI_PrefabMgr.setState(UISTATE.RACE_MANAGE, false);
    }

    private void QueryRaceMemberListResult(LinkedList<RaceMemberPack>? memberList, RaceTeamPack team)
    {
        getRaceTeamDataFromServer.End();
        raceMemberList = memberList ?? raceMemberList;
        raceTeam = team;
        management?.onMemberListDataOk();
    }

    private void RaceTeamUpdateResult(RaceTeamPack newTeamPack, int retCode)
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

    private void onRaceReadyInfoResult(RaceReadyInfoPack rInfo, LinkedList<RaceMemberPack> member)
    {
        takeReadyTimes(rInfo);
        if (member is not { Count: > 0 })
        {
            return;
        }

        raceMemberList = member;
        management?.onMemberListDataOk();
        UI_PrefabMgr.getShownComponent<UI_RaceInvite>(WND.WND_RACE_INVITE)?.OnItemDataOk();
    }

    private void onRankListResult(LinkedList<RaceTeamPack>? rankList)
    {
        if (rankList != null)
        {
            UI_PrefabMgr.getShownComponent<UI_WndRaceTopn>(WND.WND_RACE_TOPN)?.onTopnDataOk(rankList);
        }
    }

    private void take(RaceTeamPack team, LinkedList<RaceMemberPack> members) => (raceTeamID, raceTeam, raceMemberList) = (team.teamid_, team, members);

    private void forgetTeam() => (raceTeamID, raceTeam, raceMemberList) = (0, null, []);

    private string creatorName() => raceMemberList.FirstOrDefault(member => member.playerid_ == raceTeam?.creator_)?.playername_ ?? "";
}
