namespace Ostrel;

/// <summary>The main thread's frame, for whoever only wants to know when something was last done. It stands still without an engine.</summary>
public static class FrameClock
{
    /// <summary>Starts at 1.</summary>
    public static int Number { get; internal set; } = 1;

    /// <summary>Length of this frame in seconds, scaled.</summary>
    public static float Delta { get; internal set; }
}
