using System.Globalization;
using System.Text;

namespace Ostrel.Server;

/// <summary>Names that would pass for somebody else's: "server/names.json".</summary>
public sealed record NameRules(string[] Words, string[] Parts)
{
    private const string Guest = "Guest", ChineseGuest = "游客";

    /// <summary>What a player is called until he chooses a name.</summary>
    public static string GuestName(long player, byte language) => $"{(language == ClientInfo.Chinese ? ChineseGuest : Guest)}{player}";

    /// <summary>Whether a list of names means a player, as the store tells them apart: for it only A to Z have capitals, so "Jörg" and "JÖRG" are two.</summary>
    public static bool IsAmong(string[] names, string player) => names.Any(name => name?.Length == player.Length
        && name.Zip(player).All(static pair => pair.First == pair.Second || (char.IsAsciiLetter(pair.First) && (pair.First ^ pair.Second) == 'a' - 'A')));

    public bool Allows(string name, long player)
    {
        var plain = name.Normalize(NormalizationForm.FormKC).ToLowerInvariant();
        var words = string.Concat(plain.Select(c => char.IsLetter(c) ? c : char.IsDigit(c) ? '0' : ' ')).Replace("0", "").Split(' ');
        return !words.Any(Words.Contains) && !Parts.Any(plain.Contains) && !IsOfAnotherGuest(name, player);
    }

    /// <summary>The next newcomer's name would be taken, too.</summary>
    private static bool IsOfAnotherGuest(string name, long player) => new[] { Guest, ChineseGuest }.Any(guest =>
        name.StartsWith(guest, StringComparison.OrdinalIgnoreCase) && name[guest.Length..] is { Length: > 0 } number &&
        number.All(char.IsDigit) && number != player.ToString(CultureInfo.InvariantCulture));
}
