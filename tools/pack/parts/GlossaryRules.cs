using System.Text.RegularExpressions;

namespace Ostrel.Pack;

/// <summary>Holds the texts of players to the glossary: the words in `code` in the last column of its table are out of use.</summary>
public sealed partial class GlossaryRules : AssetPart
{
    private const string Glossary = "text/README.md";

    public override int Order => 10;

    public override bool OnlyChecks => true;

    public override void Run(Workshop shop)
    {
        var rules = shop.ReadLines(Glossary).Where(line => line.StartsWith('|')).SelectMany(rulesOf).ToArray();
        if (rules.Length == 0)
        {
            shop.Fault(Glossary, "", "", "rules out no word");
        }

        var units = shop.Shared<GameData>().All.Select(kind => kind.Name).ToHashSet();
        foreach (var file in shop.List("text", "*.json").Concat(shop.List("server", "*.json")).Concat(shop.List("server/activities", "*.json")))
        {
            var isAllText = file.StartsWith("text", StringComparison.Ordinal);
            foreach (var (key, text) in textsOf(shop.Read(file), "", isAllText).Where(entry => !units.Contains(entry.Key)))
            {
                foreach (var (word, instead) in rules.Where(rule => rule.Word.IsMatch(text)))
                {
                    shop.Fault(file, key, word.Match(text).Value, $"is out of use: {instead} ({Glossary})");
                }
            }
        }
    }

    /// <summary>Latin words count only as a whole, Chinese ones wherever they stand.</summary>
    private static IEnumerable<(Regex Word, string Instead)> rulesOf(string row)
    {
        var cells = row.Split('|', StringSplitOptions.TrimEntries);
        return Quoted().Matches(cells[^2]).Select(match => match.Groups[1].Value)
            .Select(word => (new Regex(char.IsAscii(word[0]) ? $@"\b{word}\b" : word, RegexOptions.IgnoreCase), char.IsAscii(word[0]) ? cells[1] : cells[2]));
    }

    /// <summary>In the server's files players only read what stands below the name of a language.</summary>
    private static IEnumerable<KeyValuePair<string, string>> textsOf(JsonNode? node, string key, bool isText) => node switch
    {
        JsonObject entries => entries.SelectMany(entry => textsOf(entry.Value, entry.Key, isText || entry.Key is "english" or "chinese")),
        JsonArray list => list.SelectMany(item => textsOf(item, key, isText)),
        JsonValue value when isText && value.GetValueKind() == System.Text.Json.JsonValueKind.String => [new(key, (string)value!)],
        _ => [],
    };

    [GeneratedRegex("`([^`]+)`")]
    private static partial Regex Quoted();
}
