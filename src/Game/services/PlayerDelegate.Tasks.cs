namespace Ostrel.Game;

/// <summary>Events of the lobby's marks and of the sign-in.</summary>
public partial class PlayerDelegate
{
    public delegate void ShowLobbyTagResponse(LobbyPack lobbyshowTagPack);
    public delegate void SignInResponse(int signedFlag);

    public ShowLobbyTagResponse? showLobbyTagResponse;
    public SignInResponse? signInResponse;

    public void showLobbyTag(LobbyPack lobbyshowTagPack) => showLobbyTagResponse?.Invoke(lobbyshowTagPack);

    public void showSignInResult(int signedFlag) => signInResponse?.Invoke(signedFlag);
}
