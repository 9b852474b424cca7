namespace Ostrel;

/// <summary>A unit's target as path finding sees it: a monster, a point, or a waypoint of the lane.</summary>
public partial class AstarTargetInfo
{
    public AstarDef.TargetType targetType;
    public Monster? targetMonster;
    public int targetMonsterID;
    public AgentAndTransform targetTransform;

    /// <summary>The way from this waypoint to the next one; none for other targets.</summary>
    public NextwayPointPlane? nextWaypointPlane;

    /// <summary>Around a monster: its radius value and how near to come. All 0 for a point.</summary>
    public byte targetRadius;
    public int stopDistCells;
    public long stopDistSquare;
    public long nearbyDistSquare;

    /// <summary>Units spread around the target instead of stopping where they arrive.</summary>
    public bool surroundingTarget;
    public bool stopWhenToKing;

    /// <summary>The point is approached along x first, as on the wide ground between the kings.</summary>
    public bool wp_h;

    /// <summary>A waypoint's place slides with the unit along the corridor; 0 while it has not moved.</summary>
    public int targetMovedX;
    public int targetMovedZ;

    private static AstarDef.PlaneGridRange[]? waypointPlanes;
    private static AstarDef.PlaneGridRange[]? nextWaypointPlanes;

    public V2 targetMovedTo
    {
        get
        {
            if (targetMonster != null)
            {
                return targetMonster.logicPosV2;
            }

            var position = targetTransform.posV2;
            if (targetMovedX != 0)
            {
                position.x = targetMovedX;
            }

            if (targetMovedZ != 0)
            {
                position.z = targetMovedZ;
            }

            return position;
        }
    }

    /// <summary>
    /// The corridor from a waypoint to the next one, and the triangle that a unit must leave
    /// before it counts as having turned the corner.
    /// </summary>
    public class NextwayPointPlane
    {
        public AstarDef.PlaneGridRange range = null!;
        public GridIndex filterCorner1;
        public GridIndex rightAngleCorner;
        public GridIndex filterCorner2;
        public V2 nextWayPoint;
        public bool alongX;
    }
}
