/*
 * Relays the answers about guild salary, contributions, rewards, techs and new members to the
 * screens that have subscribed. Each method calls the delegate field of its kind with its
 * arguments in the same order and stores nothing. An answer that arrives while the field is null
 * is dropped, so a screen must have subscribed before the answer comes.
 */
namespace Ostrel.Game;

/// <summary>Events of what members give to their guild and get from it.</summary>
public partial class OstrelDelegate
{
    public delegate void CashOstrelSalaryResponse(long spiritsoul, int salary);
    /// <summary>
    /// The two counts of type short stand at opposite ends, leftContributeCount first and leftCount
    /// last; swapped, they would still compile.
    /// </summary>
    public delegate void GetOstrelContributionResponse(short leftContributeCount, short score, LinkedList<short> rewardScores, LinkedList<GoodsPack> goodsPacks,
        OstrelPack ostrel, long needSpiritsoul, long needDiamond, byte[] cashStatus, long contribution, short leftCount);
    /// <summary>
    /// Four longs follow the first count: spiritsoul, diamond, needDiamond, contribution. The
    /// compiler can't catch a mix-up among them, so delegate, relay and handlers must change
    /// together.
    /// </summary>
    public delegate void ContributeResponse(short leftContributeCount, long spiritsoul, long diamond, long needDiamond, long contribution, short score,
        OstrelPack ostrel, byte[] cashStatus, short leftCount);
    public delegate void CashOstrelRewardResponse(byte[] cashStatus, GoodsPack goodsPack, long contribution, short score, OstrelPack ostrel);
    public delegate void GetOstrelTechsResponse(LinkedList<OstrelTechPack> ostreltechList, long contribution, OstrelPack ostrel);
    public delegate void AgreeJoinOstrelResponse(LinkedList<OstrelMemberPack> memberList);

    /// <summary>
    /// These are plain delegate fields, not events: add with += and remove with -=, since a bare =
    /// throws out the other subscribers.
    /// </summary>
    public CashOstrelSalaryResponse? cashOstrelSalaryResponse;
    public GetOstrelContributionResponse? getOstrelContributionResponse;
    public ContributeResponse? contributeResponse;
    public CashOstrelRewardResponse? cashOstrelRewardResponse;
    public GetOstrelTechsResponse? getOstrelTechsResponse;
    public AgreeJoinOstrelResponse? agreeJoinOstrelResponse;

    public void cashOstrelSalary(long spiritsoul, int salary) => cashOstrelSalaryResponse?.Invoke(spiritsoul, salary);

    public void getOstrelContributionRes(short leftContributeCount, short score, LinkedList<short> rewardScores, LinkedList<GoodsPack> goodsPacks,
        OstrelPack ostrel, long needSpiritsoul, long needDiamond, byte[] cashStatus, long contribution, short leftCount) =>
        getOstrelContributionResponse?.Invoke(leftContributeCount, score, rewardScores, goodsPacks, ostrel, needSpiritsoul, needDiamond, cashStatus,
            contribution, leftCount);

    /// <summary>
    /// The score comes after the contribution here, whereas getOstrelContributionRes has it second.
    /// </summary>
    public void contributeRes(short leftContributeCount, long spiritsoul, long diamond, long needDiamond, long contribution, short score, OstrelPack ostrel,
        byte[] cashStatus, short leftCount) =>
        contributeResponse?.Invoke(leftContributeCount, spiritsoul, diamond, needDiamond, contribution, score, ostrel, cashStatus, leftCount);

    public void cashOstrelRewardRes(byte[] cashStatus, GoodsPack goodsPack, long contribution, short score, OstrelPack ostrel) =>
        cashOstrelRewardResponse?.Invoke(cashStatus, goodsPack, contribution, score, ostrel);

    public void getOstrelTechsRes(LinkedList<OstrelTechPack> ostreltechList, long contribution, OstrelPack ostrel) =>
        getOstrelTechsResponse?.Invoke(ostreltechList, contribution, ostrel);

    public void agreeJoinOstrelRes(LinkedList<OstrelMemberPack> memberList) => agreeJoinOstrelResponse?.Invoke(memberList);
}
