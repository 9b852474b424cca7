/*
 * Picks the next cell and point for a walking unit by trying sources from cheap to costly.
 * findNextGrid first ends the walk if the target is reached, then tries a stop point on the
 * circle, the route stored in obj.way, a path search, a step on the ring of cells around the unit
 * and, for a terminal behind standing units, a detour. The overlap list is refreshed at the start
 * because the later free-cell checks read the same ignoreOidArr_. Each unit's progress lives in
 * obj.way: the route with its index, and closeI, the remembered ring direction.
 */
namespace Ostrel;

/// <summary>The choice of a unit's next step.</summary>
public partial class AstarTargetAdmin
{
    /// <summary>Farther than this from a point target, a unit first walks straight along its lane.</summary>
    public const int Cone_Height = 23000;
    /// <summary>
    /// The count starts at 0 and is compared with &lt;=, so a computed ring index serves three more
    /// steps (counts 0, 1 and 2) and is computed anew on the fourth.
    /// </summary>
    private const int RingReuses = 2;

    /// <summary>
    /// Finds the next cell and the point in it. When the unit's state becomes reached, that step is its last one.
    /// </summary>
    /// <param name="targetIsMoving">The target has just moved away; a long search would be for nothing.</param>
    /// <param name="nearTarget">The unit may hurry a little.</param>
    public bool findNextGrid(AstarObjInPath obj, bool targetIsMoving, long distMulToTarget, out GridIndex nextIndex, out V2 nextPoint,
        out bool nearTarget)
    {
        nextIndex = default;
        nextPoint = default;
        nearTarget = false;
        var move = obj.move;
        var path = obj.way;
        var target = obj.goal;
        var position = obj.m.monster.logicPosV2;
        // ignoreOidArr_ is one buffer for all units handled here, so it must be filled for this
        // unit before a step is checked. Once the unit has left its start cell and its count has
        // fallen to 0, the query is skipped and the count stays 0.
        if (move.obsIgnoreCount > 0 || move.curCenterAt == move.startCenterAt)
        {
            move.obsIgnoreCount = objAdmin_.obs_.findOverlap(obj, ref ignoreOidArr_);
        }

        // The order matters: cornerTurned can move the waypoint and reset obj.way, so it runs
        // before the distances in path are read below.
        if (pointReached(target, position) || cornerTurned(obj, position))
        {
            return reached(obj, position, out nextIndex, out nextPoint);
        }

        var surround = !targetIsMoving && target.surroundingTarget;
        // distMulToTarget is compared with squared distances. Within targetDistSquare the walk
        // ends on the spot; between that and targetNearbyDistSquare the unit looks for a stop
        // point on the circle.
        if (distMulToTarget <= path.targetNearbyDistSquare)
        {
            nearTarget = true;
            if (distMulToTarget <= path.targetDistSquare)
            {
                return reached(obj, position, out nextIndex, out nextPoint);
            }

            if (surround && moveToCirclePoint(obj, out nextIndex, out nextPoint))
            {
                // The state is set to reached although the unit has yet to walk to the returned
                // point, because this step is its last one.
                obj.m.reachState = AstarDef.ReachState.Reached;
                path.closeI = null;
                return true;
            }
        }

        if (followRoute(obj, position, out nextIndex, out nextPoint))
        {
            return true;
        }

        if (surround && search(obj, distMulToTarget, out nextIndex, out nextPoint))
        {
            return true;
        }

        if (stepOnRing(obj, position, out nextIndex, out nextPoint, out var friendsStay))
        {
            return true;
        }

        // A detour is worth trying only where waiting would not help. Its step is taken through
        // the route in obj.way, so the result is still false if the first cell there is blocked.
        if (friendsStay && target.targetType == AstarDef.TargetType.Terminal && detour.find(obj, ignoreOidArr_))
        {
            return followRoute(obj, position, out nextIndex, out nextPoint);
        }

        // The target stands in a fight: others crowd around it, so a way around them is worth a search.
        return !targetIsMoving && !surround && target.targetMonster?.imFighting is { isDead: false } &&
            search(obj, distMulToTarget, out nextIndex, out nextPoint);
    }

