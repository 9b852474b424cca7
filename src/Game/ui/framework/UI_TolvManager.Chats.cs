namespace Ostrel.Game;

// The names by which screens know the talks.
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

    private static Talks talks => Session.Current.Part<Talks>();

    public ChatChannel WorldChat => talks.World;
    public ChatChannel GuildChat => talks.Guild;
    public ChatChannel RoomChat => talks.Room;
    public ChatChannel BattleChat => talks.Battle;
    public ChatChannel RaceTeamChat => talks.RaceTeam;
    public ChatChannel LastChat { get => talks.Last; set => talks.Last = value; }
    public UI_ChatState ui_chatState { get => talks.Where; set => talks.Where = value; }
    public List<FriendInfoPack> MyAllFriendList => talks.Friends;

    public ChatChannel ChatOf(short type) => talks.Of(type);

    public bool ChatSendtimeAdd(long sendTime) => talks.IsNew(sendTime);
}
