namespace Ostrel.Server;

/// <summary>How often players did something, day by day. Day 0 holds what isn't of a day.</summary>
public sealed class Tallies(Store store)
{
    public const string Battle = "battle", Win = "win", Login = "login", Transform = "transform", Smelt = "smelt", Upgrade = "upgrade", SpeedUp = "speedUp", Prophecy = "prophecy",
        Kill = "kills", Plant = "plant", Fruit = "fruit", Replay = "replay", Online = "online";

    /// <summary>What activities can count.</summary>
    public static IReadOnlyList<string> ByDay { get; } =
        [Battle, Win, Login, Transform, Smelt, Upgrade, SpeedUp, Prophecy, Kill, Plant, Fruit, Replay, Guilds.ContributionTally];

    /// <summary>Enough for a year.</summary>
    private const int KeptDays = 400;

    /// <summary>A million players are through in less than two days.</summary>
    private const int ClearedAtOnce = 5;

    /// <summary>The marks that are of a day, with the first number of each day.</summary>
    private readonly Dictionary<string, Func<long, long>> dailyMarks = [];

    /// <summary>Where to go on. A server that is started anew each day would never come to the last players if it always began with the first.</summary>
    private long? lastCleared;

    /// <summary>From this day on all counts and marks are there: nothing may look back farther.</summary>
    public static long OldestDay => Clock.Day - KeptDays;

    /// <summary>Counts for today and for ever.</summary>
    public void Add(long player, string what, long amount = 1) => store.Change(
        "INSERT INTO tally (player, kind, day, count) VALUES ($1, $2, $3, $4), ($1, $2, 0, $4) ON CONFLICT DO UPDATE SET count = count + $4",
        player, what, Clock.Day, amount);

    /// <summary>What is counted only once a day.</summary>
    public void AddDay(long player, string what)
    {
        if (Today(player, what) == 0)
        {
            Add(player, what);
        }
    }

    public long Since(long player, string what, long day) =>
        store.Number("SELECT sum(count) FROM tally WHERE player = $1 AND kind = $2 AND day >= $3", player, what, Math.Max(1, day));

    public int Today(long player, string what) => (int)Read(player, what, Clock.Day);

    /// <summary>Each player's counts of the latest days, today's first. A clock that was ahead has left some of days to come.</summary>
    public Dictionary<long, long[]> Latest(IReadOnlyCollection<long> players, string what, int days)
    {
        var counts = players.ToDictionary(static player => player, _ => new long[days]);
        foreach (var (player, day, count) in store.List(
            "SELECT player, day, count FROM tally WHERE player IN (SELECT value FROM json_each($1)) AND kind = $2 AND day > $3 AND day <= $4",
            static row => (row.GetInt64(0), row.GetInt64(1), row.GetInt64(2)), Numbers.ToJson(players), what, Clock.Day - days, Clock.Day))
        {
            counts[player][Clock.Day - day] = count;
        }

        return counts;
    }

    public long Kept(long player, string what) => Read(player, what, 0);

    public void Keep(long player, string what, long value) => store.Change(
        "INSERT INTO tally (player, kind, day, count) VALUES ($1, $2, 0, $3) ON CONFLICT DO UPDATE SET count = $3", player, what, value);

    /// <summary>Something that can happen once for a number; false when it has happened.</summary>
    public bool Mark(long player, string what, long number) =>
        store.Change("INSERT OR IGNORE INTO mark (player, kind, number) VALUES ($1, $2, $3)", player, what, number) > 0;

    public bool IsMarked(long player, string what, long number) =>
        store.Number("SELECT count(*) FROM mark WHERE player = $1 AND kind = $2 AND number = $3", player, what, number) > 0;

    /// <summary>The numbers from one to another for which it has happened: one question, however many they are.</summary>
    public HashSet<long> Marks(long player, string what, long from = long.MinValue, long to = long.MaxValue) =>
        [.. store.List("SELECT number FROM mark WHERE player = $1 AND kind = $2 AND number BETWEEN $3 AND $4", row => row.GetInt64(0), player, what, from, to)];

    /// <summary>Marks whose numbers grow with the days needn't be kept for ever.</summary>
    /// <param name="what">May end in "%" for all that begin so.</param>
    /// <param name="toNumber">The first number of a day.</param>
    public void EndMarks(string what, Func<long, long> toNumber) => dailyMarks[what] = toNumber;

    /// <summary>Looks at a few players after the others, and begins anew behind the last one: all at once would keep everybody waiting.</summary>
    public void ForgetOld()
    {
        lastCleared ??= store.Number(
            "SELECT (SELECT min(id) FROM player) - 1 + abs(random() % (1 + (SELECT max(id) FROM player) - (SELECT min(id) FROM player)))");
        var players = store.List("SELECT id FROM player WHERE id > $1 ORDER BY id LIMIT $2", row => row.GetInt64(0), lastCleared, ClearedAtOnce);
        lastCleared = players.Count < ClearedAtOnce ? 0 : players[^1];
        if (players.Count == 0)
        {
            return;
        }

        store.Change("DELETE FROM tally WHERE player BETWEEN $1 AND $2 AND day > 0 AND day < $3", players[0], players[^1], OldestDay);
        foreach (var (what, toNumber) in dailyMarks)
        {
            store.Change("DELETE FROM mark WHERE player BETWEEN $1 AND $2 AND kind LIKE $3 AND number < $4", players[0], players[^1], what, toNumber(OldestDay));
        }
    }

    private long Read(long player, string what, long day) =>
        store.Number("SELECT count FROM tally WHERE player = $1 AND kind = $2 AND day = $3", player, what, day);
}
