namespace Ostrel.Game;

/// <summary>
/// A player's place on the map. When a battle begins it is bound to the player of the seat: it names everything that
/// stands along the lane to the player's logic half and shows from then on what happens there.
/// </summary>
public sealed partial class PlayerController : Component
{
    /// <summary>The version of the battle rules from which the lane's area is the third of five.</summary>
    private const int AisleVersion = 11;

    /// <summary>The lane's area first, then the two along the aisle, which have "AisleBarrack" in their names.</summary>
    public Barrack[] barracks = [];
    public CreepSpawner creep_spawner;
    public SummonerSpawner summoner_spawner;
    public PortalMonitor portal_monitor;
    public LeakMonsterMonitor leak_monster_monitor;

    /// <summary>The player's base point where one player holds two seats; may be missing.</summary>
    public SceneObject anchor_2v2;

    /// <summary>Lies on the ground and tells whose lane it is; may be missing.</summary>
    public TextMesh? text_mesh_;

    private FellerSpawner feller_spawner_;

    /// <summary>None while nobody sits here.</summary>
    private Seat? takenSeat;

    /// <summary>Parents of the views of fighters, creeps and lumberjacks.</summary>
    private SceneObject defenser_root_, monster_root_, feller_root_;

    /// <summary>The local player's own view.</summary>
    private bool ui_controller_;

    private sealed record Seat(Player player, Table table, PlayerControllerLogic logic);

    private Seat seat => takenSeat ?? throw new InvalidOperationException($"Nobody sits at {Name}");

    /// <summary>None while nobody sits here.</summary>
    public Player? Data => takenSeat?.player;
    [NoCaller("for views that ask the seat's logic")]
    public PlayerControllerLogic? Logic => takenSeat?.logic;
    public long ID => takenSeat?.player.playerID ?? 0;
    public bool canControl => ui_controller_;

    /// <summary>The living lumberjacks.</summary>
    public int currentLiveSpriteNum => takenSeat?.logic.currentLiveSpriteNum ?? 0;

    public KingBattle.KingPos getTeam() => takenSeat?.player.eastOrWest ?? KingBattle.KingPos.West;

    /// <summary>The seat belongs to the other side, or to nobody.</summary>
    public bool isPeerTeam()
    {
        if (takenSeat == null)
        {
            return true;
        }

        var mine = View.PlayerManager.Instance.CurrentPlayer;
        return mine != this && getTeam() != (mine?.getTeam() ?? KingBattle.KingPos.West);
    }

    public Barrack[] getMyBarracks() => barracks;

    /// <summary>The build areas of a seat, none when nobody sits there.</summary>
    [NoCaller("for whoever knows only the seat")]
    public static Barrack[]? getBarracks(byte playerPos) =>
        Array.Find(App.Instance.players, controller => controller.Data?.position == playerPos)?.barracks;

    public bool isMyMonster(Monster m) => takenSeat != null && m.builderPos == seat.player.position;

    public bool isHeroCreated() => takenSeat != null && ComputeContext.battleManager.table?.hasHero(seat.player.position) == true;

    public void setFellerSpawner(FellerSpawner spawner) => feller_spawner_ = spawner;

    /// <summary>Makes this the view that the local player plays from.</summary>
    public void achieveUIController(bool enable)
    {
        ui_controller_ = enable;
        releaseEventHook();
        if (enable)
        {
            initEventHook();
        }
    }

    /// <summary>All of it that a battle's result depends on.</summary>
    public SeatPlan plan()
    {
        var plan = new SeatPlan
        {
            leakPoint = AstarDef.v3ToV2(leak_monster_monitor.Object.Position),
            creepGate = creep_spawner.Object.Position,
            way = Array.ConvertAll(creep_spawner.waypoints, placeOf),
            woodYard = summoner_spawner.Object.Position,
            woodYardRotation = summoner_spawner.Object.Rotation,
            woodYardScale = summoner_spawner.Object.WorldScale,
            areas = Array.ConvertAll(barracks, static barrack => new SeatPlan.Area
            {
                centre = barrack.bounds.Centre,
                extents = barrack.bounds.Extents,
                scale = barrack.Object.LocalScale,
                isAisle = barrack.Name.Contains("AisleBarrack"),
            }),
        };
        portal_monitor.describe(plan);
        feller_spawner_.describe(plan);
        return plan;
    }

