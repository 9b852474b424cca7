namespace Ostrel.Server;

/// <summary>Who has won the most power on a day. Clients announce that a day ends ten minutes before midnight in the zone 8 hours ahead of UTC.</summary>
public sealed class PowerRise(Store store)
{
    private const int DayEnd = (8 * 3600) + (10 * 60);
    private const int ForgottenAtOnce = 20;

    public static long Day => (Clock.Seconds + DayEnd) / Clock.DaySeconds;

    public void Add(long player, int power) => store.Change(
        "INSERT INTO power_rise (day, player, rise) VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET rise = rise + $3", Day, player, power);

    public int Count() => store.Count("SELECT 1 FROM power_rise WHERE day = $1 AND rise > 0", Day);

    public int Of(long player) => (int)store.Number("SELECT rise FROM power_rise WHERE day = $1 AND player = $2", Day, player);

    /// <summary>0 for who has won nothing.</summary>
    public int PlaceOf(long player) => Of(player) is var rise and > 0
        ? store.Place("SELECT 1 FROM power_rise WHERE day = $1 AND rise > $2 UNION ALL SELECT 1 FROM power_rise WHERE day = $1 AND rise = $2 AND player < $3", Day, rise, player)
        : 0;

    public List<(long Player, int Rise)> Best(long day, long first, int count) => store.List(
        "SELECT player, rise FROM power_rise WHERE day = $1 AND rise > 0 ORDER BY rise DESC, player LIMIT $2 OFFSET $3",
        row => (row.GetInt64(0), row.GetInt32(1)), day, count, first);

    /// <summary>The first day that is over and still has its rows; 0 for none.</summary>
    public long Ended() => store.Number("SELECT min(day) FROM power_rise") is var first && first < Day ? first : 0;

    /// <summary>A few rows at a time: those of a day on which everybody has fought would keep all waiting.</summary>
    public void Forget(long day) => store.Change(
        "DELETE FROM power_rise WHERE day = $1 AND player IN (SELECT player FROM power_rise WHERE day = $1 LIMIT $2)", day, ForgottenAtOnce);
}
