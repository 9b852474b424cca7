using System.Globalization;
using System.Runtime.CompilerServices;

namespace Ostrel.Game.Tests;

/// <summary>
/// Somebody at a whole game in a process of its own, as each holds one account. He reads what stands on the screen, and presses it.
/// </summary>
internal abstract class Person
{
    internal const int Width = 960, Height = 540;

    /// <summary>What the first gold buys.</summary>
    protected const int FirstFighters = 4;

    private const float LookingSeconds = 0.6f;

    protected static UI_Controler_BattleField hud => UI_PrefabMgr.isBattle().Found();

    protected static Table table => ComputeContext.battleManager.table.Found();

    internal required Window window { get; init; }

    /// <summary>How long he waits for anything.</summary>
    protected TimeSpan patience { private get; set; } = TimeSpan.FromMinutes(10);

    /// <summary>Where the process begins: who he is, the port of the server, and a folder if his game shall find there what it kept before.</summary>
    private static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var (who, server) = (arguments[0], "127.0.0.1:" + arguments[1]);
        Device.DataFolder = arguments.ElementAtOrDefault(2) ?? Device.DataFolder;
        if (who == Racer.Name)
        {
            using var nowhere = Window.OpenHidden(Width, Height);
            return play(who, server, new Racer { window = nowhere });
        }

        using var screen = new VirtualScreen(Width, Height);
        using var window = Window.Open("Ostrel", Width, Height);
        return play(who, server, new Friend(who, new Hand(screen)) { window = window });
    }

    private static int play(string who, string server, Person person)
    {
        ComputerBattle.loadTables();
        NetComManager.Instance.useServer(server);
        var app = App.launch();
        app.logicThread_.Found().stop();
        app.logicThread_ = null;
        UIManager.launch();

        // Today's events are not what anybody has come for.
        _ = UI_Root.Instance.go;
        UI_TolvManager._instance.isDownloaded = true;
        try
        {
            person.Play();
            return 0;
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"{who}: {e}");
            person.photograph(who);
            return 1;
        }
    }

    protected abstract void Play();

    protected abstract void touch(SceneObject thing);

    /// <summary>Lets a frame pass.</summary>
    protected virtual void step() => PlayedBattle.step();

    /// <summary>What he sees, for whoever wants to know why he doesn't get on.</summary>
    protected void photograph(string name)
    {
        if (Environment.GetEnvironmentVariable("PICTURES") is { } folder)
        {
            var drew = window.Draws;
            window.Draws = true;
            PlayedBattle.step();
            File.WriteAllBytes(Path.Combine(folder, name + ".png"), PictureFiles.WritePng(window.Capture()));
            window.Draws = drew;
        }
    }

    protected void press(string word) => tap(() => buttonThatSays(word)?.Object, word);

    /// <summary>What has just come may still move, and something else may come in front of it: nobody is quicker than that.</summary>
    protected void tap(Func<SceneObject?> find, [CallerArgumentExpression(nameof(find))] string? what = null)
    {
        var seen = 0f;
        until(() => (seen = isWithinReach(find()?.Get<TouchArea>()) ? seen + Frame.Delta : 0) > LookingSeconds, what);
        touch(find().Found());
    }

    protected static bool reads(string text) => Scenes.All<Label>().Any(label => label.Text.Contains(text));

    protected static TouchArea? buttonThatSays(string word) =>
        Scenes.All<Label>().Where(label => label.Text == word).Select(static label => label.Object.GetInAncestors<TouchArea>()).FirstOrDefault(isWithinReach);

    protected void until(Func<bool> isSo, [CallerArgumentExpression(nameof(isSo))] string? what = null)
    {
        for (var end = DateTime.Now + patience; !isSo(); step())
        {
            Assert.True(DateTime.Now < end, what);
        }
    }

    /// <summary>What a touch in the middle of it meets.</summary>
    protected static TouchArea? frontOf(TouchArea area) => Touches.At(InterfaceRoot.ToPixel(area.Object.ToWorld(new Vector3(area.Area.Middle, 0))));

    private static bool isWithinReach(TouchArea? area) => area != null && frontOf(area)?.Object == area.Object;
}
