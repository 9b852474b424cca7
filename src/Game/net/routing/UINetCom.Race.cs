/*
 * Registers race team commands: direct answers go only to the caller of Lobby.Ask, while
 * invitations, acceptances and drops also reach the listener as broadcasts.
 */
namespace Ostrel.Game;

/// <summary>Race teams.</summary>
public partial class UINetCom
{
    private void listRace()
    {
        asked<GetRaceRule>();
        asked<GetRaceRanking>();
        asked<CreateRaceTeam>();
        asked<GetRaceMembers>();
        asked<InviteToRaceTeam>();
        broadcast<InviteToRaceTeam.Broadcast>(news => listener.InviteToRaceTeamResult(
            news.inviterID, news.inviterName, news.teamID, news.teamName, news.token));
        asked<AnswerRaceInvitation>();
        broadcast<AnswerRaceInvitation.Broadcast>(news => listener.RaceInviteAgreeResult(news.members, news.team));
        asked<DropRaceTeam>();
        // Only the presence of a team is passed on: a broadcast with a team gives true, one
        // without gives false.
        broadcast<DropRaceTeam.Broadcast>(news => listener.DropRaceTeamBroadcast(news.team != null));
        asked<LeaveRaceTeam>();
        asked<GetRaceReadyInfo>();
        asked<UpdateRaceTeam>();
    }
}
