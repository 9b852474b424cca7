namespace Ostrel.Game;

/// <summary>
/// The payments of a phone's own store. Its bridge finds this component by the object's name and calls it; a desktop has no such store,
/// so there the list stays empty.
/// </summary>
public sealed class IAPStoreHelper : Component, IAPHelper
{
    private const string ObjectName = "__IOS_IAP__";

    private static IAPStoreHelper kInstance_;

    private readonly List<PaymentInformation> pay_container_ = [];

    public event Action<string> onUpdateProducts;

    /// <param name="order">The server's.</param>
    /// <param name="product">Its code in the store.</param>
    /// <param name="receipt">What the store signs.</param>
    /// <param name="transcation">The store's own number.</param>
    public sealed record PaymentInformation(long order, string product, string receipt, string transcation);

    public static IAPStoreHelper Instance => kInstance_.Alive() ? kInstance_ : new SceneObject(ObjectName).Add<IAPStoreHelper>();

    public void GotProductsSuccess(string jsonProduct) => onUpdateProducts?.Invoke(jsonProduct);

    public void paid(PaymentInformation payment) => pay_container_.Add(payment);

    public void completedPayment(long orderID) => forget(payment => payment.order == orderID);

    public void completedPayment(string transID) => forget(payment => payment.transcation == transID);

    public string getReceipt(long orderID) => find(orderID)?.receipt ?? "";

    public string getTransactionId(long orderID) => find(orderID)?.transcation ?? "";

    public string getProductCode(long orderID) => find(orderID)?.product ?? "";

    public long getOrderID(string transID) => pay_container_.Find(payment => payment.transcation == transID)?.order ?? 0;

    protected override void OnCreated() => kInstance_ = this;

    private PaymentInformation find(long orderID) => orderID == 0 ? pay_container_.FirstOrDefault() : pay_container_.Find(payment => payment.order == orderID);

    private void forget(Predicate<PaymentInformation> payment)
    {
        if (pay_container_.FindIndex(payment) is >= 0 and var place)
        {
            pay_container_.RemoveAt(place);
        }
    }
}
