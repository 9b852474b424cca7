/*
 * Looks for a way around other units in greedy steps over a grid anchored at the goal end.
 * findPath chooses the direction, marks the places around the goal as free or blocked, lays down
 * the roots and hands over to run, which picks a listed node, checks it and expands it until a
 * free place at the goal is met. Outcomes gather in objResults_ and blockResults_, and saveResults
 * turns them into a next cell and a stored route. Nodes are kept between searches and told apart
 * by the op stamp, so an instance can run just one search at a time.
 */
namespace Ostrel;

/// <summary>
/// A greedy search for a way around other units, over a window of 50 by 50 steps of two cells.
/// It runs from the unit to its target or, where units crowd around the target, from the free places there back to the unit.
/// </summary>
public partial class AstarPathSearch
{
    /// <summary>A search step is two cells.</summary>
    private const int SearchUnitShift = 1;
    private const int StepDist = 1200;
    private const int TwoStepDist = 2400;
    /// <summary>
    /// A cell 7 to the right of the centre is aligned to 6 and gets index 6 / 2 + 25 = 28. Indices
    /// 0 to 49 cover offsets from -50 to +49 cells.
    /// </summary>
    private const int SearchStepOffset = 25;
    private const int MaxArraySize = 50;
    /// <summary>
    /// Counting begins at FirstCheckTimes, so a search checks at most 100 - 8 = 92 nodes, or 192
    /// with the doubled limit. Depth grows by at most one per expansion, which keeps ItemInfo.steps
    /// within its byte; a much higher limit would let it wrap.
    /// </summary>
    private const int MaxBlockCheckTimes = 100;
    private const int FirstCheckTimes = 8;

    /// <summary>Distance of a free place next to the goal, and of a blocked one.</summary>
    private const long FreeGoal = 0;
    private const long BlockedGoal = long.MaxValue;

    private readonly record struct DirInfo(int x, int z)
    {
        public int xLen => x * AstarDef.GridCellSize;
        public int zLen => z * AstarDef.GridCellSize;
    }

    /// <summary>The steps along the axes come first; only a search's roots also step diagonally.</summary>
    private static readonly DirInfo[] allDirs_ = [new(2, 0), new(0, 2), new(-2, 0), new(0, -2), new(2, 2), new(-2, 2), new(-2, -2), new(2, -2)];
    private const int AxisDirs = 4;

    private readonly AstarTargetAdmin targetAdmin_;
    /// <summary>
    /// It is 1 in the first search, so a fresh node, whose stamps are 0, matches no search.
    /// </summary>
    private int op;
    private readonly ItemInfo[] itemCache_ = new ItemInfo[MaxArraySize * MaxArraySize];

    /// <summary>Nodes to look at, the latest last. Those that were checked meanwhile drop out at the next pick.</summary>
    private readonly List<ItemInfo> openList = new(256);

    // The running search.
    private AstarObjAdmin objAdmin_ = null!;
    private AstarObjInPath obj_ = null!;
    private long[] ignoreOidArr_ = [];
    private bool reverseDir;
    private GridIndex center;
    /// <summary>
    /// May be shifted to one side by testGoalNeighbours, while center stays put because the node
    /// indices depend on it.
    /// </summary>
    private V2 goal;
    private AstarTargetAdmin.TargetCirclePoints? circle;

    public AstarPathSearch(AstarTargetAdmin targetAdmin) => targetAdmin_ = targetAdmin;

