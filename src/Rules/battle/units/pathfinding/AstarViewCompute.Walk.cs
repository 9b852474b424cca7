using KingPos = Ostrel.KingBattle.KingPos;
using PointInView = Ostrel.AstarObjInView.PointInView;

namespace Ostrel;

/// <summary>
/// The walk on which every search rests: outward from a point, stripe by stripe, segment by segment, slot by slot.
/// Its order decides which of two equally near units is found, so all clients must share it.
/// </summary>
public partial class AstarViewCompute
{
    private const int SearchDir_Up = 1;
    private const int SearchDir_Down = -1;
    private const int SearchDir_Right = 1;
    private const int SearchDir_Left = -1;
    private const int LastSlot = SlotCount - 1;

    /// <summary>Order in which the slots of the searching unit's own segment are visited, by its slot; the outer ones need none.</summary>
    private static readonly sbyte[]?[] OrderFrom =
    [
        null,
        [1, 0, 2, 3, 4, 5, 6, 7],
        [2, 1, 3, 0, 4, 5, 6, 7],
        [3, 2, 4, 1, 5, 0, 6, 7],
        [4, 3, 5, 2, 6, 1, 7, 0],
        [5, 4, 6, 3, 7, 2, 1, 0],
        [6, 5, 7, 4, 3, 2, 1, 0],
        null,
    ];

    /// <summary>Half a body radius by radius value: a big unit is seen from a little farther away.</summary>
    private static readonly int[] distOffsets_ = Array.ConvertAll(AstarDef.RadiusLen, length => length / 2);

    /// <summary>In cells. Who hits all around him also hits a giant who only reaches in from the next rows.</summary>
    private static readonly int largestBody = distOffsets_.Max() / AstarDef.GridCellSize;

    public class ViewResultList
    {
        public AstarObjInView[] items = new AstarObjInView[2048];
        public int count;

        /// <summary>What doesn't fit is left out.</summary>
        public void add(AstarObjInView obj)
        {
            if (count < items.Length)
            {
                items[count++] = obj;
            }
        }
    }

    /// <summary>What a walk looks for and what it has found so far.</summary>
    private struct Search
    {
        public int fromMonsterID;
        public V2 from;
        public KingPos side;
        public ViewResultList? results;
        public ViewSearchFilter? filter;
        public bool defaultFilter;
        public bool returnAfterFound;

        /// <summary>Only the preferred side counts: from the start, or once one of it was found.</summary>
        public bool oneSide;

        /// <summary>How many cells the bodies that count may reach in from outside.</summary>
        public int reach;
        public int startColumn;
        public int startSlot;

        /// <summary>Squared distance in cells from which on a stripe lies, at least.</summary>
        public long stripeCells;
        public long limit;
        public long limitCells;
        public AstarObjInView best;
        public AstarObjInView bestOther;
        public long bestOtherDist;
        public bool foundInStripe;
        public bool done;

        public readonly bool isEmpty(int eastTotal, int westTotal)
        {
            if (oneSide)
            {
                return (side == KingPos.East ? eastTotal : westTotal) < 1;
            }

            return eastTotal + westTotal < 1;
        }
    }

    /// <summary>
    /// With <paramref name="returnAfterFound"/> the first unit that passes; with a list all of them, and none is returned;
    /// otherwise the nearest one of the preferred side or, failing that, of the other one.
    /// </summary>
    private AstarObjInView? searchMonsterInView(int fromMonsterID, PointInView fromPt, V2 fromTransformPosition, KingPos preferKingPos,
        int distance, ViewResultList? rangeSearchResult, ViewSearchFilter? filter, bool returnAfterFound, bool oneKingPos)
    {
        if (stripes_ == null || distance <= -(MaxCellDist + 1) * AstarDef.GridCellSize)
        {
            return null;
        }

        var distanceSquare = (long)distance * distance;
        var search = new Search
        {
            fromMonsterID = fromMonsterID,
            from = fromTransformPosition,
            side = preferKingPos,
            results = rangeSearchResult,
            reach = rangeSearchResult == null ? 0 : largestBody,
            filter = filter,
            defaultFilter = ReferenceEquals(filter, defaultFilter_),
            returnAfterFound = returnAfterFound,
            oneSide = oneKingPos,
            startColumn = fromPt.segmentPt,
            startSlot = fromPt.segmentPt & AstarDef.FullSegmentId,
            limit = distanceSquare,
            limitCells = distanceSquare / AstarDef.CellSizeSquare + 1,
            bestOtherDist = distanceSquare,
        };

        var cells = (distance / AstarDef.GridCellSize) + search.reach;
        var maxStripeSteps = (cells >> AstarDef.StripeIdShift) + 2;
        var maxSegSteps = (cells >> AstarDef.SegmentIdShift) + 2;
        var start = fromPt.stripePt >> AstarDef.StripeIdShift;
        for (var i = 0; i <= maxStripeSteps; i++)
        {
            var gap = Math.Max((2L * i) - 2 - search.reach, 0);
            search.stripeCells = gap * gap;
            if (i >= 1 && search.stripeCells >= search.limitCells)
            {
                break;
            }

            var below = start + SearchDir_Down * i;
            var above = start + SearchDir_Up * i;
            if (below < 0 && above >= stripes_.Length)
            {
                break;
            }

            if (below >= 0 && below < stripes_.Length)
            {
                searchStripe(ref search, stripes_[below], maxSegSteps);
            }

            if (i > 0 && !search.done && above >= 0 && above < stripes_.Length)
            {
                searchStripe(ref search, stripes_[above], maxSegSteps);
            }

            if (search.done)
            {
                break;
            }
        }

        return search.best ?? search.bestOther;
    }

