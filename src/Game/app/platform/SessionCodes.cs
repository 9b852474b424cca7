namespace Ostrel.Game;

/// <summary>What becomes of the partner's account while the game runs.</summary>
public enum SessionCodes
{
    kSessionSwitchOK, kSessionSwitchFail, kSessionSwitchCancel, kSessionInvalid,
}
