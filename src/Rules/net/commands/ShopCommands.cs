namespace Ostrel;

// Buying with real money. An order comes first, then the payment, then the question for its result.

[Command(600, Replaces = true)]
public partial record GetProducts(long playerID, string system, byte platformType, byte language)
{
    public partial record Answer(LinkedList<ProductPack> products);
}

[Command(601)]
public partial record OrderProduct(
    long playerID, byte platformType, ProductPack? product, string version, long time, int frame, string currency, string userID, byte orderType,
    int payChannel)
{
    public partial record Answer([Zipped] SllOrderPack order);
}

[Command(602)]
public partial record GetPurchaseResult(long playerID, long orderID, byte platformType)
{
    public partial record Answer(long orderID, PurchaseResultPack result, byte platformType);
}

[Command(603)]
public partial record CancelOrder(long playerID, long orderID, byte platformType)
{
    public partial record Answer(long orderID, byte platformType);
}

[Command(604)]
public partial record PayThroughPartner(
    long playerID, string openID, string openKey, string appID, string time, string pf, string pfKey, string zoneID, ProductPack? product,
    byte orderType, string version, long operationTime, int frame, long savedAmount, byte loginType, byte callType)
{
    public partial record Answer(PurchaseResultPack result, SllOrderPack order);
}

[Command(605)]
public partial record PayWithReceipt(long playerID, long orderID, string transactionID, string productCode, string version, [Zipped] byte[]? receipt)
{
    public partial record Answer(PurchaseResultPack result, string transactionID);
}
