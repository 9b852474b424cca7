/*
 * Range test and neighbour searches, all measured from the monster's logic position. Each search
 * scales its range by the range unit, leaves the finding to AstarMonsterSearch and hands the list
 * to withSelf, which appends the monster on request.
 */
namespace Ostrel;

/// <summary>Who is near. Ranges are in <see cref="AstarDef.RangeUnit"/>s.</summary>
public partial class Monster
{
    public bool isInRange(Monster skillMonster, int range)
    {
        // A long, because the square outgrows an int early: a reach of 50000 gives 2,500,000,000.
        long reach = range * AstarDef.RangeUnit;
        // Squares are compared, which spares a root; a monster exactly at the reach counts as in
        // range.
        return V2.distSquare(logicPosV2, skillMonster.logicPosV2) <= reach * reach;
    }

    /// <summary>The enemies or friends around this monster, itself last if asked for.</summary>
    public List<Monster> searchSurroundings(bool searchEnemy, bool containsSelf, int searchRange, int caller)
    {
        AstarMonsterSearch.searchSurroundings(this, searchRange * AstarDef.RangeUnit, searchEnemy, caller, out var found);
        return withSelf(found, containsSelf);
    }

    /// <summary>Those in the sector of <paramref name="angle"/> degrees towards the target.</summary>
    [NoCaller("for skills that hit what stands before a unit")]
    public List<Monster> searchFanShapedArea(Monster targetMonster, bool searchEnemy, bool containsSelf, int searchRange, int angle, int caller) =>
        searchSector(targetMonster, searchEnemy, containsSelf, searchRange, angle, true, caller);

    /// <summary>
    /// Differs from searchFanShapedArea only in passing false for sweep.
    /// </summary>
    public List<Monster> searchFanShapedArea2Ruler(Monster targetMonster, bool searchEnemy, bool containsSelf, int searchRange, int angle, int caller) =>
        searchSector(targetMonster, searchEnemy, containsSelf, searchRange, angle, false, caller);

    private List<Monster> searchSector(Monster targetMonster, bool searchEnemy, bool containsSelf, int searchRange, int angle, bool sweep, int caller)
    {
        // Runs from this monster to the target; swapped operands would turn the sector backwards.
        var direction = targetMonster.logicPosV2 - logicPosV2;
        AstarMonsterSearch.searchMonsterInFanShapedArea(this, searchRange * AstarDef.RangeUnit, searchEnemy, direction, angle, sweep, caller, out var found);
        return withSelf(found, containsSelf);
    }

    /// <summary>
    /// A null list becomes a new one only if the monster joins it; otherwise the caller gets the
    /// null.
    /// </summary>
    private List<Monster> withSelf(List<Monster> found, bool containsSelf)
    {
        if (containsSelf)
        {
            found ??= [];
            found.Add(this);
        }

        return found;
    }
}
