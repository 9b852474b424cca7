namespace Ostrel;

public static partial class AstarDef
{
    /// <summary>How near a unit must come to a target to hit it, in cells.</summary>
    public static int getStopDistCells(int attackRange, int targetRadius)
    {
        long radius = targetRadius is 1 or 2 ? DefaultRadius : targetRadius;
        long range = Math.Max(attackRange, MinAttackRange);
        return (int)((radius * GridCellExtend + range * RangeUnit) / GridCellSize);
    }

    /// <summary>
    /// The same as a squared distance. Units that already stand there may be up to a cell farther away
    /// (<paramref name="errorRangeAllowed"/>), so that a small push doesn't set them walking again.
    /// </summary>
    public static long getStopDistanceSquare(int attackRange, int targetRadius, bool errorRangeAllowed, out int stopDistCells)
    {
        var radius = targetRadius != 0 && targetRadius <= 2 ? DefaultRadius : targetRadius;
        var range = Math.Max(attackRange, MinAttackRange);
        var cacheIndex = -1;
        if (range < MinCacheRange && (uint)radius <= 7)
        {
            cacheIndex = radius + 8 * range - 800;
            ref var known = ref StopDistCache[cacheIndex];
            if (known.dist != 0)
            {
                stopDistCells = known.dist;
                return errorRangeAllowed ? known.square2 : known.square1;
            }
        }

        var cells = (radius * GridCellExtend + range * 30000 / Scale) / GridCellSize;
        long exact = cells * cells * CellSizeSquare;
        long tolerant = (cells + 1) * (cells + 1) * CellSizeSquare - StopDistOffset;
        if (cacheIndex >= 0)
        {
            StopDistCache[cacheIndex] = new DistAndSquare { dist = cells, square1 = exact, square2 = tolerant };
        }

        stopDistCells = cells;
        return errorRangeAllowed ? tolerant : exact;
    }

    public static long getStopDistanceSquare(int attackRange, int targetRadius, bool errorRangeAllowed) =>
        getStopDistanceSquare(attackRange, targetRadius, errorRangeAllowed, out _);

    [NoCaller("one of several forms; the others are in use")]
    public static long getCenterPointPos(short index)
    {
        if (index < 0)
        {
            Logger.Assert(false, index);
        }

        return index * GridCellSize + GridCellExtend;
    }

    public static V2 getCenterPointPos(GridIndex index)
    {
        if ((index.x | index.z) < 0)
        {
            Logger.Assert(false, index);
        }

        return new V2(index.x * GridCellSize + GridCellExtend, index.z * GridCellSize + GridCellExtend);
    }

    /// <summary>The cell that holds a point.</summary>
    public static GridIndex pointToGrid(V2 v) => new((short)cellOf(v.x), (short)cellOf(v.z));

    [NoCaller("one of several forms; the others are in use")]
    public static GridIndex pointToGrid(int x, int z) => pointToGrid(new V2(x, z));

    private static long cellOf(int coordinate)
    {
        var cell = coordinate >= 0 ? coordinate / GridCellSize : (coordinate + PtMove) / GridCellSize - IndexMove;
        if (cell is < 0 or > short.MaxValue)
        {
            Logger.Assert(false, cell);
        }

        return cell;
    }

    public static Vector3 v2ToV3(V2 v2, float y) => new(v2.x / 1000f, y, v2.z / 1000f);

    /// <summary>
    /// The logic point of a world position. x rounds half up, z only from six tenths on: battle records and
    /// peers hold points made this way.
    /// </summary>
    public static V2 v3ToV2(Vector3 v3) => new(toLogic(v3.X, 4), toLogic(v3.Z, 5));

    private static int toLogic(float world, int lastTenthRoundedDown)
    {
        var magnitude = world < 0 ? -world : world;
        var tens = magnitude * 10f;
        var tenths = (int)(tens * 1000f);
        var value = tenths / 10;
        if (tenths % 10 > lastTenthRoundedDown)
        {
            value++;
        }

        return world < 0 ? -value : value;
    }
}
