namespace Ostrel.Game;

// Payments. A desktop takes no money, so an order comes only from a server that lets orders through as a test.
public static partial class PlatformSupporter
{
    private const byte PlatformType = 14;

    /// <summary>May be raised on any thread, with a value of <see cref="PaymentCodes"/>, the platform and the order.</summary>
    public static event Action<int, int, long> onPaymentEvent;

    public static byte getPlatformType() => PlatformType;

    /// <summary>Asks the player what the payment would have said.</summary>
    public static void pay(long orderID, int productID, string productName, string verifyURI, int moneyAmount) =>
        UIManager.CreatMessageBox(true, string.Format(Texts.Get("PayAsTest"), productName, UI_Controler_DiamondMall.price(moneyAmount)),
            agreed => onPaymentEvent?.Invoke((int)(agreed ? PaymentCodes.kPaymentDone : PaymentCodes.kPaymentCancel), PlatformType, orderID), 1);
}
