using System.Diagnostics.CodeAnalysis;
using KingPos = Ostrel.KingBattle.KingPos;
using PointInView = Ostrel.AstarObjInView.PointInView;

namespace Ostrel;

/// <summary>Units in a circle, in a sector, in a band ahead, or on a build position.</summary>
public partial class AstarViewCompute
{
    private const int BuildPositionRange = 600;

    /// <summary>Shared by all searches: each empties it, so they must not nest.</summary>
    private readonly ViewResultList result_ = new();

    private static KingPos sideOf(KingPos mine, bool searchEnemy) => searchEnemy ? otherSide(mine) : mine;

    /// <summary>All units of one side within a distance, appended to the list, or put into the shared one when none is given.</summary>
    public void searchSurroundings(Monster fromMonster, int distance, bool searchEnemy, int caller, [NotNull] ref ViewResultList? result)
    {
        if (result == null)
        {
            result = result_;
            result.count = 0;
        }

        var position = fromMonster.logicPosV2;
        searchMonsterInView(fromMonster.monsterID, PointInView.convert(AstarDef.pointToGrid(position)), position,
            sideOf(fromMonster.kingPos, searchEnemy), distance, result, null, false, true);
    }

    /// <summary>
    /// A sector of the given half angle to both sides of the direction, or, when it sweeps, of the whole angle
    /// counter-clockwise from it.
    /// </summary>
    public void searchMonsterInFanShapedArea(Monster fromMonster, int distance, bool searchEnemy, V2 dir, int angle, bool sweep, int caller,
        out List<Monster> monsters)
    {
        ViewResultList? found = null;
        searchSurroundings(fromMonster, distance, searchEnemy, caller, ref found);
        monsters = [];

        var middle = AstarMath.angle(dir);
        var width = angle * AstarMath.AngleScale;
        var start = sweep ? middle : middle - width;
        if (start < 0)
        {
            start += AstarMath.Angle360;
        }

        var end = middle + width;
        if (end >= AstarMath.Angle360)
        {
            end -= AstarMath.Angle360;
        }

        var low = Math.Min(start, end);
        var high = Math.Max(start, end);
        var inner = high - low < AstarMath.Angle180 || (high - low == AstarMath.Angle180 && low <= middle && middle <= high);

        var position = fromMonster.logicPosV2;
        for (var i = 0; i < found.count; i++)
        {
            var to = AstarMath.angle(found.items[i].logicPosV2InView - position);
            if (inner ? to >= low && to <= high : to <= low || to >= high)
            {
                monsters.Add(found.items[i].m.monster);
            }
        }
    }

    public void searchFrontMonsters(Monster fromMonster, int distance, int wide, bool searchEnemy, V2 dir, int caller,
        out List<Monster> monsters)
    {
        ViewResultList? found = null;
        searchSurroundings(fromMonster, distance, searchEnemy, caller, ref found);
        monsters = [];
        var position = fromMonster.logicPosV2;
        var toXAxis = AstarMath.Angle360 - AstarMath.angle(dir);
        for (var i = 0; i < found.count; i++)
        {
            var ahead = AstarMath.rotate(found.items[i].logicPosV2InView - position, toXAxis);
            if (ahead.x >= 0 && ahead.z >= wide / -2 && ahead.z <= wide / 2)
            {
                monsters.Add(found.items[i].m.monster);
            }
        }
    }

    /// <summary>The first unit of one side that passes the filter.</summary>
    public AstarObjInView? searchOneMonsterInRange(int monsterID, int distance, bool searchEnemy, int caller, ViewSearchFilter? filter)
    {
        var from = recordOf(monsterID);
        return from == null
            ? null
            : searchMonsterInView(from.id, from.ptInView, from.logicPosV2InView, sideOf(from.m.kingPos, searchEnemy), distance, null, filter,
                true, true);
    }

    /// <summary>The unit of a seat that stands exactly on a point.</summary>
    public Monster? searchMonsterInPosition(KingPos kingPos, byte builderPos, V2 v)
    {
        playerIDFilter_.builderPos = builderPos;
        var found = searchMonsterInView(0, PointInView.convert(AstarDef.pointToGrid(v)), v, kingPos, BuildPositionRange, null,
            playerIDFilter_, true, true)?.m.monster;
        return found != null && found.logicPosV2 == v ? found : null;
    }

    private AstarObjInView? recordOf(int monsterID) =>
        objHash_.TryGetValue(monsterID, out var obj) || removedObjs_.TryGetValue(monsterID, out obj) ? obj : null;
}