    internal static SeatPlan.Place placeOf(SceneObject thing) => new() { name = thing.Name, at = AstarDef.v3ToV2(thing.Position) };

    /// <summary>Seats a player.</summary>
    public void initWithData(Player playerData, Table roomTable)
    {
        if (takenSeat != null)
        {
            Logger.Log($"initWithData failed for seat.player:{seat.player.playerID}!=null, player:{playerData.playerID}_{playerData.playerName}");
            return;
        }

        if (barracks.Length == 5)
        {
            barracks = App.Instance.logicVersion >= AisleVersion ? barracks[2..] : [barracks[0], barracks[1], barracks[4]];
        }

        portal_monitor.Enabled = true;
        var logic = plan().take(playerData, roomTable, Array.ConvertAll(barracks, static barrack => barrack.logic));
        takenSeat = new Seat(playerData, roomTable, logic);
        summoner_spawner.setPlayer(playerData, logic.summonerSpawnerLogic);
        feller_spawner_.setPlayer(feller_root_, playerData, logic.fellerSpawnerLogic);
        buildPlayer(playerData);
        if (ui_controller_)
        {
            resetCameraLookAt();
            Participant.getInstance?.showMyTeam(playerData.eastOrWest);
            FoWManager.initManager(playerData.eastOrWest);
            EnvironmentManager.openEffect(playerData.eastOrWest);
        }

        Logger.Log($"initWithData OK, player:{playerData.playerID}_{playerData.playerName}");
    }

    private void buildPlayer(Player player)
    {
        const float Above = 0.1f;
        if (text_mesh_ != null)
        {
            text_mesh_.Object.Position = basePoint with { Y = Above };

            // Against the computer, or against one alone, a seat's number tells nobody anything.
            text_mesh_.Text = player.playerType == Player.PlayerType.Invisible ? ""
                : BattleMode.pvc || ComputeContext.battleManager?.table?.is1V1 == true ? player.playerName : $"{player.playerName}({player.position})";
        }
    }

    protected override void OnCreated()
    {
        defenser_root_ = new SceneObject("_Fighter_Root_", Object);
        monster_root_ = new SceneObject("_Creep_Root_", Object);
        feller_root_ = new SceneObject("_Feller_Root_", Object);
    }

    protected override void OnUpdate()
    {
        // A battle among computers reads them in its own frames, or a window would change it.
        if (!App.robotTest)
        {
            readLogicMessages();
        }

        updateViews();
        if (ui_controller_ && takenSeat != null)
        {
            tellScreen();
        }
    }

    /// <summary>Whoever has moved the camera in this frame: the bars stay over their units.</summary>
    protected override void OnLateUpdate()
    {
        if (ui_controller_ && takenSeat != null)
        {
            bars.show();
        }
    }

    /// <summary>The battle is over: the seat is free for the next one.</summary>
    protected override void OnDisabled()
    {
        Logger.Log($"regainContext {ID}");
        if (ui_controller_)
        {
            releaseEventHook();
            AgentMoveController.cancel();
            bars.clear();
            deselect();
            FoWManager.cleanupManager();
            EnvironmentManager.closeEffect(getTeam());
        }

        foreach (var root in new[] { defenser_root_, monster_root_, feller_root_ })
        {
            ProtoExtension.releaseChildren(root);
        }

        text_mesh_?.Text = "";
        ui_controller_ = wave_tip_showed_ = autoBuild_ = false;
        takenSeat = null;
        (viewFollowMonster_, lastMonsterOPPos_) = (null, null);
        viewFollowVelocity_ = default;
        lastViewFollowOP_ = replayDelTimes_ = mapInfoSaved_ = 0;
    }
}
