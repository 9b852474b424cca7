/*
 * Plays one long story against a running server: a request for friendship, its acceptance,
 * messages in both directions and their marks as unread. The game is worked through its chat
 * window, while bob is a bare connection that sends requests and reads answers. Each step needs
 * the one before, and what has to travel through the server is waited for, not expected at once.
 */
namespace Ostrel.Game.Tests;

/// <summary>From strangers to friends who write and speak: the whole game on one side, another player on the other.</summary>
public sealed class TalkAtServerTests : IDisposable
{
    private static readonly byte[] spoken = [1, 2, 3];

    private readonly GameAtServer game = new();

    /// <summary>
    /// Asked anew at each use, so it follows whoever is logged in.
    /// </summary>
    private static long me => PlayerManager.myPlayer.playerID;

    private static SceneObject window => UI_PrefabMgr.getWnd(WND.MICROPHONE).Child("Window").Found();

    public void Dispose() => game.Dispose();

    [Fact]
    [Trait("Takes", "minutes")]
    public void Strangers_become_friends_and_nothing_they_say_is_lost()
    {
        var bob = game.Server.Connect("bob");
        bob.Ask(new ApplyForFriend(bob.PlayerID, me, "play?"));
        UI_Chat_Manager.instance.Found().ShowChatUIByCurUIState();
        UI_Chat_Manager.instance.ReturnFirstUI();
        UI_Chat_Manager.instance.Out_OnTabClick(1);
        tap("First/Cards/1/Face");
        GameAtServer.Wait(static () => window.ChildByPath("Requests/List").Found().GetInTree<ItemFriendCard>() != null);
        window.ChildByPath("Requests/List").Found().GetInTree<ItemFriendCard>().Found().agree.Tap();
        GameAtServer.Wait(() => UI_Chat_Manager.isMyFriend(bob.PlayerID));

        // Written while nobody looks, and spoken: both wait at the card until the talk opens.
        say(bob, 1, "hello [ff0000]", null);
        say(bob, 2, "", spoken);
        // Both messages must have come before the voice is looked up, as it is the second entry of
        // the talk.
        GameAtServer.Wait(() => FriendChartLog.queryUnreadMsgCount().GetValueOrDefault(bob.PlayerID) == 2);
        Assert.Equal(spoken, FriendChartLog.queryVoiceContent(FriendChartLog.queryFriendChart(bob.PlayerID)[1]));
        tap("Return");
        tap("First/Cards/2/Face");
        // Opening the talk is what clears the count; nothing else is called for it.
        Assert.Empty(FriendChartLog.queryUnreadMsgCount());

        window.Part<InputField>("Talk/Friend/Field").Text = "hello yourself";
        tap("Talk/Friend/Send");
        // Asks until the message has reached the server. Asking doesn't use it up, as the next
        // line fetches the same one again.
        GameAtServer.Wait(() => GetOfflineChats.Answer.read(bob.Ask(new GetOfflineChats(bob.PlayerID, 1))).chats is { Count: 1 });
        var heard = GetOfflineChats.Answer.read(bob.Ask(new GetOfflineChats(bob.PlayerID, 1))).chats.First.Found().Value;
        Assert.Equal((me, "hello yourself"), (heard.playerid_, heard.context_));
        // Two lines from bob and the player's own reply.
        Assert.Equal(3, window.ChildByPath("Talk/Lines").Found().GetAllInTree<ItemChatControll>().Count);
    }

    /// <summary>
    /// In what is sent, playerid_ names the receiver; in what bob fetched above it names the
    /// sender.
    /// </summary>
    private static void say(Peer speaker, byte type, string words, byte[]? voice) => speaker.Ask(
        new SendFriendChat(speaker.PlayerID, me, new FriendChartPack { playerid_ = me, contexttype_ = type, context_ = words, audio_ = voice ?? [] }));

    /// <summary>The day's gift may open in front of the talk at any moment.</summary>
    private static void tap(string path)
    {
        window.Part<TouchArea>(path).Tap();
        // Lets the window change before the next path is looked up in it.
        TestInterface.Wait(0.1f);
    }
}
