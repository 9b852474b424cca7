/*
 * Builds a creep's states and tells them which waypoint comes next from wherever the creep stands.
 * init stores the lane, loads the monster, which hands it to path finding and builds the states,
 * and then links the creep into its manager. From there walk, attack and leak hand over to each
 * other by conditions, while setLeaked and changeStateToLeakWithKing push the creep towards a king
 * from outside. The lane must be filled before the monster is loaded, because outside the PK the
 * first waypoint becomes the first prey.
 */
namespace Ostrel;

/// <summary>
/// The logic of a creep: it walks its lane from waypoint to waypoint, fights whom it meets, and goes
/// for the king when it gets through.
/// </summary>
public sealed class CreepLogic : AgentLogic
{
    private const char NoWaypoint = '0';

    /// <summary>
    /// Scratch buffer shared by the creeps and refilled by waypointOfPlane; entries at or beyond
    /// the returned count may be left over from an earlier cell.
    /// </summary>
    private static AstarDef.PlaneGridRange[] planes_ = new AstarDef.PlaneGridRange[10];

    private readonly LinkedList<AgentAndTransform> waypoints_ = new();

    /// <summary>The next creep of the same manager.</summary>
    public CreepLogic? leakNext_;
    /// <summary>
    /// Taken from the leak state together with king_attacker_. Both stay null for a creep built in
    /// the PK, because generateBehavior returns before it reaches them.
    /// </summary>
    private AttackKing? attack_king_;
    private KingAttackerLogic? king_attacker_;
    /// <summary>
    /// Set on the first build, so that loading a monster again does not add the states twice.
    /// </summary>
    private bool behavior_initialized_;

    /// <summary>
    /// Needs a filled lane: Last is null on an empty list and this would throw.
    /// </summary>
    public AgentAndTransform lastWayPoint => waypoints_.Last!.Value;
    public AttackKing? getAttackKing() => attack_king_;
    public override KingAttackerLogic? getKingAttacker() => king_attacker_;

    /// <summary>
    /// Puts the creep on its lane and into the manager. When the lane is empty or the monster fails
    /// to load, it returns false before the manager is touched.
    /// </summary>
    public bool init(AgentManager<CreepLogic> manager, AgentAndTransform[] waypoints, Monster monsterData, byte playerPos)
    {
        if (waypoints is null || waypoints.Length == 0)
        {
            Logger.Assert(false, "invalid waypoints");
            return false;
        }

        followWaypoints(waypoints);
        if (!loadMonsterData(monsterData))
        {
            return false;
        }

        // Pushes the creep onto the front of the manager's list: with A as header, B's leakNext_
        // becomes A and B becomes the header. The old header is read before it is overwritten, or
        // the rest of the list would be lost.
        leakNext_ = manager.leakHeader;
        manager.leakHeader = this;
        manager.addAgent(this, monsterData, playerPos);
        return true;
    }

    public override bool loadMonsterData(Monster monster)
    {
        if (!base.loadMonsterData(monster))
        {
            return false;
        }

        // The path finder refuses targets until it has a monster, so this comes before the states
        // that send the creep walking.
        path_finder_.setMonster(this, monster);
        generateBehavior();
        // generateBehavior sets no prey_ in the PK, and faceTarget reads it without a null test.
        if (KingBattle.Instance.step != AstarPathBehaviour.PKState)
        {
            faceTarget();
        }

        return true;
    }

    public override void generateBehavior()
    {
        if (behavior_initialized_)
        {
            return;
        }

        behavior_initialized_ = true;

        // In the PK a creep waits, without looking around, until it is sent to the PK ground.
        var waitsForPK = KingBattle.Instance.step == AstarPathBehaviour.PKState;
        if (waitsForPK)
        {
            AgentIdle idle = new(this);
            idle.addCondition(AgentConditionID.SawAgent, AgentStateID.Walk);
            addState(idle);
        }

        AgentWalk walk = new(this, path_finder_);
        walk.addCondition(AgentConditionID.ReachedAgent, AgentStateID.Attack);
        walk.addCondition(AgentConditionID.LostAgent, AgentStateID.Leak);
        addState(walk);

        AgentAttack attack = new(this);
        attack.addCondition(AgentConditionID.LostAgent, AgentStateID.Walk);
        addState(attack);

        AgentLeak leak = new(this);
        leak.addCondition(AgentConditionID.SawAgent, AgentStateID.Walk);
        addState(leak);

        AgentPKWalk pkWalk = new(this, path_finder_);
        pkWalk.addCondition(AgentConditionID.LostAgent, AgentStateID.WalkToPKPoint);
        pkWalk.addCondition(AgentConditionID.SawAgent, AgentStateID.Walk);
        addState(pkWalk);

        if (waitsForPK)
        {
            return;
        }

        // Set before the walk becomes current, so that the state does not begin without a prey.
        prey_ = waypoints_.First!.Value;
        setCurrentState(walk);
        // The king to attack is the one at the opposite position: a creep whose kingPos is East
        // gets the king at West, any other the king at East.
        leak.setKing(KingBattle.Instance.getKingMonster(monster_data_.kingPos == KingBattle.KingPos.East ? KingBattle.KingPos.West : KingBattle.KingPos.East));
        leak.addKingController();
        attack_king_ = leak.AttackKingComponent;
        king_attacker_ = leak.KingAttackerComponent;
    }

