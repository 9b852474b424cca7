using System.Globalization;

namespace Ostrel.Game;

/// <summary>
/// The payments of a phone's own store. Its bridge finds this component by the object's name and calls it by the names of its methods, each with
/// one text; a desktop has no such store, so there the list stays empty.
/// </summary>
public sealed class IAPStoreHelper : Component, IAPHelper
{
    private const string ObjectName = "__IOS_IAP__";

    private static IAPStoreHelper? kInstance_;

    private readonly List<PaymentInformation> pay_container_ = [];

    /// <summary>The purchase in progress; empty without one.</summary>
    private string current_order_id_ = "", current_product_id_ = "", current_product_receipt_ = "";

    public event Action<string>? onUpdateProducts;

    /// <param name="order">The server's.</param>
    /// <param name="product">Its code in the store.</param>
    /// <param name="receipt">What the store signs.</param>
    /// <param name="transcation">The store's own number.</param>
    public sealed record PaymentInformation(long order, string product, string receipt, string transcation);

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public static IAPStoreHelper Instance => kInstance_.Alive() ? kInstance_ : new SceneObject(ObjectName).Add<IAPStoreHelper>();

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public static void copyTextToClip(string content) => AndroidShare.copyToBoard(content);

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public static void saveImageToAlbum(byte[] content, long playerID) => AndroidShare.insertBarcodeToAlbum(content, playerID);

    public void initHelper() => cleanCurrent();

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void StartBuyProduct(string orderId, string productId)
    {
        Logger.Log($"apple buy start. orderID={orderId}, productID={productId}");
        (current_order_id_, current_product_id_, current_product_receipt_) = (orderId, productId, "");
    }

    /// <summary>Nothing to do: the bridge asks the store for the prices of all products.</summary>
    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void UpdateProducts(IEnumerable<string> productsId) { }

    /// <summary>The store's prices have come.</summary>
    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void GotProductsSuccess(string jsonProduct)
    {
        onUpdateProducts?.Invoke(jsonProduct);
        ProductManager.Instance.take(jsonProduct);
    }

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void PreBuyProductFailed(string productInfo)
    {
        Logger.Log($"the store doesn't sell {productInfo}");
        cleanCurrent();
    }

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void BuyProductSuccess(string payId) => Logger.Log($"the store has taken payment {payId}");

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void BuyProductFailed(string transactionId) => cleanCurrent();

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void CanceledProduct(string productID) => cleanCurrent();

    /// <summary>What the store signs comes before the end of its transaction.</summary>
    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void VerifyProductReceiptData(string receiptData) => current_product_receipt_ = receiptData;

    /// <summary>Paid: from now on the payment is known until the server has its receipt.</summary>
    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public void CompletedSKPaymentTransaction(string identifier)
    {
        if (long.TryParse(current_order_id_, NumberStyles.None, CultureInfo.InvariantCulture, out var order))
        {
            pay_container_.Add(new PaymentInformation(order, current_product_id_, current_product_receipt_, identifier));
        }

        cleanCurrent();
    }

    [NoCaller("for a shop that answers through this object; it calls by these names")]
    public string getCurrentReceipt() => current_product_receipt_;

    public void cleanCurrent() => (current_order_id_, current_product_id_, current_product_receipt_) = ("", "", "");

    public void completedPayment(long orderID) => forget(payment => payment.order == orderID);

    public void completedPayment(string transID)
    {
        Logger.Log($"apple buy done. transactionID={transID}");
        forget(payment => payment.transcation == transID);
    }

    public string getReceipt(long orderID) => find(orderID)?.receipt ?? "";

    public string getTransactionId(long orderID) => find(orderID)?.transcation ?? "";

    public string getProductCode(long orderID) => find(orderID)?.product ?? "";

    public long getOrderID(string transID) => pay_container_.Find(payment => payment.transcation == transID)?.order ?? 0;

    protected override void OnCreated() => kInstance_ = this;

    private PaymentInformation? find(long orderID) => orderID == 0 ? pay_container_.FirstOrDefault() : pay_container_.Find(payment => payment.order == orderID);

    private void forget(Predicate<PaymentInformation> payment)
    {
        if (pay_container_.FindIndex(payment) is >= 0 and var place)
        {
            pay_container_.RemoveAt(place);
        }
    }
}
