/*
 * Runs PlatformSupporter, its login helper and the two classes for store purchases without a
 * phone. Phone stands in for the Java bridge: it writes down each call, answers a few of them and
 * keeps the event object it is handed, through which tests play the partner's replies. Logins and
 * sessions wait in a queue until updateApi, while payments are heard at once. The platform and the
 * store objects are shared, so tests end or release them.
 */
using System.Text.Json.Nodes;

namespace Ostrel.Game.Tests;

/// <summary>The partner's plugin of a phone, played by a list of what it was asked.</summary>
public sealed class PlatformTests : IDisposable
{
    private readonly Phone phone = new();

    public PlatformTests()
    {
        // The platform of an earlier test is ended before the bridge is exchanged, so that the
        // next one is set up with this phone.
        PlatformSupporter.finiPlatform();
        PlatformSupporter.bridge = phone;
    }

    private sealed class Phone : IJavaBridge
    {
        public readonly List<string> asked = [];
        public XiaomiPlatformEvent? events;

        public object Activity => "window";
        public string PackageName => "ostrel";

        public bool HasClass(string javaClass) => true;

        public T Call<T>(string javaClass, string method, params object[] arguments)
        {
            // The event object comes as an argument of some call; later calls without one leave it
            // in place.
            events = arguments.OfType<XiaomiPlatformEvent>().FirstOrDefault() ?? events;
            asked.Add(string.Join(' ', [method, .. arguments]));
            // The cast unboxes, so getUID has to be called for a long and not an int. Other
            // methods give null, which fails where T is a plain value type.
            object? answer = method switch { "getUID" => 7L, "getToken" => "secret", "getNickname" => "Ann", _ => null };
            return (T)answer!;
        }
    }

    public void Dispose()
    {
        PlatformSupporter.finiPlatform();
        PlatformSupporter.bridge = null;
    }

    [Fact]
    public void Logins_are_heard_in_the_next_frame_and_sessions_before_them()
    {
        List<string> heard = [];
        PlatformSupporter.onLoginEvent += (code, platform, _) => heard.Add($"login {code} {platform}");
        phone.events.Found().onEvent(1, "");
        phone.events.onEvent(-2, "");
        phone.events.onEvent(-1, "");
        // Pushed before anyone has subscribed, this message isn't heard, although a subscriber is
        // there by the time of updateApi.
        PlatformSupporter.getAPI().pushSessionMessage(SessionCodes.kSessionInvalid, OEMType.kXiaomigame, "nobody waits for it");
        PlatformSupporter.onSessionEvent += (code, _, _) => heard.Add($"session {code}");
        PlatformSupporter.getAPI().pushSessionMessage(SessionCodes.kSessionSwitchOK, OEMType.kXiaomigame, "");
        Assert.Empty(heard);

        PlatformSupporter.updateApi();
        // The session was pushed last and still comes first. The three login events make two
        // logins.
        Assert.Equal(["session 0", "login 1 14", "login 2 14"], heard);

        var login = LoginWapper.buildPack();
        // The login pack is filled from the phone's answers, with the number 7 as text, and has
        // the same platform number 14 as the events.
        Assert.Equal(("secret", "7", "Ann", (byte)14), (login.Found().token_, login.sid_, login.lastplayername_, login.logintype_));
    }

    [Theory]
    [InlineData(100, PaymentCodes.kPaymentDone)]
    [InlineData(101, PaymentCodes.kPaying)]
    [InlineData(-100, PaymentCodes.kPaymentFailed)]
    [InlineData(-101, PaymentCodes.kPaymentCancel)]
    [InlineData(-102, PaymentCodes.kPaymentFailed)]
    public void A_payment_comes_back_with_its_order(int code, PaymentCodes meaning)
    {
        List<(int, int, long)> heard = [];
        PlatformSupporter.onPaymentEvent += (result, platform, order) => heard.Add((result, platform, order));
        // pay has no parameter for the player and uses the one submitted here, which is why 200001
        // turns up in its call.
        PlatformSupporter.submitPlayer(new PlayerWapper { playerID = "200001", createTime = 2800 });
        // The creation time goes from milliseconds to whole seconds: 2800 becomes 2.
        Assert.Equal(2, (long)JsonNode.Parse(phone.asked[^1]["submitRoleContent ".Length..]).Found()["roleCTime"].Found());
        PlatformSupporter.pay(123, 7, "diamonds", "", 650);
        // The amount is divided by 100 and rounded down, so 650 becomes 6.
        Assert.Equal("pay 123 7 diamonds 200001 6", phone.asked[^1]);

        phone.events.Found().onEvent(code, "123");
        Assert.Equal([((int)meaning, 14, 123)], heard);

        // The old event object still exists after the end, but what it reports must no longer
        // reach the subscriber.
        PlatformSupporter.finiPlatform();
        phone.events.onEvent(code, "123");
        Assert.Single(heard);
    }

