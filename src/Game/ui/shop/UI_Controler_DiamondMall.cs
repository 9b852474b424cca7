namespace Ostrel.Game;

/// <summary>Where diamonds are bought, and the way to the next VIP level. A page of the shops.</summary>
public partial class UI_Controler_DiamondMall : UI_Window
{
    private const int DiamondProduct = 1;

    private static UI_Controler_DiamondMall kInstance_;

    public RecordList offers;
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

    protected override void OnDestroyed()
    {
        kInstance_ = null;
        UI_TolvManager._instance?.EndRotate();
    }

    private void showOffers() => offers.Fill(productlist().Where(static product => product.type_ == DiamondProduct),
        static (UI_Item_DiamondMall row, ProductPack product) => row.Show(product), static product => product.id_);

    private void showProgress() => VipInfoHelper.GetInstance().Ask(this, () => progress.Show(PlayerManager.myPlayer.vipLv));

    /// <summary>The first purchase of each product counts double.</summary>
    private void ShowPayDoubleFlag()
    {
        foreach (var row in offers.Object.GetAllInTree<UI_Item_DiamondMall>())
        {
            row.ShowDouble();
        }
    }
}
