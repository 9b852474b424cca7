namespace Ostrel;

/// <summary>
/// The way of a unit around friends who stand between it and a point: to the nearest place from which the point is closer
/// than from where the unit is. Spreads from the unit in steps of two cells.
/// </summary>
internal sealed class AstarDetour(AstarObjAdmin objAdmin)
{
    private const int StepCells = 2;

    /// <summary>Steps to each side of the unit: a lane's width.</summary>
    private const int Reach = 34;
    private const int Side = 2 * Reach + 1;
    private const int MostPlaces = 1200;

    /// <summary>What a way around must gain, or the unit would only shuffle before those who stand there.</summary>
    private const int Gain = 3 * AstarDef.GridCellSize;

    /// <summary>Where there was no way a moment ago, a unit just waits for so many of its next attempts.</summary>
    private const byte Patience = 8;

    private static readonly GridIndex[] directions =
    [
        new(StepCells, 0), new(0, StepCells), new(-StepCells, 0), new(0, -StepCells),
        new(StepCells, StepCells), new(-StepCells, StepCells), new(-StepCells, -StepCells), new(StepCells, -StepCells),
    ];

    /// <summary>The search that reached a place last, and where in <see cref="reached_"/> it stands.</summary>
    private readonly int[] reachedBy = new int[Side * Side];
    private readonly List<(GridIndex cell, int from)> reached_ = [];
    private int search;

    /// <summary>Lays the unit's route; false when those who stand there leave no way.</summary>
    public bool find(AstarObjInPath obj, long[] ignoreOidArr)
    {
        if (obj.way.detourPause > 0)
        {
            obj.way.detourPause--;
            return false;
        }

        var start = obj.move.curCenterAt;
        var position = obj.m.monster.logicPosV2;
        var target = obj.way.targetCenter;
        long near = AstarMath.sqrt(V2.distSquare(position, target)) - Gain;
        search++;
        reached_.Clear();
        reach(start, start, -1);
        for (var i = 0; i < reached_.Count && reached_.Count < MostPlaces; i++)
        {
            var cell = reached_[i].cell;
            var point = i == 0 ? position : AstarDef.getCenterPointPos(cell);
            if (i > 0 && V2.distSquare(point, target) < near * near)
            {
                layRoute(obj.way, i);
                return true;
            }

            foreach (var direction in directions)
            {
                var next = new GridIndex(cell.x + direction.x, cell.z + direction.z);
                if (isNew(start, next) && objAdmin.obs_.checkBlock(obj, cell, point, next, AstarDef.getCenterPointPos(next), ignoreOidArr, false, out _) ==
                    AstarObstacles.CheckResult.NoBlock)
                {
                    reach(start, next, i);
                }
            }
        }

        obj.way.detourPause = Patience;
        return false;
    }

    private static int placeOf(GridIndex start, GridIndex cell) =>
        ((cell.x - start.x) / StepCells + Reach) * Side + (cell.z - start.z) / StepCells + Reach;

    private bool isNew(GridIndex start, GridIndex cell) => Math.Abs(cell.x - start.x) <= StepCells * Reach && Math.Abs(cell.z - start.z) <= StepCells * Reach &&
        reachedBy[placeOf(start, cell)] != search;

    private void reach(GridIndex start, GridIndex cell, int from)
    {
        reachedBy[placeOf(start, cell)] = search;
        reached_.Add((cell, from));
    }

    private void layRoute(AstarPathInfo path, int end)
    {
        var length = 0;
        for (var i = end; i > 0; i = reached_[i].from)
        {
            length++;
        }

        if (path.routePoints == null || path.routePoints.Length < length)
        {
            path.routePoints = new GridIndex[Math.Max(length, AstarDef.MaxRouteLen)];
        }

        path.routeI = 0;
        path.routePointCount = length;
        path.totalRouteLen = length;
        for (var i = end; i > 0; i = reached_[i].from)
        {
            path.routePoints[--length] = reached_[i].cell;
        }
    }
}
