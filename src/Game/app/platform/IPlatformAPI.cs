using System.Globalization;

namespace Ostrel.Game;

/// <summary>
/// The store or partner under which the game runs: accounts, payments and a floating button. Its events may come on any thread.
/// Those of logins and sessions are heard on the main thread, once a frame.
/// </summary>
public abstract class IPlatformAPI : IDisposable
{
    private readonly Lock gate = new();
    private readonly Queue<PluginEventPkg> eventPkgList_ = new(), sessionEventPkgList_ = new();

    /// <summary>Each hears a code, the platform and what else there is to say.</summary>
    public event Action<int, int, string>? onLoginEvent, onSessionEvent;

    /// <summary>Hears a value of <see cref="PaymentCodes"/>, the platform and the order, on whatever thread.</summary>
    public event Action<int, int, long>? onPaymentEvent;

    private readonly record struct PluginEventPkg(int code, int oemtype, string msg);

    /// <summary>The game is in the background: a partner's window may be in front of it.</summary>
    [NoCaller("for platforms that bring their own login and pauses")]
    public bool pausedStatus { get; set; }

    public virtual void initialize() { }

    public virtual void Dispose() => GC.SuppressFinalize(this);

    /// <summary>The player leaves the game.</summary>
    public virtual void quit() { }

    public virtual void login() { }

    /// <param name="type">For partners with accounts of several sorts.</param>
    public virtual void login(byte type) { }

    /// <summary>Has the partner tell once more who is logged in.</summary>
    public virtual void getLoginRecord() { }

    /// <summary>Who plays, for a partner's own statistics.</summary>
    public virtual void setUserData(long playerID, string playerName, string accountID) { }

    public virtual void logout() { }

    public virtual void submitPlayer(PlayerWapper playerData) { }

    /// <param name="moneyAmount">In hundredths.</param>
    public abstract void asyncPay(long orderID, int productID, string productName, string verifyURI, int moneyAmount);

    // Other partners take the same payment in forms of their own.
    public virtual void asyncPay(string orderID, string submitTime) { }

    public virtual void asyncPay(string orderID, string accessKey, string productName, string productDes, int moneyAmount, string playerID, string productID, string verifyURI) { }

    public virtual void asyncPay(string orderID, string productID, string productName, string verifyURI, int moneyAmount, string LetvPlayerID, string GamePlayerID) { }

    public virtual void asyncPay(string orderID, string payKey, int moneyAmount, string productID, string playID) { }

    /// <summary>Shows where a newer version is to be had; false when nothing can.</summary>
    public virtual bool openUpgrade(string url) => Device.OpenAddress(url);

    /// <summary>Places the floating button, in shares of the screen.</summary>
    public virtual void showButton(float x, float y) { }

    public virtual void hideButton() { }

    public void pushMessage(APICodes code, OEMType oemType, string content) => wait(onLoginEvent, eventPkgList_, new PluginEventPkg((int)code, (int)oemType, content));

    [NoCaller("for platforms that bring their own login and pauses")]
    public void pushSessionMessage(SessionCodes code, OEMType oemType, string content) =>
        wait(onSessionEvent, sessionEventPkgList_, new PluginEventPkg((int)code, (int)oemType, content));

    /// <param name="paymentContent">The order's number.</param>
    public void pushPaymentMessage(PaymentCodes code, OEMType oemType, string paymentContent)
    {
        if (!long.TryParse(paymentContent, NumberStyles.None, CultureInfo.InvariantCulture, out var order) && !string.IsNullOrEmpty(paymentContent))
        {
            Logger.LogError($"a payment of an unknown order: {code}");
        }

        onPaymentEvent?.Invoke((int)code, (int)oemType, order);
    }

    /// <summary>What has become of the session matters before a new login.</summary>
    public void update()
    {
        deliver(sessionEventPkgList_, onSessionEvent);
        deliver(eventPkgList_, onLoginEvent);
    }

    private void wait(Action<int, int, string>? listeners, Queue<PluginEventPkg> queue, PluginEventPkg happened)
    {
        // Nobody shall hear later of what nobody waited for.
        if (listeners != null)
        {
            lock (gate)
            {
                queue.Enqueue(happened);
            }
        }
    }

    private void deliver(Queue<PluginEventPkg> queue, Action<int, int, string>? listeners)
    {
        while (take(queue, out var happened))
        {
            listeners?.Invoke(happened.code, happened.oemtype, happened.msg);
        }
    }

    private bool take(Queue<PluginEventPkg> queue, out PluginEventPkg happened)
    {
        lock (gate)
        {
            return queue.TryDequeue(out happened);
        }
    }
}
