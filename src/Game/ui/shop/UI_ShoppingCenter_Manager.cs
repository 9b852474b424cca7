/*
 * Switches between shops by tab, putting a copy of the chosen shop's prefab under CenterMain in
 * place of the one before. The seed and property tabs share one prefab, and shoppingMall remembers
 * whether it is the one in place. Other windows come in through the static openDiamonds and
 * offerDiamonds, which first look whether the diamond mall is open. Init chooses a tab and sets
 * inited; if nobody has called it by OnStarted, the seed tab is chosen.
 */
namespace Ostrel.Game;

/// <summary>The shops: a tab for each, in one room.</summary>
public class UI_ShoppingCenter_Manager : Tool_MainTab_Btn
{
    public const int DiamondPage = (int)RoomType.buyDiamondRoom;

    /// <summary>Holds the chosen shop. Seeds and stones are two pages of one.</summary>
    public SceneObject CenterMain;

    /// <summary>Somebody has chosen a tab.</summary>
    public bool inited;

    /// <summary>
    /// True while the page under CenterMain is the one that seeds and properties share.
    /// </summary>
    private bool shoppingMall;

    /// <summary>
    /// The values are tab indexes: Out_OnTabClick casts to them and OnCreated picks from tabItems
    /// by them, so their order has to match the tabs.
    /// </summary>
    public enum RoomType { seedRoom, propertyRoom, buyDiamondRoom, cardRoom }

    /// <summary>From wherever diamonds are missing.</summary>
    public static void openDiamonds()
    {
        if (!UI_Controler_DiamondMall.isOpen)
        {
            UIManager.CreatMessageBox(false, Texts.Get("shop.nodiamonds"), null, 1);
            return;
        }

        // The state comes first, so that the window is there to be looked up. Init then sets
        // inited, which keeps a later OnStarted from going back to the seeds.
        UI_PrefabMgr.setState(UISTATE.SHOPPINGCENTER, false);
        UI_PrefabMgr.getWndComponent<UI_ShoppingCenter_Manager>(WND.SHOPPINGCENTER).Init(DiamondPage);
    }

    /// <summary>Something is too dear: asks whether to go there.</summary>
    public static void offerDiamonds(string question)
    {
        if (UI_Controler_DiamondMall.isOpen)
        {
            var box = UI_PrefabMgr.getCurState() == UISTATE.SHOPPINGCENTER ? WND.MSG_DIAMOND_LACK_TO_Mall : WND.MSG_DIAMOND_LACK;
            UI_PrefabMgr.showWnd(box);
            UI_PrefabMgr.getWnd(box).ChildByPath("Question/Box/Message")!.Need<Label>().Text = question;
        }
        else
        {
            // With the mall closed this only shows the message that there are no diamonds, and the
            // question is dropped.
            openDiamonds();
        }
    }

    public void Init(int preSelectTabId)
    {
        inited = true;
        Internal_OnTabClickStart(preSelectTabId);
        Internal_OnTabClickEnd(preSelectTabId);
    }

    public void OnPlusClicked() => Init(DiamondPage);

    public void OnReturnLobbyClicked()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.WndReturn();
    }

    /// <summary>
    /// An index without a tab does nothing.
    /// </summary>
    [NoCaller("for news in the shop; nothing waits there today")]
    public void NotifyCanOperate(int whitchOne, bool judge) => tabItems.ElementAtOrDefault(whitchOne)?.ShowRedDot(judge);

    public override void Out_OnTabClick(int idx)
    {
        var isMall = (RoomType)idx is RoomType.seedRoom or RoomType.propertyRoom;
        // From seeds to properties the page stays and is only told the new index. From diamonds
        // back to seeds shoppingMall is false, so the page is built anew. The diamond and card
        // pages are rebuilt at each click.
        if (!isMall || !shoppingMall)
        {
            open((RoomType)idx switch { RoomType.buyDiamondRoom => WND.DIAMOND_MALL, RoomType.cardRoom => WND.WND_MONTHCARD, _ => WND.SHOPPING_MALL });
        }

        shoppingMall = isMall;
        if (isMall)
        {
            CenterMain.GetInTree<UI_Controler_ShoppingMall>()!.Out_OnTabClick(idx);
        }
    }

    protected override void OnCreated()
    {
        InitTabs((int)RoomType.seedRoom);
        tabItems[(int)RoomType.buyDiamondRoom].Object.Active = tabItems[(int)RoomType.cardRoom].Object.Active = UI_Controler_DiamondMall.isOpen;
    }

    protected override void OnStarted()
    {
        if (!inited)
        {
            Init((int)RoomType.seedRoom);
        }
    }

    private void open(WND shop)
    {
        OpenCollider();
        // Walks a copy, because releasing a page can change Children during the loop.
        foreach (var page in CenterMain.Children.ToArray())
        {
            page.ReleaseNow();
        }

        UI_PrefabMgr.getPrefab(shop).Copy("Shop", CenterMain);
    }
}
