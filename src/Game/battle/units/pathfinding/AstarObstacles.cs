namespace Ostrel.Game;

/// <summary>
/// Where units may walk. The planes of the battle's scene belong to the process and are registered before the first
/// unit joins path finding; which cells the units themselves hold is kept for each battle.
/// </summary>
public partial class AstarObstacles
{
    private const int LastColumn = 1023;

    private class PlaneList
    {
        public AstarDef.PlaneGridRange plane;
        public PlaneList next;
    }

    private static List<AstarDef.PlaneGridRange> planes_ = [];
    internal static AstarDef.PlaneGridRange pathToKing1_;
    internal static AstarDef.PlaneGridRange pathToKing2_;
    private static AstarDef.PlaneGridRange armorPlane1_;
    private static AstarDef.PlaneGridRange armorPlane2_;
    private static AstarDef.PlaneGridRange noSummonPlane1_;
    private static AstarDef.PlaneGridRange noSummonPlane2_;
    private static PlaneList[] xToPlanes_;

    /// <summary>By column and row: the cell lies on a plane.</summary>
    private static bool[] ground_;
    private static int rows_;

    /// <summary>All ground in the order of its registration; armour and no-summon planes only mark ground and are not in it.</summary>
    public static List<AstarDef.PlaneGridRange> planes => planes_;

    internal static bool planesIndexed => ground_ != null;

    public static void registerPlane(AstarDef.PlaneGridRange pgr)
    {
        switch (pgr.type)
        {
            case AstarDef.PlaneType.ArmorPlane:
                fillSlots(ref armorPlane1_, ref armorPlane2_, pgr);
                return;
            case AstarDef.PlaneType.NoSummonPlane:
                fillSlots(ref noSummonPlane1_, ref noSummonPlane2_, pgr);
                return;
        }

        foreach (var known in planes_)
        {
            if (known.pid == pgr.pid)
            {
                return;
            }
        }

        planes_.Add(pgr);
        if (pgr.type == AstarDef.PlaneType.PathToKing)
        {
            fillSlots(ref pathToKing1_, ref pathToKing2_, pgr);
        }
    }

    /// <summary>The first plane takes both slots, so that a scene with a single one works; a later one takes the second.</summary>
    private static void fillSlots(ref AstarDef.PlaneGridRange slot1, ref AstarDef.PlaneGridRange slot2, AstarDef.PlaneGridRange pgr)
    {
        if (slot1 == pgr)
        {
            return;
        }

        slot1 ??= pgr;
        slot2 = pgr;
    }

    /// <summary>Forgets the scene's ground after a battle.</summary>
    public static void clear()
    {
        Logger.Log("AstarObs clear");
        occupyCache_ = new GridIndex[OccupyCacheSize][];
        planes_ = [];
        pathToKing1_ = pathToKing2_ = null;
        armorPlane1_ = armorPlane2_ = null;
        noSummonPlane1_ = noSummonPlane2_ = null;
        ground_ = null;
        xToPlanes_ = null;
    }

    /// <summary>Indexes the planes by column. Until it succeeds every cell counts as off the planes.</summary>
    public static void initPlaneRange()
    {
        if (ground_ != null)
        {
            return;
        }

        var from = int.MaxValue;
        var to = 0;
        var lastRow = 0;
        foreach (var plane in planes_)
        {
            from = Math.Min(from, plane.fromIndex.x);
            to = Math.Max(to, plane.toIndex.x);
            lastRow = Math.Max(lastRow, plane.toIndex.z);
        }

        if (from < 0 || to > LastColumn)
        {
            Logger.Assert(false, $"planes from column {from} to {to}");
            return;
        }

        rows_ = lastRow + 1;
        var ground = new bool[(to + 1) * rows_];
        xToPlanes_ = new PlaneList[to + 1];
        foreach (var plane in planes_)
        {
            Logger.Log($"initPlaneRange pid:{plane.pid}, path_to_wp:{plane.path_to_wp}");
            for (int column = plane.fromIndex.x; column < plane.toIndex.x; column++)
            {
                xToPlanes_[column] = new PlaneList { plane = plane, next = xToPlanes_[column] };
                if (!rowsOf(plane, column, out var zFrom, out var zTo))
                {
                    continue;
                }

                for (var row = Math.Max(zFrom, 0); row < Math.Min(zTo, rows_); row++)
                {
                    ground[column * rows_ + row] = true;
                }
            }
        }

        ground_ = ground;
    }

