using System.Threading.Tasks;

namespace Ostrel.Game.Tests;

/// <summary>What friends do together, each with a game of his own before him.</summary>
public sealed class FriendsTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly List<FriendProcess> friends = [];

    public void Dispose()
    {
        friends.ForEach(static friend => friend.Dispose());
        server.Dispose();
    }

    /// <summary>From the title over an invitation into a battle, and back into the room.</summary>
    [Fact]
    [Trait("Takes", "minutes")]
    public async Task They_meet_fight_and_can_play_again()
    {
        var host = sitDown(Friend.Host);
        await host.Says(Friend.IsHere);
        var guest = sitDown(Friend.Guest);
        Assert.Equal([Friend.Lost, Friend.Won], (await all([host, guest], Friend.Won, Friend.Lost)).Order());
        await all([host, guest], Friend.IsThrough);
    }

    /// <summary>In the lobby, in a room and in a battle. One of them is cut off meanwhile, and a third one hears only what is meant for her.</summary>
    [Fact]
    [Trait("Takes", "minutes")]
    public async Task They_write_and_speak_wherever_they_are()
    {
        var hazel = sitDown(Friend.Hazel);
        await hazel.Says(Friend.IsHere);
        var mira = server.Connect(Friend.Mira);
        mira.Ask(new ChangeNameOrImage(mira.PlayerID, Friend.Mira, null));
        var hazelID = SearchPlayers.Answer.read(mira.Ask(new SearchPlayers(mira.PlayerID, Friend.Hazel))).players.First.Found().Value.playerid_;
        mira.Ask(new ApplyForFriend(mira.PlayerID, hazelID, ""));
        await hazel.Says(Friend.IsFriend);

        // Whoever is silent for long loses the line.
        mira = server.Connect(Friend.Mira);
        mira.Ask(new SendFriendChat(mira.PlayerID, hazelID, new FriendChartPack { contexttype_ = 1, context_ = "are you there" }));

        var rowan = sitDown(Friend.Rowan);
        await all([hazel, rowan], Friend.IsThrough);
        friends.Remove(rowan);
        rowan.Dispose();
        await hazel.Says(Friend.IsThrough);
        await all([hazel, sitDown(Friend.Rowan)], Friend.IsThrough);

        mira = server.Connect(Friend.Mira);
        Assert.Equal("later", Assert.Single(GetOfflineChats.Answer.read(mira.Ask(new GetOfflineChats(mira.PlayerID, 1))).chats).context_);
    }

    /// <summary>Whoever gives up would leave the others waiting.</summary>
    private static async Task<List<string>> all(FriendProcess[] friends, params string[] words)
    {
        List<string> said = [];
        await foreach (var one in Task.WhenEach(friends.Select(friend => friend.Says(words))))
        {
            said.Add(await one);
        }

        return said;
    }

    private FriendProcess sitDown(string who)
    {
        var friend = new FriendProcess(who, server.Host.Gateway.Port, Path.Combine(server.Folder, who));
        friends.Add(friend);
        return friend;
    }
}
