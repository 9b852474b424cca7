namespace Ostrel;

/// <summary>What stands along the lane of one seat of a map.</summary>
[FromData]
public sealed class SeatPlan
{
    /// <summary>Where creeps come in, and their way from there.</summary>
    public Vector3 creepGate;
    public Place[] way = [];

    /// <summary>The lane's end: whoever comes here has got through.</summary>
    public V2 leakPoint;

    /// <summary>Where fighters leave the lane for their king, and where they come out.</summary>
    public Place portal, gathering;

    /// <summary>The point that some turn to before the portal.</summary>
    public Place? portalWaypoint;

    /// <summary>How they stand there, in degrees.</summary>
    public int gatheringYaw;

    /// <summary>The ground on which wood monsters wait.</summary>
    public Vector3 woodYard, woodYardScale = Vector3.One;
    public Quaternion woodYardRotation = Quaternion.Identity;

    /// <summary>One for each lumberjack, in this order.</summary>
    public Vector3[] trees = [], treeAngles = [];

    /// <summary>The lane's build area first.</summary>
    public Area[] areas = [];

    [FromData]
    public sealed class Place
    {
        public string name;
        public V2 at;

        internal AgentAndTransform toTarget() => new() { transformName = name, posV2 = at };
    }

    /// <summary>A build area.</summary>
    public sealed class Area
    {
        public Vector3 centre, extents, scale;
        public bool isAisle;

        public BarrackLogic toLogic() => new(new Bounds(centre, extents), scale);
    }

    /// <summary>A fighter may stand there. Those of the aisle cross what lies between its areas.</summary>
    public bool holds(V2 place) =>
        holds(areas.Where(static area => !area.isAisle), place) || holds(areas.Where(static area => area.isAisle), place);

    private static bool holds(IEnumerable<Area> ground, V2 place)
    {
        var bounds = ground.Select(static area => new Bounds(area.centre, area.extents)).ToArray();
        if (bounds.Length == 0)
        {
            return false;
        }

        var all = bounds.Aggregate(static (one, other) => one.With(other));
        V2 least = AstarDef.v3ToV2(all.Min), most = AstarDef.v3ToV2(all.Max);
        return place.x >= least.x && place.x <= most.x && place.z >= least.z && place.z <= most.z;
    }

    /// <summary>Seats a player. From the last line on the logic thread knows him there.</summary>
    /// <param name="areaLogics">Those of the plan's areas.</param>
    public PlayerControllerLogic take(Player player, Table table, BarrackLogic[] areaLogics)
    {
        AgentManager<FighterLogic> fighters = new();
        AgentManager<CreepLogic> creeps = new();
        var leaks = player.needLogicBehaviour<LeakMonitorLogic>();
        leaks.addMonitorRoot(player.position, creeps);
        if (leaks.east_or_west == KingBattle.KingPos.Unk)
        {
            // The side comes last: from then on the logic thread watches the place.
            leaks.current_position = leakPoint;
            leaks.east_or_west = player.eastOrWest;
        }

        PortalMonitorLogic portals = new();
        portals.setPlayer(player, portalWaypoint?.toTarget(), portal.toTarget(), gathering.name, gathering.at, gatheringYaw);
        SummonerSpawnerLogic summoners = new();
        summoners.init(player, woodYard, woodYardRotation, woodYardScale);
        CreepSpawnerLogic creepSpawner = new();
        creepSpawner.init(creepGate, Array.ConvertAll(way, static place => place.toTarget()));
        FellerSpawnerLogic fellers = new();
        fellers.init(trees, treeAngles);
        for (var i = 0; i < areas.Length; i++)
        {
            areaLogics[i].direction = BarrackDir.ofSeat(player.position, areas[i].isAisle);
        }

        var logic = player.needLogicBehaviour<PlayerControllerLogic>();
        logic.initWithData(player, table, fighters, creeps, leaks, portals, summoners, creepSpawner, fellers, areaLogics, Array.FindLast(areaLogics, static area => area.direction.alongAisle));
        return logic;
    }
}
