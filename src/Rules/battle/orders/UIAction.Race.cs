/*
 * Hands requests about race teams to the listener with their arguments unchanged. Nothing is
 * checked or returned here, and without a listener a request is dropped without a log line. The
 * caller supplies the ids, including that of the player who asks.
 */
namespace Ostrel;

/// <summary>Race teams. Answers come as events of <see cref="UIDelegate"/>.</summary>
public partial class UIAction
{
    /// <summary>
    /// LeaveRaceTeam adds this code to its request. It is part of the message, so another value
    /// would tell the receiver something else.
    /// </summary>
    private const byte LeavesByHimself = 1;

    public void QueryRaceRule(long playerID, int logicVersion) => listener?.QueryRaceRule(playerID, logicVersion);

    public void RankRaceTeamList(long playerID, int areaCode) => listener?.RankRaceTeamList(playerID, areaCode);

    public void CreatRaceTeam(long playerID, string teamName, string badgePath, int areaCode) =>
        listener?.CreatRaceTeam(playerID, teamName, badgePath, areaCode);

    public void QueryRaceMemberList(long playerID, long teamID) => listener?.QueryRaceMemberList(playerID, teamID);

    public void InviteToRaceTeam(long playerID, string srcNick, long targetPlayerID, long teamID, string teamName) =>
        listener?.InviteToRaceTeam(playerID, srcNick, targetPlayerID, teamID, teamName);

    /// <summary>
    /// Agreeing and declining take the same path, since agreeCode is passed on unread. The key and
    /// the inviter's id and name must come from the caller.
    /// </summary>
    public void RaceInviteAgree(long playerID, long teamID, byte agreeCode, byte[] inviteKey, long inviterPlayerID, string inviterNick) =>
        listener?.RaceInviteAgree(playerID, teamID, agreeCode, inviteKey, inviterPlayerID, inviterNick);

    public void DropRaceTeam(long playerID, long teamID) => listener?.DropRaceTeam(playerID, teamID);

    [NoCaller("for a log of a race team's battles")]
    public void RaceLogList(long playerID, long teamID, int page) => listener?.RaceLogList(playerID, teamID, page);

    [NoCaller("for teams that ask somebody to go")]
    public void SuggestLeaveRaceTeam(long playerID, string nick, long teamID, string teamName, long targetPlayerID) =>
        listener?.SuggestLeaveRaceTeam(playerID, nick, teamID, teamName, targetPlayerID);

    public void LeaveRaceTeam(long playerID, long teamID) => listener?.LeaveRaceTeam(playerID, teamID, LeavesByHimself);

    public void RaceReadyInfo(long playerID, long teamID) => listener?.RaceReadyInfo(playerID, teamID);

    /// <summary>
    /// The pack is passed on as it is, so the caller fills it in completely beforehand.
    /// </summary>
    public void RaceTeamUpdate(long playerID, RaceTeamPack teamPack) => listener?.RaceTeamUpdate(playerID, teamPack);
}
