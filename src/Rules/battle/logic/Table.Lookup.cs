/*
 * Finds monsters by id, lists them for a seat and sums the lumber of those that wait. A monster
 * may be in the field, among the orders that commitOrders hasn't taken over yet, or in the staging
 * area. getMonster_i searches all of these and leaves the lock to its caller; getMonsterFromUI
 * wraps it in the table lock. getMonsterFromLogic reads the field without the lock and takes it
 * only to search the build orders.
 */
namespace Ostrel;

/// <summary>Finding monsters, from either thread.</summary>
public sealed partial class Table
{
    /// <summary>Higher level first, then higher gold, then higher id.</summary>
    public sealed class MonsterLvComp : IComparer<Monster>
    {
        internal static readonly MonsterLvComp Instance = new();

        /// <summary>
        /// Subtracting x from y turns the order round: level 3 against level 5 gives 2, so the
        /// level 3 monster comes later. The id breaks the last tie, because List.Sort doesn't keep
        /// equal elements in their order. Neither argument may be null.
        /// </summary>
        public int Compare(Monster? x, Monster? y)
        {
            var difference = y!.level - x!.level;
            if (difference == 0)
            {
                difference = y.basicGold - x.basicGold;
            }

            return difference != 0 ? difference : y.monsterID - x.monsterID;
        }
    }

    /// <summary>Higher gold first, then higher level, then higher id.</summary>
    public sealed class MonsterLGoldComp : IComparer<Monster>
    {
        internal static readonly MonsterLGoldComp Instance = new();

        public int Compare(Monster? x, Monster? y)
        {
            var difference = y!.basicGold - x!.basicGold;
            if (difference == 0)
            {
                difference = y.level - x.level;
            }

            return difference != 0 ? difference : y.monsterID - x.monsterID;
        }
    }

    /// <summary>Lumber that the other side's waiting wood monsters cost.</summary>
    [NoCaller("for computer players that count what waits in the yards")]
    public int enemyWoodlumbersInStagingArea => stagingLumber(enemyKingPos);

    [NoCaller("for computer players that count what waits in the yards")]
    public int ourWoodlumbersInStagingArea => stagingLumber(KingBattle.Instance.myKingPos);

    /// <summary>
    /// Handed to the enumerator in stagingLumber so that a call needs no new list. Use it only
    /// under the table lock, since two walks at the same time would share it.
    /// </summary>
    private readonly List<StableIPair<Monster>> staged = [];

    /// <summary>Lumber that a side's waiting wood monsters cost.</summary>
    public int stagingLumber(KingBattle.KingPos side)
    {
        if (woodMonstersInStagingArea_ == null)
        {
            return 0;
        }

        var lumber = 0;
        lock (_tl)
        {
            for (var waiting = woodMonstersInStagingArea_.GetSafeEnumerator(staged); waiting.MoveNext();)
            {
                var monster = waiting.Current.Value;
                if (monster.kingPos == side)
                {
                    lumber += monster.basicLumber;
                }
            }
        }

        return lumber;
    }

    /// <summary>Looks in the field, the orders and the staging area. Takes no lock.</summary>
    public Monster? getMonster_i(int monsterID)
    {
        if (monsterDic_.TryGetValue(monsterID, out var monster))
        {
            return monster;
        }

        // Wood monsters ordered since the last frame are here and reach the staging area only with
        // the next commit.
        monster = withID(newBuildMonsters_, monsterID) ?? withID(newWoodMonsters_, monsterID);
        return monster ?? woodMonstersInStagingArea_[monsterID];
    }

    /// <summary>For the logic thread.</summary>
    public Monster? getMonsterFromLogic(int monsterID)
    {
        // A miss with no build orders returns null without locking. Wood monsters that are ordered
        // or waiting aren't searched, so their ids give null here.
        if (monsterDic_.TryGetValue(monsterID, out var monster) || newBuildMonsters_.Count == 0)
        {
            return monster;
        }

        lock (_tl)
        {
            return withID(newBuildMonsters_, monsterID);
        }
    }

    /// <summary>For the view thread.</summary>
    public Monster? getMonsterFromUI(int monsterID)
    {
        lock (_tl)
        {
            return getMonster_i(monsterID);
        }
    }

    /// <summary>The living wood monsters, or fighters and heroes, of my seat or of all others; strongest first.</summary>
    public List<Monster> getPlayerMonsters(bool mine, bool woodMonster)
    {
        var found = new List<Monster>();
        lock (_tl)
        {
            var mySeat = PlayerManager.myPlayer.position;
            if (!woodMonster)
            {
                // Fighters just ordered aren't in the field yet, but their owner should already
                // see them listed.
                foreach (var monster in newBuildMonsters_)
                {
                    collect(monster, monster.isPlayerMonster);
                }
            }

            for (var field = monsterDic_.GetSafeEnumerator(); field.MoveNext();)
            {
                var monster = field.Current.Value;
                collect(monster, woodMonster ? monster.isWoodMonster : monster.isPlayerMonster);
            }

            if (woodMonster)
            {
                for (var waiting = woodMonstersInStagingArea_.GetSafeEnumerator(); waiting.MoveNext();)
                {
                    collect(waiting.Current.Value, true);
                }
            }

            void collect(Monster monster, bool asked)
            {
                // Reads as (built by my seat) == mine. With my seat 2 and mine false, a monster of
                // seat 3 gives false == false and is taken, while one of seat 2 is left out.
                if (asked && monster.builderPos == mySeat == mine && isPresent(monster))
                {
                    found.Add(monster);
                }
            }
        }

        // The list belongs to this call alone, so it can be sorted after the lock is released.
        found.Sort(MonsterLvComp.Instance);
        return found;
    }

    /// <summary>The caller holds the table lock.</summary>
    private bool isPresent(Monster monster) => !monster.isDead && !monster.destroyed && !removeMonsters_.Contains(monster);

    /// <summary>
    /// Null for no match lets getMonster_i go on to the next place.
    /// </summary>
    private static Monster? withID(List<Monster> monsters, int monsterID)
    {
        foreach (var monster in monsters)
        {
            if (monster.monsterID == monsterID)
            {
                return monster;
            }
        }

        return null;
    }
}
