namespace Ostrel;

/// <summary>The cells that units hold, and whether one may step between them.</summary>
public partial class AstarObstacles
{
    /// <summary>Two units may overlap by this much when a step is tested.</summary>
    private const int OverlapAllow = 150;

    /// <summary>Units that overlap by more than this stand in each other and don't block each other's way out.</summary>
    private const int StandingOverlap = 300;

    /// <summary>Cells around the ground that units can hold.</summary>
    private const int Margin = 8;

    private const int OccupyCacheSize = 10;

    public enum CheckResult
    {
        NoBlock, OutOfPlane, ByMoving, ByStatic,
    }

    /// <summary>A unit's hold on one cell.</summary>
    internal class ObsItem
    {
        public int itemID;
        public AstarObjInPath obj = null!;
        public GridIndex stopAt;
        public ObsItem? next;

        public override string ToString() => $"itemID:{itemID} monster:{obj.m.name} stopAt:{stopAt}";
    }

    /// <summary>The cells of each radius value, the same in every battle.</summary>
    private static readonly GridIndex[][] occupyCache_ = new GridIndex[OccupyCacheSize][];

    /// <summary>The holds on each cell of the ground and its margin, where big units stand over the edge.</summary>
    private ObsItem?[] obsCells = null!;
    private int obsRows;
    private int itemID_;
    private ObsItem? freeObsItems_;
    private readonly ObsItem[] hasStopItems_ = new ObsItem[256];
    private int stopItemCount;

    /// <summary>The cells that a unit of that radius value covers: square rings with a gap between them, and the centre.</summary>
    public static GridIndex[] computeOccupyOffset(int radius) => occupyCache_[radius] ??= makeOccupyOffset(radius);

    private static GridIndex[] makeOccupyOffset(int radius)
    {
        var offsets = new List<GridIndex>();
        for (var r = radius; r >= 2; r -= 4)
        {
            var half = r / 2;
            for (var x = -half; x <= half; x++)
            {
                var step = x == -half || x == half ? 1 : 2 * half;
                for (var z = -half; z <= half; z += step)
                {
                    offsets.Add(new GridIndex(x, z));
                }
            }
        }

        offsets.Add(default);
        return offsets.ToArray();
    }

    /// <summary>Makes room for the scene's ground before the first unit stands on it.</summary>
    private void prepareCells()
    {
        var land = ground;
        if (obsCells == null && land.isIndexed)
        {
            obsRows = land.rows + 2 * Margin;
            obsCells = new ObsItem?[(land.columns + 2 * Margin) * obsRows];
        }
    }

    private bool holds(int x, int z, out int at)
    {
        at = (x + Margin) * obsRows + z + Margin;
        return obsCells != null && (uint)(z + Margin) < (uint)obsRows && (uint)at < (uint)obsCells.Length;
    }

    /// <summary>The first hold on a cell.</summary>
    internal ObsItem? itemsAt(int x, int z) => holds(x, z, out var at) ? obsCells[at] : null;

    /// <summary>The unit takes the cells around the one where it will stop.</summary>
    public void saveObs(AstarObjInPath obj, GridIndex stopAt)
    {
        if (obj.m.attackRadius == 0)
        {
            return;
        }

        prepareCells();
        foreach (var offset in computeOccupyOffset(obj.m.attackRadius))
        {
            if (!holds(stopAt.x + offset.x, stopAt.z + offset.z, out var at))
            {
                continue;
            }

            var item = obsCells[at];
            while (item != null && item.obj != obj)
            {
                item = item.next;
            }

            if (item == null)
            {
                item = takeItem();
                item.obj = obj;
                item.next = obsCells[at];
                obsCells[at] = item;
            }

            item.stopAt = stopAt;
        }
    }

    private ObsItem takeItem()
    {
        var item = freeObsItems_;
        if (item == null)
        {
            return new ObsItem { itemID = ++itemID_ };
        }

        freeObsItems_ = item.next;
        return item;
    }

    /// <summary>
    /// The unit leaves its cells. Between two cells it keeps those around the next one,
    /// unless it is to give them up, too.
    /// </summary>
    public void removeObs(AstarObjInPath obj, bool toRemoveNext)
    {
        if (obj.m.attackRadius == 0)
        {
            return;
        }

        var current = obj.move.curCenterAt;
        var next = obj.move.nextCenterAt;
        var moving = next != current;
        removeAround(obj, current, moving && !toRemoveNext, next);
        if (moving && toRemoveNext)
        {
            removeAround(obj, next, false, next);
        }
    }

