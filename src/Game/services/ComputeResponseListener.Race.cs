namespace Ostrel.Game;

/// <summary>Race teams. The screens keep what they are told.</summary>
public partial class ComputeResponseListener
{
    private static UIDelegate screens => UIDelegate.Instance;

    public void QueryRaceRuleResult(RaceRulePack rl, LinkedList<RaceAreaPack> areaList) => screens.showQueryRaceRuleResult(rl, areaList);

    public void RankRaceTeamListResult(LinkedList<RaceTeamPack> rankList) => screens.showRankRaceTeamListResult(rankList);

    public void CreatRaceTeamResult(RaceTeamPack? team, LinkedList<RaceMemberPack> member) => screens.showCreatRaceTeamResult(team!, member);

    public void QueryRaceMemberListResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack? team) => screens.showQueryRaceMemberListResult(memberList, team!);

    public void InviteToRaceTeamResult(long srcPlayerID, string nickName, long teamID, string teamName, byte[] inviteKey) =>
        screens.showInviteToRaceTeamResult(srcPlayerID, nickName, teamID, teamName, inviteKey);

    public void RaceInviteAgreeResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack? team) => screens.showRaceInviteAgreeResult(memberList, team!);

    public void DropRaceTeamResult() => screens.showDropRaceTeamResult();

    public void DropRaceTeamBroadcast(bool gotTeamData) => screens.showDropRaceTeamBroadcast(gotTeamData);

    public void RaceLogListResult() => screens.showRaceLogListResult();

    public void SuggestLeaveRaceTeamResult(string nick, long teamID, string teamName) => screens.showSuggestLeaveRaceTeamResult(nick, teamID, teamName);

    public void LeaveRaceTeamResult(byte opType) => screens.showLeaveRaceTeamResult(opType);

    public void RaceReadyInfoResult(RaceReadyInfoPack rInfo, LinkedList<RaceMemberPack> member) => screens.showRaceReadyInfoResult(rInfo, member);

    public void RaceTeamUpdateResult(RaceTeamPack? newTeamPack, int retCode) => screens.showRaceTeamUpdateResult(newTeamPack!, retCode);
}
