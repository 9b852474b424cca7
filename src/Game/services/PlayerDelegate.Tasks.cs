namespace Ostrel.Game;

/// <summary>Events of the lobby's marks and of the sign-in.</summary>
public partial class PlayerDelegate
{
    public delegate void ShowLobbyTagResponse(LobbyPack lobbyshowTagPack);
    public delegate void SignInResponse(int signedFlag);
    public delegate void GetSignInCalendarResponse(int signedFlag, short curYear, byte curMonth, byte curDay, LinkedList<GoodsPack> goodsPacks, short vipLevel,
        byte[] doubleDays);

    public ShowLobbyTagResponse? showLobbyTagResponse;
    public SignInResponse? signInResponse;
    public GetSignInCalendarResponse? getSignInCalendarResponse;

    public void showLobbyTag(LobbyPack lobbyshowTagPack) => showLobbyTagResponse?.Invoke(lobbyshowTagPack);

    public void showSignInResult(int signedFlag) => signInResponse?.Invoke(signedFlag);

    public void showSignInCalendar(int signedFlag, short curYear, byte curMonth, byte curDay, LinkedList<GoodsPack> goodsPacks, short vipLevel,
        byte[] doubleDays) =>
        getSignInCalendarResponse?.Invoke(signedFlag, curYear, curMonth, curDay, goodsPacks, vipLevel, doubleDays);
}
