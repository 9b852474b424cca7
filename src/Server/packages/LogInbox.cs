using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;

namespace Ostrel.Server;

/// <summary>Takes the log files of players who were asked for them into the folder "logs" beside the stored data. It takes nothing else.</summary>
internal sealed class LogInbox(string dataFolder)
{
    /// <summary>What a request's path begins with.</summary>
    public const string Address = "logs";

    /// <summary>Of one player, for one question.</summary>
    private const int MostFiles = 50;
    private const long MostBytes = 64 << 20;

    private static readonly TimeSpan patience = TimeSpan.FromHours(1);

    private readonly ConcurrentDictionary<string, Question> questions = [];

    private sealed class Question(string name, long player, DateTime until)
    {
        public readonly string Name = name;
        public readonly long Player = player;
        public readonly DateTime Until = until;
        public int Files;
        public long Bytes;
    }

    /// <summary>The word by which the files that come are known as answers.</summary>
    public string Expect(string question, long player)
    {
        foreach (var (old, _) in questions.Where(known => known.Value.Until < Clock.Steady))
        {
            questions.TryRemove(old, out _);
        }

        var word = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        questions[word] = new Question(question, player, Clock.Steady + patience);
        return word;
    }

    /// <summary>Where to put a file that was asked for; none for any other.</summary>
    /// <param name="query">As clients send it: its check sum, the word, the player and the file's name.</param>
    public string? PlaceFor(IReadOnlyDictionary<string, string> query, long length)
    {
        if (!questions.TryGetValue(query.GetValueOrDefault("preFix", ""), out var question) || question.Until < Clock.Steady
            || length is <= 0 or > MostBytes || Interlocked.Increment(ref question.Files) > MostFiles || Interlocked.Add(ref question.Bytes, length) > MostBytes)
        {
            return null;
        }

        return Path.Combine(dataFolder, Address, Clean(question.Name), string.Create(CultureInfo.InvariantCulture, $"{question.Player}-{question.Files}-{Clean(query.GetValueOrDefault("fileName", ""))}"));
    }

    private static string Clean(string name) => string.Concat(name.Select(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' ? letter : '.').Take(100)).TrimStart('.');
}
