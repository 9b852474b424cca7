namespace Ostrel.Game;

/// <summary>The shops.</summary>
public partial class UI_ShoppingCenter_Manager : Tool_MainTab_Btn
{
    public const int DiamondPage = 2;

    public bool inited;

    /// <summary>From wherever diamonds are missing.</summary>
    public static void openDiamonds()
    {
        UI_PrefabMgr.setState(UISTATE.SHOPPINGCENTER, false);
        if (UI_PrefabMgr.getWndComponent<UI_ShoppingCenter_Manager>(WND.SHOPPINGCENTER) is { } shop)
        {
            shop.inited = true;
            shop.Internal_OnTabClickStart(DiamondPage);
            shop.Internal_OnTabClickEnd(DiamondPage);
        }
    }

    /// <summary>Something is too dear: asks whether to go there.</summary>
    public static void offerDiamonds(string question) => UIManager.CreatMessageBox(true, question, static agreed =>
    {
        if (agreed)
        {
            openDiamonds();
        }
    }, 1);

    public void Init(int preSelectTabId)
    {
    }
}
