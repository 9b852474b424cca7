namespace Ostrel.Game.Tests;

/// <summary>The game's interface without a window: opens what it is told and taps what a player could tap.</summary>
internal sealed class TestInterface : IDisposable
{
    private readonly (int, int) screen = (Screen.Width, Screen.Height);
    private readonly string language = Texts.Language;

    internal TestInterface(string shownIn = "en")
    {
        (Screen.Width, Screen.Height) = (1504, 846);
        Texts.Language = shownIn;
        UI_Root.End();

        // Nobody has signed in, and nobody has told or asked him anything.
        Session.StartAnew();
        LogicEventListener.finiListener();
        Root = UI_Root.Instance.go;
        Frame.Step(0.02f);
    }

    internal SceneObject Root { get; }

    internal static void Wait(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            Frame.Step(0.02f);
        }
    }

    /// <summary>The chat and others come when they have been read, which takes a busy machine longer.</summary>
    internal static void FinishLoading() => Patience.Until(static () =>
    {
        Frame.Step(0.02f);
        return !Frame.Loading;
    });

    /// <summary>A moment later. Fails when something else lies in front.</summary>
    internal static void Tap(SceneObject? thing)
    {
        Wait(0.05f);
        var area = thing.Found().Need<TouchArea>();
        var middle = thing.ToWorld(new Vector3(area.Area.Middle, 0));
        var hit = Touches.At(InterfaceRoot.ToPixel(middle));
        Assert.True(hit == area, $"{thing.Name} lies behind {Path(hit?.Object)}");
        area.Tap();
    }

    private static string Path(SceneObject? thing) => thing == null ? "" : $"{Path(thing.Parent)}/{thing.Name}";

    public void Dispose()
    {
        UI_Root.End();
        (Screen.Width, Screen.Height) = screen;
        Texts.Language = language;

        // A window that is still being read would come in the next test.
        FinishLoading();
    }
}