    /// <summary>
    /// Returns the unit's own cell and exact position, not the cell's centre, so that the last step
    /// does not shift it.
    /// </summary>
    private static bool reached(AstarObjInPath obj, V2 position, out GridIndex nextIndex, out V2 nextPoint)
    {
        obj.m.reachState = AstarDef.ReachState.Reached;
        obj.way.closeI = null;
        nextIndex = obj.move.curCenterAt;
        nextPoint = position;
        return true;
    }

    /// <summary>
    /// Tests a box, not a circle, with its edges included; for a terminal the box is wider along x.
    /// Monster targets are left to the distance check in findNextGrid.
    /// </summary>
    private static bool pointReached(AstarTargetInfo target, V2 position)
    {
        if (target.targetType == AstarDef.TargetType.Monster)
        {
            return false;
        }

        var point = target.targetMovedTo;
        var xLimit = target.targetType == AstarDef.TargetType.Terminal ? AstarDef.PortalStopDist + AstarDef.PortalStopXWider : AstarDef.PortalStopDist;
        return Math.Abs(position.x - point.x) <= xLimit && Math.Abs(position.z - point.z) <= AstarDef.PortalStopDist;
    }

    /// <summary>
    /// A waypoint counts as passed once the unit has left the triangle in the junction. While it is inside, the point
    /// slides along the corridor with it, so that a crowd takes the corner on its whole width.
    /// </summary>
    private bool cornerTurned(AstarObjInPath obj, V2 position)
    {
        var target = obj.goal;
        var corridor = target.nextWaypointPlane;
        var cur = obj.move.curCenterAt;
        if (target.targetType != AstarDef.TargetType.WayPoint || corridor == null || !corridor.range.contains(cur))
        {
            return false;
        }

        // The signs tell on which side of each edge the cell lies; mixed signs mean outside. With
        // the right angle at (0,0) and the corners at (4,0) and (0,4), cell (1,1) gives -4, -4, -8
        // and is inside, while (3,3) gives -12, -12, 8 and has passed. Cell (2,2) gives c3 = 0:
        // standing on the long edge already counts as passed.
        var c1 = cross(corridor.filterCorner1, corridor.rightAngleCorner, cur);
        var c2 = cross(corridor.rightAngleCorner, corridor.filterCorner2, cur);
        var c3 = cross(corridor.filterCorner2, corridor.filterCorner1, cur);
        if (c3 == 0 || ((c1 < 0 || c2 < 0 || c3 < 0) && (c1 > 0 || c2 > 0 || c3 > 0)))
        {
            return true;
        }

        // The point moves only if the unit is strictly between it and the next waypoint, so it
        // slides forward and is not pulled back by a unit that is pushed backwards.
        var waypoint = target.targetMovedTo;
        if (corridor.alongX)
        {
            if (!isBetween(position.x, waypoint.x, corridor.nextWayPoint.x))
            {
                return false;
            }

            target.targetMovedX = position.x;
        }
        else
        {
            if (!isBetween(position.z, waypoint.z, corridor.nextWayPoint.z))
            {
                return false;
            }

            target.targetMovedZ = position.z;
        }

        // Must follow the change of the coordinate, since the path data is set up again from the
        // moved target.
        obj.way.resetAll(objAdmin_, obj.id, obj.m.attackRadius, target);
        return false;
    }

    /// <summary>
    /// Twice the signed area of the triangle a, b, from; zero when the three lie on one line.
    /// </summary>
    private static int cross(GridIndex a, GridIndex b, GridIndex from) =>
        (a.x - from.x) * (b.z - from.z) - (a.z - from.z) * (b.x - from.x);

    /// <summary>
    /// Accepts the ends in either order and excludes both of them.
    /// </summary>
    private static bool isBetween(int value, int end1, int end2) => (value > end1 && value < end2) || (value < end1 && value > end2);

