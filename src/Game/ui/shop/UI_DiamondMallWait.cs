namespace Ostrel.Game;

/// <summary>Stands over everything while a purchase runs.</summary>
public class UI_DiamondMallWait : UI_Window
{
    protected override void OnUpdate() => UI_Controler_DiamondMall.giveUpLateOrder();
}
