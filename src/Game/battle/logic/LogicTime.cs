namespace Ostrel.Game;

/// <summary>The clock of the battle logic: the logic frames completed since the process started.</summary>
public static class LogicTime
{
    private static int frameCount_;

    public static int frameCount => Volatile.Read(ref frameCount_);

    /// <summary>Only the logic thread advances the clock.</summary>
    public static void incFrameCount() => Volatile.Write(ref frameCount_, frameCount_ + 1);

    /// <summary>For a battle that has to repeat an earlier one to the frame.</summary>
    internal static void reset(int frame = 0) => Volatile.Write(ref frameCount_, frame);
}