    private bool followRoute(AstarObjInPath obj, V2 position, out GridIndex nextIndex, out V2 nextPoint)
    {
        nextIndex = default;
        nextPoint = default;
        var path = obj.way;
        // The count, not the array's length, marks the end of the route; dropRoute relies on this
        // when it empties a route but keeps the array.
        if (path.routePoints is not { } points || path.routeI >= path.routePointCount)
        {
            return false;
        }

        var cell = points[path.routeI];
        var point = AstarDef.getCenterPointPos(cell);
        // A blocked cell discards the whole remaining route, so that the caller goes on to a
        // search or a ring step instead of retrying it.
        if (!isFree(obj, position, cell, point))
        {
            dropRoute(path);
            return false;
        }

        nextIndex = cell;
        nextPoint = point;
        path.routeI++;
        if (path.totalRouteLen >= 1)
        {
            path.totalRouteLen--;
        }

        // The remembered ring direction was chosen from an earlier cell, so it is forgotten after
        // a route step.
        path.closeI = null;
        if (obj.m.logDetail)
        {
            Logger.Log($"route.Count>0, obj:{obj.ToString()} routeI:{path.routeI} routePointCount:{path.routePointCount} nextIndex:{nextIndex.x}_{nextIndex.z} nextPoint:{nextPoint.x}_{nextPoint.z}");
        }

        return true;
    }

    private static void dropRoute(AstarPathInfo path)
    {
        path.routeI = 0;
        path.routePointCount = 0;
        path.totalRouteLen = 0;
    }

    /// <summary>
    /// On false the out values may still hold the blocked cell, so callers must go by the return
    /// value.
    /// </summary>
    private bool search(AstarObjInPath obj, long distMulToTarget, out GridIndex nextIndex, out V2 nextPoint)
    {
        if (!pathFinding_.findPath(objAdmin_, obj, ignoreOidArr_, obj.goal.targetMonster, distMulToTarget, out nextIndex, out nextPoint))
        {
            return false;
        }

        // The search looks past friends that will have walked on; into one that stands there now no step may lead.
        if (!isFree(obj, obj.m.monster.logicPosV2, nextIndex, nextPoint))
        {
            dropRoute(obj.way);
            return false;
        }

        obj.way.closeI = null;
        return true;
    }

    /// <summary>The free cell around the unit that lies best in the target's direction.</summary>
    /// <param name="friendsStay">There is none because of units that stand and have nowhere to go, so that waiting is in vain.</param>
    private bool stepOnRing(AstarObjInPath obj, V2 position, out GridIndex nextIndex, out V2 nextPoint, out bool friendsStay)
    {
        friendsStay = false;
        nextIndex = default;
        nextPoint = default;
        var cur = obj.move.curCenterAt;
        var ring = objAdmin_.targetBasic_.getMoveOffsetOptions(obj.m.attackRadius);
        if (ring == null)
        {
            return false;
        }

        var corridor = corridorAt(obj, cur);
        // Signed distance past the next waypoint along the corridor; 0 also stands for no
        // corridor.
        var beyond = corridor == null ? 0 : beyondNextWaypoint(corridor, position);
        var toTarget = obj.way.targetCenter - AstarDef.getCenterPointPos(cur);
        if (beyond == 0 && obj.goal.targetType != AstarDef.TargetType.Monster)
        {
            straighten(obj.goal, cur, ref toTarget);
        }

        var closeI = closestOnRing(obj.way, ring, toTarget, out var angle);
        var blockedByUnit = false;
        var blockedByWalker = false;
        // The second pass, with a different option order, runs only if the first left out part of
        // the ring and met no blocking unit, just the ground's edge or skipped cells.
        for (var pass = 1; pass <= 2; pass++)
        {
            var order = objAdmin_.targetBasic_.getOptionIndexOrder(ring, ring.Length, closeI, angle, pass == 1, out var orderLen);
            for (var i = 0; i < orderLen; i++)
            {
                var offset = ring[order[i]].localIndex;
                var cell = new GridIndex(cur.x + offset.x, cur.z + offset.z);
                // Stepping back to the last stop could make the unit swing between two cells.
                if (cell == obj.move.lastStopAt)
                {
                    continue;
                }

                var point = AstarDef.getCenterPointPos(cell);
                if (corridor != null && beyond != 0)
                {
                    // Cells that lead further away from the next waypoint's level are skipped.
                    // With beyond = 300, a cell at 400 is refused, while 200 or -100 may be taken;
                    // with beyond = -300, one at -400 is refused.
                    var then = beyondNextWaypoint(corridor, point);
                    if (beyond > 0 ? then > beyond : then < beyond)
                    {
                        continue;
                    }
                }

                var result = objAdmin_.obs_.checkStep(obj, position, cell, point, ignoreOidArr_, out var blockBy);
                if (result == AstarObstacles.CheckResult.NoBlock)
                {
                    nextIndex = cell;
                    nextPoint = point;
                    if (obj.m.logDetail)
                    {
                        Logger.Log($"findNextGrid, obj:{obj.ToString()} targetCenter:{obj.way.targetCenter.x}_{obj.way.targetCenter.z} nextIndex:{cell.x}_{cell.z} nextPoint:{point.x}_{point.z}");
                    }

                    return true;
                }

                blockedByUnit |= result != AstarObstacles.CheckResult.OutOfPlane;
                blockedByWalker |= blockBy?.m.reachState == AstarDef.ReachState.Going;
            }
            // Behind a unit one waits; only the ground's edge is a reason to turn away from the target.
            if (blockedByUnit || orderLen >= ring.Length)
            {
                // One blocker that is still going is enough to make waiting worthwhile, so
                // friendsStay then remains false.
                friendsStay = blockedByUnit && !blockedByWalker;
                return false;
            }
        }

        return false;
    }