    private static void searchStripe(ref Search search, StripeInfo stripe, int maxSegSteps)
    {
        if (stripe == null || search.isEmpty(stripe.eastTotal, stripe.westTotal))
        {
            return;
        }

        var start = (search.startColumn >> AstarDef.SegmentIdShift) - stripe.segmentIdFrom;
        var last = stripe.segments.Length - 1;
        var left = start > 0;
        var right = start < last;
        var step = 0;
        if (!left)
        {
            step = -start;
        }
        else if (!right)
        {
            step = start - last;
        }
        // A stripe of one segment is visited from either side.
        if (!left && !right)
        {
            left = true;
        }

        search.foundInStripe = false;
        for (; step <= maxSegSteps && (left || right); step++)
        {
            if (left)
            {
                left = searchSegment(ref search, stripe, start - step, SearchDir_Left, step);
            }

            if (right && !search.done && !(step == 0 && start > 0))
            {
                right = searchSegment(ref search, stripe, start + step, SearchDir_Right, step);
            }

            if (search.done || search.foundInStripe)
            {
                return;
            }
        }
    }

    /// <summary>False when nothing farther in this direction can be near enough.</summary>
    private static bool searchSegment(ref Search search, StripeInfo stripe, int at, int direction, int step)
    {
        if ((uint)at >= (uint)stripe.segments.Length)
        {
            return false;
        }

        var segment = stripe.segments[at];
        if (segment?.objs == null || search.isEmpty(segment.eastTotal, segment.westTotal))
        {
            return true;
        }

        var toLeft = direction == SearchDir_Left;
        if (step > 0)
        {
            int nearest = segment.objs[toLeft ? segment.lastI : segment.firstI]!.ptInView.segmentPt;
            long gap = Math.Max((toLeft ? search.startColumn - nearest : nearest - search.startColumn) - (Math.Max(search.reach, MaxCellDist) + 1), 0);
            if (gap * gap + search.stripeCells >= search.limitCells)
            {
                return false;
            }
        }

        var order = step == 0 ? OrderFrom[search.startSlot] : null;
        if (order != null)
        {
            foreach (var slot in order)
            {
                if (!searchSlot(ref search, segment.objs[slot]))
                {
                    break;
                }
            }
        }
        else if (step == 0 ? search.startSlot == LastSlot : toLeft)
        {
            for (int slot = segment.lastI; slot >= segment.firstI; slot--)
            {
                if (!searchSlot(ref search, segment.objs[slot]))
                {
                    break;
                }
            }
        }
        else
        {
            for (int slot = segment.firstI; slot <= segment.lastI; slot++)
            {
                if (!searchSlot(ref search, segment.objs[slot]))
                {
                    break;
                }
            }
        }

        return true;
    }

    /// <summary>False when the rest of the segment is to be skipped.</summary>
    private static bool searchSlot(ref Search search, AstarObjInView? head)
    {
        if (head == null || (head.next == null && isWrongSide(ref search, head)))
        {
            return true;
        }

        // For the nearest one the first unit of a slot stands for all, and those behind it are farther away. Who wants
        // everybody within a distance misses somebody that way: each is measured.
        var isNearestWanted = search.results == null && !search.returnAfterFound;
        var measure = measureOf(search.from, head);
        if (isNearestWanted && measure >= search.limit)
        {
            return false;
        }

        for (var found = head; found != null; found = found.next)
        {
            if (!isNearestWanted && (measure = measureOf(search.from, found)) >= search.limit)
            {
                continue;
            }

            if (found.id == search.fromMonsterID || isWrongSide(ref search, found) || found.m.attackRadius == 0 || found.m.monster.isDead ||
                found.m.monster.destroyed || (search.filter != null && search.filter.ignore(found, measure)))
            {
                continue;
            }

            if (search.returnAfterFound)
            {
                search.best = found;
                search.done = true;
                return false;
            }

            if (search.results != null)
            {
                search.results.add(found);
                continue;
            }

            if (found.m.kingPos == search.side)
            {
                search.best = found;
                search.limit = measure;
                search.limitCells = measure / AstarDef.CellSizeSquare;
                search.oneSide = true;
                search.foundInStripe = true;
            }
            else if (measure < search.bestOtherDist)
            {
                search.bestOther = found;
                search.bestOtherDist = measure;
            }

            break;
        }

        return true;
    }

    private static bool isWrongSide(ref Search search, AstarObjInView found) =>
        found.m.kingPos != search.side && (search.oneSide || (search.defaultFilter && !found.underAttack));

    private static long measureOf(V2 from, AstarObjInView found)
    {
        var position = found.logicPosV2InView;
        var shorter = distOffsets_[found.m.attackRadius];
        var x = Math.Max(Math.Abs((long)position.x - from.x) - shorter, 0);
        var z = Math.Max(Math.Abs((long)position.z - from.z) - shorter, 0);
        return x * x + z * z;
    }
}
