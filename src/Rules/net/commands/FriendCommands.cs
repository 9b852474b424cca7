namespace Ostrel;

// Friends and what they write to each other.

[Command(409)]
public partial record ApplyForFriend(long playerID, long toPlayerID, string message)
{
    /// <summary>1: the application has gone out, 2: there was one already.</summary>
    public partial record Answer(byte result);

    public partial record Broadcast(PlayerInfoPack player, string message, int applications);
}

/// <summary>Page 101 is the whole list.</summary>
[Command(410, Replaces = true)]
public partial record GetFriends(long playerID, int page)
{
    public partial record Answer(PagePack page, [Zipped] LinkedList<FriendInfoPack> friends, int applications);
}

[Command(411, Replaces = true)]
public partial record SearchPlayers(long playerID, string text)
{
    public partial record Answer(LinkedList<PlayerInfoPack> players);
}

[Command(412, Replaces = true)]
public partial record GetFriendApplications(long playerID, int page)
{
    public partial record Answer(PagePack page, [Zipped] LinkedList<FriendApplicationPack> applications, int mostFriends);
}

/// <summary>Operation 1 accepts, 2 refuses.</summary>
[Command(413)]
public partial record AnswerFriendApplication(long playerID, byte operation, long toPlayerID)
{
    public partial record Answer(byte operation, byte result, PagePack page, FriendInfoPack? friend);

    public partial record Broadcast(long playerID, PlayerInfoPack player, int applications);
}

[Command(414)]
public partial record DeleteFriend(long playerID, long friendID)
{
    public partial record Answer(long friendID);

    public partial record Broadcast(long friendID);
}

/// <summary>A list in the answer would count as messages that waited for the player.</summary>
[Command(415)]
public partial record SendFriendChat(long playerID, long toPlayerID, FriendChartPack? chat)
{
    public partial record Answer(PagePack page, [Zipped] LinkedList<FriendChartPack>? chats);

    public partial record Broadcast(FriendChartPack chat);
}

[Command(416)]
public partial record AcknowledgeFriendChats(long playerID, LinkedList<FriendChartPack> chats);

[Command(417)]
public partial record GetOfflineChats(long playerID, int page)
{
    public partial record Answer(PagePack page, [Zipped] LinkedList<FriendChartPack> chats);
}

[Command(418, Replaces = true)]
public partial record GetOfflineAudio(long playerID, FriendChartPack? chat)
{
    public partial record Answer(FriendChartPack chat);
}

/// <summary>The list is complete: the client forgets its talks with whoever is missing.</summary>
[Command(419, Replaces = true)]
public partial record GetFriendIDs(long playerID)
{
    public partial record Answer(LinkedList<long> friends);
}