    /// <summary>
    /// Chosen by the ground under the creep, not by the last waypoint, because a fight may have led it
    /// back or aside.
    /// </summary>
    public override LinkedListNode<AgentAndTransform>? getWaypoint()
    {
        var cell = AstarDef.pointToGrid(monster_data_.logicPosV2);
        if (BattleMode.is1V1)
        {
            // The waypoint named by the ground goes first. Without one the creep heads for the
            // second waypoint, which is null on a lane of one, and a leaked creep gets null.
            return waypointOfPlane(cell) ?? (monster_data_.leaked ? null : waypoints_.First?.Next);
        }

        if (monster_data_.logicPosY >= MonsterPosition.kingPlaneY)
        {
            return null;
        }

        // Ground that matches neither plane type sends the creep back to the first waypoint.
        return AstarObstacles.inPlaneTypes(cell, AstarDef.PlaneType.PathToKing, AstarDef.PlaneType.MiddlePlane) switch
        {
            1 => waypoints_.Last,
            2 => waypoints_.First?.Next,
            _ => waypoints_.First,
        };
    }

    public void changeStateToLeakWithKing(Monster? king)
    {
        Logger.Log($"changeStateToLeakWithKing:{monsterDataName_}, king={king?.name}");
        leakTo(king);
    }

    [NoCaller("for creeps that give up the lane; today they leak where it ends")]
    public void changeStateToLeak(bool moveLastWayPoint, KingBattle.KingPos teamType)
    {
        Logger.Log($"changeStateToLeak:{monsterDataName_}");
        // When this is false, the creep keeps its present prey and the king set earlier.
        if (moveLastWayPoint)
        {
            prey_ = lastWayPoint;
            (getStateWithID(AgentStateID.Leak) as AgentLeak)?.setKing(KingBattle.Instance.getKingMonster(teamType));
        }

        if (current_state_id_ != AgentStateID.Leak)
        {
            setCurrentStateWithID(AgentStateID.Leak);
        }
    }

    public void setLeaked(Monster? king)
    {
        if (king is null || king.logicPosV2 == AstarDef.v2Zero)
        {
            Logger.Assert(false, "king is empty");
            return;
        }

        Logger.Log($"creep: {monsterDataName_} leak to {king.name}");
        changeStateToLeakWithKing(king);
    }

    public override void goAndAttackKing(AttackKing? attackKing, Monster? targetKing, Monster monster)
    {
        if (attackKing is null || targetKing is null || monster is null)
        {
            Logger.Assert(false, "a king's attacker, the king and the creep are needed");
        }
        else
        {
            attackKing.goAndAttackKing(lastWayPoint, targetKing, monster, path_finder_);
        }
    }

    /// <summary>
    /// Replaces the whole lane. The array must be in walking order, because getWaypoint and
    /// lastWayPoint go by the position in the list.
    /// </summary>
    internal void followWaypoints(AgentAndTransform[] waypoints)
    {
        waypoints_.Clear();
        foreach (var waypoint in waypoints)
        {
            waypoints_.AddLast(waypoint);
        }
    }

    /// <summary>
    /// Sets the king before the state is entered. A creep that already leaks just gets the new king
    /// and does not enter the state again.
    /// </summary>
    private void leakTo(Monster? king)
    {
        if (getStateWithID(AgentStateID.Leak) is AgentLeak leak)
        {
            leak.setKing(king);
        }
        else
        {
            Logger.Assert(false, "failed to leak.");
        }

        if (current_state_id_ != AgentStateID.Leak)
        {
            setCurrentStateWithID(AgentStateID.Leak);
        }
    }

    private void faceTarget()
    {
        if (prey_!.posV2 == AstarDef.v2Zero)
        {
            Logger.Assert(false, "prey_.transformPos");
        }

        // Converts the computed angle to the monster's heading: 30 gives 60, and 180 gives 270,
        // because adding 360 first keeps the remainder from being negative. Without a computed
        // angle the heading stays as it is.
        if (AstarMath.computeRotationY(monster_data_.logicPosV2, prey_.posV2, out var angle))
        {
            monster_data_.eulerAngleY = (90 - angle + 360) % 360;
        }
    }

    /// <summary>A plane of the small map may name the waypoint to which its ground leads.</summary>
    private LinkedListNode<AgentAndTransform>? waypointOfPlane(AstarDef.GridIndex cell)
    {
        // The highest character wins where planes overlap: planes naming '1' and '3' give '3'. A
        // plane that names nothing above '0' counts as naming no waypoint.
        AstarObstacles.getRangePlanes(cell, ref planes_, out var count);
        var waypoint = NoWaypoint;
        for (var i = 0; i < count; i++)
        {
            waypoint = (char)Math.Max(waypoint, planes_[i].path_to_wp);
        }

        if (waypoint == NoWaypoint)
        {
            return null;
        }

        // Searched from the end, so the later of two waypoints with the same last character is
        // taken. Null when no name matches; getWaypoint then falls back on its own choice.
        var node = waypoints_.Last;
        while (node is not null && !node.Value.transformName.EndsWith(waypoint))
        {
            node = node.Previous;
        }

        return node;
    }
}
