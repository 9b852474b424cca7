/*
 * Sends the requests for founding, joining, viewing, changing and leaving race teams, each as one
 * command through CommandSender.toService. The methods keep no state and need no order among
 * themselves. Player and team IDs, codes and names are passed on as given, so the caller has to
 * supply matching values.
 */
namespace Ostrel.Game;

/// <summary>Race teams.</summary>
public partial class NetComponent
{
    /// <summary>
    /// The logic version is the caller's, while the language is read from App at the time of the
    /// call.
    /// </summary>
    public void QueryRaceRule(long playerID, int logicVersion) => CommandSender.toService(new GetRaceRule(playerID, logicVersion, App.systemLanguage));

    public void RankRaceTeamList(long playerID, int areaCode) => CommandSender.toService(new GetRaceRanking(playerID, areaCode));

    public void CreatRaceTeam(long playerID, string teamName, string badgePath, int areaCode) =>
        CommandSender.toService(new CreateRaceTeam(playerID, teamName, badgePath, areaCode));

    public void QueryRaceMemberList(long playerID, long teamID) => CommandSender.toService(new GetRaceMembers(playerID, teamID));

    public void InviteToRaceTeam(long playerID, string srcNick, long targetPlayerID, long teamID, string teamName) =>
        CommandSender.toService(new InviteToRaceTeam(playerID, srcNick, targetPlayerID, teamID, teamName));

    /// <summary>
    /// One command serves for every answer to an invitation: agreeCode carries the decision, and
    /// inviteKey goes along unchanged with the inviter's ID and nick.
    /// </summary>
    public void RaceInviteAgree(long playerID, long teamID, byte agreeCode, byte[] inviteKey, long inviterPlayerID, string inviterNick) =>
        CommandSender.toService(new AnswerRaceInvitation(playerID, teamID, agreeCode, inviteKey, inviterPlayerID, inviterNick));

    public void DropRaceTeam(long playerID, long teamID) => CommandSender.toService(new DropRaceTeam(playerID, teamID));

    public void RaceLogList(long playerID, long teamID, int page) => CommandSender.toService(new GetRaceLog(playerID, teamID, page));

    public void SuggestLeaveRaceTeam(long playerID, string nick, long teamID, string teamName, long targetPlayerID) =>
        CommandSender.toService(new SuggestLeavingRaceTeam(playerID, nick, teamID, teamName, targetPlayerID));

    /// <summary>
    /// The op code is passed on without being interpreted, so its meaning is a matter between
    /// caller and server.
    /// </summary>
    public void LeaveRaceTeam(long playerID, long teamID, byte op) => CommandSender.toService(new LeaveRaceTeam(playerID, teamID, op));

    public void RaceReadyInfo(long playerID, long teamID) => CommandSender.toService(new GetRaceReadyInfo(playerID, teamID));

    public void RaceTeamUpdate(long playerID, RaceTeamPack teamPack) => CommandSender.toService(new UpdateRaceTeam(playerID, teamPack));
}
