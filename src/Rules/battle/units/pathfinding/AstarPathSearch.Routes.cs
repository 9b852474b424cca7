namespace Ostrel;

/// <summary>Turns what a search found into the unit's next cell and a short route behind it.</summary>
public partial class AstarPathSearch
{
    private readonly record struct ResultInfo(AstarObjInPath obj, ItemInfo item);

    /// <summary>Nodes that reached a free place at the goal.</summary>
    private readonly List<ResultInfo> objResults_ = [];

    /// <summary>
    /// From the unit on: nodes where it met enemies. Back from the target: nodes blocked by units that could lead the way.
    /// </summary>
    private readonly List<ResultInfo> blockResults_ = [];
    private readonly HashSet<int> checked_ = [];
    private readonly List<ItemInfo> chain = [];
    private long[] blockIgnoreOidArr_ = new long[128];

    /// <summary>Tries the results, the shortest way first, until one gives a route, and forgets them.</summary>
    private bool saveResults(out GridIndex nextIndex, out V2 nextPoint)
    {
        sortBySteps(objResults_);
        sortBySteps(blockResults_);
        checked_.Clear();
        var saved = saveFirst(objResults_, out nextIndex, out nextPoint);
        if (reverseDir)
        {
            checked_.Clear();
            foreach (var result in blockResults_)
            {
                if (checked_.Add(result.obj.id))
                {
                    saved |= saveResultForBlock(result.obj, result.item);
                }
            }
        }
        else if (!saved)
        {
            saved = saveFirst(blockResults_, out nextIndex, out nextPoint);
        }

        objResults_.Clear();
        blockResults_.Clear();
        return saved;
    }

    private bool saveFirst(List<ResultInfo> results, out GridIndex nextIndex, out V2 nextPoint)
    {
        foreach (var result in results)
        {
            if (!checked_.Add(result.item.index.toInt()))
            {
                continue;
            }

            if (reverseDir
                ? saveFindResultR(result.obj, result.item, out nextIndex, out nextPoint)
                : saveFindResult(result.obj, result.item, out nextIndex, out nextPoint))
            {
                return true;
            }
        }

        nextIndex = default;
        nextPoint = default;
        return false;
    }

    /// <summary>Keeps the order among equals, which all clients must share.</summary>
    private static void sortBySteps(List<ResultInfo> results)
    {
        for (var i = 1; i < results.Count; i++)
        {
            var result = results[i];
            var at = i;
            while (at > 0 && results[at - 1].item.steps > result.item.steps)
            {
                results[at] = results[at - 1];
                at--;
            }

            results[at] = result;
        }
    }

    private static void clearRoute(AstarPathInfo path)
    {
        path.routePoints ??= new GridIndex[AstarDef.MaxRouteLen];
        path.routeI = 0;
        path.routePointCount = 0;
    }

    private static void addRoutePoint(AstarPathInfo path, GridIndex cell)
    {
        if (path.routePoints is { } points && path.routePointCount < AstarDef.MaxRouteLen)
        {
            points[path.routePointCount++] = cell;
        }
    }

    /// <summary>The way of a search from the unit: its parents lead back to where the unit stands.</summary>
    private bool saveFindResult(AstarObjInPath obj, ItemInfo item, out GridIndex nextIndex, out V2 nextPoint)
    {
        nextIndex = default;
        nextPoint = default;
        clearRoute(obj.way);
        if (item.parent == null || item.steps == 0)
        {
            return false;
        }

        chain.Clear();
        for (var node = item; node.parent != null; node = node.parent)
        {
            chain.Add(node);
        }

        chain.Reverse();
        var first = chain[0].index == obj.move.curCenterAt ? 1 : 0;
        if (first == chain.Count)
        {
            return false;
        }

        obj.way.totalRouteLen = chain.Count - first;
        nextIndex = chain[first].index;
        nextPoint = chain[first].point;
        saveRoute(obj.way, first + 1, nextIndex);
        return true;
    }

    /// <summary>The way of a search from the target: the parents lead there.</summary>
    private bool saveFindResultR(AstarObjInPath obj, ItemInfo item, out GridIndex nextIndex, out V2 nextPoint)
    {
        nextIndex = default;
        nextPoint = default;
        if (item.parent is not { } parent)
        {
            return false;
        }

        var result = objAdmin_.obs_.checkBlock(obj, parent.index, parent.point, item.index, item.point, ignoreOidArr_,
            false, out _);
        item.blockCheckOp = op;
        if (result is AstarObstacles.CheckResult.ByMoving or AstarObstacles.CheckResult.ByStatic)
        {
            parent.parentBlockByMonster = op;
            item.childBlockByMonster = op;
            return false;
        }

        clearRoute(obj.way);
        if (item.index == obj.move.curCenterAt)
        {
            item = parent;
        }

        nextIndex = item.index;
        nextPoint = item.point;
        obj.way.totalRouteLen = item.steps;
        saveRouteR(obj.way, item.parent, nextIndex);
        return true;
    }

