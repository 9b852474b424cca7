/*
 * Passes news about race teams to the screens that have added a method to the matching field. Each
 * show method hands its arguments on unchanged and returns after the added methods have run. With
 * nobody listening the news is dropped, and a screen that opens later doesn't get it.
 */
namespace Ostrel.Game;

/// <summary>Events of the race teams.</summary>
public partial class UIDelegate
{
    public delegate void InviteToRaceTeamResult(long srcPlayerID, string nickName, long teamID, string teamName, byte[] inviteKey);
    public delegate void RaceInviteAgreeResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack team);
    public delegate void DropRaceTeamBroadcast(bool gotTeamData);

    public InviteToRaceTeamResult? inviteToRaceTeamResult_;
    public RaceInviteAgreeResult? raceInviteAgreeResult_;
    public DropRaceTeamBroadcast? dropRaceTeamBroadcast_;

    public void showInviteToRaceTeamResult(long srcPlayerID, string nickName, long teamID, string teamName, byte[] inviteKey) =>
        inviteToRaceTeamResult_?.Invoke(srcPlayerID, nickName, teamID, teamName, inviteKey);

    public void showRaceInviteAgreeResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack team) => raceInviteAgreeResult_?.Invoke(memberList, team);

    public void showDropRaceTeamBroadcast(bool gotTeamData) => dropRaceTeamBroadcast_?.Invoke(gotTeamData);
}
