/*
 * Tests a loaded battle map for what finding a way on a grid of cells needs, and hands breaches to
 * a callback instead of throwing. Check drives it: the planes come first, then FindRoom fills the
 * shared set of roomy cells, then seats, kings, distances and the arena follow. HasRoom, NeedRoom
 * and ReachedFrom read that set, so they are of no use before FindRoom has run. SceneSwitcher must
 * already be on the map's type, and the plane ranges must be initialised.
 */
using GridIndex = Ostrel.AstarDef.GridIndex;
using Plane = Ostrel.AstarDef.PlaneGridRange;
using V2 = Ostrel.AstarDef.V2;

namespace Ostrel.Pack;

/// <summary>
/// What a battle map must keep so that units find their way on it. Whoever breaks one of these rules sees units that
/// stand still without a word, so each fault names the object to move.
/// </summary>
public sealed partial class MapRules
{
    private const int LargestRadius = 9;
    private const int LastColumn = 1023;
    private const int MostPlanesOverACell = 10;

    /// <summary>Beyond these, squares of lengths leave 32 bits.</summary>
    private const float LargestCircle = 46.3f, LongestLeg = 214;

    private readonly SceneObject scene;
    private readonly int lumberjacks;
    private readonly Action<string, string> fault;
    private readonly PlayerController[] seats;
    private readonly AstarMoveRange[] planes;
    /// <summary>
    /// Empty until FindRoom has run; till then HasRoom is false for any point.
    /// </summary>
    private readonly HashSet<GridIndex> room = [];

    /// <param name="scene">The loaded map, whose planes are indexed.</param>
    /// <param name="lumberjacks">As many as a player can have.</param>
    /// <param name="fault">Takes the path of an object and what is wrong with it.</param>
    public MapRules(SceneObject scene, int lumberjacks, Action<string, string> fault)
    {
        this.scene = scene;
        this.lumberjacks = lumberjacks;
        this.fault = fault;
        seats = scene.GetInTree<Participant>()!.players;
        planes = [.. scene.GetAllInTree<AstarMoveRange>()];
    }

    public void Check()
    {
        // A wrong count ends the check, because SeatOf fits only these two: with a third seat on a
        // 1v1 map, indices 1 and 2 would both become seat 5.
        if (seats.Length != (SceneSwitcher.is1V1 ? 2 : 8))
        {
            Report(scene.GetInTree<Participant>()!.Object, $"names {seats.Length} seats");
            return;
        }

        CheckPlanes();
        CheckGaps();
        FindRoom();
        if (SceneSwitcher.is1V1)
        {
            CheckSmallMap();
        }
        else
        {
            CheckBigMap();
        }

        for (var i = 0; i < seats.Length; i++)
        {
            CheckSeat(seats[i], SeatOf(i));
        }

        CheckKings();
        CheckDistances();
        CheckArena();
    }

    /// <summary>
    /// On a 1v1 map indices 0 and 1 become seats 1 and 5; on a big map 0 to 7 become 1 to 8.
    /// </summary>
    private static byte SeatOf(int index) => (byte)(SceneSwitcher.is1V1 && index > 0 ? 5 : index + 1);

    private void Report(SceneObject thing, string message)
    {
        var path = thing.Name;
        // Climbs to the scene, whose own name stays out, so a thing below B below A gives
        // "A/B/thing".
        for (var above = thing.Parent; above != null && above != scene; above = above.Parent)
        {
            path = above.Name + "/" + path;
        }

        fault(path, message);
    }

    private void CheckPlanes()
    {
        foreach (var plane in planes)
        {
            var place = plane.Object;
            if (place.Rotation != System.Numerics.Quaternion.Identity || place.WorldScale != place.LocalScale)
            {
                Report(place, "is turned, or hangs below something scaled: only its own position and scale count");
            }

            // An edge right on zero counts as outside: a position of 10 with a scale of 20 gives
            // 10 - 10 = 0 and is reported.
            if (place.Position.X - place.LocalScale.X / 2 <= 0 || place.Position.Z - place.LocalScale.Z / 2 <= 0 || plane.pgr.toIndex.x > LastColumn)
            {
                Report(place, "reaches beyond the ground that units can find their way on");
            }

            // The radius is held in thousandths. 46300 squared is 2,143,690,000 and fits a signed
            // 32-bit number, while 46400 squared no longer does.
            if (plane.m_circle && plane.pgr.radius > LargestCircle * 1000)
            {
                Report(place, $"is a circle wider than {LargestCircle} to each side");
            }

            // The count doesn't leave this plane out, so eleven hits are needed to pass the limit,
            // which agrees with the ten others in the message.
            if (planes.Count(other => other.pgr.contains(plane.pgr.fromIndex)) > MostPlanesOverACell)
            {
                Report(place, $"shares a cell with {MostPlanesOverACell} others");
            }
        }
    }