    private static bool rowsOf(AstarDef.PlaneGridRange plane, int column, out int zFrom, out int zTo)
    {
        zFrom = plane.fromIndex.z;
        zTo = plane.toIndex.z;
        if (plane.radius == 0)
        {
            return true;
        }

        var fromCentre = Math.Abs((long)column * AstarDef.GridCellSize + AstarDef.GridCellExtend - plane.centerAt.x);
        if (fromCentre >= plane.radius)
        {
            return false;
        }

        var half = AstarMath.sqrt(plane.radius * plane.radius - fromCentre * fromCentre);
        zFrom = (plane.centerAt.z - half) / AstarDef.GridCellSize;
        zTo = (plane.centerAt.z + half) / AstarDef.GridCellSize;
        return true;
    }

    private static bool onPlane(int x, int z)
    {
        var ground = ground_;
        if (ground == null || (uint)z >= (uint)rows_)
        {
            return false;
        }

        var at = x * rows_ + z;
        return (uint)at < (uint)ground.Length && ground[at];
    }

    private static PlaneList planesOfColumn(int x) => xToPlanes_ != null && (uint)x < (uint)xToPlanes_.Length ? xToPlanes_[x] : null;

    public static bool inXAlongPlane(GridIndex centerAt) =>
        inPlaneTypes(centerAt, AstarDef.PlaneType.MiddlePlane, AstarDef.PlaneType.MiddlePlane) == 1;

    public static bool inArmorPlane(GridIndex centerAt) =>
        (armorPlane1_?.containsWithEnds(centerAt) ?? false) || (armorPlane2_?.containsWithEnds(centerAt) ?? false);

    public static bool inNoSummonPlane(GridIndex centerAt) =>
        (noSummonPlane1_?.containsWithEnds(centerAt) ?? false) || (noSummonPlane2_?.containsWithEnds(centerAt) ?? false);

    /// <summary>The planes that hold a cell, the latest first.</summary>
    public static void getRangePlanes(GridIndex centerAt, ref AstarDef.PlaneGridRange[] planes, out int count)
    {
        planes ??= new AstarDef.PlaneGridRange[10];
        count = 0;
        for (var item = planesOfColumn(centerAt.x); item != null && count < planes.Length; item = item.next)
        {
            if (centerAt.z >= item.plane.fromIndex.z && centerAt.z < item.plane.toIndex.z)
            {
                planes[count++] = item.plane;
            }
        }
    }

    /// <summary>1 when a plane of the first type holds the cell, else 2 when one of the second does, else 0.</summary>
    public static int inPlaneTypes(GridIndex centerAt, AstarDef.PlaneType type1, AstarDef.PlaneType type2)
    {
        var result = 0;
        for (var item = planesOfColumn(centerAt.x); item != null; item = item.next)
        {
            if (centerAt.z < item.plane.fromIndex.z || centerAt.z >= item.plane.toIndex.z)
            {
                continue;
            }

            if (item.plane.type == type1)
            {
                return 1;
            }

            if (item.plane.type == type2)
            {
                result = 2;
            }
        }

        return result;
    }

    /// <summary>Whether a unit of that radius value fits on the ground there. Two opposite corners decide.</summary>
    public bool inPlaneRange(GridIndex centerAt, int attackRadius)
    {
        var half = (attackRadius + 1) / 2;
        return onPlane(centerAt.x + half, centerAt.z + half) && (half == 0 || onPlane(centerAt.x - half, centerAt.z - half));
    }
}
