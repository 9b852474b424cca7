using System.Globalization;

namespace Ostrel.Game;

/// <summary>Message boxes, error windows and the battle screen's operations.</summary>
public partial class UIManager
{
    private const string DefaultAvatar = "default:h_yueguangnvjisi";

    public static bool appShareEnabled;

    /// <summary>The battle screen, while it is open, shows or hides the notice of the king's control.</summary>
    public static event Action<bool> catchKingControlNotice;

    /// <summary>Ends the session and goes back to the login screen.</summary>
    public static event Action<bool, bool> loggedOut;

    public static void SetNullAvataToDefault(ref string avataName)
    {
        if (string.IsNullOrEmpty(avataName))
        {
            avataName = DefaultAvatar;
        }
    }

    public static void SetCatchKingControlNotice(bool visible) => catchKingControlNotice?.Invoke(visible);

    public static void Logout(bool forAppUpdate, bool platformLogout) => loggedOut?.Invoke(forAppUpdate, platformLogout);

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

        local = DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).LocalDateTime.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        return true;
    }
}
