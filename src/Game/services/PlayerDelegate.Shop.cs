/*
 * Passes answers about orders, products and payments on to subscribed screens. Each method raises
 * its own delegate field with unchanged arguments and does nothing while that field is null. No
 * order is remembered here, so handlers must recognize theirs by what the event carries.
 */
namespace Ostrel.Game;

/// <summary>Events of orders and payments.</summary>
public partial class PlayerDelegate
{
    public delegate void GetSllOrderResponse(SllOrderPack sllOrder);
    /// <summary>
    /// It has the same parameters as CancelOrderResponse, so one method fits both events, but a
    /// handler can't tell from the arguments which of them was raised.
    /// </summary>
    public delegate void GetSllPurchaseResultResponse(long orderID, byte platformType);
    public delegate void GetProductsResponse(LinkedList<ProductPack> products);
    public delegate void CancelOrderResponse(long orderID, byte platformType);
    public delegate void GetTencentPayResponse(PurchaseResultPack prp, SllOrderPack order);
    /// <summary>
    /// Identifies the payment by transactionID, where GetTencentPayResponse brings the whole order.
    /// </summary>
    public delegate void ApplePayResponse(PurchaseResultPack prp, string transactionID);

    public GetSllOrderResponse? getSllOrderResponse;
    public GetSllPurchaseResultResponse? getSllPurchaseResultResponse;
    public GetProductsResponse? getProductsResponse;
    public CancelOrderResponse? cancelOrderResponse;
    public GetTencentPayResponse? getTencentPayResponse;
    public ApplePayResponse? applePayResponse;

    public void getSllOrderRes(SllOrderPack sllOrder) => getSllOrderResponse?.Invoke(sllOrder);

    public void getSllPurchaseResultRes(long orderID, byte platformType) => getSllPurchaseResultResponse?.Invoke(orderID, platformType);

    public void getProductsRes(LinkedList<ProductPack> products) => getProductsResponse?.Invoke(products);

    public void cancelOrderRes(long orderID, byte platformType) => cancelOrderResponse?.Invoke(orderID, platformType);

    public void getTencentPayRes(PurchaseResultPack prp, SllOrderPack order) => getTencentPayResponse?.Invoke(prp, order);

    public void applePayRes(PurchaseResultPack prp, string transactionID) => applePayResponse?.Invoke(prp, transactionID);
}
