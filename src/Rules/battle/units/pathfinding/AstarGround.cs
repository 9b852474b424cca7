using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

/// <summary>
/// The ground of a battle, as its scene lays it: planes, which are indexed by column before the first unit joins path
/// finding. <see cref="AstarObstacles"/> gives it its static names.
/// </summary>
internal sealed class AstarGround
{
    private const int LastColumn = 1023;

    private class PlaneList
    {
        public AstarDef.PlaneGridRange plane = null!;
        public PlaneList? next;
    }

    /// <summary>All ground in the order of its registration; armour and no-summon planes only mark ground and are not in it.</summary>
    public readonly List<AstarDef.PlaneGridRange> planes = [];
    public AstarDef.PlaneGridRange? pathToKing1, pathToKing2;
    public int lastPlaneID;

    private AstarDef.PlaneGridRange? armorPlane1, armorPlane2, noSummonPlane1, noSummonPlane2;
    private PlaneList[] xToPlanes_ = null!;

    /// <summary>By column and row: the cell lies on a plane.</summary>
    private bool[] cells = null!;
    private int rowCount;

    public bool isIndexed => cells != null;
    public int rows => rowCount;
    public int columns => cells.Length / rowCount;

    public void register(AstarDef.PlaneGridRange pgr)
    {
        switch (pgr.type)
        {
            case AstarDef.PlaneType.ArmorPlane:
                fillSlots(ref armorPlane1, ref armorPlane2, pgr);
                return;
            case AstarDef.PlaneType.NoSummonPlane:
                fillSlots(ref noSummonPlane1, ref noSummonPlane2, pgr);
                return;
        }

        foreach (var known in planes)
        {
            if (known.pid == pgr.pid)
            {
                return;
            }
        }

        planes.Add(pgr);
        if (pgr.type == AstarDef.PlaneType.PathToKing)
        {
            fillSlots(ref pathToKing1, ref pathToKing2, pgr);
        }
    }

    /// <summary>The first plane takes both slots, so that a scene with a single one works; a later one takes the second.</summary>
    private static void fillSlots(ref AstarDef.PlaneGridRange? slot1, ref AstarDef.PlaneGridRange? slot2, AstarDef.PlaneGridRange pgr)
    {
        if (slot1 == pgr)
        {
            return;
        }

        slot1 ??= pgr;
        slot2 = pgr;
    }

    /// <summary>Indexes the planes by column. Until it succeeds every cell counts as off the planes.</summary>
    public void index()
    {
        if (this.cells != null)
        {
            return;
        }

        var from = int.MaxValue;
        var to = 0;
        var lastRow = 0;
        foreach (var plane in planes)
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

        rowCount = lastRow + 1;
        var cells = new bool[(to + 1) * rowCount];
        xToPlanes_ = new PlaneList[to + 1];
        foreach (var plane in planes)
        {
            Logger.Log($"initPlaneRange pid:{plane.pid}, path_to_wp:{plane.path_to_wp}");
            for (int column = plane.fromIndex.x; column < plane.toIndex.x; column++)
            {
                xToPlanes_[column] = new PlaneList { plane = plane, next = xToPlanes_[column] };
                if (!rowsOf(plane, column, out var zFrom, out var zTo))
                {
                    continue;
                }

                for (var row = Math.Max(zFrom, 0); row < Math.Min(zTo, rowCount); row++)
                {
                    cells[column * rowCount + row] = true;
                }
            }
        }

        this.cells = cells;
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

    public bool holds(int x, int z)
    {
        var cells = this.cells;
        if (cells == null || (uint)z >= (uint)rowCount)
        {
            return false;
        }

        var at = x * rowCount + z;
        return (uint)at < (uint)cells.Length && cells[at];
    }

    public bool inArmorPlane(GridIndex cell) =>
        (armorPlane1?.containsWithEnds(cell) ?? false) || (armorPlane2?.containsWithEnds(cell) ?? false);

    public bool inNoSummonPlane(GridIndex cell) =>
        (noSummonPlane1?.containsWithEnds(cell) ?? false) || (noSummonPlane2?.containsWithEnds(cell) ?? false);

    /// <summary>The planes that hold a cell, the latest first.</summary>
    public void getRangePlanes(GridIndex centerAt, [NotNull] ref AstarDef.PlaneGridRange[]? planes, out int count)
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
    public int inPlaneTypes(GridIndex centerAt, AstarDef.PlaneType type1, AstarDef.PlaneType type2)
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

    private PlaneList? planesOfColumn(int x) => xToPlanes_ != null && (uint)x < (uint)xToPlanes_.Length ? xToPlanes_[x] : null;
}
