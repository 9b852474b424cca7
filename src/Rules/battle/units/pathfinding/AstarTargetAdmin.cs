namespace Ostrel;

/// <summary>
/// Spreads the units that walk to one target over a circle of stop points around it,
/// and chooses each unit's next step.
/// </summary>
public partial class AstarTargetAdmin
{
    /// <summary>Units up to this radius value may also stop half way between two points.</summary>
    private const int NoDivR = 3;
    private const long NoDivRadiusKeyThr = NoDivR * 300 + 10;

    /// <summary>Gaps between circle points are tried in the order of a stable table with this many buckets.</summary>
    private const int GapBuckets = 128;

    /// <summary>The stop points of the units of one radius value that come to the same place to the same distance.</summary>
    public class TargetCirclePoints
    {
        public long targetKey;
        public V2 centerPt;
        public int stopDistCells;
        public long stopDistSquare;
        public long nearbyDistSquare;
        public int ptLen;
        public AstarTargetBasic.PointOnCircle[] pointBuf = [];

        /// <summary>The units that come here, with the index of the point that each holds; 0 until it stops on one.</summary>
        public readonly Dictionary<int, int> goingOids = [];

        /// <summary>The next set around the same centre, or the next free one.</summary>
        public TargetCirclePoints? next;

        public void reset(V2 centerPtPara, int stopDistCellsPara, long stopDistSquarePara, long nearbyDistSquarePara, int ptLenPara)
        {
            centerPt = centerPtPara;
            stopDistCells = stopDistCellsPara;
            stopDistSquare = stopDistSquarePara;
            nearbyDistSquare = nearbyDistSquarePara;
            ptLen = ptLenPara;
            if (pointBuf.Length < ptLenPara)
            {
                pointBuf = new AstarTargetBasic.PointOnCircle[(ptLenPara + 64) & ~63];
            }

            goingOids.Clear();
        }
    }

    private static readonly StableIKeyHash<AstarTargetBasic.VAndAngle[]> stopDistAndRToOffset_ = new();

    private readonly AstarObjAdmin objAdmin_;

    /// <summary>The sets by target centre, those of one centre in a chain. Nothing depends on their order.</summary>
    private readonly Dictionary<long, TargetCirclePoints> targetCirclePoints_ = [];
    private TargetCirclePoints? freeTCPs_;
    private bool[] gaps = new bool[GapBuckets];
    private readonly AstarPathSearch pathFinding_;
    private readonly AstarDetour detour;
    private long[] ignoreOidArr_ = new long[128];

    public AstarTargetAdmin(AstarObjAdmin objAdmin)
    {
        objAdmin_ = objAdmin;
        pathFinding_ = new AstarPathSearch(this);
        detour = new AstarDetour(objAdmin);
    }

    private static long centreOf(long targetKey) => targetKey >> AstarDef.RBytes;

    public TargetCirclePoints? getTargetCirclePoints(long targetKey)
    {
        targetCirclePoints_.TryGetValue(centreOf(targetKey), out var ti);
        while (ti != null && ti.targetKey != targetKey)
        {
            ti = ti.next;
        }

        return ti;
    }

    /// <summary>Makes the circle for a unit that is the first to come to its target in this way.</summary>
    public void prepareTargetInfo(AstarObjInPath obj, out TargetCirclePoints ti)
    {
        var path = obj.way;
        ti = freeTCPs_ ?? new TargetCirclePoints();
        freeTCPs_ = freeTCPs_?.next;

        ti.targetKey = path.targetKey;
        targetCirclePoints_.TryGetValue(centreOf(path.targetKey), out ti.next);
        targetCirclePoints_[centreOf(path.targetKey)] = ti;

        var cells = path.targetRadiusCells;
        if (cells < 0)
        {
            Logger.Assert(false, cells);
        }
        // Bigger units stand closer than side by side, or few of them would reach the target.
        long radiusKey = obj.m.radiusLen;
        while (radiusKey > NoDivRadiusKeyThr)
        {
            radiusKey /= 2;
        }

        var offsetKey = (int)radiusKey + cells * 65536;
        if (!stopDistAndRToOffset_.TryGetValue(offsetKey, out var offsets))
        {
            offsets = AstarTargetBasic.computePointOnCircle(cells * AstarDef.GridCellSize, radiusKey);
            stopDistAndRToOffset_[offsetKey] = offsets;
        }

        ti.reset(path.targetCenter, cells, path.targetDistSquare, path.targetNearbyDistSquare, offsets.Length);
        for (var i = 0; i < offsets.Length; i++)
        {
            var point = ti.pointBuf[i] ??= new AstarTargetBasic.PointOnCircle();
            point.localPos = offsets[i].v;
            point.worldPos = ti.centerPt + offsets[i].v;
            point.angle = offsets[i].angle;
            point.existedOid = 0;
            point.worldIndex = AstarDef.pointToGrid(point.worldPos);
            point.outOfPlane = !objAdmin_.obs_.inPlaneRange(point.worldIndex, obj.m.attackRadius);
        }
    }

