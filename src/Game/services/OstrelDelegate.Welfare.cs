namespace Ostrel.Game;

/// <summary>Events of what members give to their guild and get from it.</summary>
public partial class OstrelDelegate
{
    public delegate void CashOstrelSalaryResponse(long spiritsoul, int salary);
    public delegate void GetOstrelContributionResponse(short leftContributeCount, short score, LinkedList<short> rewardScores, LinkedList<GoodsPack> goodsPacks,
        OstrelPack ostrel, long needSpiritsoul, long needDiamond, byte[] cashStatus, long contribution, short leftCount);
    public delegate void ContributeResponse(short leftContributeCount, long spiritsoul, long diamond, long needDiamond, long contribution, short score,
        OstrelPack ostrel, byte[] cashStatus, short leftCount);
    public delegate void CashOstrelRewardResponse(byte[] cashStatus, GoodsPack goodsPack, long contribution, short score, OstrelPack ostrel);
    public delegate void GetOstrelTechsResponse(LinkedList<OstrelTechPack> ostreltechList, long contribution, OstrelPack ostrel);
    public delegate void UpgradeOstrelTechResponse(LinkedList<OstrelTechPack> ostreltechList, long contribution);
    public delegate void GetOstrelMonstersResponse(LinkedList<string> monsterNames, long contribution, int needContribution, int needDiamond, int purchaseFlag,
        byte leftCount);
    public delegate void FreshOstrelMonstersResponse(LinkedList<string> monsterNames, long diamond, int purchaseFlag, byte leftCount);
    public delegate void BuyOstrelMonstersResponse(string monsterName, LinkedList<string> monsterNames, long contribution, int purchaseFlag);
    public delegate void GetInvitePlayersResponse(LinkedList<PlayerInfoPack> playerList);
    public delegate void InvitePlayerToOstrelResponse(LinkedList<OstrelMemberPack> memberList, OstrelPack ostrel);
    public delegate void AgreeJoinOstrelResponse(LinkedList<OstrelMemberPack> memberList);
    public delegate void GetOstrelLogsResponse(LinkedList<OstrelLogPack> logList);

    public CashOstrelSalaryResponse cashOstrelSalaryResponse;
    public GetOstrelContributionResponse getOstrelContributionResponse;
    public ContributeResponse contributeResponse;
    public CashOstrelRewardResponse cashOstrelRewardResponse;
    public GetOstrelTechsResponse getOstrelTechsResponse;
    public UpgradeOstrelTechResponse upgradeOstrelTechResponse;
    public GetOstrelMonstersResponse getOstrelMonstersResponse;
    public FreshOstrelMonstersResponse freshOstrelMonstersResponse;
    public BuyOstrelMonstersResponse buyOstrelMonstersResponse;
    public GetInvitePlayersResponse getInvitePlayersResponse;
    public InvitePlayerToOstrelResponse invitePlayerToOstrelResponse;
    public AgreeJoinOstrelResponse agreeJoinOstrelResponse;
    public GetOstrelLogsResponse getOstrelLogsResponse;

    public void cashOstrelSalary(long spiritsoul, int salary) => cashOstrelSalaryResponse?.Invoke(spiritsoul, salary);

    public void getOstrelContributionRes(short leftContributeCount, short score, LinkedList<short> rewardScores, LinkedList<GoodsPack> goodsPacks,
        OstrelPack ostrel, long needSpiritsoul, long needDiamond, byte[] cashStatus, long contribution, short leftCount) =>
        getOstrelContributionResponse?.Invoke(leftContributeCount, score, rewardScores, goodsPacks, ostrel, needSpiritsoul, needDiamond, cashStatus,
            contribution, leftCount);

    public void contributeRes(short leftContributeCount, long spiritsoul, long diamond, long needDiamond, long contribution, short score, OstrelPack ostrel,
        byte[] cashStatus, short leftCount) =>
        contributeResponse?.Invoke(leftContributeCount, spiritsoul, diamond, needDiamond, contribution, score, ostrel, cashStatus, leftCount);

    public void cashOstrelRewardRes(byte[] cashStatus, GoodsPack goodsPack, long contribution, short score, OstrelPack ostrel) =>
        cashOstrelRewardResponse?.Invoke(cashStatus, goodsPack, contribution, score, ostrel);

    public void getOstrelTechsRes(LinkedList<OstrelTechPack> ostreltechList, long contribution, OstrelPack ostrel) =>
        getOstrelTechsResponse?.Invoke(ostreltechList, contribution, ostrel);

    public void upgradeOstrelTechRes(LinkedList<OstrelTechPack> ostreltechList, long contribution) =>
        upgradeOstrelTechResponse?.Invoke(ostreltechList, contribution);

    public void getOstrelMonstersRes(LinkedList<string> monsterNames, long contribution, int needContribution, int needDiamond, int purchaseFlag,
        byte leftCount) =>
        getOstrelMonstersResponse?.Invoke(monsterNames, contribution, needContribution, needDiamond, purchaseFlag, leftCount);

    public void freshOstrelMonstersRes(LinkedList<string> monsterNames, long diamond, int purchaseFlag, byte leftCount) =>
        freshOstrelMonstersResponse?.Invoke(monsterNames, diamond, purchaseFlag, leftCount);

    public void buyOstrelMonstersRes(string monsterName, LinkedList<string> monsterNames, long contribution, int purchaseFlag) =>
        buyOstrelMonstersResponse?.Invoke(monsterName, monsterNames, contribution, purchaseFlag);

    public void getInvitePlayersRes(LinkedList<PlayerInfoPack> playerList) => getInvitePlayersResponse?.Invoke(playerList);

    public void invitePlayerToOstrelRes(LinkedList<OstrelMemberPack> memberList, OstrelPack ostrel) => invitePlayerToOstrelResponse?.Invoke(memberList, ostrel);

    public void agreeJoinOstrelRes(LinkedList<OstrelMemberPack> memberList) => agreeJoinOstrelResponse?.Invoke(memberList);

    public void getOstrelLogsRes(LinkedList<OstrelLogPack> logList) => getOstrelLogsResponse?.Invoke(logList);
}