    /// <summary>Finds the next cell and saves a short route behind it. A fallback may instead widen the unit's stop distance.</summary>
    public bool findPath(AstarObjAdmin objAdmin, AstarObjInPath obj, long[] ignoreOidArr, Monster? targetMonster, long distMulToTarget,
        out GridIndex nextIndex, out V2 nextPoint)
    {
        nextIndex = default;
        nextPoint = default;
        if (obj.target == null || targetMonster == null)
        {
            Logger.Assert(false, obj);
            return false;
        }

        objAdmin_ = objAdmin;
        obj_ = obj;
        ignoreOidArr_ = ignoreOidArr;
        reverseDir = obj.target.surroundingTarget || obj.m.attackRadius < targetMonster.basicAttackRadius;

        var unitCell = obj.move.curCenterAt;
        var targetCell = AstarDef.pointToGrid(obj.way.targetCenter);
        goal = reverseDir ? AstarDef.getCenterPointPos(unitCell) : obj.way.targetCenter;
        // The window is anchored at the goal end, not at the start. This must be set before align
        // and nodeAt are called, since both measure from it.
        center = reverseDir ? unitCell : targetCell;
        var startCell = align(reverseDir ? targetCell : unitCell);
        var start = nodeAt(startCell);
        // The start lies outside the window, so the way is too long for this search. Nothing has
        // been stamped or cleared yet.
        if (start == null)
        {
            return false;
        }

        op++;
        openList.Clear();
        objResults_.Clear();
        blockResults_.Clear();
        var centre = nodeAt(center)!;
        reach(centre, null, 0, center, goal);
        centre.distToTarget = BlockedGoal;
        // In reverse the goal is the unit's own cell: without a free neighbour it cannot leave,
        // and searching is pointless. A forward search goes on, since nodes where it meets enemies
        // can still give a route.
        if (!testGoalNeighbours() && reverseDir)
        {
            return false;
        }

        circle = targetAdmin_.getTargetCirclePoints(obj.way.targetKey);
        ItemInfo? inHand = null;
        if (reverseDir && circle != null)
        {
            // A free circle point beside the unit is the whole way, so the search ends without
            // saving a route behind it.
            if (addCircleRoots(circle, out nextIndex, out nextPoint))
            {
                return true;
            }
        }
        else
        {
            reach(start, null, 0, startCell, AstarDef.getCenterPointPos(startCell));
            start.distToTarget = V2.distSquare(start.point, goal);
            // The start goes straight into expand. Its stamps keep it from being listed or checked
            // later, when a neighbour meets it again.
            start.blockCheckOp = op;
            start.optionOp = op;
            inHand = start;
        }

        return run(inHand, targetMonster.monsterID is 1 or 2, distMulToTarget, out nextIndex, out nextPoint);
    }

    private bool run(ItemInfo? inHand, bool toKing, long distMulToTarget, out GridIndex nextIndex, out V2 nextPoint)
    {
        var limit = toKing ? 2 * MaxBlockCheckTimes : MaxBlockCheckTimes;
        var checkTimes = FirstCheckTimes;
        while (true)
        {
            if (inHand == null)
            {
                if (checkTimes + 1 > limit)
                {
                    if (toKing)
                    {
                        targetAdmin_.adjustToNearestStop(obj_, distMulToTarget);
                    }

                    break;
                }

                var best = pick();
                if (best == null)
                {
                    // The list ran dry before the limit, so nothing reachable is left and the stop
                    // distance is reconsidered for any target. At the limit this happens just for
                    // the targets with ID 1 or 2.
                    targetAdmin_.adjustToNearestStop(obj_, distMulToTarget);
                    break;
                }

                checkTimes++;
                if (!check(best))
                {
                    continue;
                }

                inHand = best;
            }

            expand(inHand);
            inHand = null;
            // saveResults empties both lists even when it fails, so the loop carries on and a
            // later attempt sees only newer results.
            if (objResults_.Count > 0 && saveResults(out nextIndex, out nextPoint))
            {
                return accept(nextIndex);
            }
        }

        nextIndex = default;
        nextPoint = default;
        // Last resort: forward, a way to a node where enemies were met; in reverse, routes for the
        // units that block the way.
        return (objResults_.Count > 0 || blockResults_.Count > 0) && saveResults(out nextIndex, out nextPoint) && accept(nextIndex);
    }

    /// <summary>
    /// In reverse, saveResults can succeed merely by sending blocking units on, which leaves
    /// nextIndex at default. The unit itself then has no step to take, and the answer is false.
    /// </summary>
    private bool accept(GridIndex nextIndex)
    {
        if (nextIndex == center)
        {
            Logger.Assert(false, obj_);
        }

        return nextIndex != default;
    }

