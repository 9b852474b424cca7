namespace Ostrel.Game;

/// <summary>No store stands behind a desktop. Orders come only from a server that lets them through as a test.</summary>
public sealed class DesktopPlatform : IPlatformAPI
{
    /// <summary>Nobody here knows the player.</summary>
    public override void login() => pushMessage(APICodes.kUnknown, OEMType.kGuest, "");

    /// <summary>Asks the player what the payment would have said.</summary>
    public override void asyncPay(long orderID, int productID, string productName, string verifyURI, int moneyAmount) =>
        UIManager.CreatMessageBox(true, string.Format(Texts.Get("PayAsTest"), productName, UI_Controler_DiamondMall.price(moneyAmount)),
            agreed => pushPaymentMessage(agreed ? PaymentCodes.kPaymentDone : PaymentCodes.kPaymentCancel, PlatformFactory.getPlatformType(), $"{orderID}"), 1);
}
