namespace Ostrel.Pack;

/// <summary>The words that players may not write, and the parts of the names that the game proposes: a bundle of word lists.</summary>
public sealed class WordsPart : AssetPart
{
    private const string Source = "words.json";

    /// <summary>The readers split at these marks and keep what is empty, so none stands at a list's end.</summary>
    private static readonly (string entry, string file, string mark)[] lists =
    [
        ("shielded", TextFilterReader.filterName, "。"),
        ("firstNick", TextFilterReader.firstNickName, "\n"),
        ("secondNick", TextFilterReader.secondNickName, "\n"),
        ("firstNickEnglish", TextFilterReader.firstNickEnglishName, "\n"),
        ("secondNickEnglish", TextFilterReader.secondNickEnglishName, "\n"),
    ];

    public override void Run(Workshop shop)
    {
        var source = shop.Read(Source);
        var files = new List<(string, string)>();
        foreach (var (name, file, mark) in lists)
        {
            var words = source[name]?.AsArray().Select(word => (string)word!).ToArray() ?? [];
            if (words.Length == 0 || words.Any(word => word.Trim() != word || word == "" || word.Contains(mark)))
            {
                shop.Fault(Source, name, "", "must hold words without blanks around them, and none that is empty");
            }

            files.Add((file, string.Join(mark, words)));
        }

        shop.WriteBundle(TextFilterReader.bundleName, files);
    }
}
