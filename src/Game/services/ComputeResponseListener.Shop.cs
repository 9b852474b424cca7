namespace Ostrel.Game;

/// <summary>Orders, payments and activities.</summary>
public partial class ComputeResponseListener
{
    public void getProductsRes(LinkedList<ProductPack> products) => playerDelegate.getProductsRes(products);

    public void getSllOrderRes(SllOrderPack sllOrder) => playerDelegate.getSllOrderRes(sllOrder);

    public void cancelOrderRes(long orderID, byte platformType) => playerDelegate.cancelOrderRes(orderID, platformType);

    public void getSllPurchaseResultRes(long orderID, PurchaseResultPack prp, byte platformType)
    {
        credit(prp);
        playerDelegate.getSllPurchaseResultRes(orderID, platformType);
    }

    public void getTencentPayRes(PurchaseResultPack prp, SllOrderPack order)
    {
        credit(prp);
        playerDelegate.getTencentPayRes(prp, order);
    }

    public void applePayRes(string transactionID, PurchaseResultPack prp)
    {
        credit(prp);
        playerDelegate.applePayRes(prp, transactionID);
    }

    public void getActivitiesRes(LinkedList<ActivityPack> activitys, LinkedList<int> dailyActivityID) =>
        playerDelegate.getActivitiesRes(activitys, dailyActivityID);

    public void cashActivityRes(int activityID, byte detailID, byte cashStatus, LinkedList<GoodsPack> goods, LinkedList<GoodsPack> baoXiangGoods)
    {
        account.changeGoods(goods);
        account.changeGoods(baoXiangGoods);
        playerDelegate.cashActivitiesRes(activityID, detailID, cashStatus, goods, baoXiangGoods);
    }

    public void getPondRes(PondPack pondPack) => playerDelegate.getPondRes(pondPack);

    public void spinBonusRes(int activityID, int normalIndex, int bigIndex, LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods, PondPack pond,
        GoodsPack? goods, long diamond)
    {
        account.changeGoods(normalGoods);
        account.changeGoods(bigGoods);
        account.changeGoods(goods!);
        PlayerManager.myPlayer.diamonds = diamond;
        playerDelegate.spinBonusRes(activityID, normalIndex, bigIndex, normalGoods, bigGoods, pond, goods!, diamond);
    }

    public void grabBonusRes(int activityID, long bonusIDFrom, GoodsPack? activityGood, GoodsPack? chestGoods, RedPackagePack? packRewardPerson)
    {
        account.changeGoods(activityGood!);
        account.changeGoods(chestGoods!);
        playerDelegate.grabBonusRes(activityID, bonusIDFrom, activityGood!, chestGoods!, packRewardPerson!);
    }

    public void getBonusRes(int activityID, long bonusIDFrom, RedPackagePack? packRewardPerson) =>
        playerDelegate.getBonusRes(activityID, bonusIDFrom, packRewardPerson!);

    public void getClientResList(LinkedList<ClientResourcePack> clientResList) => playerDelegate.getClientResList(clientResList);

    public void getClientResourceResList(LinkedList<StringPairPack> ClientResourceList, int goodsID, int activityID) =>
        playerDelegate.getClientResourceList(ClientResourceList, goodsID, activityID);

    public void getActivitySpList(LinkedList<ActivityPack> activitySpList) => playerDelegate.getActivitySpList(activitySpList);

    private static void credit(PurchaseResultPack? result)
    {
        if (result != null)
        {
            PlayerManager.myPlayer.diamonds = result.diamond_;
            PlayerManager.myPlayer.vipLv = result.viplv_;
            PlayerManager.myPlayer.payDoubleFlag = result.doubleflag_;
        }
    }
}
