namespace Ostrel.Game;

/// <summary>Buys one thing without a way through the shop.</summary>
public partial class UI_QuickBuy_Manager : UI_Window
{
    public string goodsName = "";

    public void ShowUI()
    {
    }
}
