namespace Ostrel;

// Talk in the lobby, in rooms and in battles. A line is sent once or never.

/// <summary>Channel 3 is the guild, 4 the world, 11 the race team.</summary>
[Command(400, Retries = 0)]
public partial record SendChannelChat([Key(3)] byte channel, [Key(6)] ChartPack? chat)
{
    /// <summary>The trumpets that are left, also when none was used.</summary>
    public partial record Answer([Key(3)] GoodsPack trumpets);
}

/// <summary>A line of a channel, or a message of the server. Each send time occurs once.</summary>
[Command(-40, CommandTarget.Client)]
public partial record ChannelChat(LinkedList<MessagePack> messages, [Attached] ChartPack? chat);

[Command(401, Retries = 0)]
public partial record SendTeamChat(long playerID, TeamGroupPack? team, byte contentType, byte[]? content)
{
    public partial record Broadcast(long playerID, long teamID, byte contentType, byte[] content);
}

[Command(402, Retries = 0)]
public partial record SendShowDownChat([Key(2)] LinkedList<long> receivers, [Key(6)] ChartPack? chat)
{
    public partial record Broadcast(ChartPack chat);
}

[Command(58, CommandTarget.Table, Retries = 0)]
public partial record SendBattleChat(byte contentType, byte receivers, byte[]? content)
{
    public partial record Broadcast(long playerID, byte contentType, byte[] content, byte receivers);
}
