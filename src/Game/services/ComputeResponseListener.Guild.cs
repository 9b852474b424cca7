namespace Ostrel.Game;

/// <summary>Guilds. Of them the account keeps its own guild and membership; lists go to the screens.</summary>
public partial class ComputeResponseListener
{
    public void createOstrel(OstrelPack groupPack, OstrelMemberPack ostrelMemberPack, long diamond)
    {
        transferOstrelRes(groupPack, ostrelMemberPack);
        PlayerManager.myPlayer.diamonds = diamond;
    }

    public void cancelOstrel() => account.group = null;

    public void transferOstrelRes(OstrelPack groupPack, OstrelMemberPack memberPack) => (account.group, account.member) = (groupPack, memberPack);

    public void ostrelMemberList(LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, long contribution, byte cashSalaryFlag,
        RankOstrelInfoPack ostrelRank, OstrelPack? ostrel, byte isNotMyOstrel, long weekDay)
    {
        if (isNotMyOstrel != 0)
        {
            ostrelDelegate.showOtherOstrelMembers(ostrel, groupMemberPacks, pagePack, ostrelRank);
            return;
        }

        account.group = ostrel ?? account.group;
        ostrelDelegate.showOstrelMembers(groupMemberPacks, pagePack, contribution, cashSalaryFlag, ostrelRank, weekDay);
    }

    public void applicationList(LinkedList<ApplicationPack> groupApplyPacks, PagePack pagePack) => ostrelDelegate.showApplications(groupApplyPacks, pagePack);

    public void modifyOstrelBadge(OstrelPack groupPack, long diamonds)
    {
        account.group = groupPack;
        PlayerManager.myPlayer.diamonds = diamonds;
    }

    public void modifyOstrel(OstrelPack groupPack) => account.group = groupPack;

    public void leaveOstrel() => account.group = null;

    public void agreeJoinOstrelRes(LinkedList<OstrelMemberPack> members, OstrelPack? groupPack, OstrelMemberPack? ostrelMember)
    {
        transferOstrelRes(groupPack!, ostrelMember!);
        ostrelDelegate.agreeJoinOstrelRes(members);
    }
}