    private static AstarTargetInfo.NextwayPointPlane? corridorAt(AstarObjInPath obj, GridIndex cur)
    {
        var corridor = obj.goal.nextWaypointPlane;
        return obj.m.reachState == AstarDef.ReachState.Going && obj.goal.targetType == AstarDef.TargetType.WayPoint && corridor != null &&
            corridor.range.contains(cur) ? corridor : null;
    }

    private static int beyondNextWaypoint(AstarTargetInfo.NextwayPointPlane corridor, V2 point) =>
        corridor.alongX ? point.x - corridor.nextWayPoint.x : point.z - corridor.nextWayPoint.z;

    /// <summary>Far from a point, a unit keeps to its lane and does not cut across it.</summary>
    private static void straighten(AstarTargetInfo target, GridIndex cur, ref V2 toTarget)
    {
        // The offset across the lane is dropped, which changes only the direction of this step,
        // not the target. For example, with wp_h set and the cell in the armor plane, (30000,
        // 4000) becomes (30000, 0); at exactly 23000 nothing changes.
        if (target.wp_h)
        {
            if (Math.Abs(toTarget.x) > Cone_Height && AstarObstacles.inArmorPlane(cur))
            {
                toTarget.z = 0;
            }
        }
        else if (Math.Abs(toTarget.z) > Cone_Height && !AstarObstacles.inArmorPlane(cur))
        {
            toTarget.x = 0;
        }
    }

    private int closestOnRing(AstarPathInfo path, AstarTargetBasic.PointOnCircle[] ring, V2 toTarget, out int angle)
    {
        var last = path.closeI;
        // The old index holds only for the same target centre and the same zero axes. The zero
        // checks notice when straighten starts or stops flattening the direction, which would make
        // the old index point the wrong way. The angle is computed afresh even on reuse.
        if (last != null && last.lastI >= 0 && last.sameICount <= RingReuses && last.targetToCenterXZero == (toTarget.x == 0) &&
            last.targetToCenterZZero == (toTarget.z == 0) && last.targetCenter == path.targetCenter)
        {
            last.sameICount++;
            angle = AstarMath.angle(toTarget);
            return last.lastI;
        }

        var closeI = objAdmin_.targetBasic_.getCloseIOnCircle(ring, ring.Length, toTarget, out angle);
        last = path.closeI ??= new LastCloseI();
        last.lastI = closeI;
        last.targetToCenterXZero = toTarget.x == 0;
        last.targetToCenterZZero = toTarget.z == 0;
        last.sameICount = 0;
        last.targetCenter = path.targetCenter;
        return closeI;
    }
}
