using System.Text;

namespace Ostrel.Game;

// The one way to buy for money, whichever screen asks: first the server makes an order, then the platform takes the payment. One purchase
// runs at a time.
public partial class UI_Controler_DiamondMall
{
    [NoCaller("for shops of other platforms")]
    public static string OEM_Platform_UserID { get => Session.Current.Part<ServerOffer>().platformUserID; set => Session.Current.Part<ServerOffer>().platformUserID = value; }

    private const int Hundredths = 100;

    /// <summary>Seconds in which an order must come.</summary>
    private const float Patience = 20;

    public enum ProductOrderType : byte { kNone = 1, kDouble, kMonth, kYear, kActivity }

    private enum EM_BUY_PROC_STATE { READY_TO_GO, GET_SLL_ORDER_PENDING, PAY_PENDING }

    private static Purchase purchase => Session.Current.Part<Purchase>();

    /// <summary>The server sells something. Otherwise nobody hears of it.</summary>
    public static bool isOpen => productlist().Any();

    /// <summary>The server says in which currency. One that doesn't is taken to have a shop for each language.</summary>
    public static string price(int hundredths)
    {
        var sign = productlist().FirstOrDefault(static product => product.attachment_ is { Length: > 0 })?.attachment_;
        return $"{(sign != null ? Encoding.UTF8.GetString(sign) : Texts.Language == UIManager.CnLang ? "￥" : "$")} {UIManager.amount(hundredths / Hundredths)}";
    }

    public static IEnumerable<ProductPack> productlist() => ComputeContext.scriptDataManager?.comData?.productlist_ ?? [];

    public static ProductPack? GetProductPackById(int ProductId) => productlist().LastOrDefault(product => product.id_ == ProductId);

    public static void onBuyItemClicked(ProductPack productPK, ProductOrderType orderType) => order(productPK, orderType, 0);

    /// <summary>False when nothing can be bought now.</summary>
    /// <param name="productPK">What is to be bought.</param>
    /// <param name="orderType">From which kind of shop.</param>
    /// <param name="payChannel">The service that takes the payment; 0 for the platform's own.</param>
    public static bool order(ProductPack productPK, ProductOrderType orderType, int payChannel)
    {
        if (App.networkNotReachable)
        {
            UIManager.CreatMessageBox(false, Texts.Get("NoNetConnectionError"), null, 1);
            return false;
        }

        if (!checkOkToGo())
        {
            return false;
        }

        Logger.Log($"productID:{productPK.id_} pt:{PlatformSupporter.getPlatformType()}");
        (purchase.state, purchase.orderedAt) = (EM_BUY_PROC_STATE.GET_SLL_ORDER_PENDING, Frame.RealTime);
        var orderedAt = purchase.orderedAt;
        showGoWait(true);

        // Whichever screen it was, he may have left it when the order comes.
        UI_TolvManager._instance.Ask(
            new OrderProduct(Lobby.Me, PlatformSupporter.getPlatformType(), productPK, App.version, NetNtp.currentTimeMillis(), LogicTime.frameCount, "", "", (byte)orderType, payChannel),
            answer =>
            {
                if (purchase.state == EM_BUY_PROC_STATE.GET_SLL_ORDER_PENDING && purchase.orderedAt == orderedAt)
                {
                    GetSllOrderResponse(answer.order);
                }
                else if (answer.order is { } late)
                {
                    // He has read that he doesn't pay, and may be buying it anew.
                    Lobby.Send(new CancelOrder(Lobby.Me, late.orderid_, PlatformSupporter.getPlatformType()));
                }
            }, quietly: true);
        return true;
    }

    /// <summary>An order that doesn't come ends the purchase, or nothing could be bought any more.</summary>
    public static void giveUpLateOrder()
    {
        if (purchase.state == EM_BUY_PROC_STATE.GET_SLL_ORDER_PENDING && Frame.RealTime - purchase.orderedAt > Patience)
        {
            onPurchaseClosed();
            UIManager.ShowErrorCodeWnd(Texts.Get("PAY_FAILED"));
        }
    }

    /// <summary>Nothing is being bought.</summary>
    public static bool checkOkToGo()
    {
        giveUpLateOrder();
        if (purchase.state == EM_BUY_PROC_STATE.READY_TO_GO)
        {
            return true;
        }

        Logger.Log($"checkOkToGo: {purchase.state}");
        return false;
    }

    public static void GetSllOrderResponse(SllOrderPack? order)
    {
        if (string.IsNullOrEmpty(order?.callbackrui_))
        {
            Logger.Log("GetSllOrderResponse ERROR");
            release();
            return;
        }

        Logger.Log($"orderID:{order.orderid_} productID:{order.productid_} checkURI:{order.callbackrui_}");
        purchase.state = EM_BUY_PROC_STATE.PAY_PENDING;
        if (UI_ControlerSelfBuyConfirm.purchase(order))
        {
            UI_PrefabMgr.destroyWnd(WND.SELF_BUY_CONFIRM);
        }

        var name = UI_MonthCard_Manager.NameOf(order.productid_) ?? Texts.Get("zuanshitubiaoselfName");
        Logger.Log($"amount = {order.amount_}   ,payobjectName = {name}");
        PlatformSupporter.pay(order.orderid_, order.productid_, name, order.callbackrui_, (int)order.amount_);
    }

    /// <summary>The purchase has ended, well or not.</summary>
    public static void onPaymentEvent(int errorCode, int platform, long orderID)
    {
        Logger.Log($"errorCode:{errorCode} platform:{platform} orderID:{orderID}");

        // Some activities are bought, and show then what came of it.
        wnd_Activity_SpecialActivity_Manager.instance_?.Ask();
        var code = (PaymentCodes)errorCode;
        if (code != PaymentCodes.kPaymentDone)
        {
            Lobby.Send(new CancelOrder(Lobby.Me, orderID, (byte)platform));
        }
        else
        {
            kInstance_?.ShowPayDoubleFlag();
            UI_MonthCard_Manager.Renew();
            kInstance_?.showProgress();
        }

        release();
        UIManager.CreatMessageBox(false, Texts.Get(code switch
        {
            PaymentCodes.kPaymentDone => "PAY_SUCCESS",
            PaymentCodes.kPaymentFailed => "PAY_FAILED",
            PaymentCodes.kPaymentCancel => "PAY_CANCLE",
            _ => $"{code}",
        }), null, 1);
    }

    public static void onPurchaseClosed()
    {
        Logger.Log("The purchase ended without a payment");
        release();
    }

    /// <summary>A refused order, or question for its result, ends the purchase.</summary>
    public static void onRefused(int cmdID)
    {
        if (cmdID is OrderProduct.ID or GetPurchaseResult.ID)
        {
            onPurchaseClosed();
        }
    }

    public static void showGoWait(bool show)
    {
        if (show)
        {
            UI_PrefabMgr.showWnd(WND.DIAMOND_MALL_WAIT_CD);
        }
        else
        {
            UI_PrefabMgr.destroyWnd(WND.DIAMOND_MALL_WAIT_CD);
        }
    }

    private static void release()
    {
        purchase.state = EM_BUY_PROC_STATE.READY_TO_GO;
        showGoWait(false);
        UI_PrefabMgr.destroyWnd(WND.SELF_BUY_CONFIRM);
    }

    /// <summary>What this login is buying.</summary>
    private sealed class Purchase
    {
        public EM_BUY_PROC_STATE state;
        public float orderedAt;
    }
}
