namespace Ostrel.Game;

/// <summary>Leads to what is sold for money, or speaks of it. Where nothing is, it isn't there.</summary>
public class ForMoney : Component
{
    protected override void OnStarted() => Object.Active = UI_Controler_DiamondMall.isOpen;
}
