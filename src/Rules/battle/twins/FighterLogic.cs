namespace Ostrel;

/// <summary>
/// The logic half of a fighter: it guards its lane, goes through the portal to its king once the lane is cleared, and
/// returns to where it was built when the next round begins.
/// </summary>
public sealed partial class FighterLogic : AgentLogic
{
    private Vector3 original_posV3_;
    private V2 original_posV2_;
    private int original_eulerAngleY_;
    private AgentAndTransform? portal_;
    private PortalMonitorLogic? monitor_;
    private bool behavior_initialized_;

    /// <summary>Where the fighter was built, for the view.</summary>
    public Vector3 OriginalPositionV3 => original_posV3_;

    /// <summary>Where the fighter was built; zero while that isn't known. It faces the way of the build area there.</summary>
    public V2 OriginalPositionV2
    {
        get => original_posV2_;
        set
        {
            rememberPlace(value);
            OriginalEulerAngleY = PlayerControllerLogic.facingAt(value, monster_data_);
        }
    }

    public int OriginalEulerAngleY
    {
        get => original_eulerAngleY_;
        set
        {
            if (monster_data_ is not null)
            {
                monster_data_.eulerAngleY = value;
            }

            original_eulerAngleY_ = value;
        }
    }

    public void initPortal(PortalMonitorLogic portal)
    {
        if (portal is null)
        {
            Logger.Assert(false, "a fighter without a portal");
            return;
        }

        monitor_ = portal;
        portal_ = portal.getTransform();
    }

    /// <summary>False for a monster that stands nowhere.</summary>
    public override bool loadMonsterData(Monster monster)
    {
        if (monster_data_ is not null)
        {
            return true;
        }

        if (monster is null || monster.logicPosV2 == AstarDef.v2Zero)
        {
            Logger.Assert(false, "a fighter without a place:" + monster?.name);
            return false;
        }

        if (!base.loadMonsterData(monster))
        {
            return false;
        }

        if (original_posV2_ == AstarDef.v2Zero)
        {
            rememberPlace(monster.logicPosV2);
            original_eulerAngleY_ = monster.eulerAngleY;
        }

        path_finder_.setMonster(this, monster);
        generateBehavior();
        return true;
    }

    public override void generateBehavior()
    {
        if (behavior_initialized_)
        {
            return;
        }

        behavior_initialized_ = true;

        add(new AgentIdle(this), (AgentConditionID.SawAgent, AgentStateID.Walk));
        add(new AgentWalk(this, path_finder_), (AgentConditionID.ReachedAgent, AgentStateID.Attack), (AgentConditionID.LostAgent, AgentStateID.WalkToPortal));
        add(new AgentAttack(this), (AgentConditionID.LostAgent, AgentStateID.WalkToPortal));
        add(new FighterWalkToPortal(this, path_finder_, monitor_), (AgentConditionID.ReachedAgent, AgentStateID.Idle), (AgentConditionID.SawAgent, AgentStateID.Walk));
        add(new AgentPKWalk(this, path_finder_), (AgentConditionID.LostAgent, AgentStateID.WalkToPKPoint), (AgentConditionID.SawAgent, AgentStateID.Walk));
        addState(new AgentDead());
        Logger.Log($"fighter {monsterDataName_} make FSM done.");
        setCurrentStateWithID(AgentStateID.Idle);
    }

    /// <summary>A round begins: the fighter stands where it was built again. A living one keeps its wounds.</summary>
    public override void respawn()
    {
        if (monster_data_.isDead)
        {
            monster_data_.resetField();
        }

        monster_data_.leaked = false;
        Logger.Log($"respawn:{monsterDataName_} at pos: {original_posV2_}");
        destroyBodyguards();
        resetStatus();
        changeStateWhenLostAgent(AgentStateID.WalkToPortal);
        changeStateToIdle();
        path_finder_.respawn();
        path_finder_.stopAt(monster_data_, original_posV2_, original_eulerAngleY_, "respawn");
    }

    /// <summary>On the way to the portal, as it sees nobody to fight, or already behind it.</summary>
    public bool hasLeftFight => monster_data_.leaked || current_state_ is FighterWalkToPortal { isOnItsWay: true };

    /// <summary>The lane is cleared.</summary>
    public void walkToPortal()
    {
        if (monster_data_ is not { isDead: false, leaked: false } || current_state_id_ == AgentStateID.WalkToPortal)
        {
            return;
        }

        Logger.Log($"fighter {monsterDataName_} walkToPortal at {monster_data_.logicPosV2}.");
        prey_ = portal_;
        if (current_state_id_ != AgentStateID.kSkillState)
        {
            setCurrentStateWithID(AgentStateID.WalkToPortal);
            return;
        }

        if (current_state_ is not AgentLockUp lockUp)
        {
            Logger.Assert(false, "frozen without a lock:" + monsterDataName_);
            return;
        }

        Logger.Log($"fighter {monsterDataName_} change state to walk protal at {monster_data_.logicPosV2}. waiting for skill lockup.");
        lockUp.setPrevious(getStateWithID(AgentStateID.WalkToPortal), true);
    }

    /// <summary>The portal puts the fighter to its place before the king.</summary>
    public void moveToDestination(V2 position, int angle)
    {
        path_finder_?.stopAt(monster_data_, position, angle, "moveToDestination");
        Logger.Log($"{monsterDataName_} setPosition:{position.x}_{position.z}");
    }

    public void changeStateToIdle()
    {
        prey_ = null;
        setCurrentStateWithID(AgentStateID.Idle);
    }

    public override LinkedListNode<AgentAndTransform>? getWaypoint() => null;

    public override void goAndAttackKing(AttackKing? attackKing, Monster? targetKing, Monster monster) =>
        Logger.Assert(false, "a fighter doesn't go for a king:" + monsterDataName_);

    public override void logicDestroy()
    {
        base.logicDestroy();
        destroyBodyguards();
        leaveSummoner();
    }

    private void rememberPlace(V2 position)
    {
        original_posV2_ = position;
        original_posV3_ = AstarDef.v2ToV3(position, 0);
    }

    private void add(BaseState state, params ReadOnlySpan<(AgentConditionID condition, AgentStateID next)> transitions)
    {
        foreach (var (condition, next) in transitions)
        {
            state.addCondition(condition, next);
        }

        addState(state);
    }
}
