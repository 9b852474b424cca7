namespace Ostrel.Engine;

/// <summary>The main thread's frame: its clocks, and the order in which everything happens in it.</summary>
public static class Frame
{
    private const double EffectStep = 0.025;

    private static readonly List<object> released = new();
    private static int mainThread = Environment.CurrentManagedThreadId;
    private static double gameTime = EffectStep;
    private static double realTime;
    private static double effectTime;

    /// <summary>
    /// Raised in this order: before the input is sampled, before the updates, behind the late ones, and at the end to draw, to
    /// put plain text boxes on top and to show the picture.
    /// </summary>
    public static event Action? Polling, Interface, Animating, Drawing, TextBoxes, Showing;

    /// <summary>Told when the program is suspended and when it goes on. Losing the window's focus is neither.</summary>
    public static event Action<bool>? Suspended;

    /// <summary>Starts at 1.</summary>
    public static int Number { get => FrameClock.Number; private set => FrameClock.Number = value; }

    /// <summary>Length of this frame in seconds, scaled.</summary>
    public static float Delta { get => FrameClock.Delta; private set => FrameClock.Delta = value; }

    /// <summary>Length of this frame in seconds, whatever the scale.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Scaled game time, above 0 from the start.</summary>
    public static float Time => (float)gameTime;

    /// <summary>The same for whoever adds or compares small parts of a second: after days a float no longer tells them apart.</summary>
    public static double ExactTime => gameTime;

    /// <summary>Seconds since the start, whatever the scale.</summary>
    public static float RealTime => (float)realTime;
    public static float Scale { get; set; } = 1;

    /// <summary>How many steps of 0.025 s fall into this frame: effects that count frames were made for 40 a second.</summary>
    public static int EffectSteps { get; private set; }

    /// <summary>Something is being read that a later frame will finish.</summary>
    public static bool Loading => Requests.Any;

    internal static bool OnMainThread => Environment.CurrentManagedThreadId == mainThread;

    static Frame() => EngineLog.IsMainThread = static () => OnMainThread;

    /// <summary>Runs one frame. The thread that does so is the main thread.</summary>
    public static void Step(float seconds)
    {
        mainThread = Environment.CurrentManagedThreadId;
        FrameTimings.Begin();
        Advance(seconds);

        Raise(Polling);
        Input.Sample();
        Raise(Interface);
        Requests.Step();
        FrameTimings.Lap();
        Updates.Start();
        Updates.Run();
        FrameTimings.Lap();
        Routines.Step(endOfFrame: false);
        FrameTimings.Lap();
        Updates.RunLate();
        FrameTimings.Lap();
        Raise(Animating);
        FrameTimings.Lap();
        DestroyReleased();
        FrameTimings.Lap();
        Raise(Drawing);
        Raise(TextBoxes);
        Raise(Showing);
        FrameTimings.End();
        Routines.Step(endOfFrame: true);
    }

    /// <summary>Stops or continues everything that must not go on while the program is suspended.</summary>
    public static void Suspend(bool suspended) => Suspended?.Invoke(suspended);

    /// <summary>Runs a component's code; a failure ends only that code.</summary>
    internal static void Guard(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }

    internal static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }

    internal static void DestroyAtEnd(object thing) => released.Add(thing);

    private static void Advance(float seconds)
    {
        Number++;
        RealDelta = seconds;
        Delta = seconds * Scale;
        gameTime += Delta;
        realTime += seconds;
        effectTime += Delta;
        EffectSteps = (int)(effectTime / EffectStep);
        effectTime -= EffectSteps * EffectStep;
    }

    private static void Raise(Action? handlers)
    {
        if (handlers == null)
        {
            return;
        }

        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            Guard(handler);
        }
    }

    private static void DestroyReleased()
    {
        // Hooks may release more on their way out.
        for (var i = 0; i < released.Count; i++)
        {
            switch (released[i])
            {
                case SceneObject thing:
                    thing.ReleaseNow();
                    break;
                case Component component:
                    component.ReleaseNow();
                    break;
            }
        }

        released.Clear();
    }
}
