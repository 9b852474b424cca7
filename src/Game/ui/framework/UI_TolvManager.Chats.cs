namespace Ostrel.Game;

// The names by which screens know the talks.
public partial class UI_TolvManager
{
    /// <summary>What the chat window shows.</summary>
    public enum ChatState
    {
        UNSHOW = 0,

        /// <summary>Only its icon.</summary>
        SHOWANDCLOSE = 1,
        SHOWCARD = 2,
        WORLD = 3,
        OSTREL = 4,
        GROUP = 5,
        BATTLE = 6,
        FRIEND = 7,
        FRIENDAPPLYLIST = 8,
        FRIENDADD = 9,
        TEAM = 10,
    }

    /// <summary>The talk to go back to.</summary>
    public enum ChatLastState
    {
        WORLD = 0,
        OSTREL = 1,
        GROUP = 2,
        BATTLE = 3,
        FRIEND = 4,
        TEAM = 5,
    }

    /// <summary>Whom one writes to.</summary>
    public enum TABTYPESELECT
    {
        WORLD = 1,
        OSTREL = 2,
        GROUP = 3,
        BATTLE = 4,
        FRIEND = 5,
        TEAM = 6,
    }

    /// <summary>The page of cards.</summary>
    public enum TabChatOrFriend
    {
        CHAT = 0,
        FRIEND = 1,
    }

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

    /// <summary>What was said in the talks of the world, the guild and the race team, in one list.</summary>
    public ChatChannel AllChat => talks.All;
    public ChatChannel? LastChat => talks.Of(chatLastState);
    public ChatState chatState { get => talks.State; set => talks.State = value; }
    public ChatLastState chatLastState { get => talks.Last; set => talks.Last = value; }
    public TABTYPESELECT tabType { get => talks.Tab; set => talks.Tab = value; }
    public TabChatOrFriend tabChatOrFriend { get => talks.Page; set => talks.Page = value; }
    public UI_ChatState ui_chatState { get => talks.Where; set => talks.Where = value; }
    public List<FriendInfoPack> MyAllFriendList => talks.Friends;

    public ChatChannel? ChatOf(short type) => talks.Of(type);

    public bool ChatSendtimeAdd(long sendTime) => talks.IsNew(sendTime);
}
