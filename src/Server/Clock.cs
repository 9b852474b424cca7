namespace Ostrel.Server;

/// <summary>The time that stored data count in: UTC.</summary>
public static class Clock
{
    public const int DaySeconds = 24 * 3600;

    /// <summary>Clients are told times in milliseconds.</summary>
    public const int MillisecondsPerSecond = 1000;

    /// <summary>Beyond the machine's time. Only tests can't wait.</summary>
    public static TimeSpan Ahead { get; set; }

    public static DateTime Now => DateTime.UtcNow + Ahead;

    public static long Seconds => new DateTimeOffset(Now).ToUnixTimeSeconds();

    public static long Day => Seconds / DaySeconds;
}
