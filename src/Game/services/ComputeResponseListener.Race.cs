/*
 * Hands news of race teams straight to UIDelegate by a direct call, without posting a message or
 * keeping any state.
 */
namespace Ostrel.Game;

/// <summary>What others do to the player's race team, or ask him into.</summary>
public partial class ComputeResponseListener
{
    private static UIDelegate screens => UIDelegate.Instance;

    public void InviteToRaceTeamResult(long srcPlayerID, string nickName, long teamID, string teamName, byte[] inviteKey) =>
        screens.showInviteToRaceTeamResult(srcPlayerID, nickName, teamID, teamName, inviteKey);

    /// <summary>
    /// The exclamation mark merely quiets the compiler: a null team is passed on as null.
    /// </summary>
    public void RaceInviteAgreeResult(LinkedList<RaceMemberPack> memberList, RaceTeamPack? team) => screens.showRaceInviteAgreeResult(memberList, team!);

    public void DropRaceTeamBroadcast(bool gotTeamData) => screens.showDropRaceTeamBroadcast(gotTeamData);
}
