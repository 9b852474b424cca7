namespace Ostrel.Game;

/// <summary>
/// Requests of the guild screens. Answers come as events of <see cref="OstrelDelegate"/>. What only members can ask is
/// refused here for everybody else, and no event follows.
/// </summary>
public partial class OstrelAction
{
    private static OstrelAction? ins_;

    public static OstrelAction Instance => ins_ ??= new OstrelAction();

    private static RequestListener? listener => CommandLayer.Instance.getRequestListener();

    private static long playerID => PlayerManager.myPlayer?.playerID ?? 0;

    private static OstrelPack group => PlayerManager.Instance.group!;

    /// <summary>The listener, for members only.</summary>
    private static RequestListener? forMembers
    {
        get
        {
            if (group == null)
            {
                Logger.Log("PlayerManager.Instance.group == null");
                return null;
            }

            return listener;
        }
    }

    /// <summary>The listener, for the head of the guild only.</summary>
    private static RequestListener? forHead
    {
        get
        {
            if (group != null && group.creator_ != playerID)
            {
                Logger.Log($"player isn't owner of the group:creator_={group.creator_} playerID={playerID}");
                return null;
            }

            return forMembers;
        }
    }

    public void getOstrels(int pageNumber, string? ostrelName) => listener?.ostrelList(playerID, pageNumber, ostrelName);

    public void getOstrelsOrMyOstrelMembers()
    {
        if (group == null)
        {
            getOstrels(1, null);
        }
        else
        {
            getOstrelMembers(1);
        }
    }

    public void getOstrelMembers(int pageNumber) => forMembers?.ostrelMemberList(playerID, group.id_, pageNumber);

    public void getOstrelMembers(long ostrelID, int pageNumber) => listener?.ostrelMemberList(playerID, ostrelID, pageNumber);

    public OstrelPack? getOstrel() => group;

    public void createOstrel(string ostrelName, string badgePath) => listener?.createOstrel(playerID, ostrelName, badgePath);

    public void cancelOstrel() => forHead?.cancelOstrel(playerID, group.id_);

    public void transferOstrel(long playerID) => forHead?.transferOstrel(OstrelAction.playerID, group.id_, playerID);

    public void getApplications(int pageNumber) => forMembers?.applicationList(playerID, group.id_, pageNumber);

    /// <summary>0 applies, 1 withdraws.</summary>
    public void applyJoinOstrel(long ostrelID, byte isCancel) => listener?.applyJoinOstrel(playerID, ostrelID, isCancel);

    public void permitJoinOstrel(long playerID) => forMembers?.permitJoinOstrel(OstrelAction.playerID, group.id_, playerID);

    public void clearApplications() => forMembers?.clearApplications(playerID, group.id_);

    public void kickOutPlayer(long playerID) => forMembers?.kickOutOstrel(OstrelAction.playerID, group.id_, playerID);

    public void appointPlayer(long playerID, OstrelRank rank) => forMembers?.appoint(OstrelAction.playerID, group.id_, playerID, (byte)rank);

    public void modifyBadge(string badgePath, string? ostrelName, short joinLevel) =>
        forMembers?.modifyBadge(playerID, group.id_, badgePath, ostrelName, joinLevel);

    public void modifySlogan(string slogan) => forMembers?.modifySlogan(playerID, group.id_, slogan);

    public void leaveOstrel() => forMembers?.leaveOstrel(playerID, group.id_);

    public void ostrelsRank(int pageNumber) => listener?.getOstrelsRank(pageNumber, group?.id_ ?? 0, playerID);

    /// <summary>1 accepts, 0 refuses.</summary>
    public void agreeJoinOstrel(long ostrelID, byte isAgreed, long inviterPlayerID) => listener?.agreeJoinOstrel(playerID, ostrelID, isAgreed, inviterPlayerID);

    public void cashOstrelSalary() => forMembers?.cashDailyOstrelSalary(playerID, group.id_);

    public void getOstrelContribution(long ostrelID) => listener?.getOstrelContribution(playerID, ostrelID);

    /// <summary>1 is paid in spirit souls, 2 in diamonds.</summary>
    public void contribute(byte type) => forMembers?.contribute(playerID, group.id_, type);

    public void cashOstrelReward(byte level) => forMembers?.cashOstrelReward(playerID, group.id_, level);

    public void getOstrelTechs(long ostrelID) => listener?.getOstrelTechs(playerID, ostrelID);
}
