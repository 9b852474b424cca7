namespace Ostrel;

/// <summary>What path finding and the view search know of a unit.</summary>
public class AstarMonsterInGrid
{
    public readonly Monster monster;

    /// <summary>None for kings.</summary>
    public readonly IAgent? agent;
    public readonly int monsterID;
    public readonly string name;

    /// <summary>The unit's radius value (0, or 2 to 9) and the body radius that belongs to it.</summary>
    public readonly int attackRadius;
    public readonly int radiusLen;
    public int attackRange;
    public readonly KingBattle.KingPos kingPos;
    public readonly bool isKing;

    /// <summary>The monster that the unit walks to attack; 0 for none.</summary>
    public int targetingMonsterID;
    public AstarDef.WaypointDir waypointDir;
    public AstarDef.ReachState reachState;

    public AstarMonsterInGrid(IAgent? agent, Monster monster)
    {
        this.monster = monster;
        this.agent = agent;
        monsterID = monster.monsterID;
        name = monster.monsterID + "_" + monster.basicName;
        attackRadius = monster.basicAttackRadius;
        radiusLen = AstarDef.RadiusLen[attackRadius];
        attackRange = monster.attackRange;
        kingPos = monster.kingPos;
        isKing = (int)monster.basicType == (int)MonsterBasic.Type.KING;
    }

    public int moveSpeed => monster.moveSpeed;

    /// <summary>Logic units in one logic frame.</summary>
    public int distancePerFrame => moveSpeed * 11 / 32;

    /// <summary>Whether this unit's path finding is written to the log in detail.</summary>
    public bool logDetail => monster.debug || AstarPathBehaviour.pathDetailLog;
}