    private void saveRouteR(AstarPathInfo path, ItemInfo? parent, GridIndex nextIndex)
    {
        chain.Clear();
        for (var node = parent; node != null; node = node.parent)
        {
            chain.Add(node);
        }

        saveRoute(path, 0, nextIndex);
    }

    /// <summary>Stores the nodes of the chain from <paramref name="first"/> on, leaving out those that a single step can pass over.</summary>
    private void saveRoute(AstarPathInfo path, int first, GridIndex nextIndex)
    {
        var last = path is { routePointCount: > 0, routePoints: { } points } ? points[path.routePointCount - 1] : nextIndex;
        for (var i = first; i < chain.Count; i++)
        {
            if (path.routePointCount == AstarDef.MaxRouteLen)
            {
                return;
            }

            var cell = chain[i].index;
            if (isOneStep(cell.x - last.x, cell.z - last.z))
            {
                continue;
            }

            if (i == first)
            {
                Logger.Assert(false, "noItemToSave");
                return;
            }

            last = chain[i - 1].index;
            addRoutePoint(path, last);
        }

        if (first < chain.Count)
        {
            addRoutePoint(path, chain[^1].index);
        }
    }

    private static bool isOneStep(int dx, int dz) =>
        dx is >= AstarDef.MinMoveCells and <= AstarDef.MaxMoveCells && dz is >= AstarDef.MinMoveCells and <= AstarDef.MaxMoveCells;

    /// <summary>Sends a unit that stands in the way at <paramref name="node"/> on toward the target that both have.</summary>
    private bool saveResultForBlock(AstarObjInPath blockBy, ItemInfo node)
    {
        var from = blockBy.move.nextCenterAt;
        var fromPoint = AstarDef.getCenterPointPos(from);
        var ahead = node.parent;
        var passed = node.parent;
        for (var i = 0; i < AstarDef.MaxRouteLen && passed != null; i++, passed = passed.parent)
        {
            if (passed.index == from)
            {
                ahead = passed.parent;
                break;
            }
        }

        if (ahead == null)
        {
            return false;
        }

        var obs = objAdmin_.obs_;
        if (blockBy.move.obsIgnoreCount > 0 || blockBy.move.curCenterAt == blockBy.move.startCenterAt)
        {
            blockBy.move.obsIgnoreCount = obs.findOverlap(blockBy, ref blockIgnoreOidArr_);
        }

        var dx = ahead.index.x - from.x;
        var dz = ahead.index.z - from.z;
        var direct = isOneStep(dx, dz);
        if (direct)
        {
            if (!isFree(blockBy, from, fromPoint, ahead))
            {
                return false;
            }
        }
        else if (!isFree(blockBy, from, fromPoint, node) || !isFree(blockBy, node.index, node.point, ahead))
        {
            return false;
        }

        var path = blockBy.way;
        path.totalRouteLen = node.steps;
        clearRoute(path);
        if (!direct)
        {
            addHalfWay(path, from, node.index, dx, dz);
        }
        // A unit that already stands on the way isn't led back to where that came from.
        saveRouteR(path, ahead, from);
        return path.routePointCount > 0;
    }

    private bool isFree(AstarObjInPath obj, GridIndex from, V2 fromPoint, ItemInfo to) => objAdmin_.obs_.checkBlock(obj, from, fromPoint, to.index,
        to.point, blockIgnoreOidArr_, false, out _) == AstarObstacles.CheckResult.NoBlock;

    /// <summary>Cuts a way that is too long for one step: in the middle, or, where big units meet, into steps that lead over the node.</summary>
    private static void addHalfWay(AstarPathInfo path, GridIndex from, GridIndex nodeCell, int dx, int dz)
    {
        var halfX = half(dx);
        var halfZ = half(dz);
        if (isOneStep(halfX, halfZ))
        {
            if (halfX != 0 || halfZ != 0)
            {
                addRoutePoint(path, new GridIndex(from.x + halfX, from.z + halfZ));
            }

            return;
        }

        var toNodeX = nodeCell.x - from.x;
        var toNodeZ = nodeCell.z - from.z;
        var steps = (Math.Max(Math.Abs(toNodeX), Math.Abs(toNodeZ)) + AstarDef.MaxMoveCells - 1) / AstarDef.MaxMoveCells;
        for (var i = 1; i <= steps; i++)
        {
            addRoutePoint(path, new GridIndex(from.x + toNodeX * i / steps, from.z + toNodeZ * i / steps));
        }
    }

    /// <summary>Odd numbers round up in size; −1 gives 1, as on every client.</summary>
    internal static int half(int v)
    {
        var result = v / 2;
        if ((v & 1) == 0)
        {
            return result;
        }

        return v > -2 ? result + 1 : result - 1;
    }
}
