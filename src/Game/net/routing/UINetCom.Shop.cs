/*
 * Registers shop and activity answers, leaving look-ups to the caller of Lobby.Ask and passing
 * payment results and rewards to the listener.
 */
namespace Ostrel.Game;

/// <summary>Orders, payments and activities.</summary>
public partial class UINetCom
{
    private void listShop()
    {
        asked<GetProducts>();
        asked<OrderProduct>();
        // This query, partner payment and receipt payment share one operation that gets only the
        // result, so the listener cannot tell them apart by the call.
        answer<GetPurchaseResult.Answer>(answer => listener.getSllPurchaseResultRes(answer.result));
        asked<CancelOrder>();
        answer<PayThroughPartner.Answer>(answer => listener.getSllPurchaseResultRes(answer.result));
        answer<PayWithReceipt.Answer>(answer => listener.getSllPurchaseResultRes(answer.result));

        asked<GetActivities>();
        answer<CashActivity.Answer>(answer => listener.cashActivityRes(answer.goods, answer.chestGoods));
        asked<GetPond>();
        answer<SpinPond.Answer>(answer => listener.spinBonusRes(answer.normalGoods, answer.bigGoods, answer.goods, answer.diamonds));
        answer<GrabRedPacket.Answer>(answer => listener.grabBonusRes(answer.goods, answer.chestGoods));
        asked<GetRedPacket>();
        asked<GetClientPackages>();
        asked<GetGoodsTexts>();
        asked<GetSpecialActivities>();
    }
}
