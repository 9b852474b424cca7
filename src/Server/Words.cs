namespace Ostrel.Server;

/// <summary>What players write for others to read, where it stands for long: names and slogans.</summary>
internal static class Words
{
    /// <summary>Brackets would colour a label, and clients take a star for a word that was hidden.</summary>
    private const string Refused = "[]*";

    public static string Check(string text, int least, int most)
    {
        var trimmed = text?.Trim() ?? "";
        return trimmed.Length < least || trimmed.Length > most || trimmed.Any(c => char.IsControl(c) || Refused.Contains(c))
            ? throw new Refusal(NetComponent.Ec_Exists_Bad_Word)
            : trimmed;
    }
}
