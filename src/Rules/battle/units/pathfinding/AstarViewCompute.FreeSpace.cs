/*
 * Grades the cells around a summoner and hands out the best ones. searchFreeSpace first has
 * noteOccupied map the cells near units, then runs searchFreeSpace_i over the preferred half and,
 * if places are still missing, over the other half. Each pass packs a place's merits into one
 * sortable key, and choose takes places from the sorted options into the common result list. The
 * expected list outlives the calls, so places given to units not yet in view stay taken. The
 * search uses the shared view result and must not run while a caller still reads that.
 */
using System.Text;

namespace Ostrel;

/// <summary>Finds places for summoned units: free ones before crowded ones, near the preferred distance, close to the summoner's line of sight.</summary>
public partial class AstarViewCompute
{
    /// <summary>
    /// A step aside has 8 bits in the key, between AsideShift and RingShift, so 255 is the largest
    /// that does not spill into the ring.
    /// </summary>
    private const int MaxGrids = 255;
    private const short Occupied = short.MaxValue;

    // A place's key: the lower, the better. From the top: how crowded, which ring, how far aside, how far off the distance.
    private const int AsideShift = 30;
    /// <summary>
    /// The parts must not overlap: the distance stays below 2^30, and ring and aside have 8 bits
    /// each. So ring 0 at 255 steps aside still ranks before ring 1 straight ahead.
    /// </summary>
    private const int RingShift = 38;
    private const int WeightShift = 46;

    private const int NoSummonPlaneVersion = 10;

    private struct SearchPara
    {
        public Monster fromMonster;
        public int perferredDistance;
        public int maxDistance;
        public short attackRadiusOfNewMonster;
        public int needCount;
        public int cosA;
        public int sinA;
        public int maxGrids;

        /// <summary>By cell: how near, in cells, the closest unit's centre is.</summary>
        public Dictionary<int, short> occupiedIndexs;
    }

    /// <summary>The places of one kind, best first; those to the left of the summoner apart from those to the right.</summary>
    private class PlaceOptions
    {
        public readonly SortedDictionary<long, V2> left = [];
        public readonly SortedDictionary<long, V2> right = [];

        /// <summary>
        /// Left and right need separate lists because the key holds only the size of the step
        /// aside: -4 and 4 in the same column could have equal keys, and one would overwrite the
        /// other.
        /// </summary>
        public void add(long key, V2 place, bool toLeft) => (toLeft ? left : right)[key] = place;
    }

    /// <summary>Summoned units that have a place and don't stand there yet.</summary>
    private readonly List<Monster> expected = [];

    /// <summary>
    /// Call it once the summoned unit has its position, which later searches read. The entry stays
    /// until a search finds the unit dead, destroyed or on record in the view.
    /// </summary>
    public void keepPlace(Monster summoned) => expected.Add(summoned);

    /// <summary>Up to <paramref name="needCount"/> places near a unit, first ahead of it (or behind), then on the other side.</summary>
    public bool searchFreeSpace(Monster fromMonster, int perferredDistance, int maxDistance, short attackRadiusOfNewMonster, bool front,
        int needCount, out LinkedList<V2> result)
    {
        result = new LinkedList<V2>();
        Logger.Assert(needCount is >= 1 and <= 10, needCount);
        Logger.Assert(attackRadiusOfNewMonster > 0, attackRadiusOfNewMonster);
        var from = recordOf(fromMonster.monsterID);
        if (from == null)
        {
            Logger.Assert(false, fromMonster.name + " not in view plane");
            return false;
        }

        // Turns a heading measured clockwise from the z axis into an angle counter-clockwise from
        // the x axis: 0 becomes 90 degrees, 90 becomes 0.
        var angle = (90 - fromMonster.eulerAngleY) * AstarMath.AngleScale;
        var para = new SearchPara
        {
            fromMonster = fromMonster,
            perferredDistance = perferredDistance,
            maxDistance = maxDistance,
            attackRadiusOfNewMonster = Math.Max(attackRadiusOfNewMonster, (short)1),
            needCount = needCount,
            cosA = AstarMath.cos(angle),
            sinA = AstarMath.sin(angle),
            maxGrids = Math.Min(maxDistance / AstarDef.GridCellSize, MaxGrids),
            occupiedIndexs = [],
        };
        // Must come before the passes, which read occupiedIndexs. The struct is passed by
        // reference and the dictionary is shared, so the entries are visible to them.
        noteOccupied(from, para);

        searchFreeSpace_i(para, front, front ? 0 : -para.maxGrids, front ? para.maxGrids : 0, result);
        // The second half adds to the same list, so its places also keep their distance from those
        // of the first. Fewer places than asked for still count as success.
        if (result.Count != needCount)
        {
            searchFreeSpace_i(para, !front, front ? -para.maxGrids : 0, front ? 0 : para.maxGrids, result);
        }

        if (result.Count > 0 && from.m.logDetail)
        {
            var places = new StringBuilder("searchFreeSpace results:");
            foreach (var place in result)
            {
                places.Append(place).Append(' ');
            }

            Logger.Log(places.ToString());
        }

        return result.Count > 0;
    }

