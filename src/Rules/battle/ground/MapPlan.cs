using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// All that a battle's result depends on in a map. The game has it from the map's scene; a program that shows nothing reads it from a file
/// that is packed out of the same scene.
/// </summary>
[FromData]
public sealed class MapPlan
{
    public const string Small = "ostrel_1v1", Large = "ostrel_4v4";

    /// <summary>In the order in which the scene makes them.</summary>
    public Plane[] planes = [];
    public Side west, east;
    public Arena arena;

    /// <summary>The west's first.</summary>
    public SeatPlan[] seats = [];

    /// <summary>A piece of walkable ground in cells, or a circle.</summary>
    [FromData]
    public sealed class Plane
    {
        public string name;
        public GridIndex from, to;
        public V2 centre;
        public int radius;
    }

    public sealed class Side
    {
        public Vector3 king;

        /// <summary>Heights of the small map; none on the large one, whose heights are rules.</summary>
        public Slope[] slopes = [];
        public float stagingHeight;
    }

    public sealed class Slope
    {
        public V2 at;
        public float height;
        public bool alongX;
    }

    /// <summary>The PK's ground. The camps' areas are planes, by their place in the list.</summary>
    public sealed class Arena
    {
        public V2 centre, east, west;
        public int eastArea, westArea;
        public V2[] way = [];
    }

    public static string fileOf(string map) => $"maps/{map}.plan";

    public static MapPlan read(bool isSmall)
    {
        var file = fileOf(isSmall ? Small : Large);
        return JsonMapper.ToObject<MapPlan>(System.Text.Encoding.UTF8.GetString(Files.ReadAsset(file) ?? throw new InvalidDataException($"{file} is missing")));
    }

    /// <summary>Lays the ground of a battle that begins.</summary>
    public void lay()
    {
        var battle = Battle.Current;
        var laid = Array.ConvertAll(planes, static plane => new AstarDef.PlaneGridRange(AstarObstacles.nextPlaneID(), plane.name)
        {
            fromIndex = plane.from,
            toIndex = plane.to,
            centerAt = plane.centre,
            radius = plane.radius,
        });
        Array.ForEach(laid, AstarObstacles.registerPlane);
        foreach (var (side, plan) in new[] { (KingPos.West, west), (KingPos.East, east) })
        {
            battle.side(side).kingPlace = plan.king;
            battle.side(side).slopes = plan.slopes.Length == 0 ? null
                : new LaneSlopes(Array.ConvertAll(plan.slopes, static slope => new LaneSlopes.Point(slope.at, slope.height, slope.alongX)), plan.stagingHeight);
        }

        battle.pkGround = new PKGround(arena.centre, arena.east, arena.west, () => laid[arena.eastArea], () => laid[arena.westArea], arena.way);
        battle.kingsHavePlaces = true;
    }

    /// <summary>Gives every player of the table his place.</summary>
    public void seat(Table table)
    {
        foreach (var player in table.players)
        {
            if (player != null)
            {
                var plan = seatOf(player.position);
                plan.take(player, table, Array.ConvertAll(plan.areas, static area => area.toLogic()));
            }
        }
    }

    /// <summary>On the small map every seat behind the first is the other side's.</summary>
    public SeatPlan seatOf(int position) => seats.Length == 2 && position > 1 ? seats[^1] : seats[(position - 1) % seats.Length];
}
