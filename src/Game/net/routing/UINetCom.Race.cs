using System.Globalization;

namespace Ostrel.Game;

/// <summary>Race teams. The area of the player's own team is the zone that every frame carries.</summary>
public partial class UINetCom
{
    private void listRace()
    {
        answer<GetRaceRule.Answer>(answer => listener.QueryRaceRuleResult(answer.rule, answer.areas));
        answer<GetRaceRanking.Answer>(answer => listener.RankRaceTeamListResult(answer.teams ?? new LinkedList<RaceTeamPack>()));
        answer<CreateRaceTeam.Answer>(answer => listener.CreatRaceTeamResult(saveZone(answer.team), answer.members));
        answer<GetRaceMembers.Answer>(answer => listener.QueryRaceMemberListResult(answer.members, saveZone(answer.team)));
        answer<InviteToRaceTeam.Answer>(answer => listener.InviteToRaceTeamResult(
            answer.inviterID, answer.inviterName, answer.teamID, answer.teamName, answer.token));
        broadcast<InviteToRaceTeam.Broadcast>(news => listener.InviteToRaceTeamResult(
            news.inviterID, news.inviterName, news.teamID, news.teamName, news.token));
        answer<AnswerRaceInvitation.Answer>(answer => listener.RaceInviteAgreeResult(answer.members, saveZone(answer.team)));
        broadcast<AnswerRaceInvitation.Broadcast>(news => listener.RaceInviteAgreeResult(news.members, saveZone(news.team)));
        success<DropRaceTeam>(() => listener.DropRaceTeamResult());
        broadcast<DropRaceTeam.Broadcast>(news => listener.DropRaceTeamBroadcast(news.team != null));
        answer<LeaveRaceTeam.Answer>(answer => listener.LeaveRaceTeamResult(answer.operation));
        answer<GetRaceReadyInfo.Answer>(answer => listener.RaceReadyInfoResult(answer.info, answer.members));
        answer<UpdateRaceTeam.Answer>(answer => listener.RaceTeamUpdateResult(saveZone(answer.team), answer.result));
    }

    private static RaceTeamPack? saveZone(RaceTeamPack? team)
    {
        if (team != null && team.areacode_ != 0)
        {
            NetPerference.Instance.zone = team.areacode_.ToString(CultureInfo.InvariantCulture);
        }

        return team;
    }
}