    /// <summary>
    /// Tests the eight places next to the goal. When only those to one side are free, the goal moves there.
    /// </summary>
    private bool testGoalNeighbours()
    {
        var goal = this.goal;
        bool left = false, right = false, below = false, above = false, any = false;
        foreach (var dir in allDirs_)
        {
            var cell = new GridIndex(center.x + dir.x, center.z + dir.z);
            var node = nodeAt(cell)!;
            reach(node, null, 0, cell, new V2(goal.x + dir.xLen, goal.z + dir.zLen));
            node.optionOp = op;
            // Stamped as listed and checked, these places are never picked. A free one is
            // recognised by its distance 0 when expand meets it, and that completes a way.
            node.blockCheckOp = op;
            var result = objAdmin_.obs_.checkBlock(obj_, center, goal, cell, node.point, ignoreOidArr_, true, out _);
            if (result != AstarObstacles.CheckResult.NoBlock)
            {
                node.distToTarget = BlockedGoal;
                if (result != AstarObstacles.CheckResult.OutOfPlane)
                {
                    // Only units count here, not the edge of the ground: the stamp makes pick
                    // favour nodes that follow a unit's outline.
                    node.childBlockByMonster = op;
                }

                continue;
            }

            node.distToTarget = FreeGoal;
            any = true;
            left |= dir.x < 0;
            right |= dir.x > 0;
            below |= dir.z < 0;
            above |= dir.z > 0;
        }

        // An axis with free places on both sides, or on neither, is left alone. If just (2,0),
        // (2,2) and (2,-2) are free, x moves by +1200 and z stays, as above and below are both
        // set.
        if (left != right)
        {
            this.goal.x += right ? StepDist : -StepDist;
        }

        if (below != above)
        {
            this.goal.z += above ? StepDist : -StepDist;
        }

        return any;
    }

    /// <summary>
    /// The free points of the target's circle are where the search begins. True when one of them lies next to the unit already.
    /// </summary>
    private bool addCircleRoots(AstarTargetAdmin.TargetCirclePoints circle, out GridIndex nextIndex, out V2 nextPoint)
    {
        circle.goingOids.TryAdd(obj_.id, 0);
        for (var i = 0; i < circle.ptLen; i++)
        {
            var point = circle.pointBuf[i];
            if (!point.free)
            {
                continue;
            }

            var cell = align(point.worldIndex);
            var node = nodeAt(cell);
            if (node == null || cell == obj_.move.curCenterAt)
            {
                continue;
            }

            // Several circle points can align to the same node, which is listed once. A node
            // already reached may also be one of the places tested around the unit; if free, it
            // ends the search below.
            if (node.updateOp != op)
            {
                reach(node, null, 0, cell, AstarDef.getCenterPointPos(cell));
                node.distToTarget = V2.distSquare(node.point, goal);
                if (node.distToTarget != FreeGoal)
                {
                    push(node);
                    continue;
                }
            }

            if (node.distToTarget == FreeGoal && node.index != center)
            {
                nextIndex = node.index;
                nextPoint = AstarDef.getCenterPointPos(node.index);
                return true;
            }
        }

        nextIndex = default;
        nextPoint = default;
        return false;
    }

