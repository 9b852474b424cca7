/*
 * Finds the cheapest way over a square grid, cell by cell, and returns only its cost. The
 * constructor reads once which cells are ground, so the planes must have been laid before. The
 * searches share their arrays and heap, so one instance serves one search at a time.
 */
using GridIndex = Ostrel.AstarDef.GridIndex;

namespace Ostrel.Bench;

/// <summary>A* as in any textbook: eight neighbours, a heap, the whole way from start to end, other units left out.</summary>
internal sealed class PlainAstar
{
    internal readonly record struct Request(GridIndex From, GridIndex To);

    /// <summary>
    /// A cell is kept as one number, x * Side + z: x 2 and z 5 give 1541.
    /// </summary>
    private const int Side = 768;
    /// <summary>
    /// Whole numbers in about the ratio of a side to a diagonal, 1 to 1.41.
    /// </summary>
    private const int Straight = 10;
    private const int Diagonal = 14;

    private readonly bool[] ground = new bool[Side * Side];
    private readonly int[] cost = new int[Side * Side];
    /// <summary>
    /// The search that last wrote the cell's cost. A cost counts only if this equals the current
    /// number, which saves clearing 589,824 cells per request.
    /// </summary>
    private readonly int[] search = new int[Side * Side];
    private readonly PriorityQueue<int, int> open = new();
    private int number;

    public PlainAstar()
    {
        AstarDef.PlaneGridRange[]? planes = null;
        for (var x = 0; x < Side; x++)
        {
            for (var z = 0; z < Side; z++)
            {
                AstarObstacles.getRangePlanes(new GridIndex(x, z), ref planes, out var count);
                ground[x * Side + z] = count > 0;
            }
        }
    }

    public object Find(List<Request> requests)
    {
        long total = 0;
        foreach (var request in requests)
        {
            total += Find(request);
        }

        return total;
    }

    private int Find(Request request)
    {
        number++;
        // A search stops at its goal and leaves entries behind.
        open.Clear();
        var goal = request.To.x * Side + request.To.z;
        var start = request.From.x * Side + request.From.z;
        cost[start] = 0;
        search[start] = number;
        open.Enqueue(start, 0);
        while (open.TryDequeue(out var cell, out var estimate))
        {
            if (cell == goal)
            {
                return cost[cell];
            }

            // The heap cannot lower an entry, so a cheaper way to a cell adds a second one. The
            // older, dearer entry is dropped here.
            if (estimate > cost[cell] + Distance(cell, goal))
            {
                continue;
            }

            for (var dx = -1; dx <= 1; dx++)
            {
                for (var dz = -1; dz <= 1; dz++)
                {
                    var next = cell + dx * Side + dz;
                    var there = cost[cell] + (dx != 0 && dz != 0 ? Diagonal : Straight);
                    // The cell itself, with both steps 0, drops out here as well, since its own
                    // cost is lower.
                    if (!ground[next] || (search[next] == number && cost[next] <= there))
                    {
                        continue;
                    }

                    search[next] = number;
                    cost[next] = there;
                    open.Enqueue(next, there + Distance(next, goal));
                }
            }
        }

        return -1;
    }

    private static int Distance(int a, int b)
    {
        var x = Math.Abs(a / Side - b / Side);
        var z = Math.Abs(a % Side - b % Side);
        // The exact cost on open ground, so never too high: 7 by 3 cells give 82, three diagonals
        // and four straight steps.
        return Straight * Math.Max(x, z) + (Diagonal - Straight) * Math.Min(x, z);
    }
}
