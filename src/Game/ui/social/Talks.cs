namespace Ostrel.Game;

/// <summary>Who talks where, from the login to the logout. What friends wrote to each other outlives it: <see cref="FriendChartLog"/>.</summary>
internal sealed class Talks
{
    public readonly ChatChannel
        World = new("ChatWorldTitle", 4),
        Guild = new("ChatOstrelTitle", 3),
        Room = new("ChatDuiWuTitle"),
        Battle = new("ChatBattleTitle"),
        RaceTeam = new("raceTeam", 11);

    /// <summary>All friends; empty until the server has told them.</summary>
    public readonly List<FriendInfoPack> Friends = [];

    /// <summary>When the messages were sent that have arrived: some come twice.</summary>
    private readonly HashSet<long> sendTimes = [];

    /// <summary>The talk to go back to.</summary>
    public ChatChannel Last { get; set; }

    public UI_TolvManager.UI_ChatState Where { get; set; }

    /// <summary>The talk with that number; none for what isn't said by players.</summary>
    public ChatChannel Of(short type) => Array.Find([World, Guild, Room, Battle, RaceTeam], chat => type > 0 && chat.type == type);

    /// <summary>Takes note of a message; false when it was there already.</summary>
    public bool IsNew(long sendTime) => sendTime <= 0 || sendTimes.Add(sendTime);
}
