namespace Ostrel.Game;

/// <summary>Stands over everything while a purchase runs. An order that never comes ends the purchase.</summary>
public class UI_DiamondMallWait : UI_Window
{
    private const float Patience = 20;

    private float waited_;

    protected override void OnUpdate()
    {
        waited_ += Frame.Delta;
        if (waited_ > Patience && UI_Controler_DiamondMall.isOrdering)
        {
            UI_Controler_DiamondMall.onPurchaseClosed();
            UIManager.ShowErrorCodeWnd(Texts.Get("PAY_FAILED"));
        }
    }

    /// <summary>Whoever is sent back to the login has ordered nothing.</summary>
    protected override void OnDestroyed()
    {
        if (UI_Controler_DiamondMall.isOrdering)
        {
            UI_Controler_DiamondMall.onPurchaseClosed();
        }
    }
}
