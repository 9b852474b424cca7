namespace Ostrel;

/// <summary>The clock of the battle logic: the logic frames of the current battle.</summary>
public static class LogicTime
{
    public static int frameCount => Volatile.Read(ref Battle.Current.frame);

    /// <summary>Only the logic thread advances the clock.</summary>
    public static void incFrameCount() => set(frameCount + 1);

    internal static void set(int frame) => Volatile.Write(ref Battle.Current.frame, frame);
}
