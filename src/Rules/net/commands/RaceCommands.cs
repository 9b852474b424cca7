namespace Ostrel;

// Standing teams that race for a season.

[Command(650, Replaces = true)]
public partial record GetRaceRule(long playerID, int logicVersion, byte language)
{
    public partial record Answer(RaceRulePack rule, LinkedList<RaceAreaPack> areas);
}

[Command(651, Replaces = true)]
public partial record GetRaceRanking(long playerID, [Key(3)] int areaCode)
{
    public partial record Answer([Key(3), Zipped] LinkedList<RaceTeamPack> teams);
}

[Command(652, Replaces = true)]
public partial record CreateRaceTeam(long playerID, string name, string badge, int areaCode)
{
    public partial record Answer(RaceTeamPack team, LinkedList<RaceMemberPack> members);
}

[Command(654, Replaces = true)]
public partial record GetRaceMembers(long playerID, long teamID)
{
    public partial record Answer(LinkedList<RaceMemberPack> members, RaceTeamPack team);
}

/// <summary>The invited player sends the invitation's token back with his answer.</summary>
[Command(655, Replaces = true)]
public partial record InviteToRaceTeam(long playerID, string playerName, long invitedID, long teamID, string teamName)
{
    public partial record Answer(long inviterID, string inviterName, long teamID, string teamName, byte[] token);

    public partial record Broadcast(long inviterID, string inviterName, long teamID, string teamName, byte[] token);
}

[Command(656, Replaces = true)]
public partial record AnswerRaceInvitation(long playerID, long teamID, byte isAgreed, byte[]? token, long inviterID, string inviterName)
{
    public partial record Answer(LinkedList<RaceMemberPack> members, RaceTeamPack team);

    public partial record Broadcast(LinkedList<RaceMemberPack> members, RaceTeamPack team);
}

[Command(657, Replaces = true)]
public partial record DropRaceTeam(long playerID, long teamID)
{
    public partial record Broadcast(RaceTeamPack team);
}

[Command(658, Replaces = true)]
public partial record GetRaceLog(long playerID, long teamID, int page);

[Command(659, Replaces = true)]
public partial record SuggestLeavingRaceTeam(long playerID, string playerName, long teamID, string teamName, long memberID);

/// <summary>Operation 1: the member leaves by himself.</summary>
[Command(660, Replaces = true)]
public partial record LeaveRaceTeam(long playerID, long teamID, byte operation)
{
    public partial record Answer(byte operation);
}

[Command(661, Replaces = true)]
public partial record GetRaceReadyInfo(long playerID, long teamID)
{
    public partial record Answer(RaceReadyInfoPack info, LinkedList<RaceMemberPack> members);
}

[Command(662, Replaces = true)]
public partial record UpdateRaceTeam(long playerID, RaceTeamPack? team)
{
    public partial record Answer(RaceTeamPack team, int result);
}
