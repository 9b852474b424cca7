namespace Ostrel.Game;

/// <summary>The shops.</summary>
public partial class UI_ShoppingCenter_Manager : Tool_MainTab_Btn
{
    public const int DiamondPage = 2;

    public bool inited;

    public void Init(int preSelectTabId)
    {
    }
}
