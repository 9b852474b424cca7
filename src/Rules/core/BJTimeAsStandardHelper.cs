namespace Ostrel;

/// <summary>Daily times are announced in China standard time; players see them in their own.</summary>
public static class BJTimeAsStandardHelper
{
    private static readonly TimeSpan OneDay = TimeSpan.FromDays(1);
    private static readonly TimeSpan ChinaOffset = TimeSpan.FromHours(8);

    /// <summary>
    /// Turns a time of day into the local one. The day moves along when it leaves the day, and is not wrapped: callers
    /// that count weekdays from 1 to 7 treat 0 as 7 and 8 as 1.
    /// </summary>
    public static void GetTimeAsBJTime(ref TimeSpan span, ref byte day) =>
        convert(ref span, ref day, TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.Now));

    public static void GetTimeAsBJTime(ref TimeSpan span)
    {
        byte day = 1;
        GetTimeAsBJTime(ref span, ref day);
    }

    internal static void convert(ref TimeSpan span, ref byte day, TimeSpan localOffset)
    {
        span += localOffset - ChinaOffset;
        if (span < TimeSpan.Zero)
        {
            span += OneDay;
            day--;
        }
        else if (span >= OneDay)
        {
            span -= OneDay;
            day++;
        }
    }
}
