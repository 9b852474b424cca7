namespace Ostrel;

/// <summary>The one door to the view search of the current battle, for states, skills, replay and touches.</summary>
public static class AstarMonsterSearch
{
    /// <summary>Hears what a unit sees.</summary>
    public delegate void MonsterInView(AgentAndTransform target);

    private static AstarViewCompute search => AstarPathBehaviour.searchCompute_;

    /// <summary>Tells the callback of every new target that the unit sees, until stopped.</summary>
    public static void startViewSearch(int monsterID, int walkTargetMonsterID, MonsterInView callback, string desc) =>
        search.registerViewSearch(monsterID, walkTargetMonsterID, callback, desc);

    public static void stopViewSearch(int monsterID, string desc) => search.stopMonster(monsterID, desc);

    /// <summary>Answers the view's question for the units near a touched point.</summary>
    public static void mouseSelectLogic(V2 clickPos, int curSelectMonsterID, V2 monsterPos, out bool noZeroY) =>
        search.mouseSelectLogic(clickPos, curSelectMonsterID, monsterPos, out noZeroY);

    public static void searchSurroundings(Monster fromMonster, int distance, bool searchEnemy, int caller, out List<Monster> result)
    {
        AstarViewCompute.ViewResultList? found = null;
        search.searchSurroundings(fromMonster, distance, searchEnemy, caller, ref found);
        result = new List<Monster>(found.count);
        for (var i = 0; i < found.count; i++)
        {
            result.Add(found.items[i].m.monster);
        }
    }

    /// <summary>Places near a unit for new ones, in order of preference.</summary>
    public static bool searchFreeSpace(Monster fromMonster, int perferredDistance, int maxDistance, short attackRadiusOfNewMonster,
        bool front, int needCount, out LinkedList<V2> posList) =>
        search.searchFreeSpace(fromMonster, perferredDistance, maxDistance, attackRadiusOfNewMonster, front, needCount, out posList);

    /// <summary>Nobody else is summoned to where this one will stand in a moment.</summary>
    public static void keepPlace(Monster summoned) => search.keepPlace(summoned);

    /// <summary>Whether a unit stands where this one, who isn't on the field yet, will appear.</summary>
    public static bool isSomebodyAt(Monster summoned)
    {
        AstarViewCompute.ViewResultList? found = null;
        search.searchSurroundings(summoned, AstarDef.RadiusLen[summoned.basicAttackRadius], true, 0, ref found);
        search.searchSurroundings(summoned, AstarDef.RadiusLen[summoned.basicAttackRadius], false, 0, ref found);
        return found.count > 0;
    }

    public static void searchMonsterInFanShapedArea(Monster fromMonster, int distance, bool searchEnemy, V2 dir, int angle, bool sweep,
        int caller, out List<Monster> monsters) =>
        search.searchMonsterInFanShapedArea(fromMonster, distance, searchEnemy, dir, angle, sweep, caller, out monsters);

    public static void searchFrontMonsters(Monster fromMonster, int distance, int wide, bool searchEnemy, V2 dir, int caller,
        out List<Monster> monsters) =>
        search.searchFrontMonsters(fromMonster, distance, wide, searchEnemy, dir, caller, out monsters);

    public static Monster? searchOneMonsterInRange(int monsterID, int distance, bool searchEnemy, int caller, ViewSearchFilter? filter) =>
        search.searchOneMonsterInRange(monsterID, distance, searchEnemy, caller, filter)?.m.monster;

    public static Monster? searchMonsterInPosition(KingBattle.KingPos kingPos, byte builderPos, V2 v) =>
        search.searchMonsterInPosition(kingPos, builderPos, v);
}
