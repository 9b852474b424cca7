namespace Ostrel.Game;

/// <summary>What a phone's own store knows of payments: for each order of the game's server the receipt that proves it.</summary>
public interface IAPHelper
{
    /// <summary>Hears the store's list of products, as JSON.</summary>
    event Action<string> onUpdateProducts;

    /// <summary>Before the first purchase.</summary>
    void initHelper();

    /// <summary>The server has the receipt: the payment can be forgotten.</summary>
    void completedPayment(long orderID);
    void completedPayment(string transID);

    /// <summary>Order 0 stands for the oldest payment. Empty for an unknown one.</summary>
    string getReceipt(long orderID);
    string getTransactionId(long orderID);
    string getProductCode(long orderID);

    /// <summary>0 for an unknown transaction.</summary>
    long getOrderID(string transID);
}
