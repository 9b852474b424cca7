namespace Ostrel.Game;

/// <summary>Orders, payments and activities.</summary>
public partial class UINetCom
{
    private void listShop()
    {
        answer<GetProducts.Answer>(answer => listener.getProductsRes(answer.products));
        answer<OrderProduct.Answer>(answer => listener.getSllOrderRes(answer.order));
        answer<GetPurchaseResult.Answer>(answer => listener.getSllPurchaseResultRes(answer.orderID, answer.result, answer.platformType));
        answer<CancelOrder.Answer>(answer => listener.cancelOrderRes(answer.orderID, answer.platformType));
        answer<PayThroughPartner.Answer>(answer => listener.getTencentPayRes(answer.result, answer.order));
        answer<PayWithReceipt.Answer>(answer => listener.applePayRes(answer.transactionID, answer.result));

        answer<GetActivities.Answer>(answer => listener.getActivitiesRes(answer.activities, answer.daily));
        answer<CashActivity.Answer>(answer => listener.cashActivityRes(
            answer.activityID, answer.detailID, answer.cashStatus, answer.goods, answer.chestGoods));
        answer<GetPond.Answer>(answer => listener.getPondRes(answer.pond));
        answer<SpinPond.Answer>(answer => listener.spinBonusRes(
            answer.activityID, answer.normalIndex, answer.bigIndex, answer.normalGoods, answer.bigGoods, answer.pond, answer.goods, answer.diamonds));
        answer<GrabRedPacket.Answer>(answer => listener.grabBonusRes(
            answer.activityID, answer.packetID, answer.goods, answer.chestGoods, answer.shares));
        answer<GetRedPacket.Answer>(answer => listener.getBonusRes(answer.activityID, answer.packetID, answer.shares));
        answer<GetClientPackages.Answer>(answer => listener.getClientResList(answer.packages));
        answer<GetGoodsTexts.Answer>(answer => listener.getClientResourceResList(answer.texts, answer.goodsID, answer.activityID));
        answer<GetSpecialActivities.Answer>(answer => listener.getActivitySpList(answer.activities));
    }
}
