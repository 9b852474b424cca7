namespace Ostrel.Server;

/// <summary>How often two players have met on opposite sides on a day.</summary>
internal sealed class Meetings(Store store)
{
    private const int ForgottenAtOnce = 100;

    /// <returns>How often they have met today, with this time.</returns>
    public long Count(long player, long other)
    {
        var who = $"{Math.Min(player, other)} {Math.Max(player, other)}";
        store.Change("INSERT INTO meeting (day, players, count) VALUES ($1, $2, 1) ON CONFLICT DO UPDATE SET count = count + 1", Clock.Day, who);
        return store.Number("SELECT count FROM meeting WHERE day = $1 AND players = $2", Clock.Day, who);
    }

    /// <summary>A few at a time, like all that is done in turn.</summary>
    public void ForgetOld() => store.Change(
        "DELETE FROM meeting WHERE (day, players) IN (SELECT day, players FROM meeting WHERE day < $1 LIMIT $2)", Clock.Day, ForgottenAtOnce);
}
