/*
 * Keeps the table of occupied ground and uses it to judge places that are shifted by half a cell.
 * Every fighter enters four quarter keys, so an overlap of half a cell is noticed as well as a
 * full one. surroundIndentedPos looks for a free place around a fighter that is already shifted,
 * while weighIndented rates shifted places for a new one by the strong fighters next to them. Both
 * let getSurroundingQuarters fill the same two arrays, so the contents last only until the next
 * call.
 */
namespace Ostrel;

/// <summary>Places between other fighters, shifted by half a cell, for a fighter that serves its neighbours.</summary>
public partial class BuildPositionCompute
{
    private const int Around = 6;

    /// <summary>
    /// The zeros of a new value are the starting mark: a candidate must have a strong neighbour or
    /// at least one free one to replace it.
    /// </summary>
    private struct Best
    {
        public int x;
        public int z;
        public int neighbours;
        public int free;
    }

    /// <summary>
    /// Scratch space that is overwritten for each candidate, so one instance can serve only one
    /// search at a time.
    /// </summary>
    private readonly int[] toCheckX = new int[Around];
    private readonly int[] toCheckZ = new int[Around];
    private readonly OstrelDef.IntRe fullOccupiedCount = new();
    private readonly OstrelDef.IntRe freeCount = new();

    /// <summary>A fighter covers four quarters around its point.</summary>
    public void saveOccupied(int localX, int localZ, OstrelDef.OstrelMonster? m, OstrelDef.HashIF<long, OstrelDef.OstrelMonster?> occupiedQuarters)
    {
        // Keys match exactly, so overlaps show only between points on the same grid of 1500. A
        // fighter at (1500, 1500) takes x 750 and 2250; one at (3000, 1500) would take 2250 and
        // 3750 and collides at 2250.
        for (var quarter = 0; quarter < 4; quarter++)
        {
            occupiedQuarters.put(quarterKey(localX, localZ, quarter), m);
        }
    }

