namespace Ostrel.Game.Tests;

/// <summary>One of two friends, before a display that nobody sees. He goes everywhere with the mouse.</summary>
internal sealed class Friend(string who, Hand hand) : Person
{
    internal const string Host = "host", Guest = "guest", IsHere = "here";

    protected override void Play()
    {
        Texts.Language = "en";
        UI_PrefabMgr.setState(UISTATE.LOGIN, false);
        comeIn();
        if (who == Host)
        {
            inviteAndFight();
        }
        else
        {
            followAndLose();
        }
    }

    protected override void touch(SceneObject thing) => hand.Tap(thing);

    private void comeIn()
    {
        press("Play");
        press("That's me");
        until(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY && UI_FirstLoginSetNick._instance == null);
        Console.WriteLine(IsHere);
    }

    private void inviteAndFight()
    {
        openFriends();
        press("New friends");
        tap(static () => Scenes.Any<ItemFriendCard>()?.Object.Child("Agree"));
        closeFriends();
        press("Battle");
        press("Custom room");
        press("Open a room");
        press("Invite");
        tap(static () => Scenes.Any<UI_ItemReady>()?.Object.Child("Invite"));

        // Once the guest sits there the list makes way.
        press("Start the battle");
        until(static () => hud?.ProphesyResultReady == true && table.isBuilding());
        for (var card = 0; card < FirstFighters; card++)
        {
            hand.Drag(hud.btnCreatMonster[card].Object, new Vector2(Screen.Width * (0.4f + 0.06f * card), Screen.Height / 2));
        }

        fight("Victory!");
        press("Play again");
        until(static () => buttonThatSays("Start the battle") != null);
    }

    private void followAndLose()
    {
        openFriends();
        press("Add a friend");
        press("Add");
        press("Send");
        closeFriends();
        press("Answer");
        press("OK");
        fight("Defeat");
        press("Lobby");
        until(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY);
    }

    private void openFriends()
    {
        tap(static () => UI_Chat_Manager.instance?.GoFoldUI.Object);
        tap(static () => UI_Chat_Manager.instance.GoReturn);
        press("Friends");
    }

    private void closeFriends() => tap(static () => UI_Chat_Manager.instance.Object.ChildByPath("Window/Close"));

    /// <summary>Time flies while nothing is drawn.</summary>
    private void fight(string result)
    {
        until(static () => hud != null);
        window.Draws = false;
        until(static () => reads("Go on"));
        window.Draws = true;
        press("Go on");
        until(() => reads(result));
    }
}
