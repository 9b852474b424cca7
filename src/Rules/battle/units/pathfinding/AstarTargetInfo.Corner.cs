/*
 * Works out, when a target is created, how near a unit must come to a monster or how it turns the
 * corner at a waypoint. For a waypoint with a next one, findCorridor takes the plane that both
 * points share as the corridor, and setCorners lays a triangle into its overlap with the other
 * plane at the waypoint. The constructor fills the type, transform and monster first, because
 * targetMovedTo reads the last two. The plane buffers are static and refilled for each such
 * waypoint, so two of these constructions must not overlap.
 */
namespace Ostrel;

public partial class AstarTargetInfo
{
    /// <summary>Beyond the stop distance, from here on a unit counts as near its target.</summary>
    private const int NearbyMargin = 4200;

    /// <summary>The triangle at a corner stays this far inside the junction, in cells.</summary>
    private const int CornerInset = 9;

    public AstarTargetInfo(AstarDef.UserSetTarget target, V2 myPosV2, int attackRange, int myRadius)
    {
        targetType = target.type;
        targetTransform = target.target;
        targetMonster = target.target.monster;
        stopWhenToKing = target.stopWhenToKing;
        if (targetMonster != null)
        {
            targetMonsterID = targetMonster.monsterID;
        }
        else if (targetType == AstarDef.TargetType.WayPoint && target.nextWayPoint != AstarDef.v2Zero)
        {
            findCorridor(target.nextWayPoint, myPosV2);
        }

        if (targetType == AstarDef.TargetType.Monster && targetMonster != null)
        {
            targetRadius = (byte)targetMonster.basicAttackRadius;
            // Only a target at least as large as the unit is surrounded. From radius 4 on any
            // monster qualifies, below that only the three listed types.
            surroundingTarget = myRadius >= 1 && targetRadius >= myRadius && (targetRadius >= 4 ||
                targetMonster.basicType is MonsterBasic.Type.HERO or MonsterBasic.Type.PLAYER_MONSTER or MonsterBasic.Type.SUMMON_MONSTER);
            stopDistSquare = AstarDef.getStopDistanceSquare(attackRange, targetRadius, false, out stopDistCells);
            // Kept squared so that it can be compared with squared distances without a root; the
            // long keeps the square from overflowing.
            long nearby = stopDistCells * AstarDef.GridCellSize + NearbyMargin;
            nearbyDistSquare = nearby * nearby;
        }
        else
        {
            wp_h = targetTransform.transformName?.Contains("WP_h") ?? false;
        }
    }

    private void findCorridor(V2 next, V2 myPosV2)
    {
        var waypoint = targetMovedTo;
        var waypointCell = AstarDef.pointToGrid(waypoint);
        AstarObstacles.getRangePlanes(waypointCell, ref waypointPlanes, out var waypointCount);
        AstarObstacles.getRangePlanes(AstarDef.pointToGrid(next), ref nextWaypointPlanes, out var nextCount);
        if (waypointCount != 2)
        {
            Logger.Assert(false, targetTransform.transformName);
        }

        // Planes are matched by pid. The break leaves only the inner loop, so if several planes
        // are shared, the last one in waypointPlanes becomes the corridor.
        for (var i = 0; i < waypointCount; i++)
        {
            for (var j = 0; j < nextCount; j++)
            {
                if (waypointPlanes[i].pid != nextWaypointPlanes[j].pid)
                {
                    continue;
                }

                nextWaypointPlane = new NextwayPointPlane { range = nextWaypointPlanes[j] };
                break;
            }
        }
        // A waypoint whose ground doesn't reach the next one is walked to like any other point.
        if (nextWaypointPlane == null)
        {
            return;
        }

        var found = false;
        for (var i = 0; i < waypointCount; i++)
        {
            // The planes other than the corridor are those from which the unit may come. If
            // several overlap it, the last one sets the corners.
            if (waypointPlanes[i].pid != nextWaypointPlane.range.pid)
            {
                found |= setCorners(nextWaypointPlane, waypointPlanes[i], waypoint, waypointCell, next, myPosV2);
            }
        }

        if (!found)
        {
            Logger.Assert(false, targetTransform.transformName);
        }
    }

    /// <summary>Lays the triangle into the overlap of the plane from which the unit comes and the corridor.</summary>
    private bool setCorners(NextwayPointPlane corridor, AstarDef.PlaneGridRange from, V2 waypoint, GridIndex waypointCell, V2 next, V2 myPosV2)
    {
        var range = corridor.range;
        int lowX = Math.Max(from.fromIndex.x, range.fromIndex.x);
        int highX = Math.Min(from.toIndex.x, range.toIndex.x);
        int lowZ = Math.Max(from.fromIndex.z, range.fromIndex.z);
        int highZ = Math.Min(from.toIndex.z, range.toIndex.z);
        // Planes that merely touch along an edge have no area in common and give no triangle.
        if (lowX >= highX || lowZ >= highZ)
        {
            return false;
        }

        // A fight may have led the unit past the waypoint, where the junction has no room for the triangle.
        var cell = AstarDef.pointToGrid(myPosV2);
        var needsRoom = from.contains(cell) && !range.contains(cell);
        corridor.nextWayPoint = next;
        corridor.alongX = range.toIndex.x - range.fromIndex.x >= range.toIndex.z - range.fromIndex.z;
        if (corridor.alongX)
        {
            // The first corner lies at the overlap's end towards the next waypoint, on the unit's
            // side. With an overlap of x 100 to 140 and z 50 to 90, waypoint cell z 70, the unit
            // at lower z and the next waypoint at higher x, the corners are (140, 50) and (100,
            // 61), with the right angle at (100, 50).
            var toLowX = next.x < waypoint.x;
            corridor.filterCorner1 = new GridIndex(toLowX ? lowX : highX, myPosV2.z < waypoint.z ? lowZ : highZ);
            corridor.filterCorner2 = new GridIndex(toLowX ? highX : lowX, inset(waypointCell.z, corridor.filterCorner1.z, needsRoom));
            corridor.rightAngleCorner = new GridIndex(corridor.filterCorner2.x, corridor.filterCorner1.z);
        }
        else
        {
            if (next.z <= waypoint.z)
            {
                Logger.Assert(false, targetTransform.transformName);
            }

            // The same triangle with the axes swapped. The first corner is fixed at highZ, which
            // relies on the next waypoint lying at higher z, as asserted above.
            corridor.filterCorner1 = new GridIndex(myPosV2.x < waypoint.x ? lowX : highX, highZ);
            corridor.filterCorner2 = new GridIndex(inset(waypointCell.x, corridor.filterCorner1.x, needsRoom), next.z < waypoint.z ? highZ : lowZ);
            corridor.rightAngleCorner = new GridIndex(corridor.filterCorner1.x, corridor.filterCorner2.z);
        }

        return true;
    }

    /// <summary>
    /// Moves a coordinate from the waypoint towards the first corner: from 70 towards 50 gives 61.
    /// With needsRoom the result must stay short of that corner, so 70 towards 65 fails the check.
    /// The flag affects only the check, not the value returned.
    /// </summary>
    private int inset(int from, int toward, bool needsRoom)
    {
        var moved = from > toward ? from - CornerInset : from + CornerInset;
        if (needsRoom && (from > toward ? moved <= toward : moved >= toward))
        {
            Logger.Assert(false, targetTransform.transformName);
        }

        return moved;
    }
}
