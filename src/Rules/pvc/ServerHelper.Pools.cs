/*
 * Decides which fighters each player may be offered, in pools of one list per tier.
 * initBuildMonsters refills the pools from the free, collected and robot lists, and it must run
 * after the battle's table is set, since the mode decides how far it goes. getBuildMonsterNames
 * then picks a pool through poolOf and getNames draws one name a tier, falling back to allMonsters
 * where a tier is empty.
 */
namespace Ostrel;

public partial class ServerHelper
{
    /// <summary>
    /// Levels run from 1 to 6 and are stored at index 0 to 5.
    /// </summary>
    private const int Tiers = 6;

    /// <summary>
    /// Holds the mID of kinds taken from the free and good lists. Collected kinds are tested
    /// against it but not entered, so they can still join the good pool.
    /// </summary>
    private readonly HashSet<int> checkIDDic = [];
    private List<MonsterBasic>[] allMonsters = emptyPool();
    private List<MonsterBasic>[] myMonsters = emptyPool();
    private List<MonsterBasic>[] normalMonsters = emptyPool();
    private List<MonsterBasic>[] goodMonsters = emptyPool();
    private List<MonsterBasic>[] tutorialMonsters = emptyPool();

    /// <summary>Rebuilds the pools for a new battle.</summary>
    public void initBuildMonsters()
    {
        checkIDDic.Clear();
        allMonsters = ComputeContext.scriptDataManager.getBuildMonsters();
        var free = PlayerManager.Instance.freeEthnicIds;
        var table = ComputeContext.battleManager.table;
        // Only allMonsters is renewed on this path; the other pools keep what they held.
        if (table == null || free == null || free.Count == 0 || table.isBreakthrough)
        {
            return;
        }

        myMonsters = emptyPool();
        normalMonsters = emptyPool();
        goodMonsters = emptyPool();
        tutorialMonsters = emptyPool();
        foreach (var name in free)
        {
            // Unknown names are skipped, and a kind that is listed twice enters once.
            if (kind(name) is { } basic && checkIDDic.Add(basic.mID))
            {
                put(myMonsters, basic);
                put(normalMonsters, basic);
            }
        }

        foreach (var name in PlayerManager.Instance.collectedMonsters ?? [])
        {
            if (kind(name) is { } basic && !checkIDDic.Contains(basic.mID))
            {
                put(myMonsters, basic);
            }
        }

        // Drawn once per rebuild, so the normal robots' share of the good fighters changes between
        // battles but not within one.
        var third = draw(3);
        var goodNames = robotData.goodMonsters;
        for (var i = 0; i < goodNames.Length; i++)
        {
            if (kind(goodNames[i]) is not { } basic || !checkIDDic.Add(basic.mID))
            {
                continue;
            }

            // With third 1 the names at 0, 3, 6 qualify, with 0 those at 2, 5, 8. The position in
            // the list counts, so skipped names do not shift the others.
            if ((i + 1) % 3 == third)
            {
                put(normalMonsters, basic);
            }

            put(goodMonsters, basic);
        }

        // Not checked against checkIDDic, so these may repeat kinds from the other pools.
        foreach (var name in robotData.tutorialMonsters)
        {
            if (kind(name) is { } basic)
            {
                put(tutorialMonsters, basic);
            }
        }
    }

    /// <summary>One fighter for each tier, from the pool that the player may draw from.</summary>
    public LinkedList<string> getBuildMonsterNames(Player player, short mID, int caller) => getNames(poolOf(player, caller), mID);

    /// <summary>Draws one fighter a tier and avoids the given kind.</summary>
    public LinkedList<string> getNames(List<MonsterBasic>[] monsters, short mID)
    {
        var names = new LinkedList<string>();
        for (var tier = 0; tier < monsters.Length; tier++)
        {
            // The fallback works tier by tier. If allMonsters has nothing there either, the tier
            // is left out and the result is shorter.
            var pool = monsters[tier].Count > 0 ? monsters[tier] : allMonsters[tier];
            if (pool.Count == 0)
            {
                continue;
            }

            var i = draw(pool.Count);
            // Steps to the neighbour, wrapping at the end: in a pool of 4, index 3 becomes 0. A
            // pool of one still returns the avoided kind.
            if (pool[i].mID == mID)
            {
                i = (i + 1) % pool.Count;
            }

            names.AddLast(pool[i].name);
        }

        return names;
    }

    /// <summary>
    /// The order of the tests matters: the tutorial goes before the training modes, and both go
    /// before the question whose seat it is. The caller number is only logged.
    /// </summary>
    private List<MonsterBasic>[] poolOf(Player player, int caller)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null)
        {
            return allMonsters;
        }

        if (table.isTutorial)
        {
            Logger.Log($"getNames(tutorialMonsters, mID) caller:{caller}");
            return tutorialMonsters;
        }

        if (table.isBreakthrough)
        {
            return allMonsters;
        }

        // In a battle among computers the local seat falls through and draws by its robotLevel
        // like the rest.
        if (player.playerID == PlayerManager.myPlayer.playerID && !Battle.Current.isAmongComputers)
        {
            return myMonsters;
        }

        return player.robotLevel == OstrelDef.DifficultyLevel.Hard ? goodMonsters : normalMonsters;
    }

    private static MonsterBasic? kind(string name) => ComputeContext.scriptDataManager.getMonsterBasic(name);

    /// <summary>
    /// Fighters with a level outside 1 to 6 are left out without a message.
    /// </summary>
    private static void put(List<MonsterBasic>[] pool, MonsterBasic basic)
    {
        if (basic.level >= 1 && basic.level <= Tiers)
        {
            pool[basic.level - 1].Add(basic);
        }
    }

    private static List<MonsterBasic>[] emptyPool()
    {
        var pool = new List<MonsterBasic>[Tiers];
        for (var i = 0; i < Tiers; i++)
        {
            pool[i] = [];
        }

        return pool;
    }
}
