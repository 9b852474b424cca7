namespace Ostrel.Server;

/// <summary>When and for what teams race.</summary>
public sealed record RaceRules(
    int Level, int Members, RaceRules.Area[] Areas, byte[] Hours, int Minutes, int RacesADay, int WinScore, int LossScore, RankingRules.Prize[] Prizes,
    RaceRules.Words English, RaceRules.Words Chinese)
{
    /// <summary>The hours are those of the zone 8 hours ahead of UTC.</summary>
    private const int ZoneSeconds = 8 * 3600;

    public sealed record Area(int Code, string English, string Chinese);

    public sealed record Words(string Rule, string Info);

    /// <summary>When races are open, for players to read.</summary>
    private string Opening => string.Join(" / ", Hours.Select(hour => $"{hour:00}:00–{TimeSpan.FromMinutes((hour * 60) + Minutes):hh\\:mm}"));

    public string Tell(string words) => string.Format(words, Level, Opening, WinScore, LossScore);

    /// <summary>0 while races are open.</summary>
    public int SecondsToRace()
    {
        var now = (int)((Clock.Seconds + ZoneSeconds) % Clock.DaySeconds);

        // Those that begin late in the evening go on after midnight.
        return Hours.Any(hour => Past(hour) < Minutes * 60) ? 0 : Hours.Min(hour => Clock.DaySeconds - Past(hour));

        int Past(int hour) => (now - (hour * 3600) + Clock.DaySeconds) % Clock.DaySeconds;
    }
}
