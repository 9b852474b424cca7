using System.Globalization;

namespace Ostrel.Game;

// Numbers, times and versions as the player reads them.
public partial class UIManager
{
    /// <summary>Money, prices and tallies: 12,500.</summary>
    public static string amount(long value) => value.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>On a button: what it does, and what that costs; what is free has no price.</summary>
    /// <param name="coin">The picture of what is paid with.</param>
    public static string priced(string key, string coin, long price) => price == 0 ? Texts.Get(key) : $"{Texts.Get(key)} [={coin}] {amount(price)}";

    /// <summary>In the brackets of the language, to follow another text.</summary>
    public static string remark(string text) => string.Format(Texts.Get("remark"), text);

    /// <summary>The version and, where a numbered server is known, its number and the battle rules.</summary>
    public static void SetVersion(Label lbl)
    {
        var version = $"{Texts.Get("VersionTag")} {App.version}";
        var address = NetResolution.Instance.getOKGatewayInfo()?.address.Split('.');
        lbl.Text = address is [var first, _, ..] && int.TryParse(first, out var number) && number != 0
            ? $"{version} - [{number}.{App.Instance.logicVersion}]"
            : version;
    }

    public static string getISO8601LocalDateTimeString(DateTime localDateTime) => LocalTimes.text(localDateTime);

    public static string? formatLocalDataTimeContext(string context) => LocalTimes.format(context);
}
