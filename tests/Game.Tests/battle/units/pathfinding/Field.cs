namespace Ostrel.Game.Tests;

/// <summary>A piece of ground made by hand, with units that walk on it and nothing else of a battle.</summary>
public sealed class Field : IDisposable
{
    public readonly TestBattle battle;
    public readonly AstarPathBehaviour path;
    public readonly List<Walker> walkers = [];
    private int lastID;

    public Field(int map = SceneSwitcher.k4V4, byte step = TestBattle.FightStep)
    {
        SceneSwitcher.change(map, null, null);
        battle = new TestBattle(step);
        path = new AstarPathBehaviour();
        lastID = 1000;
    }

    /// <summary>A rectangle between two corners, in world units.</summary>
    public Field plane(string name, float fromX, float fromZ, float toX, float toZ)
    {
        var ground = new SceneObject(name)
        {
            Position = new Vector3((fromX + toX) / 2, 0, (fromZ + toZ) / 2),
            LocalScale = new Vector3(toX - fromX, 1, toZ - fromZ),
        };
        ground.Add<AstarMoveRange>();
        return this;
    }

    /// <summary>
    /// The western half of the big map: lanes from below and above end in a bar along x,
    /// from whose middle a way leads up to the king.
    /// </summary>
    public Field bigMap()
    {
        plane("lane1", 35, 100, 62, 160);
        plane("lane2", 35, 39, 62, 99);
        plane("lane3", 161, 100, 188, 160);
        plane("lane4", 161, 39, 188, 99);
        plane("MiddlePlane", 35, 87, 188, 112);
        plane("ArmorPlane", 35, 87, 188, 112);
        plane("PathToKing", 102, 99, 121, 212);
        return plane("plateau", 92, 200, 131, 240);
    }

    public static readonly V2[] laneTops = [new(48500, 155000), new(48500, 44000), new(174500, 155000), new(174500, 44000)];

    /// <summary>The waypoints of a lane of the big map: into the bar, up to the king, before the king.</summary>
    public static V2[] wayFrom(int lane) =>
    [
        new(lane < 2 ? 48500 : 174500, lane % 2 == 0 ? 105000 : 94000),
        new(111500, 105500),
        new(111500, 206000),
    ];

    public Walker add(V2 position, int radius, byte seat = 1, int range = 100, int speed = 650)
    {
        var kind = battle.kind($"r{radius}_{range}_{speed}");
        kind.attackRadius = radius;
        kind.attackRange = range;
        kind.moveSpeed = speed;
        var monster = battle.put(kind, seat, ++lastID);
        monster.setPosition(position, false);
        var walker = new Walker(monster);
        walkers.Add(walker);
        return walker;
    }

    public IEnumerable<Walker> others(Walker walker) => walkers.Where(other => other != walker && !(other.leavesAtEnd && other.arrived));

    /// <summary>Room between two bodies; negative where they overlap.</summary>
    public int gap(Walker a, Walker b) => AstarMath.sqrt(V2.distSquare(a.position, b.position)) -
        AstarDef.RadiusLen[a.monster.basicAttackRadius] - AstarDef.RadiusLen[b.monster.basicAttackRadius];

    /// <summary>Without the behaviour around it, which would swallow what goes wrong.</summary>
    public void frame()
    {
        AstarPathBehaviour.objAdmin_.compute();
        AstarPathBehaviour.searchCompute_.viewSearch();
        LogicTime.incFrameCount();
    }

    public void frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            frame();
        }
    }

    public void Dispose()
    {
        battle.Dispose();
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
    }
}

/// <summary>A unit that goes where a test sends it and remembers what it was told.</summary>
public sealed class Walker
{
    public readonly Monster monster;
    public readonly AstarCylinderObject handle = new();
    public readonly List<AstarDef.ReachState> heard = [];
    public bool leavesAtEnd;
    private V2[] way = [];
    private int next;

    public Walker(Monster monster)
    {
        this.monster = monster;
        handle.setMonster(null, monster);
    }

    public V2 position => monster.logicPosV2;
    public bool stands => record.move.frameArrI >= record.move.frameArrCount;
    public bool arrived => next >= way.Length && !handle.targetSet;
    public AstarObjInPath record => AstarPathBehaviour.objAdmin_.objs()[monster.monsterID].Found();

    public void walk(params V2[] way)
    {
        this.way = way;
        next = 0;
        toNextPoint();
    }

    private void toNextPoint()
    {
        if (next == way.Length)
        {
            if (leavesAtEnd)
            {
                handle.removeFromView();
            }

            return;
        }

        var point = way[next++];
        handle.setTarget(new AstarDef.UserSetTarget
        {
            type = AstarDef.TargetType.WayPoint,
            target = new AgentAndTransform { transformName = "wp" + next, transformPos_ = point },
            nextWayPoint = next < way.Length ? way[next] : default,
        }, (_, state) =>
        {
            heard.Add(state);
            toNextPoint();
        }, "test");
    }

    public bool attack(Monster target) => handle.setTarget(
        new AstarDef.UserSetTarget { type = AstarDef.TargetType.Monster, target = new AgentAndTransform { monster = target } },
        (_, state) => heard.Add(state), "test");
}
