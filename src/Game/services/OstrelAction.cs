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

    private static OstrelPack? group => PlayerManager.Instance.group;

    /// <summary>0 outside of a guild.</summary>
    private static long guildID => group?.id_ ?? 0;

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

    public void getOstrelMembers(int pageNumber) => forMembers?.ostrelMemberList(playerID, guildID, pageNumber);

    public void getOstrelMembers(long ostrelID, int pageNumber) => listener?.ostrelMemberList(playerID, ostrelID, pageNumber);

    [NoCaller("the last member leaves, and the guild ends with him")]
    public void cancelOstrel() => forHead?.cancelOstrel(playerID, guildID);

    public void getApplications(int pageNumber) => forMembers?.applicationList(playerID, guildID, pageNumber);

    /// <summary>1 accepts, 0 refuses.</summary>
    public void agreeJoinOstrel(long ostrelID, byte isAgreed, long inviterPlayerID) => listener?.agreeJoinOstrel(playerID, ostrelID, isAgreed, inviterPlayerID);
}
