namespace Ostrel.Game;

/// <summary>What several screens ask about the player's friends.</summary>
public static class FriendAction
{
    /// <summary>In place of a page: all friends at once.</summary>
    private const int AllFriends = 101;

    public static void getFriends(this Component asker, Action<GetFriends.Answer> show) =>
        asker.Ask(new GetFriends(Lobby.Me, AllFriends), show, quietly: true);
}
