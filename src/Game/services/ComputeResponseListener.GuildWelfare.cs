namespace Ostrel.Game;

/// <summary>What members give to their guild and get from it.</summary>
public partial class ComputeResponseListener
{
    public void cashDailyOstrelSalaryRes(long spiritsoul, int salary)
    {
        PlayerManager.myPlayer.jinPo = spiritsoul;
        ostrelDelegate.cashOstrelSalary(spiritsoul, salary);
    }

    public void getOstrelContributionRes(short leftContributeCount, short score, LinkedList<short> rewardScores, LinkedList<GoodsPack> goodsPacks,
        OstrelPack ostrel, long needSpiritsoul, long needDiamond, byte[] cashStatus, long contribution, short leftCount, byte isNotMyOstrel)
    {
        keepOwnGuild(ostrel, isNotMyOstrel);
        ostrelDelegate.getOstrelContributionRes(
            leftContributeCount, score, rewardScores, goodsPacks, ostrel, needSpiritsoul, needDiamond, cashStatus, contribution, leftCount);
    }

    public void contributeRes(short leftContributeCount, long spiritsoul, long diamond, long needDiamond, long contribution, short score,
        OstrelPack ostrel, byte[] cashStatus, short leftCount)
    {
        PlayerManager.myPlayer.jinPo = spiritsoul;
        PlayerManager.myPlayer.diamonds = diamond;
        account.group = ostrel;
        ostrelDelegate.contributeRes(leftContributeCount, spiritsoul, diamond, needDiamond, contribution, score, ostrel, cashStatus, leftCount);
    }

    public void cashOstrelRewardRes(byte[] cashStatus, GoodsPack goodsPack, long contribution, short score, OstrelPack ostrel)
    {
        account.group = ostrel;
        takeCurrencyOrGoods(goodsPack);
        ostrelDelegate.cashOstrelRewardRes(cashStatus, goodsPack, contribution, score, ostrel);
    }

    public void getOstrelTechsRes(LinkedList<OstrelTechPack> ostreltechList, long contribution, byte isNotMyOstrel, OstrelPack ostrel)
    {
        keepOwnGuild(ostrel, isNotMyOstrel);
        ostrelDelegate.getOstrelTechsRes(ostreltechList, contribution, ostrel);
    }

    public void freshOstrelMonstersRes(LinkedList<string> monsterNames, long diamond, int purchaseFlag, byte leftCount) =>
        PlayerManager.myPlayer.diamonds = diamond;

    /// <summary>Screens also look at other guilds.</summary>
    private static void keepOwnGuild(OstrelPack ostrel, byte isNotMyOstrel)
    {
        if (isNotMyOstrel == 0)
        {
            account.group = ostrel;
        }
    }

    /// <summary>A reward whose quantity is what the account has now.</summary>
    private static void takeCurrencyOrGoods(GoodsPack goods)
    {
        if (goods?.type_ == (byte)Goods.GoodsType.Coin)
        {
            account.changePlayerAccount(goods.id_, goods.quantity_);
        }
        else if (goods != null)
        {
            account.changeGoods((Goods.GoodsType)goods.type_, goods.id_, (int)goods.quantity_);
        }
    }
}
