namespace Ostrel.Game;

/// <summary>What members give to their guild and get from it.</summary>
public partial class ComputeResponseListener
{
    public void cashDailyOstrelSalaryRes(long spiritsoul) => PlayerManager.myPlayer.jinPo = spiritsoul;

    public void contributeRes(long spiritsoul, long diamond, OstrelPack ostrel)
    {
        (PlayerManager.myPlayer.jinPo, PlayerManager.myPlayer.diamonds) = (spiritsoul, diamond);
        account.group = ostrel;
    }

    public void cashOstrelRewardRes(GoodsPack goodsPack, OstrelPack ostrel)
    {
        account.group = ostrel;
        takeCurrencyOrGoods(goodsPack);
    }

    /// <summary>Screens also look at other guilds.</summary>
    public void lookAtOstrel(OstrelPack ostrel, byte isNotMyOstrel)
    {
        if (isNotMyOstrel == 0)
        {
            account.group = ostrel;
        }
    }

    public void freshOstrelMonstersRes(LinkedList<string> monsterNames, long diamond, int purchaseFlag, byte leftCount) =>
        PlayerManager.myPlayer.diamonds = diamond;

    /// <summary>A reward whose quantity is what the account has now.</summary>
    private static void takeCurrencyOrGoods(GoodsPack? goods)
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
