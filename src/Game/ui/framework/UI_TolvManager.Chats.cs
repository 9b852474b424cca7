namespace Ostrel.Game;

// The newest messages of each channel and what of them is unread, from the login to the logout. Each list of messages has one of
// times beside it.
public partial class UI_TolvManager
{
    /// <summary>Asks for all friends at once.</summary>
    public const int FriendPageToGetAll = 101;

    private const int MostMessages = 20;

    /// <summary>A line of the room that players gather in.</summary>
    public record TeamPack(PlayerInfoPack playerInfo, byte type, byte[] context);

    public record BattlePack(Player player, byte contextType, byte[] context, byte toWhomType);

    public readonly List<ChartPack> ChatAllMessageList = [];
    public readonly List<DateTime> ChatAllMessageTimeList = [];
    public readonly List<ChartPack> ChatWorldMessageList = [];
    public readonly List<DateTime> ChatWorldMessageTimeList = [];
    public readonly List<ChartPack> ChatOstrelMessageList = [];
    public readonly List<DateTime> ChatOstrelMessageTimeList = [];
    public readonly List<ChartPack> ChatTeamMessageList = [];
    public readonly List<DateTime> ChatTeamMessageTimeList = [];
    public readonly List<TeamPack> ChatGroupMessageList = [];
    public readonly List<DateTime> ChatGroupMessageTimeList = [];
    public readonly List<BattlePack> ChatBattleMessageList = [];
    public readonly List<DateTime> ChatBattleMessageTimeList = [];

    /// <summary>The chat with one friend that is open; kept whole.</summary>
    public readonly List<FriendChartPack> ChatFriendMessageList = [];
    public readonly List<DateTime> ChatFriendMessageTimeList = [];

    public LinkedList<FriendInfoPack> MyAllFriendList = [];
    public bool IsGetFriendListAll;

    /// <summary>The last message, the number of unread ones and all messages of each friend.</summary>
    public readonly OrderedDictionary<long, FriendChartPack> FriendChatDic = [];
    public readonly Dictionary<long, int> FriendUnReadCountDic = [];
    public readonly Dictionary<long, LinkedList<FriendChartPack>> FriendChartPackAllDic = [];

    /// <summary>Unread lines of "world", "ostrel", "group", "battle" and "team".</summary>
    public readonly Dictionary<string, int> ChatAllDic = [];

    public ChatState chatState;
    public TabChatOrFriend tabChatOrFriend;
    public ChatLastState chatLastState;
    public UI_ChatState ui_chatState;
    public TABTYPESELECT tabType = TABTYPESELECT.WORLD;

    /// <summary>When the messages were sent that have arrived: several listeners hear of each, and some come twice.</summary>
    private static readonly HashSet<long> ChatSendtimeList = [];

    public static bool isHaveThisChat(long sendTime) => ChatSendtimeList.Contains(sendTime);

    public static void ChatSendtimeAdd(long sendTime)
    {
        if (sendTime > 0)
        {
            ChatSendtimeList.Add(sendTime);
        }
    }

    public static void ClearChatSendtimeList() => ChatSendtimeList.Clear();

    /// <summary>One more unread line, or as many as there are now.</summary>
    public void ChatChangeDic(string name, bool isAdd, int count)
    {
        var known = ChatAllDic.TryGetValue(name, out var unread);
        ChatAllDic[name] = isAdd ? unread + 1 : known ? count : 0;
    }

    public int ChatGetValue(string name) => ChatAllDic.GetValueOrDefault(name);

    public void UpdateListOnly20()
    {
        keepNewest(ChatAllMessageList, ChatAllMessageTimeList);
        keepNewest(ChatWorldMessageList, ChatWorldMessageTimeList);
        keepNewest(ChatOstrelMessageList, ChatOstrelMessageTimeList);
        keepNewest(ChatTeamMessageList, ChatTeamMessageTimeList);
        keepNewest(ChatGroupMessageList, ChatGroupMessageTimeList);
        keepNewest(ChatBattleMessageList, ChatBattleMessageTimeList);
    }

    private void forgetChats()
    {
        foreach (var list in (ReadOnlySpan<IList>)
        [
            ChatAllMessageList, ChatAllMessageTimeList, ChatWorldMessageList, ChatWorldMessageTimeList, ChatOstrelMessageList,
            ChatOstrelMessageTimeList, ChatTeamMessageList, ChatTeamMessageTimeList, ChatGroupMessageList, ChatGroupMessageTimeList,
            ChatBattleMessageList, ChatBattleMessageTimeList, ChatFriendMessageList, ChatFriendMessageTimeList,
        ])
        {
            list.Clear();
        }

        MyAllFriendList.Clear();
        FriendChatDic.Clear();
        FriendUnReadCountDic.Clear();
        FriendChartPackAllDic.Clear();
        ChatAllDic.Clear();
        ClearChatSendtimeList();
    }

    private static void keepNewest<T>(List<T> messages, List<DateTime> times)
    {
        var tooMany = messages.Count - MostMessages;
        if (tooMany > 0)
        {
            messages.RemoveRange(0, tooMany);
            times.RemoveRange(0, Math.Min(tooMany, times.Count));
        }
    }
}
