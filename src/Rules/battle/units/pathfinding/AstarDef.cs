namespace Ostrel;

/// <summary>
/// The geometry of the battle: points in thousandths of a world unit on a grid of square cells,
/// all in integers, so that every client computes the same battle.
/// </summary>
public static partial class AstarDef
{
    public const int Scale = 1000;
    public const int MoveScale = 1100;
    public const int GridCellSize = 600;
    public const int NegGridCellSize = -600;

    /// <summary>Half a cell: from a cell's corner to its centre, and the step of <see cref="RadiusLen"/>.</summary>
    public const int GridCellExtend = 300;
    public const int CellSizeSquare = 360000;
    public const int DefaultMoveSpeed = 650;
    public const int DefaultAngleSpeed = 6;
    public const int DefaultAttackRange = 100;
    public const int DefaultRadius = 3;
    public const int DefaultStopDistanceGrids = 10;

    /// <summary>Near its target a unit spends about one tenth fewer frames on a step.</summary>
    public const int IncSpeedPart = 10;
    public const int MaxMoveCells = 3;
    public const int MinMoveCells = -3;
    public const int PortalStopCells = 9;
    public const int PortalStopDist = 5400;
    public const int PortalStopXWider = 2700;

    /// <summary>The view index: two rows make a stripe, eight columns a segment.</summary>
    public const byte StripeIdShift = 1;
    public const byte SegmentIdShift = 3;
    public const sbyte FullSegmentId = 7;

    /// <summary>Logic units in one unit of a range.</summary>
    public const int RangeUnit = 30;
    public const int MaxAttackRange = 1000;
    public const int MinAttackRange = 100;
    public const int MinCacheRange = 356;
    public const int StopDistOffset = 10;
    public const int MinMoveSpeed = 10;
    public const int LongDist = 6000;
    public const int NearbyUinit = 14;

    /// <summary>Layout of a target key: bits of the stop distance, bits of the radius value, first bit of the centre.</summary>
    public const int TCBytes = 8;
    public const int ORBytes = 4;
    public const int RBytes = 12;

    public const int MaxLateAngle = 4;
    public const int MaxRouteLen = 5;

    /// <summary>Negative coordinates are shifted by this many cells before the division, so that they round down.</summary>
    public const short IndexMove = 100;
    public const long PtMove = 60000;

    /// <summary>Body radius in logic units by radius value.</summary>
    public static readonly int[] RadiusLen = [0, 300, 600, 900, 1200, 1500, 1800, 2100, 2400, 2700, 0, 0, 0, 0, 4200];

    public static readonly DistAndSquare[] StopDistCache = new DistAndSquare[2048];
    public static readonly V2 v2Zero = default;

    /// <summary>Set where a debugger is wanted to stop; nothing reads it.</summary>
    public static int ToSetBreakpoint = 1;

    public enum ObjectRadiusType
    {
        R0, r1, R2, R3, R4, R5, R6, R7, RKing,
    }

    public enum ReachState
    {
        Stopped, Going, Reached,
    }

    public enum TargetType
    {
        None, Terminal, WayPoint, Monster,
    }

    public enum WaypointDir
    {
        None, DownRight, UpRight, DownLeft, UpLeft,
    }

    public enum PlaneType
    {
        Unk, PathToKing, MiddlePlane, ArmorPlane, KingRoom1v1, NoSummonPlane,
    }

    /// <summary>A remembered stop distance; a distance of 0 marks an empty entry.</summary>
    public struct DistAndSquare
    {
        public int dist;
        public long square1;
        public long square2;
    }

    /// <summary>How path finding tells a state about its target: reached, or given up.</summary>
    public delegate void PositionChangeDelegate(AgentAndTransform target, ReachState state);

    /// <summary>The target that a walking state hands to path finding.</summary>
    public class UserSetTarget
    {
        public TargetType type;
        public AgentAndTransform target = new();
        public V2 nextWayPoint;

        /// <summary>The unit gives up rather than enter the x-range of a path to a king.</summary>
        public bool stopWhenToKing;
    }
}
