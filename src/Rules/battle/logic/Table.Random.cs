namespace Ostrel;

/// <summary>
/// The only source of chance in a battle. Every client draws the same numbers for the same monsters in the same
/// order, and so does the playback of a record.
/// </summary>
public sealed partial class Table
{
    private const int RandomCount = 1024;

    /// <summary>So many table ids bring different luck.</summary>
    public const int MostLuck = RandomCount;

    /// <summary>From this version on each monster reads a run of the shared table; before, each seat had a generator.</summary>
    private const int RandomTableVersion = 11;

    /// <summary>The first entries of the random table; the rest is a fixed shuffle of the numbers left.</summary>
    private static readonly int[] randomTableStart = [263, 384, 910, 843, 838, 794, 119, 487, 884, 256, 162, 202, 243, 1014, 912, 108];

    /// <summary>A permutation of 0 to 1023. Battle records depend on it: it must never change.</summary>
    internal static readonly int[] randArr_ = createRandomTable();

    /// <summary>
    /// Draws a number for <paramref name="monsterID"/>. The other arguments only tell the draws apart in the log,
    /// and the seat chooses the generator of old versions.
    /// </summary>
    /// <param name="caller">The draw number of the call site.</param>
    public static int getRandom(int monsterID, int targetMonsterID, byte sendToPlayerPos, int caller)
    {
        if (BattleMode.logicVersion < RandomTableVersion)
        {
            return drawFromSeat(monsterID, targetMonsterID, sendToPlayerPos, caller);
        }

        var places = Battle.Current.randomPlaces;
        if (!places.TryGetValue(monsterID, out var pos))
        {
            pos = ComputeContext.battleManager.table?.iniRandPos(monsterID) ?? 0;
        }

        if (pos >= RandomCount)
        {
            pos = 0;
        }

        places[monsterID] = pos + 1;
        return randArr_[pos];
    }

    /// <summary>Every round starts the draws anew.</summary>
    internal static void resetRandom()
    {
        if (BattleMode.logicVersion >= RandomTableVersion)
        {
            Battle.Current.randomPlaces.Clear();
            return;
        }

        foreach (var random in Battle.Current.seatRandoms)
        {
            random?.init(StableIRandom.DefaultSeed);
        }

        Logger.Log("resetRandom");
    }

    private static int drawFromSeat(int monsterID, int targetMonsterID, byte sendToPlayerPos, int caller)
    {
        Logger.Assert(monsterID <= (int)KingBattle.KingPos.West || sendToPlayerPos != 0);
        var random = Battle.Current.seatRandoms[sendToPlayerPos] ??= new StableIRandom(StableIRandom.DefaultSeed);
        var drawn = random.Next();
        if (ComputeContext.HPAndSkillDebug && !isKingID(monsterID) && !isKingID(targetMonsterID))
        {
            Logger.Log($"monsterID:{monsterID} targetMonsterID:{targetMonsterID} randomInt:{drawn} sendToPlayerPos:{sendToPlayerPos} by {caller}");
        }

        return drawn;

        static bool isKingID(int id) => id is (int)KingBattle.KingPos.East or (int)KingBattle.KingPos.West;
    }

    private int iniRandPos(int monsterID)
    {
        var sum = monsterID + tableID + roundInfo.curround_ + roundInfo.step_;
        return (int)(Math.Abs(sum * 11L) % RandomCount);
    }

    private static int[] createRandomTable()
    {
        int[] table = [.. randomTableStart, .. Enumerable.Range(0, RandomCount).Except(randomTableStart)];
        var random = new StableIRandom(StableIRandom.DefaultSeed);
        for (var last = RandomCount - 1; last > randomTableStart.Length; last--)
        {
            var other = randomTableStart.Length + random.Next(last + 1 - randomTableStart.Length);
            (table[last], table[other]) = (table[other], table[last]);
        }

        return table;
    }
}