    private void removeAround(AstarObjInPath obj, GridIndex center, bool keepNext, GridIndex next)
    {
        foreach (var offset in computeOccupyOffset(obj.m.attackRadius))
        {
            if (!holds(center.x + offset.x, center.z + offset.z, out var at))
            {
                continue;
            }

            ObsItem? before = null;
            var item = obsCells[at];
            while (item != null && item.obj != obj)
            {
                before = item;
                item = item.next;
            }

            if (item == null || (keepNext && item.stopAt == next))
            {
                continue;
            }

            if (before == null)
            {
                obsCells[at] = item.next;
            }
            else
            {
                before.next = item.next;
            }

            item.obj = null!;
            item.stopAt = default;
            item.next = freeObsItems_;
            freeObsItems_ = item;
        }
    }

    /// <summary>Whether a unit may step from one cell and point to another.</summary>
    public CheckResult checkBlock(AstarObjInPath obj, GridIndex moveFromIndex, V2 moveFromPoint, GridIndex indexToCheck, V2 pointToCheck,
        long[] ignoreOidArr, bool ignoreDifferentKingPos, out AstarObjInPath? blockBy)
    {
        blockBy = null;
        if (indexToCheck == moveFromIndex)
        {
            return CheckResult.NoBlock;
        }

        startCollecting();
        var land = ground;
        var m = obj.m;
        foreach (var offset in computeOccupyOffset(m.attackRadius))
        {
            var x = indexToCheck.x + offset.x;
            var z = indexToCheck.z + offset.z;
            if (!land.holds(x, z))
            {
                return CheckResult.OutOfPlane;
            }

            if (m.attackRadius == 0)
            {
                continue;
            }

            for (var item = itemsAt(x, z); item != null; item = item.next)
            {
                if (item.obj != obj && !leadsOut(obj, ignoreOidArr, item.obj, moveFromPoint, pointToCheck) &&
                    !(ignoreDifferentKingPos && item.obj.m.kingPos != m.kingPos))
                {
                    collect(item);
                }
            }
        }

        blockBy = findTooClose(obj, moveFromPoint, pointToCheck);
        return blockBy == null ? CheckResult.NoBlock : CheckResult.ByStatic;
    }

    /// <summary>
    /// Whether a unit may set off on a step now. A search looks ahead and takes those who are about to leave for gone; but some
    /// still turn where they stand, and may think better of it.
    /// </summary>
    public CheckResult checkStep(AstarObjInPath obj, V2 moveFromPoint, GridIndex indexToCheck, V2 pointToCheck, long[] ignoreOidArr, out AstarObjInPath? blockBy)
    {
        var result = checkBlock(obj, obj.move.curCenterAt, moveFromPoint, indexToCheck, pointToCheck, ignoreOidArr, false, out blockBy);
        if (result != CheckResult.NoBlock || indexToCheck == obj.move.curCenterAt)
        {
            return result;
        }

        for (var i = 0; i < stopItemCount; i++)
        {
            var other = hasStopItems_[i].obj;
            if (other.move.frameArrI == 0 && other.move.frameArrCount > 0 &&
                isWithin(pointToCheck, other.m.monster.logicPosV2, obj.m.radiusLen + other.m.radiusLen - OverlapAllow))
            {
                blockBy = other;
                return CheckResult.ByMoving;
            }
        }

        return CheckResult.NoBlock;
    }

    /// <summary>Out of a unit in which it stands, any step may lead that doesn't lead deeper into it.</summary>
    private static bool leadsOut(AstarObjInPath obj, long[] ignoreOidArr, AstarObjInPath other, V2 from, V2 to)
    {
        if (!isIgnored(obj, ignoreOidArr, other))
        {
            return false;
        }

        var stop = stopPosition(other);
        return V2.distSquare(to, stop) >= V2.distSquare(from, stop);
    }

    /// <summary>A unit that already stands in others is let out of them.</summary>
    internal static bool isIgnored(AstarObjInPath obj, long[] ignoreOidArr, AstarObjInPath other)
    {
        var count = Math.Min(obj.move.obsIgnoreCount, ignoreOidArr.Length);
        for (var i = 0; i < count; i++)
        {
            if (ignoreOidArr[i] == other.m.monsterID)
            {
                return true;
            }
        }

        return false;
    }

