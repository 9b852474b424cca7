namespace Ostrel.Game;

/// <summary>Guilds. Of them the account keeps its own guild and membership; lists go to the screens.</summary>
public partial class ComputeResponseListener
{
    public void ostrelList(LinkedList<OstrelPack> groupPacks, int level, int diamond, PagePack pagePack, LinkedList<long> appliedOstrels, int joinLevelLimit) =>
        ostrelDelegate.showOstrels(groupPacks, level, diamond, pagePack, appliedOstrels, joinLevelLimit);

    public void createOstrel(OstrelPack groupPack, OstrelMemberPack ostrelMemberPack, long diamond)
    {
        account.group = groupPack;
        account.member = ostrelMemberPack;
        PlayerManager.myPlayer.diamonds = diamond;
        ostrelDelegate.showCreateOstrelResult(ostrelMemberPack);
    }

    public void cancelOstrel()
    {
        account.group = null;
        ostrelDelegate.showdestroyOstrelResult();
    }

    public void transferOstrelRes(OstrelPack groupPack, OstrelMemberPack memberPack)
    {
        account.group = groupPack;
        account.member = memberPack;
        ostrelDelegate.showTransferOstrelResult();
    }

    public void ostrelMemberList(LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, long contribution, byte cashSalaryFlag,
        RankOstrelInfoPack ostrelRank, OstrelPack ostrel, byte isNotMyOstrel, long weekDay)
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

    public void applyJoinOstrel() => ostrelDelegate.showApplyJoinOstrelResult();

    public void clearApplications() => ostrelDelegate.showClearApplicationsResult();

    public void appoint(OstrelMemberPack groupMemberPack) => ostrelDelegate.showOstrelMember(groupMemberPack);

    /// <summary>The screen compares the diamonds before and after, so it hears of the badge first.</summary>
    public void modifyOstrelBadge(OstrelPack groupPack, long diamonds)
    {
        account.group = groupPack;
        ostrelDelegate.showMondifyBadgeResult();
        PlayerManager.myPlayer.diamonds = diamonds;
    }

    public void modifyOstrel(OstrelPack groupPack, int cmdID)
    {
        account.group = groupPack;
        switch (cmdID)
        {
            case AdmitToGuild.ID:
                ostrelDelegate.showPermitJoinOstrelResult();
                break;
            case ExpelFromGuild.ID:
                ostrelDelegate.showKickOutResult();
                break;
            case ChangeGuildSlogan.ID:
                ostrelDelegate.showMondifySloganResult();
                break;
        }
    }

    public void leaveOstrel()
    {
        account.group = null;
        ostrelDelegate.showLeaveOstrelResult();
    }

    public void agreeJoinOstrelRes(LinkedList<OstrelMemberPack> members, OstrelPack? groupPack, OstrelMemberPack? ostrelMember)
    {
        account.group = groupPack;
        account.member = ostrelMember;
        ostrelDelegate.agreeJoinOstrelRes(members);
    }

    public void ostrelsRank(PagePack pagePack, LinkedList<RankOstrelInfoPack> rlInfoList, RankOstrelInfoPack? myRank, LinkedList<long> appliedOstrels) =>
        ostrelDelegate.showOstrelsRank(rlInfoList, pagePack, myRank!, appliedOstrels);

    public void invitePlayerToOstrelRes(LinkedList<OstrelMemberPack> memberList, OstrelPack ostrel) => account.group = ostrel;
}
