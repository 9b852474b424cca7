namespace Ostrel.Game;

// Players without a guild, whom the server proposes page by page.
public partial class UI_OstrelMain_Manager
{
    public SceneObject GoInvite, GoNoInviteToast;
    public RecordList GridInviteList;

    /// <summary>Since the list was opened: whoever answers meanwhile may have to be invited again.</summary>
    private readonly HashSet<long> invited = [];
    private PlayerInfoPack[] inviteInfoList = [];
    private int InviteCurrPage = 1;

    private void openInvitations()
    {
        if (!isFull())
        {
            GoInvite.Active = true;
            invited.Clear();
            askInvitePlayers(1);
        }
    }

    private void askInvitePlayers(int page)
    {
        InviteCurrPage = page;
        this.Ask(new GetPlayersToInvite(Lobby.Me, page), answer => takeProposals(page, answer.players));
    }

    private void takeProposals(int page, LinkedList<PlayerInfoPack>? playerList)
    {
        if (playerList is not { Count: > 0 } && page > 1)
        {
            // After the last page comes the first one.
            askInvitePlayers(1);
            return;
        }

        inviteInfoList = [.. playerList ?? []];
        GoNoInviteToast.Active = inviteInfoList.Length == 0;
        showProposals();
        fadeIn(GridInviteList);
    }

    private void showProposals() => GridInviteList.Fill(
        inviteInfoList, (ItemInviteShowInfo row, PlayerInfoPack player) => row.ShowInviteInfo(player, invited.Contains(player.playerid_)), static player => player.playerid_);

    private void invite(PlayerInfoPack player) => this.Ask(new InviteToGuild(Lobby.Me, player.playerid_), _ =>
    {
        invited.Add(player.playerid_);
        showProposals();
    });
}
