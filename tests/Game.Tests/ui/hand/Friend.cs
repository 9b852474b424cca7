/*
 * Plays one friend in a process of his own: he logs in, follows the script that his name selects,
 * and then keeps the game running until he is killed. Scripts of two friends mesh, since each
 * waits on the screen for what the other does. Single words on standard output tell
 * FriendProcess.Says how far he is.
 */
namespace Ostrel.Game.Tests;

/// <summary>One of some friends, before a display that nobody sees. He goes everywhere with the mouse.</summary>
internal sealed partial class Friend(string who, Hand hand) : Person
{
    /// <summary>
    /// The name selects the script, is typed as the nickname, and is what others search for and
    /// press.
    /// </summary>
    internal const string Host = "host", Guest = "guest", Hazel = "hazel", Rowan = "rowan", Mira = "mira";

    /// <summary>What he says to whoever waits for him.</summary>
    internal const string IsHere = "here", IsFriend = "friend", IsThrough = "through";

    private static UI_Chat_Manager chat => UI_Chat_Manager.instance.Found();

    protected override void Play()
    {
        // The scripts find buttons by their English words.
        Texts.Language = "en";
        var isNew = !Preferences.Has("login.guest");
        UI_PrefabMgr.setState(UISTATE.LOGIN, false);
        if (isNew)
        {
            comeIn();
        }
        else
        {
            comeAgain();
        }

        switch (who)
        {
            case Host:
                inviteAndFight();
                break;
            case Guest:
                followAndLose();
                break;
            case Hazel:
                talkToBoth();
                break;
            // Has to stand before the plain Rowan case, which would take both visits.
            case Rowan when isNew:
                answer();
                break;
            case Rowan:
                answerAgain();
                break;
        }

        // Hazel has said this twice within her script, so whoever waits for her end must read it a
        // third time.
        Console.WriteLine(IsThrough);

        // What he said last may still be on its way. Whoever sent for him sends him home.
        while (true)
        {
            step();
        }
    }

    protected override void touch(SceneObject thing) => hand.Tap(thing);

    private void comeIn()
    {
        press("Play");
        until(static () => UI_FirstLoginSetNick._instance != null);
        hand.Write(who);
        press("That's me");
        until(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY && UI_FirstLoginSetNick._instance == null);
        Console.WriteLine(IsHere);
    }

    /// <summary>The game knows him and lets him in at once, and the day's gift greets him.</summary>
    private void comeAgain()
    {
        until(static () => reads("Claim today's gift"));
        // Of several ways out, only the one that nothing covers is tapped.
        tap(static () => Scenes.All<UI_WayOut>().Find(static way => way.Get<TouchArea>() is var cross && frontOf(cross.Found()) == cross)?.Object);
    }

    private void askToBeFriends(string name)
    {
        openFriends();
        press("Add a friend");
        tap(static () => chat.inputFriendSearch.Object);
        hand.Write(name);
        press("Find");
        press("Add");
        press("Send");
        fold();
    }

    private void acceptFriend()
    {
        openFriends();
        press("Friend requests");
        // Takes any card, whoever asked, so requests must come in the script's order: Mira's
        // before Rowan's.
        tap(static () => Scenes.Any<ItemFriendCard>()?.Object.Child("Agree"));
        fold();
    }

    private void openFriends()
    {
        openTalkOfPlace();
        // The chat opens at a talk; going back leads to the list with Friends.
        tap(static () => chat.GoReturn);
        press("Friends");
    }

    private void openTalkOfPlace() => tap(static () => UI_Chat_Manager.instance?.GoFoldUI.Object);

    private void fold() => tap(static () => chat.Object.ChildByPath("Window/Close"));

    private void openRoom(string guest)
    {
        press("Battle");
        press("Custom room");
        press("Open a room");
        press("Invite");
        // Gives null while no row bears the guest's nickname.
        tap(() => Scenes.All<UI_ItemReady>().Find(player => player.nick.Text == guest)?.Object.Child("Invite"));
    }

    private void acceptInvitation()
    {
        press("View");
        press("Join");
    }
}