    /// <summary>Planes that only touch leave a line of cells between them that belongs to neither.</summary>
    private void CheckGaps()
    {
        foreach (var plane in planes)
        {
            // Pairs come up in both orders, so HasGap need only look for the other plane beyond
            // the upper end of this one.
            foreach (var other in planes.Where(other => other != plane))
            {
                Plane a = plane.pgr, b = other.pgr;
                if (HasGap(a.toIndex.x, b.fromIndex.x, Math.Max(a.fromIndex.z, b.fromIndex.z), Math.Min(a.toIndex.z, b.toIndex.z), (across, along) => new(across, along))
                    || HasGap(a.toIndex.z, b.fromIndex.z, Math.Max(a.fromIndex.x, b.fromIndex.x), Math.Min(a.toIndex.x, b.toIndex.x), (across, along) => new(along, across)))
                {
                    Report(other.Object, $"only touches {plane.Name}: let them overlap by a cell or more");
                }
            }
        }
    }

    /// <summary>
    /// Only a start 1 or 2 cells past the end counts as touching: 20 and 21 do, 20 and 23 are
    /// simply apart. The walk covers the stretch both planes share, and is empty if they share
    /// none. A third plane that covers the seam closes the gap.
    /// </summary>
    private static bool HasGap(int end, int start, int from, int to, Func<int, int, GridIndex> cellAt) =>
        start - end is 1 or 2 && Enumerable.Range(from, Math.Max(0, to - from)).Any(along => !AstarObstacles.isOnPlane(cellAt(end, along)));

    /// <summary>Every cell on which the largest unit can stand.</summary>
    private void FindRoom()
    {
        var footprint = AstarObstacles.computeOccupyOffset(LargestRadius);
        for (var x = 0; x <= LastColumn; x++)
        {
            for (var z = 0; z <= LastColumn; z++)
            {
                // The cell itself is asked first, which spares the walk over the footprint for the
                // cells that lie off the planes.
                if (AstarObstacles.isOnPlane(new(x, z)) && Array.TrueForAll(footprint, offset => AstarObstacles.isOnPlane(new(x + offset.x, z + offset.z))))
                {
                    room.Add(new(x, z));
                }
            }
        }
    }

    private static V2 PointOf(SceneObject thing) => AstarDef.v3ToV2(thing.Position);

    private bool HasRoom(V2 point) => room.Contains(AstarDef.pointToGrid(point));

    /// <summary>The corners and the middle of a place that units fill.</summary>
    private void NeedRoom(SceneObject place, int halfX, int halfZ, string use)
    {
        var middle = PointOf(place);
        // Five samples stand for the whole place. With its middle at (5000, 8000) and halves of
        // 2000 and 1000, the pair (-1, 1) tests (3000, 9000). The first failure ends the search,
        // so one call reports a place once at most.
        foreach (var (x, z) in new[] { (0, 0), (-1, -1), (-1, 1), (1, -1), (1, 1) })
        {
            if (!HasRoom(new(middle.x + x * halfX, middle.z + z * halfZ)))
            {
                Report(place, $"has no room for a unit of radius {LargestRadius} everywhere {use}");
                return;
            }
        }
    }

    /// <summary>
    /// Spreads from the start over roomy cells, by sides and not by corners, so areas that meet
    /// only diagonally count as separate. The start is in the result even if it has no room itself.
    /// </summary>
    private HashSet<GridIndex> ReachedFrom(V2 start)
    {
        HashSet<GridIndex> reached = [AstarDef.pointToGrid(start)];
        Queue<GridIndex> open = new(reached);
        while (open.TryDequeue(out var cell))
        {
            foreach (var (x, z) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
            {
                GridIndex next = new(cell.x + x, cell.z + z);
                // Add is false for a cell already found, so none is queued twice and the search
                // ends.
                if (room.Contains(next) && reached.Add(next))
                {
                    open.Enqueue(next);
                }
            }
        }

        return reached;
    }
}
