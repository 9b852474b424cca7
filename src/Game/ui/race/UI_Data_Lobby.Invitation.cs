namespace Ostrel.Game;

// Invitations of others into their race teams, one at a time.
public partial class UI_Data_Lobby
{
    /// <summary>None when nobody has asked.</summary>
    private Invitation? invitation_;

    private sealed record Invitation(long playerID, string nick, long teamID, string teamName, byte[] key);

    /// <summary>What came during the login or a battle with others is asked afterwards.</summary>
    public void askAboutInvitation()
    {
        if (invitation_ == null || isBusy)
        {
            return;
        }

        UIManager.CreatMessageBox(true, string.Format(Texts.Get("raceInviteSelfMsgBox"), invitation_.nick, invitation_.teamName), onOtherInviteMeConfirmMsgBoxResult, 1);
    }

    private void onOtherInviteMeToTeam(long otherPlayerID, string otherNick, long otherTeamID, string otherTeamName, byte[] inviteKey)
    {
        if (invitation_ == null && otherPlayerID != 0 && otherPlayerID != myPlayerID && otherTeamID != 0 && otherTeamID != raceTeamID)
        {
            invitation_ = new Invitation(otherPlayerID, otherNick, otherTeamID, otherTeamName, inviteKey);
            askAboutInvitation();
        }
    }

    private void onOtherInviteMeConfirmMsgBoxResult(bool ok)
    {
        var asked = invitation_;
        invitation_ = null;
        if (ok && asked != null)
        {
            UIAction.Instance.RaceInviteAgree(myPlayerID, asked.teamID, 1, asked.key, asked.playerID, asked.nick);
        }
    }
}
