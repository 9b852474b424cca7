/*
 * Measures packing and unpacking of two large battle records. The four benchmarks differ only in
 * the record and the flag that they hand to RecordBenchmark, false for packing and true for
 * unpacking. Battle builds the records from running numbers without any chance, so their content
 * is the same in each run; Table fills its seats through Seat, and Seat and Synchronisation both
 * take their monsters from Unit.
 */
using Ostrel.Bench.Plain;

namespace Ostrel.Bench;

public sealed class WireTablePackBenchmark() : RecordBenchmark<QVRNTablePack, QVRNTable>(Battle.Table(), false);

public sealed class WireTableUnpackBenchmark() : RecordBenchmark<QVRNTablePack, QVRNTable>(Battle.Table(), true);

public sealed class WireSyncPackBenchmark() : RecordBenchmark<MonsterSyncResPack, MonsterSyncRes>(Battle.Synchronisation(), false);

public sealed class WireSyncUnpackBenchmark() : RecordBenchmark<MonsterSyncResPack, MonsterSyncRes>(Battle.Synchronisation(), true);

/// <summary>The two large records of a battle, filled as in its middle.</summary>
internal static class Battle
{
    private static readonly string[] Kinds = ["SwordMan", "BowWoman", "Grunt", "FrostMage", "OldTurtle"];

    /// <summary>A table with all nine seats taken.</summary>
    public static QVRNTablePack Table() => new()
    {
        players_ = List(9, Seat),
        eking_ = King(),
        wking_ = King(),
        randoms_ = List(100, i => (short)i),
        teamgroup_ = new TeamGroupPack
        {
            playerinfolist_ = List(9, i => new PlayerInfoPack { name_ = "Player " + i, goodatmst_ = new([1, 2, 3]) }),
        },
    };

    /// <summary>What changed on a board with 500 units.</summary>
    public static MonsterSyncResPack Synchronisation() => new()
    {
        removedmonsters_ = List(20, i => i),
        newplayermonsters_ = List(500, Unit),
        kingsynck_ = new KingSyncPack(),
        syncinfolist_ = List(9, i => new SyncPack { playerid_ = i }),
    };

    /// <summary>
    /// Nine seats get the player ids 1000000 to 1000008. Their monsters are numbered 0 to 19 in
    /// each seat, so those ids repeat between seats, and existedmonsterid_ lists the same numbers
    /// as the keys of playermonsters_.
    /// </summary>
    private static QVRNPlayerPack Seat(int seat) => new()
    {
        playerid_ = 1000000 + seat,
        name_ = "Player " + seat,
        _nodeid = "c12345678",
        _gateways = new(["G00001"]),
        gold_ = 450,
        canbuildmonstersnames_ = new(Kinds),
        _collectedmonsters = List(40, i => new MonsterCollectPack { mstname_ = Kinds[i % Kinds.Length], mstlv_ = 3 }),
        playermonsters_ = new(Enumerable.Range(0, 20).ToDictionary(i => i, Unit)),
        existedmonsterid_ = List(20, i => i),
    };

    private static KingPack King() => new()
    {
        round_ = new RoundInfoPack { curround_ = 12 },
        skillnames_ = new(Kinds),
        skillstartrounds_ = new([1, 5, 10, 15, 20]),
    };

    /// <summary>
    /// The number decides everything: unit 7 is a Grunt of level 7 at 539 and -6937 without
    /// equipment, unit 50 a SwordMan of level 5 with it. Of 500 units ten carry equipment.
    /// </summary>
    private static PlayerMonsterPack Unit(int i) => new()
    {
        id_ = i,
        name_ = Kinds[i % Kinds.Length],
        xpoint_ = i * 77,
        zpoint_ = i * -991,
        level_ = (byte)(i % 9),
        equipment_ = i % 50 == 0 ? new HeroEquipmentPack { heroname_ = "Hero" } : null,
    };

    /// <summary>
    /// Calls make at once with 0 to count - 1, in that order.
    /// </summary>
    private static LinkedList<T> List<T>(int count, Func<int, T> make) => new(Enumerable.Range(0, count).Select(make));
}
