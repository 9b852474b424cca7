using System.Globalization;

namespace Ostrel.Server;

/// <summary>What players write for others to read, where it stands for long: names and slogans.</summary>
internal static class Words
{
    /// <summary>Brackets would colour a label, and clients take a star for a word that was hidden.</summary>
    private static readonly char[] Refused = ['[', ']', '*'];

    /// <summary>Letters that show nothing. With them one could pass for another, or for nobody.</summary>
    private const string Blank = "\u115f\u1160\u2800\u3164\uffa0";

    public static string Check(string text, int least, int most)
    {
        var trimmed = text?.Trim() ?? "";
        if (trimmed.IndexOfAny(Refused) is var sign and >= 0)
        {
            // Clients tell which it is: without it the words seem to be at fault.
            throw new Refusal(ErrorCodes.Ec_Exists_Bad_Word, $"{trimmed[sign]}");
        }

        if (trimmed.Length < least || trimmed.Length > most)
        {
            throw new Refusal(ErrorCodes.Ec_Exists_Bad_Word, $"{least} {most}");
        }

        return trimmed.Any(IsRefused) ? throw new Refusal(ErrorCodes.Ec_Exists_Bad_Word) : trimmed;
    }

    private static bool IsRefused(char c) => char.IsControl(c) || Blank.Contains(c)
        || char.GetUnicodeCategory(c) is UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
