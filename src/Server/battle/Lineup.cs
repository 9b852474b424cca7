namespace Ostrel.Server;

/// <summary>Which of the eight seats a battle of each size uses. Seats 1 to 4 are the west.</summary>
internal static class Lineup
{
    private static readonly Dictionary<int, (byte[] West, byte[] East)> seats = new()
    {
        [OstrelTable.OneAgainstOne] = ([1], [7]),
        [OstrelTable.TwoAgainstTwo] = ([1, 3], [5, 7]),
        [OstrelTable.FourAgainstFour] = ([1, 2, 3, 4], [5, 6, 7, 8]),
    };

    public static bool Knows(int rule) => seats.ContainsKey(rule);

    public static byte[] West(int rule) => seats[rule].West;

    public static byte[] East(int rule) => seats[rule].East;

    /// <summary>West and east in turn.</summary>
    public static byte[] Both(int rule) => [.. West(rule).Zip(East(rule), (west, east) => new[] { west, east }).SelectMany(pair => pair)];
}
