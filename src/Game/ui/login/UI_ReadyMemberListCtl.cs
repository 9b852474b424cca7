/*
 * Lists players to invite under two tabs. A tab click empties the list and asks for friends or
 * guild members; the answer passes through take, which filters and sorts it, to show, which keeps
 * the result and draws the rows. A row's button calls back into invite, which sends the invitation
 * by race team or by room and draws the kept list again without a new request.
 */
using ModelType = Ostrel.ModelType;

namespace Ostrel.Game;

/// <summary>Friends and members of the guild to invite into the room, or into the race team where that is managed.</summary>
public class UI_ReadyMemberListCtl : Tool_MainTab_Btn
{
    private const int Friends = 0, Guild = 1;

    public RecordList list;
    public SceneObject goNoItemsHereMark;
    public Label noItemsLbl;

    /// <summary>The seat to fill; 0 for any.</summary>
    public byte invitePosition;

    /// <summary>
    /// Survives a change of tab, so a player already asked is still marked when his row is drawn
    /// again.
    /// </summary>
    private readonly HashSet<long> invited = [];
    private ReadyInviteInfo[] shown = [];

    private static bool isForRaceTeam => UI_PrefabMgr.getCurState() == UISTATE.RACE_MANAGE;

    public override void Out_OnTabClick(int idx)
    {
        // Rows of the other tab must not stay while the answer is on its way. The empty list also
        // keeps LeaveOutWhoCame from closing the window meanwhile.
        show([]);
        goNoItemsHereMark.Active = false;
        noItemsLbl.Key = idx == Guild ? PlayerManager.Instance.group == null ? "ready.invite.no_guild" : "ready.invite.alone" : "ready.invite.no_friends";
        if (idx == Friends)
        {
            this.getFriends(answer => GetFriendListRes(answer.friends));
        }
        else
        {
            goNoItemsHereMark.Active = PlayerManager.Instance.group == null;
            this.getOstrelMembers(OstrelMembers, quietly: true);
        }
    }

    /// <summary>Somebody has accepted. After the last one there is nothing to do here.</summary>
    public void LeaveOutWhoCame()
    {
        var left = shown.Where(static player => !isHere(player.playerId)).ToArray();
        // An empty list that was empty before, as while loading, doesn't close the window; one
        // that has just lost its last player does.
        if (left.Length == 0 && shown.Length > 0)
        {
            Close();
        }

        show(left);
    }

    protected override void OnCreated()
    {
        InitTabs(Friends);
    }

    protected override void OnStarted() => Out_OnTabClick(Friends);

    private void GetFriendListRes(LinkedList<FriendInfoPack>? friends)
    {
        // The answer may come after the player has changed tabs, and would then fill the wrong
        // one.
        if (prevSelIdx == Friends)
        {
            take(friends?.Select(ReadyInviteInfo.of) ?? []);
        }
    }

    private void OstrelMembers(GetGuildMembers.Answer answer)
    {
        if (prevSelIdx == Guild)
        {
            take(answer.members?.Select(ReadyInviteInfo.of) ?? []);
        }
    }

    private static bool isHere(long player) =>
        isForRaceTeam ? UIManager.getLobbyData().checkPlayerInMyTeam(player) : UI_WndReadyControler.CheckPlayerAlreadyInList(player);

    /// <summary>Who can come stands first.</summary>
    private void take(IEnumerable<ReadyInviteInfo> players)
    {
        // False sorts before true, so within a rank those with a vip level come first; otherwise
        // the answer's order stays.
        show([.. players.Where(static player => player.playerId != PlayerManager.player.playerID && !isHere(player.playerId))
            .OrderBy(static player => player switch { { IsOnlineAndCanInvite: true } => 0, { online: ReadyInviteInfo.Online } => 1, { online: ReadyInviteInfo.InBattle } => 2, _ => 3 })
            .ThenBy(static player => player.vip == 0)]);
        goNoItemsHereMark.Active = shown.Length == 0;
    }

    private void show(ReadyInviteInfo[] players)
    {
        shown = players;
        list.Fill(shown, (UI_ItemReady row, ReadyInviteInfo player) => row.ShowUI(player, invited.Contains(player.playerId), invite), static player => player.playerId);
    }

    private void invite(ReadyInviteInfo player)
    {
        // Noted before the list is drawn again below, or the row would still look uninvited.
        invited.Add(player.playerId);
        if (isForRaceTeam)
        {
            UIManager.getLobbyData().onInviteToTeamClicked(player.playerId);
        }
        else
        {
            TeamAction.Instance.inviteJoinTeam(new LinkedList<long>([player.playerId]), seatOnTheServer());
        }

        show(shown);
    }

    /// <summary>Small rooms of one's own show their seats in the middle.</summary>
    private byte seatOnTheServer()
    {
        var rule = UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY) is { mode: ModelType.Custom } room ? room.ruleId : 0;
        // Reverses what seatOf in UI_WndReadyControler does, so both must change together: in a
        // custom 2V2 room seat 6 goes out as 5, and server place 5 is shown at index 5, the sixth
        // seat. Without such a room the rule is 0 and the seat goes out as it is.
        return (rule, invitePosition) switch
        {
            (UI_Controler_Enter.RL_2V2, 6) => 5,
            (UI_Controler_Enter.RL_1V1 or UI_Controler_Enter.RL_2V2, 2) => 1,
            _ => invitePosition,
        };
    }
}
