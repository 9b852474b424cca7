namespace Ostrel.Game;

/// <summary>How a payment ended.</summary>
public enum PaymentCodes
{
    kUnknown, kPaymentDone, kPaymentFailed, kPaymentCancel, kPaymentParameterInvalid, kPaying,
}
