namespace Ostrel.Server;

/// <summary>
/// Finds names in large tables within a moment: all that begin with a text, up to a limit, and of the first rows in some order those that
/// contain it.
/// </summary>
internal static class NameSearch
{
    /// <summary>So many rows are looked at.</summary>
    public const int Most = 1000;

    /// <summary>So many of each sort are found.</summary>
    private const int MostFound = 200;

    /// <summary>The ids of what is found, as a SELECT. $1 is the text, $2 its <see cref="End"/>.</summary>
    /// <param name="order">What an index offers.</param>
    public static string Among(string table, string order) =>
        $"""
        SELECT id FROM (SELECT id FROM {table} WHERE name >= $1 AND name < $2 ORDER BY name LIMIT {MostFound})
        UNION SELECT id FROM (SELECT id FROM (SELECT id, name FROM {table} ORDER BY {order} LIMIT {Most}) WHERE instr(lower(name), lower($1)) > 0 LIMIT {MostFound})
        """;

    /// <summary>Stands behind all that begins with the text.</summary>
    public static string End(string text) => text + char.ConvertFromUtf32(0x10FFFF);
}