    /// <summary>The next step of a unit near its target: onto a free point of the circle, or between two.</summary>
    public bool moveToCirclePoint(AstarObjInPath obj, out GridIndex nextIndex, out V2 nextPoint)
    {
        var ti = getTargetCirclePoints(obj.way.targetKey);
        if (ti == null)
        {
            prepareTargetInfo(obj, out ti);
        }

        ti.goingOids.TryAdd(obj.id, 0);

        var position = obj.m.monster.logicPosV2;
        var basic = objAdmin_.targetBasic_;
        var closeI = basic.getCloseIOnCircle(ti.pointBuf, ti.ptLen, position - obj.way.targetCenter, out var angle);
        var order = basic.getOptionIndexOrder(ti.pointBuf, ti.ptLen, closeI, angle, false, out var orderLen);
        var gapFound = false;
        for (var i = 0; i < orderLen; i++)
        {
            var index = order[i];
            var point = ti.pointBuf[index];
            if (!inOneStep(obj, point.worldIndex))
            {
                continue;
            }

            if (isFree(obj, position, point.worldIndex, point.worldPos))
            {
                nextIndex = point.worldIndex;
                nextPoint = point.worldPos;
                if (obj.m.logDetail)
                {
                    Logger.Log($"findTargetOnCircleEdge, obj:{obj.ToString()} nextIndex:{nextIndex.x}_{nextIndex.z} nextPoint:{nextPoint.x}_{nextPoint.z} stopPos:{index}");
                }

                clearGaps(gapFound, ti.ptLen);
                return true;
            }

            if (obj.m.attackRadius <= NoDivR)
            {
                gapFound |= noteGaps(ti, index);
            }
        }

        if (gapFound && moveIntoGap(obj, ti, position, out nextIndex, out nextPoint))
        {
            return true;
        }

        nextIndex = default;
        nextPoint = default;
        return false;
    }

    private static bool inOneStep(AstarObjInPath obj, GridIndex cell) => AstarTargetBasic.inOneStep(obj.m.attackRadius,
        cell.x - obj.move.curCenterAt.x, cell.z - obj.move.curCenterAt.z);

    private bool isFree(AstarObjInPath obj, V2 position, GridIndex cell, V2 point) =>
        objAdmin_.obs_.checkStep(obj, position, cell, point, ignoreOidArr_, out _) == AstarObstacles.CheckResult.NoBlock;

    private bool noteGaps(TargetCirclePoints ti, int index)
    {
        if (gaps.Length < ti.ptLen)
        {
            gaps = grown(gaps, ti.ptLen);
        }

        var before = index == 0 ? ti.ptLen - 1 : index - 1;
        var after = index == ti.ptLen - 1 ? 0 : index + 1;
        var found = false;
        if (ti.pointBuf[before].free)
        {
            found = gaps[before] = true;
        }

        if (ti.pointBuf[after].free)
        {
            found = gaps[index] = true;
        }

        return found;
    }

    private static bool[] grown(bool[] flags, int length)
    {
        var larger = new bool[length];
        flags.CopyTo(larger, 0);
        return larger;
    }

    private void clearGaps(bool any, int ptLen)
    {
        if (any)
        {
            Array.Clear(gaps, 0, ptLen);
        }
    }

