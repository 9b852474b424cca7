/*
 * Sends lobby requests after adding facts about the device, login or program that callers needn't
 * know. Most go through send; the two that choose their own number of retries call
 * CommandSender.toService directly. Only the real name check first cancels an earlier request of
 * its kind.
 */
namespace Ostrel.Game;

/// <summary>Requests of the lobby that tell more than the caller knows: the device, the language, the program's version. All others send themselves.</summary>
public partial class NetComponent
{

    public void getShareStatus(long playerID) =>
        send(new GetShareStatus(playerID, m_clientVersion, App.platform, Device.OperatingSystem, (byte)lastLoginType_, App.systemLanguage));

    public void QueryLobbyShowTag(long playerID) => send(new GetLobbyTags(playerID, App.Instance.logicVersion, Record.Version));

    /// <summary>
    /// The logic version comes from the caller, whereas QueryLobbyShowTag reads it from the app.
    /// </summary>
    public void QueryRaceRule(long playerID, int logicVersion) => send(new GetRaceRule(playerID, logicVersion, App.systemLanguage));

    public void getNovicePack(long playerID) => send(new GetNovicePack(playerID, m_clientVersion));

    /// <summary>
    /// Uses the language that the caller passes, not the system's.
    /// </summary>
    public void getActivitySpList(long playerID, byte language) => send(new GetSpecialActivities(playerID, language, (byte)lastLoginType_));

    /// <summary>At most one check is on its way, and it goes out once.</summary>
    public void varifyRealName(long playerID, string idCard, string realName)
    {
        // Must come before the send: the other way round, it would cancel the new request too.
        cancelCmdResend(CommandSender.GameName, VerifyRealName.ID);
        send(new VerifyRealName(playerID, idCard, realName));
    }

    public void getProducts(long playerID, byte platformType) => send(new GetProducts(playerID, Device.OperatingSystem, platformType, App.systemLanguage));

    /// <summary>
    /// Both op and frame are the caller's; this method doesn't read the logic frame itself.
    /// </summary>
    public void getSllOrder(long playerID, byte platformType, ProductPack product, long op, int frame, string currencyType, string uid, byte multiple,
        int payChannel) =>
        send(new OrderProduct(playerID, platformType, product, m_clientVersion, op, frame, currencyType, uid, multiple, payChannel));

    /// <summary>
    /// Zero stands for the message's own number of retries. Any other value is passed on unchanged,
    /// so 3 gives 3.
    /// </summary>
    public void getSllPurchaseResult(long playerID, long orderID, byte platformType, int retryTimes) =>
        CommandSender.toService(new GetPurchaseResult(playerID, orderID, platformType), retryTimes == 0 ? GetPurchaseResult.Info.Retries : retryTimes);

    /// <summary>
    /// Without a product the retry argument is 1; with one, it is the message's own number.
    /// </summary>
    public void getTencentPay(long playerID, ProductPack? product, string openid, string openkey, string appid, string ts, string pf, string pfkey,
        string zoneid, byte multiple, long op, int frame, long saveAmt, byte tencentLoginType, byte callType) =>
        CommandSender.toService(
            new PayThroughPartner(playerID, openid, openkey, appid, ts, pf, pfkey, zoneid, product, multiple, m_clientVersion, op, frame, saveAmt,
                tencentLoginType, callType),
            product == null ? 1 : PayThroughPartner.Info.Retries);

    public void applePay(long playerID, long orderID, string transactionID, string productCode, byte[] content) =>
        send(new PayWithReceipt(playerID, orderID, transactionID, productCode, m_clientVersion, content));
}
