namespace Ostrel.Server;

/// <summary>Short lists of numbers that are stored as one text, with commas between them.</summary>
internal static class Numbers
{
    public static LinkedList<short> Read(string text) => new(text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(short.Parse));
}
