namespace Ostrel.Game;

/// <summary>Events of the guild. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class OstrelDelegate
{
    public delegate void GetOstrelResponse(OstrelPack? groupPack);
    public delegate void ModifyBadgeResponse(OstrelPack? groupPack);
    public delegate void ModifySloganResponse(OstrelPack? groupPack);
    public delegate void TransferOstrelResponse(OstrelPack? groupPack, OstrelMemberPack? memberPack);
    public delegate void KickOutOstrelMemberResponse(OstrelPack? groupPack);
    public delegate void PermitJoinOstrelResponse(OstrelPack? groupPack);
    public delegate void CreateOstrelResponse(OstrelPack? groupPack, OstrelMemberPack ostrelMemberPack);
    public delegate void OstrelMember(OstrelMemberPack groupMemberPack);
    public delegate void OstrelInfos(LinkedList<OstrelPack> groupPacks, int level, int diamond, PagePack pagePack, LinkedList<long> appliedOstrels,
        int joinLevelLimit);
    public delegate void Applications(LinkedList<ApplicationPack> groupApplyJonPacks, PagePack pagePack);
    public delegate void OstrelMembers(LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, long contribution, byte cashSalaryFlag,
        RankOstrelInfoPack ostrelRank, long weekDay);
    public delegate void OtherOstrelMembers(OstrelPack ostrel, LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, RankOstrelInfoPack ostrelRank);
    public delegate void ApplyJoinOstrelReponse();
    public delegate void ClearApplicationsReponse();
    public delegate void DestroyOstrelReponse();
    public delegate void LeaveOstrelReponse();
    public delegate void OstrelsRankResponse(LinkedList<RankOstrelInfoPack> ranks, PagePack pagePack, RankOstrelInfoPack myOstrelRank,
        LinkedList<long> appliedOstrels);

    private static OstrelDelegate? ins_;

    public GetOstrelResponse? getOstrelResponse;
    public ModifyBadgeResponse? modifyBadgeResponse;
    public ModifySloganResponse? modifySloganResponse;
    public TransferOstrelResponse? transferOstrelResponse;
    public KickOutOstrelMemberResponse? kickOutOstrelMemberResponse;
    public PermitJoinOstrelResponse? permitJoinOstrelResponse;
    public CreateOstrelResponse? createOstrelResponse;
    public OstrelMember? ostrelMember;
    public OstrelInfos? ostrelInfos;
    public Applications? applications;
    public OstrelMembers? ostrelMembers;
    public OtherOstrelMembers? otherOstrelMembers;
    public ApplyJoinOstrelReponse? applyJoinOstrelReponse;
    public ClearApplicationsReponse? clearApplicationsReponse;
    public DestroyOstrelReponse? destroyOstrelReponse;
    public LeaveOstrelReponse? leaveOstrelReponse;
    public OstrelsRankResponse? ostrelsRankResponse;

    public static OstrelDelegate Instance => ins_ ??= new OstrelDelegate();

    public void showOstrelMember(OstrelMemberPack groupMemberPack) => ostrelMember?.Invoke(groupMemberPack);

    public void showOstrels(LinkedList<OstrelPack> groupPacks, int level, int diamond, PagePack pagePack, LinkedList<long> appliedOstrels,
        int joinLevelLimit) =>
        ostrelInfos?.Invoke(groupPacks, level, diamond, pagePack, appliedOstrels, joinLevelLimit);

    public void showApplications(LinkedList<ApplicationPack> groupApplyJonPacks, PagePack pagePack) => applications?.Invoke(groupApplyJonPacks, pagePack);

    public void showOstrelMembers(LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, long contribution, byte cashSalaryFlag,
        RankOstrelInfoPack ostrelRank, long weekDay) =>
        ostrelMembers?.Invoke(groupMemberPacks, pagePack, contribution, cashSalaryFlag, ostrelRank, weekDay);

    public void showOtherOstrelMembers(OstrelPack ostrel, LinkedList<OstrelMemberPack> groupMemberPacks, PagePack pagePack, RankOstrelInfoPack ostrelRank) =>
        otherOstrelMembers?.Invoke(ostrel, groupMemberPacks, pagePack, ostrelRank);

    public void showApplyJoinOstrelResult() => applyJoinOstrelReponse?.Invoke();

    public void showClearApplicationsResult() => clearApplicationsReponse?.Invoke();

    public void showdestroyOstrelResult() => destroyOstrelReponse?.Invoke();

    public void showLeaveOstrelResult() => leaveOstrelReponse?.Invoke();

    public void showOstrelsRank(LinkedList<RankOstrelInfoPack> ranks, PagePack pagePack, RankOstrelInfoPack myOstrelRank, LinkedList<long> appliedOstrels) =>
        ostrelsRankResponse?.Invoke(ranks, pagePack, myOstrelRank, appliedOstrels);

    // These show the account's guild and membership as they are now.
    public void showOstrel() => getOstrelResponse?.Invoke(PlayerManager.Instance.group);

    public void showMondifyBadgeResult() => modifyBadgeResponse?.Invoke(PlayerManager.Instance.group);

    public void showMondifySloganResult() => modifySloganResponse?.Invoke(PlayerManager.Instance.group);

    public void showTransferOstrelResult() => transferOstrelResponse?.Invoke(PlayerManager.Instance.group, PlayerManager.Instance.member);

    public void showKickOutResult() => kickOutOstrelMemberResponse?.Invoke(PlayerManager.Instance.group);

    public void showPermitJoinOstrelResult() => permitJoinOstrelResponse?.Invoke(PlayerManager.Instance.group);

    public void showCreateOstrelResult(OstrelMemberPack ostrelMemberPack) => createOstrelResponse?.Invoke(PlayerManager.Instance.group, ostrelMemberPack);
}
