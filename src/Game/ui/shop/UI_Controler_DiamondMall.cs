namespace Ostrel.Game;

/// <summary>Where diamonds are bought.</summary>
public partial class UI_Controler_DiamondMall : UI_Window
{
    public static string OEM_Platform_UserID;

    public static void GetSllOrderResponse(SllOrderPack order)
    {
    }

    public static void onPurchaseClosed()
    {
    }
}
