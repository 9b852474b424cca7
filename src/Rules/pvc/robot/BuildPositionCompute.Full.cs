/*
 * Searches the seat's build area, in local coordinates, for a free place for one fighter.
 * compute_i turns the fighters that stand there into a table of occupied quarters, tries special
 * cells, the ground beside a shifted fighter and cells near the lane, and leaves the rest to scan.
 * The first step that succeeds writes a world position to result and ends the search. All steps
 * share the table, so a cell that keepLaneFree reserves is closed to scan as well. referX and
 * referZ must be drawn beforehand, which prepare does.
 */
namespace Ostrel;

public partial class BuildPositionCompute
{
    /// <summary>Looks at what stands in the area and tries the places in the order that suits the fighter.</summary>
    public bool compute_i(OstrelTableIF ltable, OstrelDef.RobotPlayer p, byte preferPosition, bool indentedPos, bool xueren, bool xueshanfeihu,
        bool forHero, OstrelDef.XAndZ? preferI, OstrelDef.XAndZ result)
    {
        var referX = p.referX.re;
        var referZ = p.referZ.re;
        var occupied = ltable.newHash<long, OstrelDef.OstrelMonster?>();
        var foxZ = -1;
        OstrelDef.XAndZ? indented = null;
        for (var i = 0; i < p.monsters.count(); i++)
        {
            var fighter = p.monsters.get(i);
            var place = new OstrelDef.XAndZ();
            worldToLocal(p, referX, fighter.posX, fighter.posZ, place);
            saveOccupied(place.x, place.z, fighter, occupied);
            if (xueshanfeihu && foxZ == -1 && fighter.basic.name == "1_xueshanfeihu")
            {
                foxZ = place.z;
            }

            // The last such fighter in the list wins, whereas foxZ keeps the first one found.
            if (fighter.limit.indentedPos)
            {
                indented = place;
            }
        }

        // Rows count from the player's first row. prepare draws that row so that offset 7 still
        // fits: with 16 rows the farthest start is 22500, and 22500 + 7 * 3000 = 43500 stays below
        // 46500.
        if (xueren && tryCells((0, 4), (0, 5), (0, 6), (0, 7), (0, 3)))
        {
            return true;
        }

        // preferI holds a column and a row offset, not lengths. Except for a hero it is binding:
        // if the cell is taken, the search ends here and place answers 0.
        if (preferI != null)
        {
            if (tryCells((preferI.x, preferI.z)))
            {
                return true;
            }

            if (!forHero)
            {
                return false;
            }
        }

        // A wish of 4 skips this step; scan then treats it like 3.
        if (preferPosition != 4 && indented != null && surroundIndentedPos(ltable, p, referX, preferPosition, indented, occupied, result))
        {
            return true;
        }

        // Reserving comes before trying, or one of the five cells could take the ground that is
        // meant to stay open. The reservations remain when all five are taken.
        if (foxZ != -1 && !forHero)
        {
            keepLaneFree(referZ, foxZ, occupied);
            if (tryCells((1, 2), (1, 0), (2, 2), (2, 0), (3, 2)))
            {
                return true;
            }
        }

        return scan(ltable, p, preferPosition, indentedPos, occupied, result);

        bool tryCells(params ReadOnlySpan<(int x, int z)> cells)
        {
            foreach (var cell in cells)
            {
                // Cell (1, 2) with referZ 4500 becomes x = 4500 and z = 10500, the middle of the
                // cell.
                var x = MonsterSize * cell.x + MonsterExtend;
                var z = referZ + MonsterSize * cell.z;
                if (!checkOccupied(x, z, occupied))
                {
                    localToWorld(ltable, p, referX, x, z, result);
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>Reserves one cell a row ahead of the fox, so that it can see the lane.</summary>
    private void keepLaneFree(int referZ, int foxZ, OstrelDef.HashIF<long, OstrelDef.OstrelMonster?> occupied)
    {
        // Stops short of the fox's own row and does nothing if the fox stands in the first row or
        // before it. A row whose three cells are all taken gets no reservation.
        for (var z = referZ; z < foxZ; z += MonsterSize)
        {
            for (var x = MonsterExtend; x <= MonsterExtend + 2 * MonsterSize; x += MonsterSize)
            {
                if (!checkOccupied(x, z, occupied))
                {
                    // The null value closes the cell for checkOccupied, which asks for the key,
                    // while getOccupiedCount still sees nobody there.
                    saveOccupied(x, z, null, occupied);
                    break;
                }
            }
        }
    }

    /// <summary>Walks pairs of rows from the wished one on, the left half of the area before the right.</summary>
    private bool scan(OstrelTableIF ltable, OstrelDef.RobotPlayer p, byte preferPosition, bool indentedPos,
        OstrelDef.HashIF<long, OstrelDef.OstrelMonster?> occupied, OstrelDef.XAndZ result)
    {
        var best = new Best();
        // Leaves room for the second row of a pair. With a greatest z of 46500 the limit is 42000,
        // so the last pair starts at 40500 and its other row is 43500.
        var last = maxZ(p.ruleID) - MonsterSize - MonsterExtend;
        for (var row = zOffsets_[Math.Min((int)preferPosition, 3)]; p.referZ.re + MonsterSize * row <= last; row += 2)
        {
            var zStart = p.referZ.re + MonsterSize * row;
            foreach (var left in new[] { true, false })
            {
                if (scanHalf(left, zStart))
                {
                    return true;
                }
            }
        }

        // Without indentedPos nothing fills best, so getting here means that no cell was free.
        // With it, a place without a single strong neighbour is not good enough.
        if (best.neighbours < 1)
        {
            result.x = 0;
            result.z = 0;
            return false;
        }

        localToWorld(ltable, p, p.referX.re, best.x, best.z, result);
        return true;

        bool scanHalf(bool left, int zStart)
        {
            var columns = left ? XCountHalf1 : XCountHalf2;
            var xStart = left ? MonsterExtend : MonsterExtend + XCountHalf1 * MonsterSize;
            for (var pass = 0; pass < 2; pass++)
            {
                for (var k = 0; k < columns; k++)
                {
                    // Front fighters fill the farther row first, and half of the players begin at the inner edge.
                    var z = zStart + MonsterSize * (preferPosition == 0 ? 1 - pass : pass);
                    // At the inner edge k = 0 gives x = 13500, and the walk goes down to 1500.
                    var x = xStart + MonsterSize * (preferPosition == 0 && left && p.enterMS % 2 == 0 ? columns - 1 - k : k);
                    if (!indentedPos)
                    {
                        if (!checkOccupied(x, z, occupied))
                        {
                            localToWorld(ltable, p, p.referX.re, x, z, result);
                            return true;
                        }
                    }
                    else if (weighIndented(x, z, p.ruleID, occupied, ref best))
                    {
                        // Gives up this half only; scan goes on with the next one and keeps best.
                        return false;
                    }
                }
            }

            return false;
        }
    }
}
