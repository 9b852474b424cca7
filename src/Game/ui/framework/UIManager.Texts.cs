using System.Globalization;

namespace Ostrel.Game;

// Numbers, times and versions as the player reads them.
public partial class UIManager
{
    /// <summary>Money, prices and tallies: 12,500.</summary>
    public static string amount(long value) => value.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>On a button: what it does, and what that costs; what is free has no price.</summary>
    /// <param name="coin">The picture of what is paid with.</param>
    public static string priced(string key, string coin, long price) => price == 0 ? Texts.Get(key) : $"{Texts.Get(key)} [={coin}]{amount(price)}";

    /// <summary>In the brackets of the language, to follow another text.</summary>
    public static string remark(string text) => string.Format(Texts.Get("remark"), text);

    /// <summary>The version and, where a numbered server is known, its number and the battle rules.</summary>
    public static void SetVersion(Label lbl)
    {
        var version = $"{Texts.Get("VersionTag")} {App.version}";
        var address = NetResolution.Instance.getOKGatewayInfo()?.address?.Split('.');
        lbl.Text = address is [var first, _, ..] && int.TryParse(first, out var number) && number != 0
            ? $"{version} - [{number}.{App.Instance.logicVersion}]"
            : version;
    }

    public static string getISO8601LocalDateTimeString(DateTime localDateTime) => localDateTime.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>Puts the two times of "{from-to}format" into the format, in the player's own time zone; none for any other text.</summary>
    public static string formatLocalDataTimeContext(string context)
    {
        var text = context?.Trim() ?? "";
        var end = text.IndexOf('}');
        if (!text.StartsWith('{') || end < 0 || end == text.Length - 1)
        {
            return null;
        }

        var times = text[1..end].Split('-');
        return times.Length == 2 && readTime(times[0], out var from) && readTime(times[1], out var to)
            ? text[(end + 1)..].Replace("{0}", from).Replace("{1}", to)
            : null;
    }

    /// <summary>Milliseconds since 1970.</summary>
    private static bool readTime(string text, out string local)
    {
        local = null;
        if (!long.TryParse(text, CultureInfo.InvariantCulture, out var milliseconds) || milliseconds < 0 || milliseconds > DateTimeOffset.MaxValue.ToUnixTimeMilliseconds())
        {
            return false;
        }

        local = getISO8601LocalDateTimeString(DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).LocalDateTime);
        return true;
    }
}
