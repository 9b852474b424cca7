namespace Ostrel.Game;

/// <summary>What a login event says.</summary>
public enum APICodes
{
    kUnknown, kLoginOK, kLoginFailed, kQuitOK, kQuitFailed, kInitFailed, kReInitDone, kUpdateProducts,
}
