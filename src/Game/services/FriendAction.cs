namespace Ostrel.Game;

/// <summary>
/// Requests of friends and of what they write. They go out whatever is being played. Answers come as events of
/// <see cref="FriendDelegate"/>.
/// </summary>
public partial class FriendAction
{
    private static FriendAction? ins_;

    public static FriendAction Instance => ins_ ??= new FriendAction();

    private static RequestListener? listener => CommandLayer.Instance.getNetRequestListener();

    private static long playerID => PlayerManager.myPlayer?.playerID ?? 0;

    public void applyFriend(long friendID, string message) => listener?.applyFirend(playerID, friendID, message);

    public void getFriends(int page) => listener?.getFriends(playerID, page);

    public void searchUnFriend(string key) => listener?.searchUnFriend(playerID, key);

    public void getFriendApplications(int page) => listener?.getFriendApplications(playerID, page);

    /// <summary>1 accepts, 2 refuses.</summary>
    public void agreeFriend(byte opType, long friendID) => listener?.agreeFriend(playerID, opType, friendID);

    public void deleteFriend(long friendID) => listener?.deleteFriend(playerID, friendID);

    public void friendChat(long friendID, FriendChartPack chat) => listener?.friendChat(playerID, friendID, chat);

    public void ackFriendChat(LinkedList<FriendChartPack> chats) => listener?.ackFriendChats(playerID, chats);

    public void offlineChats(int page) => listener?.offlineChats(playerID, page);

    public void offlineAudio(FriendChartPack chat) => listener?.offlineAudio(playerID, chat);

    public void friendPlayerIDList() => listener?.friendPlayerIDList(playerID);
}
