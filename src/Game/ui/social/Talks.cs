using ChatLastState = Ostrel.Game.UI_TolvManager.ChatLastState;
using ChatState = Ostrel.Game.UI_TolvManager.ChatState;

namespace Ostrel.Game;

/// <summary>Who talks where, from the login to the logout. What friends wrote to each other outlives it: <see cref="FriendChartLog"/>.</summary>
internal sealed class Talks
{
    public readonly ChatChannel
        World = new("ChatWorldTitle", ChatState.WORLD, ChatLastState.WORLD, 4),
        Guild = new("ChatOstrelTitle", ChatState.OSTREL, ChatLastState.OSTREL, 3),
        Room = new("ChatDuiWuTitle", ChatState.GROUP, ChatLastState.GROUP),
        Battle = new("ChatBattleTitle", ChatState.BATTLE, ChatLastState.BATTLE),
        RaceTeam = new("raceTeam", ChatState.TEAM, ChatLastState.TEAM, 11);

    /// <summary>Whoever answers there speaks to the world.</summary>
    public readonly ChatChannel All = new("ChatAllTitle", ChatState.WORLD, ChatLastState.WORLD);

    /// <summary>All friends; empty until the server has told them.</summary>
    public readonly List<FriendInfoPack> Friends = [];

    /// <summary>When the messages were sent that have arrived: some come twice.</summary>
    private readonly HashSet<long> sendTimes = [];

    public ChatState State { get; set; }

    public ChatLastState Last { get; set; }

    public UI_TolvManager.TABTYPESELECT Tab { get; set; } = UI_TolvManager.TABTYPESELECT.WORLD;

    public UI_TolvManager.TabChatOrFriend Page { get; set; }

    public UI_TolvManager.UI_ChatState Where { get; set; }

    /// <summary>The talk with that number; none for what isn't said by players.</summary>
    public ChatChannel? Of(short type) => Array.Find([World, Guild, Room, Battle, RaceTeam], chat => type > 0 && chat.type == type);

    public ChatChannel? Of(ChatLastState last) => Array.Find([World, Guild, Room, Battle, RaceTeam], chat => chat.last == last);

    /// <summary>Takes note of a message; false when it was there already.</summary>
    public bool IsNew(long sendTime) => sendTime <= 0 || sendTimes.Add(sendTime);
}