    [Fact]
    public void Of_several_answers_to_a_login_the_owner_takes_which_he_wants()
    {
        List<string> heard = [];
        using var answers = TecentPendingLoginRequestHelper.createLoginHelper((_, _, token) => heard.Add(token));
        // The four ways of taking are tried in turn on the same three answers. The first passes on
        // a, b and c, the second the last one, c, the third the last with code 0, b, and the
        // fourth none, which makes "a b c c b".
        foreach (var take in new Action[] { answers.updatePendingReqeust, answers.updatePendingReqeustLast, answers.GetPendingLastSucc, answers.ClearAllpendingRequest })
        {
            foreach (var (code, token) in new[] { (2, "a"), (0, "b"), (1, "c") })
            {
                PlatformSupporter.getAPI().pushMessage((APICodes)code, OEMType.kQQ, token);
            }

            PlatformSupporter.updateApi();
            take();
        }

        Assert.Equal("a b c c b", string.Join(' ', heard));
    }

    [Fact]
    public void A_payment_is_known_until_the_server_has_its_receipt()
    {
        var store = IAPStoreHelper.Instance;
        Assert.Same(store, IAPStoreHelper.Instance);
        pay("7", "gems", "signed", "t7");
        store.StartBuyProduct("9", "gems");
        // Order 9 is cancelled before its transaction is completed, so it must leave no receipt
        // behind.
        store.CanceledProduct("gems");
        store.CompletedSKPaymentTransaction("t9");
        pay("8", "card", "too", "t8");
        // Order 0 asks for the first receipt still waiting. An unknown transaction gives order 0,
        // and an order without a receipt gives an empty text.
        Assert.Equal(("signed", "card", 8L, 0L, ""), (store.getReceipt(0), store.getProductCode(8), store.getOrderID("t8"), store.getOrderID("?"), store.getReceipt(9)));
        // A payment can be completed by its transaction or by its order. Order 9 has nothing
        // waiting, so completing it leaves order 8 alone.
        store.completedPayment("t7");
        store.completedPayment(9);
        Assert.Equal("too", store.getReceipt(0));
        store.Object.ReleaseNow();

        // The receipt and the transaction don't name the order and belong to the one started last,
        // so the three calls have to stay together and in this sequence.
        void pay(string order, string product, string receipt, string transaction)
        {
            store.StartBuyProduct(order, product);
            store.VerifyProductReceiptData(receipt);
            store.CompletedSKPaymentTransaction(transaction);
        }
    }

    [Fact]
    public void A_store_names_its_own_prices()
    {
        var products = ProductManager.Instance;
        ProductPack gems = new() { id_ = 1, price_ = 600, productcode_ = "gems" };
        var shown = products.getProduct(gems);
        // The same object comes back for a product, so a price told later also reaches whoever
        // already holds it.
        Assert.Same(shown, products.getProduct(gems));
        // Until the store answers, the price is worked out from the pack, with 600 hundredths
        // giving 6.
        Assert.Equal((6f, shown.Price), (shown.CurrencyPriceValue, shown.CurrencyPrice));

        var told = 0;
        products.onUpdateEvent += () => told++;
        // The sku is matched with productcode_. The text in "price" is shown as it is, comma
        // included, while the number is read from "value".
        IAPStoreHelper.Instance.GotProductsSuccess("""[{"sku":"gems","price":"5,49 €","currency":"EUR","value":"5.49"}]""");
        Assert.Equal((1, "5,49 €", "EUR", 5.49f), (told, shown.CurrencyPrice, shown.Currency, shown.CurrencyPriceValue));
        IAPStoreHelper.Instance.Object.ReleaseNow();
    }
}