    /// <summary>Whether the unit can stand on a node, coming from its parent. The node counts as checked from now on.</summary>
    private bool check(ItemInfo node)
    {
        node.blockCheckOp = op;
        var obs = objAdmin_.obs_;
        var near = Math.Abs(node.point.x - goal.x) <= TwoStepDist && Math.Abs(node.point.z - goal.z) <= TwoStepDist;
        // Starting as true in reverse turns the noting of enemies off; forward, it limits a node
        // to one entry.
        var enemyNoted = reverseDir;
        // The order matters: startCollecting, then collect for each unit that counts, then
        // findTooClose for the step.
        obs.startCollecting();
        foreach (var offset in AstarObstacles.computeOccupyOffset(obj_.m.attackRadius))
        {
            var cell = new GridIndex(node.index.x + offset.x, node.index.z + offset.z);
            if (!AstarObstacles.isOnPlane(cell))
            {
                return false;
            }

            for (var item = obs.itemsAt(cell.x, cell.z); item != null; item = item.next)
            {
                var other = item.obj;
                if (other == obj_ || AstarObstacles.isIgnored(obj_, ignoreOidArr_, other))
                {
                    continue;
                }

                if (other.m.kingPos == obj_.m.kingPos)
                {
                    // Friends far off will have walked on when the unit comes there.
                    if (near || node.parent == null || stands(other))
                    {
                        obs.collect(item);
                    }
                }
                else if (!enemyNoted)
                {
                    // An enemy does not block the node. The node is kept as a possible end of the
                    // way, for when no place at the goal yields a route.
                    blockResults_.Add(new ResultInfo(obj_, node));
                    enemyNoted = true;
                }
            }
        }

        var blockBy = obs.findTooClose(obj_, node.parent?.point ?? node.point, node.point);
        if (blockBy == null)
        {
            return true;
        }

        if (node.parent != null)
        {
            // pick prefers children of a stamped parent, so the siblings of this blocked node come
            // next and the search slips around the unit.
            node.parent.parentBlockByMonster = op;
        }

        node.childBlockByMonster = op;
        if (reverseDir && couldLeadOn(blockBy, node))
        {
            // The entry belongs to the blocking unit, not to the searching one; saveResultForBlock
            // later gives that unit the way.
            blockResults_.Add(new ResultInfo(blockBy, node));
        }

        return false;
    }

    private static bool stands(AstarObjInPath other) => other.path == null ||
        (other.move.nextCenterAt == other.move.curCenterAt && other.path.routeI >= other.path.routePointCount);

    /// <summary>A unit in the way that comes to the same target may take the way found and so clear it.</summary>
    private bool couldLeadOn(AstarObjInPath blockBy, ItemInfo node) =>
        blockBy.target != null && blockBy.target.targetMonsterID == obj_.goal.targetMonsterID && blockBy.target.surroundingTarget &&
        blockBy.m.reachState == AstarDef.ReachState.Going && blockBy.m.attackRadius <= obj_.m.attackRadius &&
        blockBy.m.attackRange >= obj_.m.attackRange && blockBy.path != null && node.steps < blockBy.path.totalRouteLen;

    private void expand(ItemInfo node)
    {
        var root = node.parent == null;
        var dirs = root ? allDirs_.Length : AxisDirs;
        for (var i = 0; i < dirs; i++)
        {
            var dir = allDirs_[i];
            var cell = new GridIndex(node.index.x + dir.x, node.index.z + dir.z);
            var next = nodeAt(cell);
            if (next == null)
            {
                continue;
            }

            // Comes before the test for known nodes, because a node blocked by a unit has been
            // reached already and would otherwise be skipped without marking this one.
            if (next.childBlockByMonster == op)
            {
                node.parentBlockByMonster = op;
            }

            if (next.updateOp == op)
            {
                meetAgain(node, next);
                continue;
            }

            reach(next, node, node.steps + 1, cell, new V2(node.point.x + dir.xLen, node.point.z + dir.zLen));
            next.distToTarget = V2.distSquare(next.point, goal);
            // Nobody walks through the ring that the others have closed around the target.
            if (root && circle != null && V2.distSquare(next.point, circle.centerPt) < circle.stopDistSquare)
            {
                // reach has stamped the node already, so this closes it for the whole search:
                // meetAgain turns it away from other sides too.
                next.blockCheckOp = op;
                continue;
            }

            push(next);
        }
    }

    private void meetAgain(ItemInfo node, ItemInfo next)
    {
        if (next.distToTarget == FreeGoal)
        {
            // The place hangs on whichever node met it last. Entries for it share one node, and
            // saveFirst tries it once per round.
            objResults_.Add(new ResultInfo(obj_, next));
            next.parent = node;
            next.steps = (byte)(node.steps + 1);
            return;
        }

        // A checked node keeps its parent, since the check was made for the step from there.
        if (next.blockCheckOp == op)
        {
            return;
        }

        // A node still waiting takes the shorter way: with a parent at 5 steps and this node at 3,
        // its steps drop from 6 to 4. Roots have no parent and stay roots.
        if (next.parent != null && node.steps < next.parent.steps)
        {
            next.parent = node;
            next.steps = (byte)(node.steps + 1);
        }

        if (next.optionOp != op)
        {
            push(next);
        }
    }
}
