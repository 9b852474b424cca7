namespace Ostrel.Crowd;

/// <summary>Who fights in which kind of battle.</summary>
internal static class Roster
{
    private static readonly (int Rule, int Seats)[] kinds = [(OstrelTable.OneAgainstOne, 2), (OstrelTable.TwoAgainstTwo, 4), (OstrelTable.FourAgainstFour, 8)];

    /// <summary>All who are needed for so many battles.</summary>
    public static int Fighters(int battles) => Enumerable.Range(0, battles).Sum(battle => kinds[battle % kinds.Length].Seats);

    /// <summary>The rules by which the players of so many battles fight, one for each.</summary>
    public static IEnumerable<int> Rules(int battles) =>
        Enumerable.Range(0, battles).Select(battle => kinds[battle % kinds.Length]).SelectMany(kind => Enumerable.Repeat(kind.Rule, kind.Seats));
}
