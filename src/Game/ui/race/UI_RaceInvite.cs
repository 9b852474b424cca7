/*
 * Lists the team members who are neither the player nor in the room already, and invites them one
 * by one. Opening it asks who is ready, and the answer fills the list through OnItemDataOk. Each
 * invitation fills it again, so that the row shows its new state; without team data nothing is
 * asked.
 */
namespace Ostrel.Game;

/// <summary>Members of the race team to invite to a seat of the race's room.</summary>
public class UI_RaceInvite : UI_Window
{
    public RecordList _gd;
    public SceneObject nobody;

    /// <summary>The seat to fill; 0 for any.</summary>
    public byte TargetPosition;

    /// <summary>
    /// Kept here and not in the rows, since each fill tells them their state anew.
    /// </summary>
    private readonly HashSet<long> invited = [];

    private static UI_Data_Lobby lbData => UIManager.getLobbyData();

    public void OnItemDataOk()
    {
        var members = lbData.raceMemberList.Where(static member => member.playerid_ != lbData.myPlayerID && !UI_WndReadyControler.CheckPlayerAlreadyInList(member.playerid_))
            .Select(ReadyInviteInfo.of).ToArray();
        nobody.Active = members.Length == 0;
        _gd.Fill(members, (UI_ItemReady row, ReadyInviteInfo member) => row.ShowUI(member, invited.Contains(member.playerId), invite), static member => member.playerId);
    }

    protected override void OnCreated()
    {
        // Hidden until the answer, as an unfilled list doesn't yet mean that nobody is there.
        nobody.Active = false;
        if (lbData.isTeamDataOk)
        {
            lbData.AskWhoIsReady(this, OnItemDataOk);
        }
    }

    private void invite(ReadyInviteInfo member)
    {
        invited.Add(member.playerId);
        TeamAction.Instance.inviteJoinTeam(new LinkedList<long>([member.playerId]), TargetPosition);
        OnItemDataOk();
    }
}
