namespace Ostrel.Game;

// Invitations of others into their race teams, one at a time.
public partial class UI_Data_Lobby
{
    /// <summary>None when nobody has asked.</summary>
    private Invitation? invitation;

    private sealed record Invitation(long playerID, string nick, long teamID, string teamName, byte[] key);

    /// <summary>What came during the login or a battle with others is asked afterwards.</summary>
    public void askAboutInvitation()
    {
        if (invitation == null || isBusy)
        {
            return;
        }

        UIManager.Ask(string.Format(Texts.Get("raceInviteSelfMsgBox"), invitation.nick, invitation.teamName), onOtherInviteMeConfirmMsgBoxResult, "invite.join");
    }

    private void onOtherInviteMeToTeam(long otherPlayerID, string otherNick, long otherTeamID, string otherTeamName, byte[] inviteKey)
    {
        if (invitation == null && otherPlayerID != 0 && otherPlayerID != myPlayerID && otherTeamID != 0 && otherTeamID != raceTeamID)
        {
            invitation = new Invitation(otherPlayerID, otherNick, otherTeamID, otherTeamName, inviteKey);
            askAboutInvitation();
        }
    }

    private void onOtherInviteMeConfirmMsgBoxResult(bool ok)
    {
        var asked = invitation;
        invitation = null;
        if (ok && asked != null)
        {
            hub.Ask(
                new AnswerRaceInvitation(myPlayerID, asked.teamID, 1, asked.key, asked.playerID, asked.nick),
                answer => onSelfConfirmedJoinTeamResult(answer.members, answer.team));
        }
    }
}
