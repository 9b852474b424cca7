namespace Ostrel.Game;

/// <summary>Events of the ready room and of the talk in it. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class TeamDelegate
{
    public delegate void TeamInfo(TeamAction.TeamActionType type, TeamGroupPack team, RaceReadyInfoPack? raceInfo);
    public delegate void JoinTableFail(TeamGroupPack team);
    public delegate void InviteJoinInfo(string playerName, int ruleID, byte modelID, string version, TeamGroupPack team, byte position);
    public delegate void JoinedPlayersResposne(LinkedList<long> players);
    public delegate void TeamChartResponse(PlayerInfoPack playerInfo, byte type, byte[] context);
    public delegate void ShowDownChartResponse(ChartPack chart);

    private static TeamDelegate? ins_;

    public TeamInfo? teamInfo;
    public JoinTableFail? joinTableFail;
    public InviteJoinInfo? inviteJoinInfo;
    public JoinedPlayersResposne? joinedPlayersResposne;
    public TeamChartResponse? teamChartResponse;
    public ShowDownChartResponse? showDownChartResponse;

    public static TeamDelegate Instance => ins_ ??= new TeamDelegate();

    public void showJoinTableFail(TeamGroupPack team) => joinTableFail?.Invoke(team);

    public void showInviteJoinInfo(string playerName, int ruleID, byte modelID, string version, TeamGroupPack team, byte position) =>
        inviteJoinInfo?.Invoke(playerName, ruleID, modelID, version, team, position);

    public void joinedPlayersRes(LinkedList<long> players) => joinedPlayersResposne?.Invoke(players);

    public void teamChartRes(PlayerInfoPack playerInfo, byte type, byte[] context) => teamChartResponse?.Invoke(playerInfo, type, context);

    public void showDownChartRes(ChartPack chart) => showDownChartResponse?.Invoke(chart);

    /// <summary>False when no room is open: the news then changes nothing. A room may close itself upon it.</summary>
    public bool showTeamInfo(TeamAction.TeamActionType type, TeamGroupPack team, RaceReadyInfoPack? raceInfo)
    {
        var open = teamInfo;
        open?.Invoke(type, team, raceInfo);
        return open != null;
    }
}
