namespace Ostrel.Game;

/// <summary>The races that there are.</summary>
public static class RaceInfo
{
    private const int Races = 14;

    private static readonly List<int> raceList = [.. Enumerable.Range(1, Races)];

    public static List<int> GetRace() => raceList;
}