    internal void startCollecting() => stopItemCount = 0;

    /// <summary>Each unit counts once. More than fit into the list cannot stand around one cell.</summary>
    internal void collect(ObsItem item)
    {
        for (var i = 0; i < stopItemCount; i++)
        {
            if (hasStopItems_[i].obj == item.obj)
            {
                return;
            }
        }

        if (stopItemCount < hasStopItems_.Length)
        {
            hasStopItems_[stopItemCount++] = item;
        }
    }

    /// <summary>
    /// The first collected unit into which a step would lead. A long diagonal step is also tested half way,
    /// where it could pass through a unit.
    /// </summary>
    internal AstarObjInPath? findTooClose(AstarObjInPath obj, V2 from, V2 to)
    {
        if (stopItemCount == 0)
        {
            return null;
        }

        var dx = to.x - from.x;
        var dz = to.z - from.z;
        var testMiddle = dz is > AstarDef.GridCellSize or < AstarDef.NegGridCellSize && dx is > AstarDef.GridCellSize or < AstarDef.NegGridCellSize;
        var middle = new V2(to.x - dx / 2, to.z - dz / 2);
        for (var i = 0; i < stopItemCount; i++)
        {
            var other = hasStopItems_[i].obj;
            var limit = obj.m.radiusLen + other.m.radiusLen - OverlapAllow;
            var stop = stopPosition(other);
            if (isWithin(to, stop, limit) || (testMiddle && isWithin(middle, stop, limit)))
            {
                return other;
            }
        }

        return null;
    }

    private static V2 stopPosition(AstarObjInPath other)
    {
        var move = other.move;
        return move.frameArrI < move.frameArrCount ? move.framePosArr[move.frameArrCount - 1] : other.m.monster.logicPosV2;
    }

    private static bool isWithin(V2 a, V2 b, int limit)
    {
        var x = a.x - b.x;
        var z = a.z - b.z;
        return z > -limit && z < limit && x > -limit && x < limit && (long)x * x + (long)z * z < (long)limit * limit;
    }

    /// <summary>
    /// Whether a unit could stay where it is. In the middle of a step it may cross the place on which another stands, or to
    /// which that is on its way.
    /// </summary>
    public bool hasRoomHere(AstarObjInPath obj)
    {
        var position = obj.m.monster.logicPosV2;
        collectAround(obj, position);
        return findTooClose(obj, position, position) == null;
    }

    /// <summary>Whether a unit that is put to a place can be told from those who stand there.</summary>
    public bool isVisibleAt(AstarObjInPath obj, V2 place)
    {
        collectAround(obj, place);
        for (var i = 0; i < stopItemCount; i++)
        {
            var other = hasStopItems_[i].obj;
            if (isWithin(place, stopPosition(other), (obj.m.radiusLen + other.m.radiusLen) / 2))
            {
                return false;
            }
        }

        return true;
    }

    private void collectAround(AstarObjInPath obj, V2 place)
    {
        startCollecting();
        var cell = AstarDef.pointToGrid(place);
        foreach (var offset in computeOccupyOffset(obj.m.attackRadius))
        {
            for (var item = itemsAt(cell.x + offset.x, cell.z + offset.z); item != null; item = item.next)
            {
                if (item.obj != obj)
                {
                    collect(item);
                }
            }
        }
    }

    /// <summary>Lists the standing units into which a unit has come; they must not keep it from walking out again.</summary>
    public int findOverlap(AstarObjInPath obj, ref long[] oidArr)
    {
        var m = obj.m;
        if (m.attackRadius == 0)
        {
            return 0;
        }

        startCollecting();
        var center = obj.move.curCenterAt;
        foreach (var offset in computeOccupyOffset(m.attackRadius))
        {
            for (var item = itemsAt(center.x + offset.x, center.z + offset.z); item != null; item = item.next)
            {
                if (item.obj != obj && item.obj.move.frameArrI >= item.obj.move.frameArrCount)
                {
                    collect(item);
                }
            }
        }

        var count = 0;
        var position = m.monster.logicPosV2;
        for (var i = 0; i < stopItemCount && count < oidArr.Length; i++)
        {
            var other = hasStopItems_[i].obj.m;
            if (isWithin(other.monster.logicPosV2, position, m.radiusLen + other.radiusLen - StandingOverlap))
            {
                oidArr[count++] = other.monsterID;
            }
        }

        return count;
    }
}
