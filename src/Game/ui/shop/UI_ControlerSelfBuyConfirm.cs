using static Ostrel.Game.UI_Controler_DiamondMall;

namespace Ostrel.Game;

/// <summary>Asks by which service a product is to be paid, where no store stands behind the game. The choice is remembered on this device.</summary>
public class UI_ControlerSelfBuyConfirm : UI_Window
{
    private const int kAliPayID = 1, kWechatPayID = 2;
    private const string selName = "RadioBox_sel", unSelName = "RadioBox_unsel";
    private const string cacheKey = "SELF_PAY_TYPE", kButtonKey = "PAY_CONFIRM_BTN";

    private static UI_ControlerSelfBuyConfirm? kThis;

    public Image spl_taobao, spl_weichat;
    public Label lbl_MoneyNum, lbl_OkBtn, lbl_Product;

    /// <summary>Takes all touches while an order is on its way.</summary>
    public SceneObject goLock;

    private ProductPack _productPack;
    private ProductOrderType _orderType;
    private int current_pay_channel = kAliPayID;

    /// <summary>The way to a product from all screens.</summary>
    /// <param name="product">What is to be bought.</param>
    /// <param name="orderType">From which kind of shop.</param>
    /// <param name="name">What it is called; none for diamonds and cards.</param>
    public static void Offer(ProductPack product, ProductOrderType orderType, string? name = null)
    {
        if (PlatformSupporter.isMobile)
        {
            onBuyItemClicked(product, orderType);
            return;
        }

        UI_PrefabMgr.showWnd(WND.SELF_BUY_CONFIRM);
        var dialog = UI_PrefabMgr.getWndComponent<UI_ControlerSelfBuyConfirm>(WND.SELF_BUY_CONFIRM);
        dialog.Setup(product, orderType);
        dialog.lbl_Product.Text = name ?? dialog.lbl_Product.Text;
    }

    /// <summary>The order that came is the one that was asked for here.</summary>
    public static bool purchase(SllOrderPack? orderCommand) => orderCommand != null && kThis != null;

    public void Setup(ProductPack pk, ProductOrderType orderType)
    {
        goLock.Active = false;
        (_productPack, _orderType) = (pk, orderType);
        lbl_Product.Text = UI_MonthCard_Manager.NameOf(pk.id_) ?? $"{UIManager.amount(pk.number_)} {Texts.Get("zuanshitubiaoselfName")}";
        lbl_MoneyNum.Text = price(pk.price_);
        lbl_OkBtn.Text = Texts.Get(kButtonKey);
    }

    public void OnTaobaoClicked() => choose(kAliPayID);

    public void OnWeiChatClicked() => choose(kWechatPayID);

    public void OnOkClicked()
    {
        goLock.Active = true;
        obtainOrder(current_pay_channel);
    }

    protected override void OnStarted() => show(Preferences.GetNumber(cacheKey) == kWechatPayID ? kWechatPayID : kAliPayID);

    protected override void OnEnabled() => kThis = this;

    protected override void OnDisabled() => kThis = null;

    private void choose(int channel)
    {
        show(channel);
        Preferences.SetNumber(cacheKey, channel);
    }

    private void show(int channel)
    {
        current_pay_channel = channel;
        spl_taobao.Picture = channel == kAliPayID ? selName : unSelName;
        spl_weichat.Picture = channel == kWechatPayID ? selName : unSelName;
    }

    private void obtainOrder(int payChannel)
    {
        if (!UI_Controler_DiamondMall.order(_productPack, _orderType, payChannel))
        {
            goLock.Active = false;
        }
    }
}
