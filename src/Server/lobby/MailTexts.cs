namespace Ostrel.Server;

/// <summary>The letters that the server writes by itself. Stored are only the kind and what fills its gaps: each reader gets his own language.</summary>
internal sealed class MailTexts
{
    public const string Rise = "rise", VipDaily = "vipDaily", VipPack = "vipPack", GuildAdmitted = "guildAdmitted", GuildLeft = "guildLeft", Race = "race", BattleMissed = "battleMissed";

    /// <summary>Stands before a kind where other letters have their title, which never begins with it.</summary>
    private const char Mark = '\u0001';
    private const char Separator = '\n';

    private readonly Dictionary<string, Letter> letters = RuleFile.Read<Dictionary<string, Letter>>("mails");

    private sealed record Letter(Words English, Words Chinese);

    private sealed record Words(string Title, string Text);

    public static (string Title, string Text) Store(string kind, params ReadOnlySpan<object> gaps) => (Mark + kind, string.Join(Separator, gaps.ToArray()));

    public (string Title, string Text) Read(string title, string text, byte language)
    {
        if (!title.StartsWith(Mark) || !letters.TryGetValue(title[1..], out var letter))
        {
            return (title, text);
        }

        var words = language == ClientInfo.Chinese ? letter.Chinese : letter.English;
        var gaps = text.Split(Separator);
        string fill(string pattern) => gaps.Index().Aggregate(pattern, (filled, gap) => filled.Replace($"{{{gap.Index}}}", gap.Item));
        return (fill(words.Title), fill(words.Text));
    }
}