    public bool checkOccupied(int localX, int localZ, OstrelDef.HashIF<long, OstrelDef.OstrelMonster?> occupiedQuarters)
    {
        for (var quarter = 0; quarter < 4; quarter++)
        {
            if (occupiedQuarters.exists(quarterKey(localX, localZ, quarter)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>4 for one strong fighter on all quarters, 2 for a weak one, 1 for a part, 0 for nobody.</summary>
    public int getOccupiedCount(int localX, int localZ, OstrelDef.HashIF<long, OstrelDef.OstrelMonster?> occupiedQuarters)
    {
        OstrelDef.OstrelMonster? first = null;
        var same = 0;
        for (var quarter = 0; quarter < 4; quarter++)
        {
            // Reserved ground is stored with null and is passed over here like empty ground.
            if (occupiedQuarters.find(quarterKey(localX, localZ, quarter), null) is { } fighter)
            {
                first ??= fighter;
                same += fighter.monsterID == first.monsterID ? 1 : 0;
            }
        }

        // Two fighters that cover half of the place each give same = 2 and so 1, however strong
        // they are.
        return first == null ? 0 : same < 4 ? 1 : first.basic.hp > 1000 ? 4 : 2;
    }

    /// <summary>The six neighbours of a fighter that is shifted in z or in x.</summary>
    public void getSurroundingQuarters(int refX, int refZ, bool halfZ, int[] toCheckX, int[] toCheckZ)
    {
        // Offsets are in half cells, sorted from small z to great z; surroundIndentedPos relies on
        // that order. Around (4500, 3000) with halfZ the first three are (1500, 1500), (4500, 0)
        // and (7500, 1500).
        ReadOnlySpan<int> xs = halfZ ? [-2, 0, 2, -2, 0, 2] : [-1, 1, -2, 2, -1, 1];
        ReadOnlySpan<int> zs = halfZ ? [-1, -2, -1, 1, 2, 1] : [-2, -2, 0, 0, 2, 2];
        for (var i = 0; i < Around; i++)
        {
            toCheckX[i] = refX + xs[i] * MonsterExtend;
            toCheckZ[i] = refZ + zs[i] * MonsterExtend;
        }
    }

    public void checkSurrounding(int[] toCheckX, int[] toCheckZ, int ruleID, OstrelDef.HashIF<long, OstrelDef.OstrelMonster?> occupiedQuarters,
        OstrelDef.IntRe fullOccupiedCount, OstrelDef.IntRe freeCount)
    {
        fullOccupiedCount.re = 0;
        freeCount.re = 0;
        for (var i = 0; i < Around; i++)
        {
            var count = getOccupiedCount(toCheckX[i], toCheckZ[i], occupiedQuarters);
            // Weak or partly covering fighters, counts 2 and 1, add to neither number. A point
            // outside the area, such as z = 0, is not free ground either.
            if (count == 4)
            {
                fullOccupiedCount.re++;
            }
            else if (count == 0 && toCheckZ[i] > 0 && toCheckX[i] is >= 1 and <= MaxX && toCheckZ[i] <= maxZ(ruleID))
            {
                freeCount.re++;
            }
        }
    }

    public void swapXZ(int[] toCheckX, int[] toCheckZ, int i, int j)
    {
        (toCheckX[i], toCheckX[j]) = (toCheckX[j], toCheckX[i]);
        (toCheckZ[i], toCheckZ[j]) = (toCheckZ[j], toCheckZ[i]);
    }

    /// <summary>The first free place beside the fighter that stands between the rows.</summary>
    public bool surroundIndentedPos(OstrelTableIF ltable, OstrelDef.RobotPlayer p, int referX, byte preferPosition, OstrelDef.XAndZ refIndentedPos,
        OstrelDef.HashIF<long, OstrelDef.OstrelMonster?> occupiedQuarters, OstrelDef.XAndZ result)
    {
        // Column centres leave a remainder of 1500, so x = 4500 means a shift in z, and x = 6000 a
        // shift in x.
        var halfZ = refIndentedPos.x % MonsterSize == MonsterExtend;
        getSurroundingQuarters(refIndentedPos.x, refIndentedPos.z, halfZ, toCheckX, toCheckZ);
        if (preferPosition > 1)
        {
            // Whoever wants to stand back looks at the farther neighbours first.
            var step = halfZ ? 3 : 4;
            // With a shift in z the three near neighbours change places with the three far ones.
            // With a shift in x only the outer pairs do, and the two in the same row stay in the
            // middle.
            for (var i = 0; i + step < Around; i++)
            {
                swapXZ(toCheckX, toCheckZ, i, i + step);
            }
        }

        for (var i = 0; i < Around; i++)
        {
            var x = toCheckX[i];
            var z = toCheckZ[i];
            // The neighbours are computed without regard to the borders, so the limits must be
            // checked before the place is handed out.
            if (z >= MonsterExtend && z <= maxZ(p.ruleID) && x is >= MonsterExtend and <= MaxX && !checkOccupied(x, z, occupiedQuarters))
            {
                ltable.log(p.playerID, p.position, "preferPosition:" + preferPosition + " i:" + i + " local:" + x + "_" + z);
                localToWorld(ltable, p, referX, x, z, result);
                return true;
            }
        }

        return false;
    }

    /// <summary>Weighs the two shifted variants of a cell; true when the ground around is so empty that the rest of the option can be skipped.</summary>
    private bool weighIndented(int x, int z, int ruleID, OstrelDef.HashIF<long, OstrelDef.OstrelMonster?> occupied, ref Best best)
    {
        // Gathers free neighbours only from variants that did not become the best.
        var totalFreeCount = 0;
        for (var direction = 0; direction < 2; direction++)
        {
            var shiftedX = direction == 0 ? x - MonsterExtend : x;
            var shiftedZ = direction == 0 ? z : z - MonsterExtend;
            // In the first column the shift in x would give 0, which lies over the edge; the other
            // variant is still tried.
            if (shiftedX < MonsterExtend || shiftedZ < MonsterExtend || checkOccupied(shiftedX, shiftedZ, occupied))
            {
                continue;
            }

            getSurroundingQuarters(shiftedX, shiftedZ, direction == 1, toCheckX, toCheckZ);
            checkSurrounding(toCheckX, toCheckZ, ruleID, occupied, fullOccupiedCount, freeCount);
            // Strong neighbours decide and free ones only break a tie, so 2 strong and 0 free
            // beats 1 strong and 5 free. On a full tie the earlier place stays.
            if (fullOccupiedCount.re > best.neighbours || (fullOccupiedCount.re == best.neighbours && freeCount.re > best.free))
            {
                best = new Best { x = shiftedX, z = shiftedZ, neighbours = fullOccupiedCount.re, free = freeCount.re };
            }
            else
            {
                totalFreeCount += freeCount.re;
            }
        }

        // 12 is reached only if both variants could stand there, neither improved best and each
        // had all six neighbours free.
        return best.neighbours >= 1 && totalFreeCount == 2 * Around;
    }

    /// <summary>
    /// x fills the upper half of the key and z the lower. Quarters 0 and 1 lie on the greater x, 0
    /// and 2 on the greater z.
    /// </summary>
    private static long quarterKey(int x, int z, int quarter) =>
        ((long)(x + (quarter < 2 ? QuarterSize : -QuarterSize)) << 32) + (z + (quarter % 2 == 0 ? QuarterSize : -QuarterSize));
}
