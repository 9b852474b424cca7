/*
 * Sends the requests for orders, payments, activities and resource lists, adding what the caller
 * needn't know: the player's ID and, where required, time, frame, language or platform. The
 * methods return nothing, and PlayerDelegate has response events with matching names. While the
 * listener behind a request is null, the request is dropped without a sign to the caller. Most
 * requests go through listener; those for red packets use netListener.
 */
namespace Ostrel.Game;

/// <summary>Requests of the shop and of activities.</summary>
public partial class PlayerAction
{
    /// <summary>
    /// Clock and frame are read at the moment of the call, so a repeated call carries new values.
    /// The order of arguments changes on the way: multiple comes before uid here, but after it in
    /// the listener's method.
    /// </summary>
    public void getSllOrder(byte platformType, ProductPack product, string currencryType, byte multiple, string uid, int payChannel) =>
        listener?.getSllOrder(playerID, platformType, product, NetNtp.currentTimeMillis(), LogicTime.frameCount, currencryType, uid, multiple, payChannel);

    /// <summary>The same order, paid through the game's own channel.</summary>
    public void getKorvOrder(byte platformType, ProductPack product, string currencryType, byte multiple, string uid, int payChannel) =>
        getSllOrder(platformType, product, currencryType, multiple, uid, payChannel);

    /// <summary>
    /// Nothing is counted or repeated here: the caller keeps retryTimes and asks again himself.
    /// </summary>
    public void getSllPurchaseResult(long orderID, byte platformType, int retryTimes) =>
        listener?.getSllPurchaseResult(playerID, orderID, platformType, retryTimes);

    public void cancelOrder(long orderID, byte platformType) => listener?.cancelOrder(playerID, orderID, platformType);

    [NoCaller("for shops that take money")]
    public void getProducts(byte platformType) => listener?.getProducts(playerID, platformType);

    [NoCaller("for shops that take money")]
    public void getTencentPay(ProductPack product, string openid, string openkey, string appid, string ts, string pf, string pfkey, string zoneid,
        byte multiple, long saveAmt, byte tencentLoginType, byte callType) =>
        listener?.getTencentPay(playerID, product, openid, openkey, appid, ts, pf, pfkey, zoneid, multiple, NetNtp.currentTimeMillis(),
            LogicTime.frameCount, saveAmt, tencentLoginType, callType);

    [NoCaller("for shops that take money")]
    public void applePay(long orderID, string transactionID, string productCode, byte[] content) =>
        listener?.applePay(playerID, orderID, transactionID, productCode, content);

    /// <summary>
    /// The system language goes along with the request, as it does for the resource lists and
    /// getActivitySpList.
    /// </summary>
    public void getActivities() => listener?.getActivities(playerID, App.systemLanguage);

    public void cashActivity(int activityID, byte detailID) => listener?.cashActivity(playerID, activityID, detailID);

    public void getPond(int activityID) => listener?.getPond(playerID, activityID);

    /// <summary>
    /// The frame count comes first and the player second, unlike in the other requests here, which
    /// begin with the player.
    /// </summary>
    public void spinBonus(int activityID, byte spinType, byte spinCount, int price) =>
        listener?.spinBonus(LogicTime.frameCount, playerID, activityID, spinType, spinCount, price);

    /// <summary>Red packets don't wait for the end of a battle.</summary>
    public void grabBonus(int activityID, long bonusIDFrom) => netListener?.grabBonus(playerID, activityID, bonusIDFrom);

    /// <summary>
    /// Takes the same way as grabBonus, so both requests for a red packet depend on netListener and
    /// neither on listener.
    /// </summary>
    public void getBonus(int activityID, long bonusIDFrom) => netListener?.getBonus(playerID, activityID, bonusIDFrom);

    public void getClientResList() => listener?.getClientResList(playerID, App.systemLanguage, App.platform);

    /// <summary>
    /// The answer event in PlayerDelegate repeats goodsID and activityID but not goodsType, so a
    /// screen that needs the type must remember it.
    /// </summary>
    public void getClientResourceList(byte goodsType, int goodsID, int activityID) =>
        listener?.getClientResourceList(playerID, App.systemLanguage, goodsType, goodsID, activityID);

    public void getActivitySpList() => listener?.getActivitySpList(playerID, App.systemLanguage);
}
