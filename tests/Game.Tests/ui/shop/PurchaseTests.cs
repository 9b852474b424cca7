/*
 * Follows purchases from the click to their end: ordering, paying, asking the server for the
 * result, or giving the order up. UI_Controler_DiamondMall keeps the state of the one open
 * purchase in static members, and checkOkToGo tells whether a new one may begin. buy brings a test
 * to the point where an order exists, and answerPayment presses the payment box and hands the
 * outcome on to onPaymentEvent.
 */
namespace Ostrel.Game.Tests;

/// <summary>Buying for money: one purchase at a time, paid only when the server says so, and free again however it ends.</summary>
public sealed class PurchaseTests : LobbyScreenTest
{
    private const long Order = 7;
    private static readonly ProductPack product = new() { id_ = 1, type_ = 1, price_ = 600 };

    private readonly PaymentHelper payments = PaymentHelper.createPaymentHelper(UI_Controler_DiamondMall.onPaymentEvent);

    public override void Dispose()
    {
        payments.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void A_payment_counts_when_the_server_confirms_it()
    {
        buy();
        answerPayment("Yes");
        Assert.Equal(new GetPurchaseResult(Lobby.Me, Order, PlatformSupporter.getPlatformType()), asked<GetPurchaseResult>().Single());
        // Paying alone does not free the purchase. It stays open until the server's result
        // arrives, which also brings the diamonds.
        Assert.False(UI_Controler_DiamondMall.checkOkToGo());

        tell(new GetPurchaseResult.Answer(Order, new PurchaseResultPack { diamond_ = 60 }, PlatformSupporter.getPlatformType()));
        Assert.True(UI_Controler_DiamondMall.checkOkToGo());
        Assert.Equal(60, PlayerManager.myPlayer.diamonds);
        Assert.Empty(asked<CancelOrder>());
    }

    [Fact]
    public void A_cancelled_payment_gives_up_its_order()
    {
        buy();
        answerPayment("No");
        Assert.Equal(new CancelOrder(Lobby.Me, Order, PlatformSupporter.getPlatformType()), asked<CancelOrder>().Single());
        Assert.True(UI_Controler_DiamondMall.checkOkToGo());
    }

    [Theory]
    [InlineData(601, 600)]
    [InlineData(602, 501)]
    public void A_refusal_lets_go_of_the_purchase(int command, int error)
    {
        UI_Controler_DiamondMall.onBuyItemClicked(product, UI_Controler_DiamondMall.ProductOrderType.kNone);
        // The refusal comes in place of an order, so there is nothing to cancel; the purchase just
        // has to be released.
        UIManager.showErrorResponse(command, error, "");
        Assert.True(UI_Controler_DiamondMall.checkOkToGo());
    }

    [Fact]
    public void An_order_that_never_comes_ends_the_purchase()
    {
        UI_Controler_DiamondMall.onBuyItemClicked(product, UI_Controler_DiamondMall.ProductOrderType.kNone);
        // The limit lies between 19 and 21 s: still held after 19, free after 2 more.
        TestInterface.Wait(19);
        Assert.False(UI_Controler_DiamondMall.checkOkToGo());
        TestInterface.Wait(2);
        Assert.True(UI_Controler_DiamondMall.checkOkToGo());
    }

    [Fact]
    public void Nobody_pays_for_an_order_that_comes_after_it_was_given_up()
    {
        UI_Controler_DiamondMall.onBuyItemClicked(product, UI_Controler_DiamondMall.ProductOrderType.kNone);
        TestInterface.Wait(21);
        Assert.True(UI_Controler_DiamondMall.checkOkToGo());
        // The purchase has been free since the timeout, so the late order is cancelled by its
        // number, and must not block the next purchase.
        tell(new OrderProduct.Answer(new SllOrderPack { orderid_ = Order, productid_ = 1, amount_ = 600, callbackrui_ = "test" }));
        Assert.Equal(Order, asked<CancelOrder>().Single().orderID);
        Assert.True(UI_Controler_DiamondMall.checkOkToGo());
    }

    [Fact]
    public void The_order_goes_to_the_service_that_was_chosen_and_the_next_one_too()
    {
        for (var time = 1; time <= 2; time++)
        {
            UI_ControlerSelfBuyConfirm.Offer(product, UI_Controler_DiamondMall.ProductOrderType.kDouble);
            TestInterface.Wait(0.5f);
            var box = UI_PrefabMgr.getWnd(WND.SELF_BUY_CONFIRM);
            // The service is chosen in the first round alone. The second presses Ok at once and
            // still expects channel 2, so the choice has to outlive the box.
            if (time == 1)
            {
                tap(box.ChildByPath("Content/WeChat"));
            }

            tap(box.ChildByPath("Content/Ok"));
            Assert.Equal(((byte)UI_Controler_DiamondMall.ProductOrderType.kDouble, 2), asked<OrderProduct>().Select(static order => (order.orderType, order.payChannel)).Single());

            // A server that takes no money lets go of everything.
            UIManager.showErrorResponse(601, 600, "");
            Assert.False(UI_PrefabMgr.getWndVisable(WND.SELF_BUY_CONFIRM));
            // Without this the second round would find two orders, and Single would throw.
            sent.calls.Clear();
            ToastTipMsgHelper.CloseToastWhenCloseWnd();
            TestInterface.Wait(0.5f);
        }
    }

    private void buy()
    {
        UI_Controler_DiamondMall.onBuyItemClicked(product, UI_Controler_DiamondMall.ProductOrderType.kNone);
        // The second click comes while the first order is open and must be ignored, as the Single
        // below proves.
        UI_Controler_DiamondMall.onBuyItemClicked(product, UI_Controler_DiamondMall.ProductOrderType.kNone);
        Assert.Single(asked<OrderProduct>());
        tell(new OrderProduct.Answer(new SllOrderPack { orderid_ = Order, productid_ = 1, amount_ = 600, callbackrui_ = "test" }));
    }

    private void answerPayment(string button)
    {
        TestInterface.Wait(0.5f);
        tap(UI_Root.Instance.go.Children.Last(static box => box.Get<UI_MessageBoxBtnHandler>() != null).ChildByPath($"Question/Box/{button}"));
        TestInterface.Wait(0.5f);
        // The outcome waits in the helper until this call delivers it, so it has to come after the
        // button was pressed.
        payments.updatePendingReqeust();
    }
}
