namespace Ostrel.Game;

// Who talks where, from the login to the logout. What friends wrote to each other outlives it: FriendChartLog.
public partial class UI_TolvManager
{
    /// <summary>Where the player is while he chats.</summary>
    public enum UI_ChatState
    {
        COMMON = 0,
        GROUP = 1,
        BATTLE = 2,
        TEAM = 3,
    }

    public readonly ChatChannel
        WorldChat = new("ChatWorldTitle", 4),
        GuildChat = new("ChatOstrelTitle", 3),
        RoomChat = new("ChatDuiWuTitle"),
        BattleChat = new("ChatBattleTitle"),
        RaceTeamChat = new("raceTeam", 11);

    /// <summary>The talk to go back to.</summary>
    public ChatChannel LastChat;

    public UI_ChatState ui_chatState;

    /// <summary>All friends; empty until the server has told them.</summary>
    public readonly List<FriendInfoPack> MyAllFriendList = [];

    /// <summary>When the messages were sent that have arrived: some come twice.</summary>
    private readonly HashSet<long> ChatSendtimeList = [];

    private ChatChannel[] chats => [WorldChat, GuildChat, RoomChat, BattleChat, RaceTeamChat];

    /// <summary>The talk with that number; none for what isn't said by players.</summary>
    public ChatChannel ChatOf(short type) => Array.Find(chats, chat => type > 0 && chat.type == type);

    /// <summary>Takes note of a message; false when it was there already.</summary>
    public bool ChatSendtimeAdd(long sendTime) => sendTime <= 0 || ChatSendtimeList.Add(sendTime);

    private void forgetChats()
    {
        Array.ForEach(chats, static chat => chat.Clear());
        LastChat = null;
        MyAllFriendList.Clear();
        ChatSendtimeList.Clear();
    }
}
