namespace Ostrel;

// The ready room, from the first player to the match. Requests that carry whether the game is paused say it anew each time
// they are sent.

[Command(320, Replaces = true)]
public partial record CreateTeam(
    long playerID, int ruleID, byte modeID, long guildID, string version, byte platform, string system, long operationID, byte isTraining)
{
    public partial record Answer(TeamGroupPack team, [Key(6)] RaceReadyInfoPack? raceInfo);
}

/// <summary>Without a team the server finds one.</summary>
[Command(321, Replaces = true, Retries = int.MaxValue)]
public partial record JoinTeam(
    long playerID, int ruleID, byte modeID, string version, TeamGroupPack? team, byte position, byte platform, string system, int logicVersion,
    byte paused, long operationID)
{
    /// <summary>The kind is the command's id, or that of a notice that came first: 322 for a lost team, 326 for a match.</summary>
    public partial record Answer([Key(1)] int kind, long playerID, int ruleID, byte modeID, TeamGroupPack team, RaceReadyInfoPack? raceInfo);

    public partial record Notice(long playerID, int ruleID, byte modeID, TeamGroupPack team, RaceReadyInfoPack? raceInfo);
}

[Command(322)]
public partial record LeaveTeam(long playerID, int ruleID, byte modeID, TeamGroupPack? team, long operationID)
{
    public partial record Notice(long playerID, [Key(5)] TeamGroupPack team, RaceReadyInfoPack? raceInfo);
}

[Command(323)]
public partial record InviteToTeam(
    long playerID, int ruleID, byte modeID, string version, TeamGroupPack? team, LinkedList<long> invited, byte position)
{
    public partial record Notice(long playerID, string playerName, int ruleID, byte modeID, string version, TeamGroupPack team, byte position);
}

[Command(324, Replaces = true, Retries = int.MaxValue)]
public partial record SyncTeam(long playerID, int ruleID, byte modeID, string version, TeamGroupPack? team, byte paused, long operationID)
{
    public partial record Answer([Key(1)] int kind, long playerID, int ruleID, byte modeID, TeamGroupPack team, RaceReadyInfoPack? raceInfo);

    public partial record Notice(long playerID, int ruleID, byte modeID, TeamGroupPack team, RaceReadyInfoPack raceInfo);
}

[Command(325, Replaces = true, Retries = int.MaxValue)]
public partial record MatchTeam(long playerID, int ruleID, byte modeID, string version, TeamGroupPack? team, byte paused, long operationID)
{
    public partial record Answer([Key(1)] int kind, long playerID, int ruleID, byte modeID, TeamGroupPack team, RaceReadyInfoPack? raceInfo);

    public partial record Notice(long playerID, int ruleID, byte modeID, TeamGroupPack team, RaceReadyInfoPack? raceInfo);
}

/// <summary>Never asked for: a match names the compute node of its battle.</summary>
[Command(326, CommandTarget.Client)]
public partial record FinishMatch
{
    public partial record Notice(int ruleID, int roomID, NodeInfoPack node, TeamGroupPack team, RaceReadyInfoPack? raceInfo);
}

/// <summary>Who has reached the battle's table so far.</summary>
[Command(11, CommandTarget.Client)]
public partial record JoinedPlayers
{
    public partial record Broadcast(LinkedList<long> players);
}
