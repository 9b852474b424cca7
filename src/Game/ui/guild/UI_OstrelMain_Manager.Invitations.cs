using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

// Players without a guild, whom the server proposes page by page.
public partial class UI_OstrelMain_Manager
{
    public SceneObject GoInvite, GoNoInviteToast;
    public RecordList GridInviteList;

    private readonly HashSet<long> invited_ = [];
    private PlayerInfoPack[] inviteInfoList = [];
    private int InviteCurrPage = 1;
    private long inviteCurrHandler;

    private void listenToInvitations()
    {
        Listen(() => ref OstrelDelegate.Instance.getInvitePlayersResponse, getInvitePlayersRes);
        Listen(() => ref OstrelDelegate.Instance.invitePlayerToOstrelResponse, invitePlayerToOstrelRes);
    }

    private void openInvitations()
    {
        if (!isFull())
        {
            GoInvite.Active = true;
            askInvitePlayers(1);
        }
    }

    private void askInvitePlayers(int page)
    {
        InviteCurrPage = page;
        hub.Await(CmdId.OstrelMainInvitePlayersCmdId, ref hub.isOstrelInviteListRes);
        OstrelAction.Instance.getInvitePlayers(page);
    }

    private void getInvitePlayersRes(LinkedList<PlayerInfoPack> playerList)
    {
        if (!hub.Answered(CmdId.OstrelMainInvitePlayersCmdId, ref hub.isOstrelInviteListRes))
        {
            return;
        }

        if (playerList is not { Count: > 0 } && InviteCurrPage > 1)
        {
            // After the last page comes the first one.
            askInvitePlayers(1);
            return;
        }

        inviteInfoList = [.. playerList ?? []];
        GoNoInviteToast.Active = inviteInfoList.Length == 0;
        showProposals();
    }

    private void showProposals() => GridInviteList.Fill(
        inviteInfoList, (ItemInviteShowInfo row, PlayerInfoPack player) => row.ShowInviteInfo(player, invited_.Contains(player.playerid_)), static player => player.playerid_);

    private void invite(PlayerInfoPack player)
    {
        inviteCurrHandler = player.playerid_;
        hub.Await(CmdId.OstrelMainInvitePlayerToOstrelCmdId, ref hub.isOstrelInviteToOstrelRes);
        OstrelAction.Instance.invitePlayerToOstrel(player.playerid_);
    }

    private void invitePlayerToOstrelRes(LinkedList<OstrelMemberPack> memberList, OstrelPack ostrel)
    {
        if (hub.Answered(CmdId.OstrelMainInvitePlayerToOstrelCmdId, ref hub.isOstrelInviteToOstrelRes))
        {
            invited_.Add(inviteCurrHandler);
            showProposals();
        }
    }
}
