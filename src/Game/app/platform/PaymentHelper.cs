/*
 * Queues payment reports under a lock as the platform raises them and hands them out when
 * updatePendingReqeust is called. A finished payment first becomes a question to the server, whose
 * answer then reaches the handler; other outcomes go to the handler directly. The helper listens
 * from its creation until Dispose.
 */
namespace Ostrel.Game;

/// <summary>
/// Takes what the payment platform reports, on whatever thread, to the main thread. That a payment was made counts only when the server
/// confirms it.
/// </summary>
public sealed class PaymentHelper : IDisposable
{
    /// <summary>
    /// While this is set, createPaymentHelper returns it and ignores the handler passed in; Dispose
    /// clears it, so the next call takes its own.
    /// </summary>
    private static PaymentHelper? helper_;

    private readonly object requests_locker_ = new();
    private readonly Action<int, int, long> on_payment_handler_;
    private Queue<PendingReqeust> request_ = new(), request_swapper_ = new();

    private PaymentHelper(Action<int, int, long> paymentHandler)
    {
        on_payment_handler_ = paymentHandler;
        PlatformSupporter.onPaymentEvent += onPaymentHandler;
    }

    private readonly record struct PendingReqeust(int errorCode, int platform, long orderID);

    /// <param name="paymentHandler">Hears how a purchase ended: a value of <see cref="PaymentCodes"/>, the platform, the order.</param>
    public static PaymentHelper createPaymentHelper(Action<int, int, long> paymentHandler) => helper_ ??= new PaymentHelper(paymentHandler);

    /// <summary>Once a frame, on the main thread.</summary>
    public void updatePendingReqeust()
    {
        // Only the swap needs the lock: the drained queue takes new reports while the full one is
        // worked off. A report raised during the loop waits for the next call.
        lock (requests_locker_)
        {
            (request_, request_swapper_) = (request_swapper_, request_);
        }

        while (request_swapper_.TryDequeue(out var outcome))
        {
            notifyRequest(outcome);
        }
    }

    public void Dispose()
    {
        // The static event would otherwise keep this object alive and filling its queue.
        PlatformSupporter.onPaymentEvent -= onPaymentHandler;
        helper_ = null;
    }

    private void onPaymentHandler(int errorCode, int platform, long orderID)
    {
        Logger.Log($"payment event.code={errorCode},platform={platform},orderID={orderID}");
        lock (requests_locker_)
        {
            request_.Enqueue(new PendingReqeust(errorCode, platform, orderID));
        }
    }

    private void notifyRequest(PendingReqeust outcome)
    {
        // Code 1 asks the server, while 3, a cancelled payment, reaches the handler at once.
        if (outcome.errorCode == (int)PaymentCodes.kPaymentDone)
        {
            Logger.Log($"send check purchase reqeust. platform={outcome.platform}, orderID={outcome.orderID}");
            UI_TolvManager._instance.Ask(
                new GetPurchaseResult(Lobby.Me, outcome.orderID, (byte)outcome.platform), answer => GetSllPurchaseResultResponse(answer.orderID, answer.platformType), quietly: true);
        }
        else
        {
            on_payment_handler_(outcome.errorCode, outcome.platform, outcome.orderID);
        }
    }

    private void GetSllPurchaseResultResponse(long orderID, byte platformType)
    {
        Logger.Log($"payment plugin done. errorCode={PaymentCodes.kPaymentDone}, orderID={orderID}");
        on_payment_handler_((int)PaymentCodes.kPaymentDone, platformType, orderID);
    }
}
