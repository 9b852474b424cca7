using System.Globalization;
using System.Runtime.CompilerServices;

namespace Ostrel.Game.Tests;

/// <summary>
/// One of two friends: a whole game in a process of its own, as each holds one account, before a display that nobody sees. He reads
/// what stands on the screen, goes there with the mouse and presses.
/// </summary>
internal sealed class Friend
{
    internal const string Host = "host", Guest = "guest", IsHere = "here";

    /// <summary>What the first gold buys.</summary>
    private const int Fighters = 4;
    private const float LookingSeconds = 0.6f;
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(10);

    private readonly Window window;
    private readonly Hand hand;

    private Friend(VirtualScreen screen, Window window) => (this.window, hand) = (window, new Hand(screen));

    private static UI_Controler_BattleField hud => UI_PrefabMgr.isBattle();

    private static Table table => ComputeContext.battleManager?.table;

    /// <summary>Where the process begins: who he is, and the port of the server.</summary>
    private static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        using var screen = new VirtualScreen(960, 540);
        using var window = Window.Open("Ostrel", 960, 540);
        ComputerBattle.loadTables();
        NetComManager.Instance.useServer("127.0.0.1:" + arguments[1]);
        ComputeContext.getInstance().begin();
        var app = App.launch();
        app.logicThread_.stop();
        app.logicThread_ = null;
        UIManager.launch();
        Texts.Language = "en";
        var friend = new Friend(screen, window);
        try
        {
            UI_PrefabMgr.setState(UISTATE.LOGIN, false);
            friend.comeIn();
            if (arguments[0] == Host)
            {
                friend.inviteAndFight();
            }
            else
            {
                friend.followAndLose();
            }

            return 0;
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"{arguments[0]}: {e}");
            if (Environment.GetEnvironmentVariable("PICTURES") is { } folder)
            {
                window.Draws = true;
                PlayedBattle.step();
                File.WriteAllBytes(Path.Combine(folder, arguments[0] + ".png"), PictureFiles.WritePng(window.Capture()));
            }

            return 1;
        }
    }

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
        for (var card = 0; card < Fighters; card++)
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

    private void press(string word) => tap(() => buttonThatSays(word)?.Object, word);

    /// <summary>What has just come may still move, and something else may come in front of it: nobody is quicker than that.</summary>
    private void tap(Func<SceneObject> find, [CallerArgumentExpression(nameof(find))] string what = null)
    {
        var seen = 0f;
        until(() => (seen = isWithinReach(find()?.Get<TouchArea>()) ? seen + Frame.Delta : 0) > LookingSeconds, what);
        hand.Tap(find());
    }

    private static bool reads(string text) => Scenes.All<Label>().Any(label => label.Text == text);

    private static TouchArea buttonThatSays(string word) =>
        Scenes.All<Label>().Where(label => label.Text == word).Select(static label => label.Object.GetInAncestors<TouchArea>()).FirstOrDefault(isWithinReach);

    private static bool isWithinReach(TouchArea area) =>
        area != null && Touches.At(InterfaceRoot.ToPixel(area.Object.ToWorld(new Vector3(area.Area.Middle, 0)))) == area;

    private static void until(Func<bool> isSo, [CallerArgumentExpression(nameof(isSo))] string what = null)
    {
        for (var end = DateTime.Now + patience; !isSo(); PlayedBattle.step())
        {
            Assert.True(DateTime.Now < end, what);
        }
    }
}
