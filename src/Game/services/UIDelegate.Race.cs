namespace Ostrel.Game;

/// <summary>Events of the race teams.</summary>
public partial class UIDelegate
{
    public delegate void QueryRaceRuleResult(RaceRulePack rl, LinkedList<RaceAreaPack> areaList);
    public delegate void RankRaceTeamListResult(LinkedList<RaceTeamPack> rankList);
    public delegate void CreatRaceTeamResult(RaceTeamPack team, LinkedList<RaceMemberPack> member);
    public delegate void QueryRaceMemberListResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack team);
    public delegate void InviteToRaceTeamResult(long srcPlayerID, string nickName, long teamID, string teamName, byte[] inviteKey);
    public delegate void RaceInviteAgreeResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack team);
    public delegate void DropRaceTeamResult();
    public delegate void DropRaceTeamBroadcast(bool gotTeamData);
    public delegate void RaceLogListResult();
    public delegate void SuggestLeaveRaceTeamResult(string nick, long teamID, string teamName);
    public delegate void LeaveRaceTeamResult();
    public delegate void RaceReadyInfoResult(RaceReadyInfoPack rInfo, LinkedList<RaceMemberPack> member);
    public delegate void RaceTeamUpdateResult(RaceTeamPack newTeamPack, int retCode);

    public QueryRaceRuleResult? queryRaceRuleResult_;
    public RankRaceTeamListResult? rankRaceTeamListResult_;
    public CreatRaceTeamResult? creatRaceTeamResult_;
    public QueryRaceMemberListResult? queryRaceMemberListResult_;
    public InviteToRaceTeamResult? inviteToRaceTeamResult_;
    public RaceInviteAgreeResult? raceInviteAgreeResult_;
    public DropRaceTeamResult? dropRaceTeamResult_;
    public DropRaceTeamBroadcast? dropRaceTeamBroadcast_;
    public RaceLogListResult? raceLogListResult_;
    public SuggestLeaveRaceTeamResult? suggestLeaveRaceTeamResult_;
    public LeaveRaceTeamResult? leaveRaceTeamResult_;
    public RaceReadyInfoResult? raceReadyInfoResult_;
    public RaceTeamUpdateResult? raceTeamUpdateResult_;

    public void showQueryRaceRuleResult(RaceRulePack rl, LinkedList<RaceAreaPack> areaList) => queryRaceRuleResult_?.Invoke(rl, areaList);

    public void showRankRaceTeamListResult(LinkedList<RaceTeamPack> rankList) => rankRaceTeamListResult_?.Invoke(rankList);

    public void showCreatRaceTeamResult(RaceTeamPack team, LinkedList<RaceMemberPack> member) => creatRaceTeamResult_?.Invoke(team, member);

    public void showQueryRaceMemberListResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack team) => queryRaceMemberListResult_?.Invoke(memberList, team);

    public void showInviteToRaceTeamResult(long srcPlayerID, string nickName, long teamID, string teamName, byte[] inviteKey) =>
        inviteToRaceTeamResult_?.Invoke(srcPlayerID, nickName, teamID, teamName, inviteKey);

    public void showRaceInviteAgreeResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack team) => raceInviteAgreeResult_?.Invoke(memberList, team);

    public void showDropRaceTeamResult() => dropRaceTeamResult_?.Invoke();

    public void showDropRaceTeamBroadcast(bool gotTeamData) => dropRaceTeamBroadcast_?.Invoke(gotTeamData);

    public void showRaceLogListResult() => raceLogListResult_?.Invoke();

    public void showSuggestLeaveRaceTeamResult(string nick, long teamID, string teamName) => suggestLeaveRaceTeamResult_?.Invoke(nick, teamID, teamName);

    public void showRaceReadyInfoResult(RaceReadyInfoPack rInfo, LinkedList<RaceMemberPack> member) => raceReadyInfoResult_?.Invoke(rInfo, member);

    public void showRaceTeamUpdateResult(RaceTeamPack newTeamPack, int retCode) => raceTeamUpdateResult_?.Invoke(newTeamPack, retCode);

    /// <summary>1: the member left by himself. Nobody waits for any other kind.</summary>
    public void showLeaveRaceTeamResult(byte opType)
    {
        if (opType == 1)
        {
            leaveRaceTeamResult_?.Invoke();
        }
    }
}