    private void noteOccupied(AstarObjInView from, in SearchPara para)
    {
        // Null makes the first search empty and hand over the shared list; passing that on makes
        // the second one append, so both sides are in one list.
        ViewResultList? around = null;
        searchSurroundings(para.fromMonster, para.maxDistance, true, 0, ref around);
        searchSurroundings(para.fromMonster, para.maxDistance, false, 0, ref around);
        around.add(from);
        for (var i = 0; i < around.count; i++)
        {
            occupy(around.items[i].logicPosV2InView, around.items[i].m.attackRadius, para);
        }

        // A unit on record is left to the view searches above, so only those still missing there
        // are kept.
        expected.RemoveAll(summoned => summoned.isDead || summoned.destroyed || recordOf(summoned.monsterID) != null);
        foreach (var summoned in expected)
        {
            occupy(summoned.logicPosV2, summoned.basicAttackRadius, para);
        }
    }

    private static void occupy(V2 place, int radius, in SearchPara para)
    {
        var center = AstarDef.pointToGrid(place);
        // Half the sum of both radii, rounded down: radii 2 and 3 mark 2 cells to each side, a
        // square of 5 by 5.
        var half = (para.attackRadiusOfNewMonster + radius) / 2;
        for (var x = -half; x <= half; x++)
        {
            for (var z = -half; z <= half; z++)
            {
                var cell = new GridIndex(center.x + x, center.z + z).toInt();
                var distance = (short)(Math.Abs(x) + Math.Abs(z));
                // Where squares overlap, the nearest centre decides how crowded the cell is.
                if (!para.occupiedIndexs.TryGetValue(cell, out var known) || known > distance)
                {
                    para.occupiedIndexs[cell] = distance;
                }
            }
        }
    }

    /// <summary>One pass over the columns ahead of the summoner or behind it.</summary>
    private void searchFreeSpace_i(in SearchPara para, bool front, int xStart, int xEnd, LinkedList<V2> result)
    {
        // Of two columns equally far from the preferred distance only the later one counts.
        var columns = new SortedDictionary<int, int>();
        // Sorted by distance from the preferred one, so the best columns come first and the loop
        // below can stop early. Unique distances also keep keys from colliding between columns.
        for (var x = xStart; x <= xEnd; x += 2)
        {
            var ahead = x * AstarDef.GridCellSize;
            columns[Math.Abs(x >= 0 ? ahead - para.perferredDistance : ahead + para.perferredDistance)] = x;
        }

        var outward = ringRadii(para, 1);
        var inward = ringRadii(para, -1);
        var free = new PlaceOptions();
        var crowded = new PlaceOptions();
        var freeCount = 0;
        var visited = 0;
        foreach (var x in columns.Values)
        {
            // At least four columns are visited. For 2 places the search then ends once more than
            // 6 unoccupied cells were counted.
            if (freeCount > 3 * para.needCount && visited > 3)
            {
                break;
            }

            visited++;
            // Steps of two start at the edge: a limit of 5 gives -5, -3, -1, 1, 3, 5. Only an even
            // limit reaches 0, where the summoner's own cell must be skipped.
            for (var aside = -para.maxGrids; aside <= para.maxGrids; aside += 2)
            {
                if (x == 0 && aside == 0)
                {
                    continue;
                }

                var ahead = x * AstarDef.GridCellSize;
                var lateral = aside * AstarDef.GridCellSize;
                // Rotates the offset into the summoner's heading. Sine and cosine are scaled
                // integers, so the scale is divided out after the sum to lose less precision.
                var offset = new V2((ahead * para.cosA - lateral * para.sinA) / AstarMath.TrigonometricScale,
                    (ahead * para.sinA + lateral * para.cosA) / AstarMath.TrigonometricScale);
                var place = para.fromMonster.logicPosV2 + offset;
                var cell = AstarDef.pointToGrid(place);
                var isCrowded = para.occupiedIndexs.TryGetValue(cell.toInt(), out var nearest);
                if (!isCrowded)
                {
                    freeCount++;
                }

                if (isForbidden(cell) || !AstarPathBehaviour.objAdmin_.obs_.inPlaneRange(cell, para.attackRadiusOfNewMonster))
                {
                    continue;
                }

                long offDistance = Math.Abs(front ? ahead - para.perferredDistance : ahead + para.perferredDistance);
                // A unit's centre gives 32767, a cell 3 steps from it 32764, so the less crowded
                // place has the lower key. Free places get 0.
                long weight = isCrowded ? Occupied - nearest : 0;
                var key = offDistance + ((long)Math.Abs(aside) << AsideShift) + ((long)ringOf(para, offset, inward, outward) << RingShift) +
                    (weight << WeightShift);
                (isCrowded ? crowded : free).add(key, place, aside >= 0);
            }
        }

        choose(para, free, crowded, result);
    }

