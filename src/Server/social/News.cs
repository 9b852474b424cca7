namespace Ostrel.Server;

/// <summary>What all players hear when something remarkable happens to one of them.</summary>
internal sealed class News(Sessions sessions, Players players)
{
    /// <summary>Clients have a sentence for each.</summary>
    public enum Kind : short { Fighter = 70, Hero, Card, Equipment, Vip, RedPacket = 76 }

    private long lastTime;

    /// <summary>No two lines of a server have the same time: by it clients know what they have shown.</summary>
    public long NextTime() => lastTime = Math.Max(lastTime + 1, NetNtp.currentTimeMillis());

    /// <param name="about">The id of what it is about, or a number that the sentence names.</param>
    /// <returns>The time of the news.</returns>
    public long Tell(Kind kind, long player, int about)
    {
        var time = NextTime();
        var message = new MessagePack { messagetype_ = (short)kind, message_ = [], gameid_ = TableHeader.GameID };
        var line = new ChartPack { playerid_ = player, name_ = players.Find(player).Name, objectid_ = about, sendtime_ = time };
        sessions.TellAll(new ChannelChat(new LinkedList<MessagePack>([message]), line));
        return time;
    }
}
