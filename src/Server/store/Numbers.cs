namespace Ostrel.Server;

/// <summary>Lists of numbers as one text, with commas between them.</summary>
internal static class Numbers
{
    /// <summary>For "IN (SELECT value FROM json_each($1))", which takes any number of them in one question.</summary>
    public static string ToJson(IEnumerable<long> numbers) => $"[{string.Join(',', numbers)}]";

    public static LinkedList<short> Read(string text) => new(text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(short.Parse));
}