    /// <summary>
    /// Squared ring bounds from the preferred distance inward to 0 or outward to the maximum. With
    /// 1000 preferred, a step of 400 and a maximum of 2000 they stand for 1000, 600, 200 and 1000,
    /// 1400, 1800. The radius is at least 1, otherwise the step would be 0 and the loop would not
    /// end.
    /// </summary>
    private static List<long> ringRadii(in SearchPara para, int direction)
    {
        var radii = new List<long>();
        long step = direction * AstarDef.GridCellSize * para.attackRadiusOfNewMonster;
        long radius = para.perferredDistance;
        do
        {
            radii.Add(radius * radius);
            radius += step;
        }
        while (direction < 0 ? radius >= 0 : radius <= para.maxDistance);
        return radii;
    }

    /// <summary>
    /// Counts rings away from the preferred distance, alike on both sides. With those bounds, 1500
    /// is in outer ring 1 and 500 in inner ring 1; beyond the last bound the last ring applies.
    /// </summary>
    private static int ringOf(in SearchPara para, V2 offset, List<long> inward, List<long> outward)
    {
        var distance = V2.distSquare(offset, AstarDef.v2Zero);
        var inside = distance < (long)para.perferredDistance * para.perferredDistance;
        var radii = inside ? inward : outward;
        for (var i = 0; i < radii.Count - 1; i++)
        {
            if (inside ? distance > radii[i + 1] : distance < radii[i + 1])
            {
                return i;
            }
        }

        return radii.Count - 1;
    }

    /// <summary>On the small map nobody is summoned into the kings' rooms.</summary>
    private static bool isForbidden(GridIndex cell)
    {
        if (!BattleMode.is1V1)
        {
            return false;
        }

        // The logic version selects the rule: below 10 the plane's type decides, from 10 on the
        // no-summon planes do.
        return BattleMode.logicVersion < NoSummonPlaneVersion
            ? AstarObstacles.inPlaneTypes(cell, AstarDef.PlaneType.KingRoom1v1, AstarDef.PlaneType.Unk) == 1
            : AstarObstacles.inNoSummonPlane(cell);
    }

    /// <summary>Takes from both sides in turn. Two refusals in a row end the free places, then the crowded ones.</summary>
    private static void choose(in SearchPara para, PlaceOptions free, PlaceOptions crowded, LinkedList<V2> result)
    {
        var spacing = (para.attackRadiusOfNewMonster + 1) * AstarDef.CellSizeSquare;
        while (result.Count < para.needCount)
        {
            // Crowded places are tried only in a turn in which both free sides yield nothing, and
            // the next turn starts with the free ones again. Each try uses up a place, so the loop
            // ends even if all are refused.
            if (!takeOfBoth(free, spacing, para.needCount, result) && !takeOfBoth(crowded, spacing, para.needCount, result))
            {
                return;
            }
        }
    }

    private static bool takeOfBoth(PlaceOptions options, int spacing, int needCount, LinkedList<V2> result)
    {
        var taken = saveFreeSpaceResult(options.left, spacing, result);
        // The left side may just have filled the list; without this check the right one would add
        // a place too many.
        if (result.Count < needCount)
        {
            taken |= saveFreeSpaceResult(options.right, spacing, result);
        }

        return taken;
    }

    /// <summary>Takes the best place out; it counts when it keeps its distance from those chosen before.</summary>
    private static bool saveFreeSpaceResult(SortedDictionary<long, V2> worldPosOptions, int distSquareLimit, LinkedList<V2> result)
    {
        if (worldPosOptions.Count == 0)
        {
            return false;
        }

        long best = 0;
        V2 place = default;
        // The dictionary is sorted, so the first entry has the lowest key. Removal waits until
        // after the loop, since a collection must not change while it is enumerated.
        foreach (var option in worldPosOptions)
        {
            best = option.Key;
            place = option.Value;
            break;
        }

        // Removed before the distance test, so a refused place is not tried again. The chosen ones
        // only grow in number, so it could not pass later.
        worldPosOptions.Remove(best);
        foreach (var chosen in result)
        {
            if (V2.distSquare(chosen, place) <= distSquareLimit)
            {
                return false;
            }
        }

        result.AddLast(place);
        return true;
    }
}
