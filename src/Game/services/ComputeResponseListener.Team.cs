/*
 * Each change to the team is logged and then posted with tell under its own MsgID.
 * ComputerResponseUI takes the message up on the main thread, shows it and lets TeamAction apply
 * it. Chat and the list of joined players take no such detour: they go to TeamDelegate by a direct
 * call.
 */
namespace Ostrel.Game;

/// <summary>
/// News of the ready room. It arrives on the logic thread and goes to the screens as messages, where <see cref="TeamAction"/>
/// takes the team over.
/// </summary>
public partial class ComputeResponseListener
{
    public void createTeam(TeamGroupPack? team, RaceReadyInfoPack? raceInfo)
    {
        logTeam("createTeam", team);
        // A null team is logged and goes no further, because the handlers behind the message work
        // on a team that exists.
        if (team != null)
        {
            tell(MsgID.CreateTeam, team, raceInfo);
        }
    }

    public void joinTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, RaceReadyInfoPack? raceInfo)
    {
        logTeam("joinTeam", team, $" playerID={playerID} ruleID={ruleID} modelID={modelID}");
        tell(MsgID.JoinTeam, team, raceInfo);
    }

    public void leaveTeam(long playerID, TeamGroupPack team, RaceReadyInfoPack? raceInfo)
    {
        logTeam("leaveTeam", team, $" playerID={playerID}");
        // The handler for LeaveTeam reads the arguments by position as team, player, race info. A
        // change of order here needs the same change in the table of ComputerResponseUI.
        tell(MsgID.LeaveTeam, team, playerID, raceInfo);
    }

    public void syncTeam(TeamGroupPack team, RaceReadyInfoPack? raceInfo)
    {
        logTeam("syncTeam", team);
        tell(MsgID.SyncTeam, team, raceInfo);
    }

    public void matchTeam(TeamGroupPack team, RaceReadyInfoPack? raceInfo)
    {
        logTeam("matchTeam", team);
        tell(MsgID.MatchTeam, team, raceInfo);
    }

    /// <summary>
    /// Posts all that beginBattle needs to join the table: the node, the team and the room. The
    /// answer is true in every case and says nothing of whether the battle starts.
    /// </summary>
    public bool finishTeam(NodeInfoPack computerNode, TeamGroupPack team, int roomID, RaceReadyInfoPack? raceInfo)
    {
        logTeam("finishTeam", team);
        tell(MsgID.FinishMatch, team, computerNode, roomID, raceInfo);
        return true;
    }

    public void inviteTeamInfo(long playerID, string playerName, int ruleID, byte modelID, string gameVersion, TeamGroupPack team, byte position)
    {
        logTeam("inviteTeamInfo", team, $" playerID={playerID} ruleID={ruleID} modelID={modelID} playerName={playerName} position={position}");
        // The order differs from this method's own parameters: the team comes first and
        // gameVersion last, as the handler for InvitePlayer expects.
        tell(MsgID.InvitePlayer, team, playerID, ruleID, modelID, playerName, position, gameVersion);
    }

    public void joinedPlayers(LinkedList<long> player) => TeamDelegate.Instance.joinedPlayersRes(player);

    public void teamChartRes(long playerID, long teamGroupID, byte type, byte[] context)
    {
        // The message carries just an id, so the sender's details come from the team held by
        // TeamAction. If he isn't found there, the message is logged as such and dropped.
        if (TeamAction.Instance.getPlayerInfoPack(playerID) is { } sender)
        {
            TeamDelegate.Instance.teamChartRes(sender, type, context);
        }
        else
        {
            Logger.Log("playerInfo == null");
        }
    }

    public void showDownChartRes(ChartPack chartPack) => TeamDelegate.Instance.showDownChartRes(chartPack);

    /// <summary>
    /// Copes with a null team, so callers may log before they check. The details go before the
    /// player list, and each caller starts them with a space.
    /// </summary>
    private static void logTeam(string news, TeamGroupPack? team, string details = "") => Logger.Log(team == null
        ? $"{news}:{details} team=null"
        : $"{news}:creator_={team.creator_} power_={team.power_} teamgroupid_={team.teamgroupid_} jointime_={team.jointime_} opseq_={team.opseq_}{details} playerIDs={listToString(team.playerinfolist_)}");
}
