using System.Globalization;

namespace Ostrel;

/// <summary>Times that servers write for everybody, as the player's own clock has them.</summary>
public static class LocalTimes
{
    public static string text(DateTime localDateTime) => localDateTime.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>Puts the two times of "{from-to}format" into the format, in the player's own time zone; none for any other text.</summary>
    public static string? format(string context)
    {
        var whole = context?.Trim() ?? "";
        var end = whole.IndexOf('}');
        if (!whole.StartsWith('{') || end < 0 || end == whole.Length - 1)
        {
            return null;
        }

        var times = whole[1..end].Split('-');
        return times.Length == 2 && readTime(times[0], out var from) && readTime(times[1], out var to)
            ? whole[(end + 1)..].Replace("{0}", from).Replace("{1}", to)
            : null;
    }

    /// <summary>Milliseconds since 1970.</summary>
    private static bool readTime(string written, out string? local)
    {
        local = null;
        if (!long.TryParse(written, CultureInfo.InvariantCulture, out var milliseconds) || milliseconds < 0 || milliseconds > DateTimeOffset.MaxValue.ToUnixTimeMilliseconds())
        {
            return false;
        }

        local = text(DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).LocalDateTime);
        return true;
    }
}
