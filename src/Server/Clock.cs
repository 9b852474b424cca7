using System.Diagnostics;

namespace Ostrel.Server;

/// <summary>The time that stored data count in: UTC.</summary>
public static class Clock
{
    public const int DaySeconds = 24 * 3600;

    /// <summary>Clients are told times in milliseconds.</summary>
    public const int MillisecondsPerSecond = 1000;

    /// <summary>By as much clocks are put right all the time.</summary>
    private const int UsualCorrection = 600;

    private static readonly DateTime begin = DateTime.UtcNow;
    private static readonly long beginTicks = Stopwatch.GetTimestamp();

    /// <summary>Beyond the machine's time. Only tests can't wait.</summary>
    public static TimeSpan Ahead { get; set; }

    /// <summary>How many times as fast as people the players play. More than once only tools do.</summary>
    public static int Pace { get; set; } = 1;

    /// <summary>What somebody has set the machine's clock by, in tests.</summary>
    internal static TimeSpan Correction { get; set; }

    public static DateTime Now => DateTime.UtcNow + Ahead + Correction;

    /// <summary>
    /// Goes on evenly when somebody sets the machine's clock: for whatever only waits in memory. Two of these times tell how long something
    /// took, and nothing else.
    /// </summary>
    public static DateTime Steady => begin + Stopwatch.GetElapsedTime(beginTicks) + Ahead;

    public static long Seconds => new DateTimeOffset(Now).ToUnixTimeSeconds();

    /// <summary>
    /// The seconds until a time that was at most so far away when it was set. What is much farther away was set by a clock that has
    /// been put back since, and counts as over.
    /// </summary>
    public static int SecondsTo(long time, int longest) => time - Seconds is var left && left > 0 && left <= longest + UsualCorrection ? (int)left : 0;

    public static long Day => Seconds / DaySeconds;
}
