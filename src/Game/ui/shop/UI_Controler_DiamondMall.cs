namespace Ostrel.Game;

/// <summary>Where diamonds are bought, and the way to the next VIP level. A page of the shops.</summary>
public partial class UI_Controler_DiamondMall : UI_Window
{
    private const int DiamondProduct = 1;

    /// <summary>Each offer up to here has a template of its own; all after it look like the last one.</summary>
    private const int LastTemplate = WND.DIAMOND_MALL_ITEM_5 - WND.DIAMOND_MALL_ITEM_0;

    private static UI_Controler_DiamondMall? kInstance_;

    public GridLayout offers;
    public VipProgress progress;

    public void GoVipUI() => UI_PrefabMgr.setState(UISTATE.VIP, false);

    protected override void OnCreated()
    {
        kInstance_ = this;
        showGoWait(false);
        var products = ProductManager.Instance;
        products.refreshProducts(productlist());
        products.onUpdateEvent += showOffers;
        AtEnd(() => products.onUpdateEvent -= showOffers);
        showOffers();
        showProgress();
    }

    protected override void OnDestroyed() => kInstance_ = null;

    private void showOffers()
    {
        foreach (var before in offers.Object.Children.ToArray())
        {
            before.ReleaseNow();
        }

        foreach (var (place, product) in productlist().Where(static product => product.type_ == DiamondProduct).Index())
        {
            UI_PrefabMgr.getPrefab(WND.DIAMOND_MALL_ITEM_0 + Math.Min(place, LastTemplate)).Copy(parent: offers.Object).Need<UI_Item_DiamondMall>().Show(product);
        }

        offers.LayOut();
    }

    private void showProgress() => VipInfoHelper.GetInstance().Ask(this, () => progress.Show(PlayerManager.myPlayer.vipLv));

    /// <summary>The first purchase of each product counts double.</summary>
    private void ShowPayDoubleFlag()
    {
        Logger.Log($"DoubleFlag:{PlayerManager.myPlayer?.payDoubleFlag}");
        foreach (var row in offers.Object.GetAllInTree<UI_Item_DiamondMall>())
        {
            row.ShowDouble();
        }
    }
}
