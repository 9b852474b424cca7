namespace Ostrel.Server;

/// <summary>The time that stored data count in: UTC.</summary>
public static class Clock
{
    public const int DaySeconds = 24 * 3600;

    /// <summary>Clients are told times in milliseconds.</summary>
    public const int MillisecondsPerSecond = 1000;

    /// <summary>By as much clocks are put right all the time.</summary>
    private const int Correction = 600;

    /// <summary>Beyond the machine's time. Only tests can't wait.</summary>
    public static TimeSpan Ahead { get; set; }

    /// <summary>How many times as fast as people the players play. More than once only tools do.</summary>
    public static int Pace { get; set; } = 1;

    public static DateTime Now => DateTime.UtcNow + Ahead;

    public static long Seconds => new DateTimeOffset(Now).ToUnixTimeSeconds();

    /// <summary>
    /// The seconds until a time that was at most so far away when it was set. What is much farther away was set by a clock that has
    /// been put back since, and counts as over.
    /// </summary>
    public static int SecondsTo(long time, int longest) => time - Seconds is var left && left > 0 && left <= longest + Correction ? (int)left : 0;

    public static long Day => Seconds / DaySeconds;
}