    private bool moveIntoGap(AstarObjInPath obj, TargetCirclePoints ti, V2 position, out GridIndex nextIndex, out V2 nextPoint)
    {
        for (var bucket = 0; bucket < GapBuckets; bucket++)
        {
            for (var i = bucket; i < ti.ptLen; i += GapBuckets)
            {
                if (!gaps[i])
                {
                    continue;
                }

                var a = ti.pointBuf[i].worldPos;
                var b = ti.pointBuf[i == ti.ptLen - 1 ? 0 : i + 1].worldPos;
                nextPoint = new V2((a.x + b.x) / 2, (a.z + b.z) / 2);
                nextIndex = AstarDef.pointToGrid(nextPoint);
                if (!inOneStep(obj, nextIndex) || !isFree(obj, position, nextIndex, nextPoint))
                {
                    continue;
                }

                if (obj.m.logDetail)
                {
                    Logger.Log($"findTargetOnCircleEdge, obj:{obj.ToString()} centerIndex:{nextIndex.x}_{nextIndex.z} centerPos:{nextPoint.x}_{nextPoint.z} prevPos:{a} nextPos:{b}");
                }

                clearGaps(true, ti.ptLen);
                return true;
            }
        }

        clearGaps(true, ti.ptLen);
        nextIndex = default;
        nextPoint = default;
        return false;
    }

    /// <summary>A stopping unit holds the point on which it stands. One that it held before stays taken until it leaves the target.</summary>
    public void saveStopPos(AstarObjInPath obj)
    {
        if (obj.m.attackRadius == 0 || obj.path == null)
        {
            return;
        }

        var ti = getTargetCirclePoints(obj.path.targetKey);
        if (ti == null)
        {
            return;
        }

        var position = obj.m.monster.logicPosV2;
        var best = -1;
        var bestDistance = long.MaxValue;
        for (var i = 0; i < ti.ptLen; i++)
        {
            var point = ti.pointBuf[i];
            if (point.worldIndex != obj.move.curCenterAt)
            {
                continue;
            }

            var distance = Math.Abs((long)point.worldPos.x - position.x) + Math.Abs((long)point.worldPos.z - position.z);
            if (distance >= bestDistance)
            {
                continue;
            }

            best = i;
            bestDistance = distance;
        }

        if (best < 0)
        {
            return;
        }

        ti.pointBuf[best].existedOid = obj.id;
        ti.goingOids[obj.id] = best;
    }

    /// <summary>A unit no longer comes to a target; the last one closes the circle.</summary>
    public void removeTargetInfo(long targetKey, int oid)
    {
        var ti = getTargetCirclePoints(targetKey);
        if (ti == null)
        {
            return;
        }

        if (ti.goingOids.Remove(oid, out var held) && ti.pointBuf[held].existedOid == oid)
        {
            ti.pointBuf[held].existedOid = 0;
        }

        if (ti.goingOids.Count == 0)
        {
            release(ti);
        }
    }

    private void release(TargetCirclePoints ti)
    {
        var centre = centreOf(ti.targetKey);
        var first = targetCirclePoints_[centre];
        if (first != ti)
        {
            var before = first;
            while (before.next is { } next && next != ti)
            {
                before = next;
            }

            before.next = ti.next;
        }
        else if (ti.next != null)
        {
            targetCirclePoints_[centre] = ti.next;
        }
        else
        {
            targetCirclePoints_.Remove(centre);
        }

        ti.next = freeTCPs_;
        freeTCPs_ = ti;
    }

    /// <summary>
    /// A unit that finds no way to its target comes only as near as the widest circle that others
    /// have around the same place, if it stands outside that one.
    /// </summary>
    public void adjustToNearestStop(AstarObjInPath obj, long distMulToTarget)
    {
        TargetCirclePoints? widest = null;
        targetCirclePoints_.TryGetValue(centreOf(obj.way.targetKey), out var ti);
        for (; ti != null; ti = ti.next)
        {
            if (ti.stopDistCells >= obj.goal.stopDistCells && ti.stopDistSquare < distMulToTarget - 100 &&
                (widest == null || ti.stopDistCells > widest.stopDistCells))
            {
                widest = ti;
            }
        }

        if (widest == null || widest.stopDistCells < 1 || widest.stopDistCells == obj.way.targetRadiusCells)
        {
            return;
        }

        var cells = widest.stopDistCells;
        if (obj.m.logDetail)
        {
            Logger.Log($"adjustToNearestStop, obj:{obj.ToString()} path.targetRadiusCells:{obj.way.targetRadiusCells} target.stopDistCells:{obj.goal.stopDistCells} iMaxStopDistCells:{cells}");
        }

        obj.way.changeRadius(this, obj.id, obj.goal, cells, widest.stopDistSquare, widest.nearbyDistSquare);
    }
}
