/*
 * Hands the sign-in flag unchanged to the subscribers of signInResponse, if there are any.
 */
namespace Ostrel.Game;

/// <summary>Events of the daily gift.</summary>
public partial class PlayerDelegate
{
    public delegate void SignInResponse(int signedFlag);

    public SignInResponse? signInResponse;

    public void showSignInResult(int signedFlag) => signInResponse?.Invoke(signedFlag);
}
