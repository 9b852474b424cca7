namespace Ostrel.Game;

/// <summary>The way to the store or partner under which the game runs.</summary>
public static class PlatformSupporter
{
    private static IPlatformAPI? api_;

    /// <summary>A phone sets it before the game starts.</summary>
    public static IJavaBridge? bridge { get; set; }

    public static bool isMobile => bridge != null;

    /// <summary>See <see cref="IPlatformAPI"/>.</summary>
    public static event Action<int, int, string> onLoginEvent { add => getAPI().onLoginEvent += value; remove => getAPI().onLoginEvent -= value; }

    public static event Action<int, int, string> onSessionEvent { add => getAPI().onSessionEvent += value; remove => getAPI().onSessionEvent -= value; }

    public static event Action<int, int, long> onPaymentEvent { add => getAPI().onPaymentEvent += value; remove => getAPI().onPaymentEvent -= value; }

    public static byte getPlatformType() => (byte)PlatformFactory.getPlatformType();

    /// <summary>There from the first question on.</summary>
    public static IPlatformAPI getAPI()
    {
        if (api_ == null)
        {
            api_ = PlatformFactory.createAPI(bridge);
            api_.initialize();
        }

        return api_;
    }

    /// <summary>With the program: a partner wants to know at once that his game runs.</summary>
    public static void initPlatform() => getAPI();

    /// <summary>Whoever listened is forgotten.</summary>
    public static void finiPlatform()
    {
        api_?.Dispose();
        api_ = null;
    }

    public static void quit() => getAPI().quit();

    public static void login() => getAPI().login();

    [NoCaller("for a partner with accounts of several sorts")]
    public static void login(byte type) => getAPI().login(type);

    [NoCaller("for a partner that tells of a login only when asked")]
    public static void getLoginRecord() => getAPI().getLoginRecord();

    public static void setUserData(long playerID, string playerName, string accountID) => getAPI().setUserData(playerID, playerName, accountID);

    public static void logout() => getAPI().logout();

    public static void submitPlayer(PlayerWapper playerData) => getAPI().submitPlayer(playerData);

    public static void pay(long orderID, int productID, string productName, string verifyURI, int moneyAmount) =>
        getAPI().asyncPay(orderID, productID, productName, verifyURI, moneyAmount);

    [NoCaller("for a partner that wants the time of the order")]
    public static void pay(long orderID, string submitTime) => getAPI().asyncPay($"{orderID}", submitTime);

    [NoCaller("for a partner that gives out a key for each payment")]
    public static void pay(string orderID, string accessKey, string productName, string productDes, int moneyAmount, string playerID, string productID, string verifyURI) =>
        getAPI().asyncPay(orderID, accessKey, productName, productDes, moneyAmount, playerID, productID, verifyURI);

    [NoCaller("for a partner that knows players by numbers of its own")]
    public static void pay(string orderID, string productID, string productName, string verifyURI, int moneyAmount, string LetvPlayerID, string GamePlayerID) =>
        getAPI().asyncPay(orderID, productID, productName, verifyURI, moneyAmount, LetvPlayerID, GamePlayerID);

    [NoCaller("for a partner that makes the order itself")]
    public static void pay(string orderID, string payKey, int moneyAmount, string productID, string playID) =>
        getAPI().asyncPay(orderID, payKey, moneyAmount, productID, playID);

    public static bool openUpgradeURI(string url) => getAPI().openUpgrade(url);

    public static void showButton(float x, float y) => getAPI().showButton(x, y);

    public static void hideButton() => getAPI().hideButton();

    public static void setAppPauseStatus(bool paused) => getAPI().pausedStatus = paused;

    /// <summary>Once a frame, on the main thread.</summary>
    public static void updateApi() => getAPI().update();
}
