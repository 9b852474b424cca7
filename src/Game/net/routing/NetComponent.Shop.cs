/*
 * Sends requests for products, orders, payments, activities and their bonuses as commands through
 * CommandSender.toService. An order's ID ties the later steps together: asking for the purchase
 * result, paying with a receipt and cancelling all name it. Two of the payment methods choose a
 * retry count themselves; the others leave it to the sender. No result is returned here.
 */
namespace Ostrel.Game;

/// <summary>Orders, payments and activities.</summary>
public partial class NetComponent
{
    public void getProducts(long playerID, byte platformType) =>
        CommandSender.toService(new GetProducts(playerID, Device.OperatingSystem, platformType, App.systemLanguage));

    /// <summary>
    /// The client version is added here; the operation number, frame and pay channel are the
    /// caller's and go into the order unchanged.
    /// </summary>
    public void getSllOrder(long playerID, byte platformType, ProductPack product, long op, int frame, string currencyType, string uid, byte multiple,
        int payChannel) =>
        CommandSender.toService(new OrderProduct(playerID, platformType, product, m_clientVersion, op, frame, currencyType, uid, multiple, payChannel));

    /// <summary>
    /// A retryTimes of 0 stands for the command's own default, so 0 gives
    /// GetPurchaseResult.Info.Retries and 3 gives 3. To ask for no retries at all, 0 can't be used.
    /// </summary>
    public void getSllPurchaseResult(long playerID, long orderID, byte platformType, int retryTimes) =>
        CommandSender.toService(new GetPurchaseResult(playerID, orderID, platformType), retryTimes == 0 ? GetPurchaseResult.Info.Retries : retryTimes);

    public void cancelOrder(long playerID, long orderID, byte platformType) => CommandSender.toService(new CancelOrder(playerID, orderID, platformType));

    /// <summary>
    /// Without a product the count is 1; with one it is PayThroughPartner.Info.Retries. A null
    /// product is therefore a valid call and goes into the command as null.
    /// </summary>
    public void getTencentPay(long playerID, ProductPack product, string openid, string openkey, string appid, string ts, string pf, string pfkey,
        string zoneid, byte multiple, long op, int frame, long saveAmt, byte tencentLoginType, byte callType) =>
        CommandSender.toService(
            new PayThroughPartner(playerID, openid, openkey, appid, ts, pf, pfkey, zoneid, product, multiple, m_clientVersion, op, frame, saveAmt,
                tencentLoginType, callType),
            product == null ? 1 : PayThroughPartner.Info.Retries);

    public void applePay(long playerID, long orderID, string transactionID, string productCode, byte[] content) =>
        CommandSender.toService(new PayWithReceipt(playerID, orderID, transactionID, productCode, m_clientVersion, content));

    public void getActivities(long playerID, byte language) => CommandSender.toService(new GetActivities(playerID, language));

    public void cashActivity(long playerID, int activityID, byte detailID) => CommandSender.toService(new CashActivity(playerID, activityID, detailID));

    public void getPond(long playerID, int activityID) => CommandSender.toService(new GetPond(playerID, activityID));

    /// <summary>
    /// The caller supplies opseq along with type, count and price; nothing here compares the price
    /// with the activity.
    /// </summary>
    public void spinBonus(long opseq, long playerID, int activityID, byte spinType, byte spinCount, int price) =>
        CommandSender.toService(new SpinPond(opseq, playerID, activityID, spinType, spinCount, price));

    public void grabBonus(long playerID, int activityID, long bonusIDFrom) => CommandSender.toService(new GrabRedPacket(playerID, activityID, bonusIDFrom));

    public void getBonus(long playerID, int activityID, long bonusID) => CommandSender.toService(new GetRedPacket(playerID, activityID, bonusID));

    public void getClientResList(long playerID, byte language, byte deviceType) => CommandSender.toService(new GetClientPackages(playerID, language, deviceType));

    public void getClientResourceList(long playerID, byte language, byte goodsType, int goodsID, int activityID) =>
        CommandSender.toService(new GetGoodsTexts(playerID, language, goodsType, goodsID, activityID));

    /// <summary>
    /// Unlike getActivities, this also tells the server the last login type, narrowed to a byte.
    /// </summary>
    public void getActivitySpList(long playerID, byte language) =>
        CommandSender.toService(new GetSpecialActivities(playerID, language, (byte)lastLoginType_));
}
