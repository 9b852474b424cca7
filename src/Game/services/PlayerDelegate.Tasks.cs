namespace Ostrel.Game;

/// <summary>Events of the lobby's marks, achievements, sign-in and tasks.</summary>
public partial class PlayerDelegate
{
    public delegate void ShowLobbyTagResponse(LobbyPack lobbyshowTagPack);
    public delegate void GetAchievementsResponse(LinkedList<AchievementPack> achievements);
    public delegate void CashAchievementResponse(long diamonds, AchievementPack achievement);
    public delegate void SignInResponse(int signedFlag);
    public delegate void GetSignInCalendarResponse(int signedFlag, short curYear, byte curMonth, byte curDay, LinkedList<GoodsPack> goodsPacks, short vipLevel,
        byte[] doubleDays);
    public delegate void GetDaliyTasksResponse(LinkedList<DailyQuestPack> daliyTasks, int score);
    public delegate void CashDaliyTaskResponse(LinkedList<DailyQuestPack> daliyTasks, int score, long spiritSoul, long diamond);

    public ShowLobbyTagResponse showLobbyTagResponse;
    public GetAchievementsResponse getAchievementsResponse;
    public CashAchievementResponse cashAchievementResponse;
    public SignInResponse signInResponse;
    public GetSignInCalendarResponse getSignInCalendarResponse;
    public GetDaliyTasksResponse getDaliyTasksResponse;
    public CashDaliyTaskResponse cashDaliyTaskResponse;

    public void showLobbyTag(LobbyPack lobbyshowTagPack) => showLobbyTagResponse?.Invoke(lobbyshowTagPack);

    public void showAchievements(LinkedList<AchievementPack> achievements) => getAchievementsResponse?.Invoke(achievements);

    public void showCashAchievement(long diamonds, AchievementPack achievement) => cashAchievementResponse?.Invoke(diamonds, achievement);

    public void showSignInResult(int signedFlag) => signInResponse?.Invoke(signedFlag);

    public void showSignInCalendar(int signedFlag, short curYear, byte curMonth, byte curDay, LinkedList<GoodsPack> goodsPacks, short vipLevel,
        byte[] doubleDays) =>
        getSignInCalendarResponse?.Invoke(signedFlag, curYear, curMonth, curDay, goodsPacks, vipLevel, doubleDays);

    public void showDaliyTasks(LinkedList<DailyQuestPack> daliyTasks, int score) => getDaliyTasksResponse?.Invoke(daliyTasks, score);

    public void showCashDaliyTask(LinkedList<DailyQuestPack> daliyTasks, int score, long spiritSoul, long diamond) =>
        cashDaliyTaskResponse?.Invoke(daliyTasks, score, spiritSoul, diamond);
}
