/*
 * Builds a complete two-player battle in code and steps it by hand. The constructor prepares the
 * battle data, the recorder for what would go to a server, two equal lanes and the kings; seated
 * then joins players and views. After that frames and runUntil drive logic, clock and views
 * together, while startFight replaces the server's answer. Scene, players and listeners are shared
 * by the whole process, so one map must be disposed before the next is made.
 */
namespace Ostrel.Game.Tests;

/// <summary>
/// The small map made by hand: two lanes side by side, each leading past a leak point and a bend to its king. Frames
/// are run one by one, with every behaviour that a battle has.
/// </summary>
public sealed partial class SmallMap : IDisposable
{
    /// <summary>
    /// LaneX is the middle of a lane that runs from x = 49 to 76. The east is the same lane moved
    /// by 150, which keeps it clear of the west, whose ground ends at x = 150.
    /// </summary>
    private const float LaneX = 62.5f, EastX = 150;

    private readonly SceneObject scene = new("Scene");

    public readonly TestBattle battle;
    public readonly CallRecorder sent;
    public readonly Player west, east;

    /// <param name="buildSeconds">Of the first two rounds.</param>
    public SmallMap(int buildSeconds = 4, int creeps = 3)
    {
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
        battle = new TestBattle(TestBattle.BuildStep);
        battle.manager.initCom();
        battle.data.scriptData.spriteInfo = new SpriteInfo { maxSprites = 9, cutLumberIntervalMS = 1000 };
        // Only rounds 1 and 2 have level data, so tests can't go further than the second.
        for (var round = 1; round <= 2; round++)
        {
            battle.data.levelInfoDic[round] = new LevelInfo { level = round, bulidSec = buildSeconds, monsterName = "creep", number = creeps };
        }

        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out sent));
        // No local server ends the rounds here, also where the test's battle is one against the computer.
        CommandLayer.Instance.setPvcRequestListener(null);

        // The west sits at index 1 and the east at index 5, the first seat of each side; these
        // numbers return in the tests as seat numbers.
        west = battle.table.players[1].Found();
        east = battle.table.players[5].Found();
        App.Instance.players = [lane("West", 0), lane("East", EastX)];
        battle.putKing(KingPos.East).setPosition(kingPlace(EastX), false);
        battle.putKing(KingPos.West).setPosition(kingPlace(0), false);
    }

    public PlayerController westView => App.Instance.players[0];
    public PlayerController eastView => App.Instance.players[1];

    /// <summary>The lane's end, on the west side.</summary>
    public static V2 leakPoint => new((int)(LaneX * 1000), 70_000);

    /// <summary>
    /// Returns the map itself, so that a using declaration can hold the result of the chained call.
    /// </summary>
    public SmallMap seated()
    {
        App.Instance.seatPlayers(battle.table);
        return this;
    }

    public void frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // The logic runs first, then the clock moves on, and the views read last, so they see
            // the messages of this same frame.
            ComputeContext.battleManager.fixedUpdate();
            LogicTime.incFrameCount();
            foreach (var view in App.Instance.players)
            {
                view.readLogicMessages();
            }
        }
    }

    /// <summary>True as soon as the condition holds, within so many frames.</summary>
    public bool runUntil(Func<bool> condition, int count = 2000)
    {
        // The condition is checked before each frame, so one that already holds costs no frame. It
        // is asked again after the loop, which also catches the result of the last frame; it
        // should therefore change nothing itself.
        while (count-- > 0 && !condition())
        {
            frames(1);
        }

        return condition();
    }

    /// <summary>A creep kind that walks five world units a second.</summary>
    public MonsterBasic creepKind(string name = "creep", byte type = MonsterBasic.Type.COMPUTER_MONSTER)
    {
        var kind = battle.kind(name);
        kind.type = type;
        kind.moveSpeed = 500;
        kind.attackRadius = 2;
        return kind;
    }

    /// <summary>Answers the report of the build end the way a server does.</summary>
    public void startFight(byte step = TestBattle.FightStep)
    {
        var table = battle.table;
        // Keeps the current round and changes the step, so creeps are made from the level data of
        // the round being played.
        table.setRoundInfo(new RoundInfoPack { curround_ = table.roundInfo.curround_, step_ = step }, 0);
        lock (Table._tl)
        {
            foreach (var player in table.players)
            {
                // The table has empty seats, which stay null and get no creeps.
                if (player != null)
                {
                    table.createComputerMonsters_i(player, battle.data.needLevelInfo(table.roundInfo.curround_));
                }
            }
        }

        // Creeps must exist before this, as it sends out what the table holds.
        table.dispatchToBattleField();
        table.stepChangeHandler();
        table.sendHookWoodMonsters();
    }

    public void Dispose()
    {
        battle.Dispose();
        scene.ReleaseNow();
        // These are shared, and the next test would otherwise meet views and a recorder of a
        // battle that is gone.
        App.Instance.players = [];
        CommandLayer.Instance.setRequestListener(null);
    }

    /// <summary>
    /// (124.5, 57.5) in the west and (274.5, 57.5) in the east, within the king's room.
    /// </summary>
    private static V2 kingPlace(float shift) => AstarDef.v3ToV2(new Vector3(LaneX + shift + 62, 0, 57.5f));

    private PlayerController lane(string name, float shift)
    {
        // The three grounds overlap and so form one way: the first two between z = 60 and 75, the
        // last two between x = 115 and 135.
        ground("lane_path_to_wp1", shift, 49, 60, 76, 165);
        ground("path_to_wp2", shift, 49, 40, 135, 75);
        ground("king_battle_room", shift, 115, 40, 150, 75);

        var seat = new SceneObject(name, scene);
        var view = seat.Add<PlayerController>();
        // The big area must come first, since place and the tests take barracks[0]. Its 27 units
        // match the lane's width, and it covers z = 98 to 146, clear of both aisles.
        view.barracks = [area("Barrack", 122, 27, 48), area("AisleBarrack1", 90, 27, 6), area("AisleBarrack2", 83, 27, 6)];
        view.leak_monster_monitor = at("Leak", LaneX, 70).Add<LeakMonsterMonitor>();
        view.summoner_spawner = at("Summoners", LaneX, 30).Add<SummonerSpawner>();
        view.creep_spawner = at("Creeps", LaneX, 155).Add<CreepSpawner>();
        // Creeps walk from z = 155 down to the bend at WP1, where the first two grounds overlap,
        // and then across to WP2 in the king's room.
        view.creep_spawner.waypoints = [at("WP1", LaneX, 67.5f), at("WP2", 125, 57.5f)];
        view.portal_monitor = at("Portal", LaneX, 80).Add<PortalMonitor>();
        view.portal_monitor.teleporter = at("Teleporter", 125, 57.5f);
        view.portal_monitor.teleporter.Yaw = 270;

        var forest = at("Forest", LaneX, 20);
        for (var i = 0; i < 2; i++)
        {
            new SceneObject("Tree" + i, forest) { LocalPosition = new Vector3(i * 3, 0, 0) }.Yaw = i * 90;
        }

        forest.Add<FellerSpawner>().the_forest = forest;
        return view;

        // Shifts x alone, so both lanes share every z value.
        SceneObject at(string place, float x, float z) => new(place, seat) { Position = new Vector3(x + shift, 0, z) };

        Barrack area(string place, float z, float width, float depth)
        {
            var thing = at(place, LaneX, z);
            thing.LocalScale = new Vector3(width, 1, depth);
            thing.Add<MeshRenderer>().Mesh = Mesh.Plane;
            return thing.Add<Barrack>();
        }
    }

    /// <summary>
    /// Turns two corners into a centre and side lengths: x from 49 to 135 and z from 40 to 75 give
    /// the centre (92, 57.5) and the size 86 by 35. The shift moves the centre and leaves the size
    /// alone. The from corner must be the smaller one, or the scale turns negative.
    /// </summary>
    private void ground(string name, float shift, float fromX, float fromZ, float toX, float toZ) =>
        new SceneObject(name, scene)
        {
            Position = new Vector3((fromX + toX) / 2 + shift, 0, (fromZ + toZ) / 2),
            LocalScale = new Vector3(toX - fromX, 1, toZ - fromZ),
        }.Add<AstarMoveRange>();
}
