namespace Ostrel.Game;

/// <summary>Events of the guild. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class OstrelDelegate
{
    public delegate void Applications(LinkedList<ApplicationPack> groupApplyJonPacks, PagePack pagePack);
    public delegate void OstrelMembers(LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, long contribution, byte cashSalaryFlag,
        RankOstrelInfoPack ostrelRank, long weekDay);
    public delegate void OtherOstrelMembers(OstrelPack? ostrel, LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, RankOstrelInfoPack ostrelRank);

    public delegate void AgreeJoinOstrelResponse(LinkedList<OstrelMemberPack> memberList);

    private static OstrelDelegate? ins_;

    public Applications? applications;
    public OstrelMembers? ostrelMembers;
    public OtherOstrelMembers? otherOstrelMembers;

    public AgreeJoinOstrelResponse? agreeJoinOstrelResponse;

    public static OstrelDelegate Instance => ins_ ??= new OstrelDelegate();

    public void showApplications(LinkedList<ApplicationPack> groupApplyJonPacks, PagePack pagePack) => applications?.Invoke(groupApplyJonPacks, pagePack);

    public void showOstrelMembers(LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, long contribution, byte cashSalaryFlag,
        RankOstrelInfoPack ostrelRank, long weekDay) =>
        ostrelMembers?.Invoke(groupMemberPacks, pagePack, contribution, cashSalaryFlag, ostrelRank, weekDay);

    public void showOtherOstrelMembers(OstrelPack? ostrel, LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, RankOstrelInfoPack ostrelRank) =>
        otherOstrelMembers?.Invoke(ostrel, groupMemberPacks, pagePack, ostrelRank);

    public void agreeJoinOstrelRes(LinkedList<OstrelMemberPack> memberList) => agreeJoinOstrelResponse?.Invoke(memberList);
}
