namespace Ostrel.Game;

/// <summary>What the plugin calls back, on a thread of its own.</summary>
public sealed class XiaomiPlatformEvent(XiaomiPlatform api) : IDisposable
{
    private const OEMType Partner = OEMType.kXiaomigame;

    private volatile XiaomiPlatform? api_ = api;

    public enum XiaomiCodes
    {
        kLoginOK = 1, kLoginFailed = -1, kLoginCanceled = -2, kLogoutOK = 5, kLogoutFailed = -5, kExitOK = 10, kExitFailed = -10,
        kPayDone = 100, kPaying = 101, kPayFailed = -100, kPayCanceled = -101, kPayTokenInvalid = -102,
    }

    [NoCaller("the platform calls it")]
    public void onEvent(int code, string content)
    {
        if (api_ is not { } api)
        {
            return;
        }

        switch ((XiaomiCodes)code)
        {
            case XiaomiCodes.kLoginOK:
                api.pushMessage(APICodes.kLoginOK, Partner, content);
                break;
            case XiaomiCodes.kLoginFailed:
                api.pushMessage(APICodes.kLoginFailed, Partner, content);
                break;
            case XiaomiCodes.kExitOK:
                App.Instance.quitStep_ = App.QuitStep.ProcessQuit;
                break;
            case XiaomiCodes.kPayDone:
                api.pushPaymentMessage(PaymentCodes.kPaymentDone, Partner, content);
                break;
            case XiaomiCodes.kPaying:
                api.pushPaymentMessage(PaymentCodes.kPaying, Partner, content);
                break;
            case XiaomiCodes.kPayFailed or XiaomiCodes.kPayTokenInvalid:
                api.pushPaymentMessage(PaymentCodes.kPaymentFailed, Partner, content);
                break;
            case XiaomiCodes.kPayCanceled:
                api.pushPaymentMessage(PaymentCodes.kPaymentCancel, Partner, content);
                break;
        }
    }

    /// <summary>What still comes is ignored.</summary>
    public void Dispose() => api_ = null;
}
