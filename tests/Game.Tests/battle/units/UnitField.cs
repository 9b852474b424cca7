/*
 * Sets up a battle with path finding on one large plane and does the work of a main loop for it.
 * fighter() and add() place a monster, load it into an AgentLogic and enter that in units;
 * frames() and runUntil() then call frame(), which moves everything on by one step. TestFighter is
 * the plain unit for this: it looks out, walks, attacks and dies, but has no waypoints and does
 * not go for a king.
 */
namespace Ostrel.Game.Tests;

/// <summary>A battle on open ground in which units walk, look around and fight; frames are run by hand.</summary>
public sealed class UnitField : IDisposable
{
    /// <summary>A point well inside the ground.</summary>
    public static readonly V2 Middle = new(60_000, 40_000);

    private readonly AstarPathBehaviour paths;
    private readonly List<AgentLogic> units = [];
    /// <summary>
    /// Numbers the planes from 1000 upwards, so that no two in a field share an id.
    /// </summary>
    private int planes;

    public readonly TestBattle battle;

    /// <param name="shipped">Loaded game data to fight with, instead of a test's own.</param>
    public UnitField(byte step = TestBattle.FightStep, ScriptDataManager? shipped = null)
    {
        SceneSwitcher.change(SceneSwitcher.k4V4, null, null);
        battle = new TestBattle(step, shipped);
        ground("lane", 6_000, 6_000, 180_000, 120_000);
        paths = new AstarPathBehaviour();
    }

    public static V2 at(int x, int z) => new(Middle.x + x, Middle.z + z);

    /// <summary>Planes must lie before the first unit stands on them.</summary>
    public void ground(string name, int fromX, int fromZ, int toX, int toZ) =>
        AstarObstacles.registerPlane(new AstarDef.PlaneGridRange(1000 + planes++, name)
        {
            fromIndex = AstarDef.pointToGrid(new V2(fromX, fromZ)),
            toIndex = AstarDef.pointToGrid(new V2(toX, toZ)),
        });

    /// <summary>A unit that fights like a fighter, but stays where it is when nobody is near.</summary>
    public TestFighter fighter(MonsterBasic kind, byte seat, V2 position) => add(new TestFighter(), battle.put(kind, seat), position);

    public T add<T>(T unit, Monster monster, V2 position) where T : AgentLogic
    {
        // The place comes first, because loading can already start the unit: TestFighter enters
        // Idle from within loadMonsterData.
        monster.setPosition(position, false);
        unit.loadMonsterData(monster);
        units.Add(unit);
        return unit;
    }

    public void frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            frame();
        }
    }

    /// <summary>True as soon as the condition holds, within so many frames.</summary>
    public bool runUntil(Func<bool> condition, int frames = 2000)
    {
        // The condition is checked before a frame is run, so one that already holds costs none. It
        // is asked once more at the end, also after the last frame, and so must not change
        // anything itself.
        while (frames-- > 0 && !condition())
        {
            frame();
        }

        return condition();
    }

    public void Dispose()
    {
        battle.Dispose();
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
    }

    private void frame()
    {
        // Paths go first, then the units, then the arrivals reported so far, then the battle. No
        // unit may be added from within the loop below, as changing the list makes the enumeration
        // throw.
        paths.fixedUpdate(battle.manager);
        foreach (var unit in units)
        {
            unit.fixedUpdate(unit.getMonsterData());
        }

        // Arrivals come as a chain linked by next, with the path object as first argument and the
        // target as second.
        for (var msg = PlayerManager.player.rcvMsg(MsgDir.UI2Logic, [MsgID.AlreadyReached]); msg != null; msg = msg.next)
        {
            AstarPathBehaviour.pathHandler_.handleAlreadyReached((AstarObjInPath)msg.args[0].Found(), (AgentAndTransform)msg.args[1].Found());
        }

        battle.frames(1);
    }
}

public sealed class TestFighter : AgentLogic
{
    public readonly List<Monster> bodyguards = [];

    public Monster monster => monster_data_;

    public override bool loadMonsterData(Monster monster)
    {
        base.loadMonsterData(monster);
        // The path finder gets its monster before generateBehavior passes it on to AgentWalk and
        // starts the first state.
        path_finder_.setMonster(this, monster);
        generateBehavior();
        return true;
    }

    public override void generateBehavior()
    {
        // A sighting leads from Idle to Walk, arrival from Walk to Attack, and a lost enemy from
        // either back to Idle. AgentDeath gets no transition, so no condition leads out of it.
        add(new AgentIdle(this), (AgentConditionID.SawAgent, AgentStateID.Walk));
        add(new AgentWalk(this, path_finder_), (AgentConditionID.ReachedAgent, AgentStateID.Attack), (AgentConditionID.LostAgent, AgentStateID.Idle));
        add(new AgentAttack(this), (AgentConditionID.LostAgent, AgentStateID.Idle));
        add(new AgentDeath());
        setCurrentStateWithID(AgentStateID.Idle);
    }

    public override LinkedListNode<AgentAndTransform>? getWaypoint() => null;

    public override void goAndAttackKing(AttackKing? attackKing, Monster? targetKing, Monster monster) { }

    /// <summary>
    /// Notes the arrival for the tests; the guard is not entered in the field's units, so frame()
    /// does not drive it.
    /// </summary>
    public override void spawnBodyguard(Monster monster) => bodyguards.Add(monster);

    private void add(BaseState state, params (AgentConditionID condition, AgentStateID next)[] transitions)
    {
        foreach (var (condition, next) in transitions)
        {
            state.addCondition(condition, next);
        }

        addState(state);
    }
}
