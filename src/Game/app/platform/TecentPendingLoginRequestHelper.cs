namespace Ostrel.Game;

/// <summary>
/// Keeps the partner's answers to logins until their owner asks. Some partners answer several times, and only the last answer counts.
/// </summary>
public sealed class TecentPendingLoginRequestHelper : IDisposable
{
    private static TecentPendingLoginRequestHelper? helper_;

    private readonly Queue<PendingReqeust> request_ = new();
    private readonly Action<int, int, string>? on_login_handler_;

    private TecentPendingLoginRequestHelper(Action<int, int, string> tecentHelperHanler)
    {
        on_login_handler_ = tecentHelperHanler;
        PlatformSupporter.onLoginEvent += pendingRequest;
    }

    private readonly record struct PendingReqeust(int errorCode, int platform, string tokenString);

    /// <summary>There is one at a time; it keeps its first handler.</summary>
    /// <param name="tecentHelperHanler">Hears a code, the platform and the token.</param>
    [NoCaller("for logins of a partner that answer when nobody asks")]
    public static TecentPendingLoginRequestHelper createLoginHelper(Action<int, int, string> tecentHelperHanler) =>
        helper_ ??= new TecentPendingLoginRequestHelper(tecentHelperHanler);

    /// <summary>None before somebody has created it.</summary>
    [NoCaller("for logins of a partner that answer when nobody asks")]
    public static TecentPendingLoginRequestHelper? getLoginHelper() => helper_;

    [NoCaller("for logins of a partner that answer when nobody asks")]
    public void updatePendingReqeust() => hand(request_.ToArray());

    [NoCaller("for logins of a partner that answer when nobody asks")]
    public void updatePendingReqeustLast() => hand(request_.TakeLast(1).ToArray());

    /// <summary>A code of 0 is a success.</summary>
    [NoCaller("for logins of a partner that answer when nobody asks")]
    public void GetPendingLastSucc() => hand(request_.Where(static request => request.errorCode == 0).TakeLast(1).ToArray());

    [NoCaller("for logins of a partner that answer when nobody asks")]
    public void ClearAllpendingRequest() => request_.Clear();

    public void Dispose()
    {
        PlatformSupporter.onLoginEvent -= pendingRequest;
        helper_ = null;
    }

    private void pendingRequest(int errorCode, int platform, string tokenString) => request_.Enqueue(new PendingReqeust(errorCode, platform, tokenString));

    private void hand(PendingReqeust[] chosen)
    {
        request_.Clear();
        foreach (var request in chosen)
        {
            on_login_handler_?.Invoke(request.errorCode, request.platform, request.tokenString);
        }
    }
}
