namespace Ostrel.Server;

/// <summary>The time that stored data count in: UTC.</summary>
internal static class Clock
{
    public static DateTime Now => DateTime.UtcNow;

    public static long Seconds => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public static long Day => Seconds / (24 * 3600);
}
