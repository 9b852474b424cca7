namespace Ostrel.Server;

/// <summary>How far the prizes of a ranking that is over have been sent. They go out one by one, also when the server ends in between.</summary>
public sealed class PrizesSent(Store store)
{
    /// <param name="period">The day or month whose prizes they are.</param>
    /// <returns>The last place that has its prize; 0 before the first.</returns>
    public int UpTo(string ranking, long period) => (int)store.Number("SELECT place FROM prizes_sent WHERE ranking = $1 AND period = $2", ranking, period);

    public void Count(string ranking, long period, int place) => store.Change(
        "INSERT INTO prizes_sent (ranking, period, place) VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET period = $2, place = $3", ranking, period, place);
}
