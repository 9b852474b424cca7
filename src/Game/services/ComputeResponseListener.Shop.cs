/*
 * Books what payments and activities bring: goods go into account, while diamonds, VIP level and
 * the double-payment flag overwrite those of PlayerManager.myPlayer. No screen is called from
 * here.
 */
namespace Ostrel.Game;

/// <summary>Payments and activities.</summary>
public partial class ComputeResponseListener
{
    public void getSllPurchaseResultRes(PurchaseResultPack? result)
    {
        // Without a result the balance, level and flag stay as they are.
        if (result != null)
        {
            PlayerManager.myPlayer.diamonds = result.diamond_;
            PlayerManager.myPlayer.vipLv = result.viplv_;
            PlayerManager.myPlayer.payDoubleFlag = result.doubleflag_;
        }
    }

    public void cashActivityRes(LinkedList<GoodsPack> goods, LinkedList<GoodsPack> baoXiangGoods)
    {
        account.changeGoods(goods);
        account.changeGoods(baoXiangGoods);
    }

    public void spinBonusRes(LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods, GoodsPack? goods, long diamond)
    {
        account.changeGoods(normalGoods);
        account.changeGoods(bigGoods);
        account.changeGoods(goods);
        // The new balance after the spin, not an amount won, so it replaces the old one.
        PlayerManager.myPlayer.diamonds = diamond;
    }

    public void grabBonusRes(GoodsPack? activityGood, GoodsPack? chestGoods)
    {
        account.changeGoods(activityGood);
        account.changeGoods(chestGoods);
    }
}
