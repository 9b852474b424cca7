namespace Ostrel.Game;

public partial class UI_TolvManager
{
    /// <summary>What the chat window shows.</summary>
    public enum ChatState
    {
        UNSHOW = 0,

        /// <summary>Only its bar.</summary>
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

    /// <summary>The channel to go back to.</summary>
    public enum ChatLastState
    {
        WORLD = 0,
        OSTREL = 1,
        GROUP = 2,
        BATTLE = 3,
        FRIEND = 4,
        TEAM = 5,
    }

    /// <summary>Where the player is while he chats.</summary>
    public enum UI_ChatState
    {
        COMMON = 0,
        GROUP = 1,
        BATTLE = 2,
        TEAM = 3,
    }

    public enum TABTYPESELECT
    {
        WORLD = 1,
        OSTREL = 2,
        GROUP = 3,
        BATTLE = 4,
        FRIEND = 5,
        TEAM = 6,
    }

    public enum TabChatOrFriend
    {
        CHAT = 0,
        FRIEND = 1,
    }
}
