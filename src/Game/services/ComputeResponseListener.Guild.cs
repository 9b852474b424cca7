/*
 * Keeps the account's own guild and membership in step with the server by replacing the stored
 * packs whole. Creating a guild and joining one both go through transferOstrelRes, which sets the
 * pair together.
 */
namespace Ostrel.Game;

/// <summary>Guilds. Of them the account keeps its own guild and membership.</summary>
public partial class ComputeResponseListener
{
    public void createOstrel(OstrelPack groupPack, OstrelMemberPack ostrelMemberPack, long diamond)
    {
        transferOstrelRes(groupPack, ostrelMemberPack);
        PlayerManager.myPlayer.diamonds = diamond;
    }

    public void cancelOstrel() => account.group = null;

    public void transferOstrelRes(OstrelPack? groupPack, OstrelMemberPack? memberPack) => (account.group, account.member) = (groupPack, memberPack);

    public void agreeJoinOstrelRes(OstrelPack? groupPack, OstrelMemberPack? memberPack)
    {
        transferOstrelRes(groupPack, memberPack);
        // Called after the packs are stored, so that listeners find the new guild; without
        // listeners nothing happens.
        OstrelDelegate.Instance.agreeJoinOstrelResponse?.Invoke();
    }

    public void modifyOstrelBadge(OstrelPack groupPack, long diamonds)
    {
        account.group = groupPack;
        PlayerManager.myPlayer.diamonds = diamonds;
    }

    public void modifyOstrel(OstrelPack groupPack) => account.group = groupPack;

    public void leaveOstrel() => account.group = null;
}
