namespace Ostrel;

/// <summary>
/// The logic of one unit: its state machine, its target, who attacks it, and the skills that act on
/// it from outside. Creeps and fighters derive from it.
/// </summary>
public abstract partial class AgentLogic : AgentFSM, IAgent
{
    /// <summary>The current target, or null.</summary>
    protected AgentAndTransform? prey_;
    protected AstarCylinderObject path_finder_ = null!;
    protected Monster monster_data_ = null!;
    protected string monsterDataName_ = "";

    /// <summary>The portal at which a fighter waits until a leaked creep is gone; the view reads it.</summary>
    public AgentAndTransform? reachedTargetWhenLeakedCreepAlive_;

    protected readonly LinkedList<IAgent> attackers_ = new();
    [NoCaller("for views that show how much a hit took")]
    public int LastHealth { get; set; } = 1;

    /// <summary>Where the unit stood when it last began to walk; the view reads it.</summary>
    public AstarDef.V2 walkEnterPos;

    public AgentAndTransform? getTarget() => prey_;
    public Monster getMonsterData() => monster_data_;
    public string name() => monsterDataName_;
    public virtual KingAttackerLogic? getKingAttacker() => null;
    public LinkedList<IAgent> getAttackers() => attackers_;
    public void transitionWithCondition(AgentConditionID conditionID) => checkCondition(conditionID);
    public void setWalkEnterPos(AstarDef.V2 pos) => walkEnterPos = pos;
    public abstract LinkedListNode<AgentAndTransform>? getWaypoint();
    public abstract void goAndAttackKing(AttackKing? attackKing, Monster? targetKing, Monster monster);
    public abstract void generateBehavior();
    public virtual void respawn() { }
    public virtual void spawnBodyguard(Monster monster) { }

    public AstarCylinderObject getPathFinder() => path_finder_;

    public virtual bool loadMonsterData(Monster monster)
    {
        monsterDataName_ = monster.name;
        if (monster.logicPosV2 == AstarDef.v2Zero)
        {
            Logger.Assert(false, "a unit without a place:" + monsterDataName_);
        }

        monster_data_ = monster;
        path_finder_ ??= new AstarCylinderObject();
        Logger.Log($"Agent loadMonsterData:{monsterDataName_} pos:{monster.logicPosV2}");
        return true;
    }

    public override void fixedUpdate(LogicObject lo)
    {
        if (monster_data_ is null)
        {
            return;
        }

        if (monster_data_.debug)
        {
            AstarDef.ToSetBreakpoint = 1;
        }

        if (monster_data_.isDead && current_state_id_ != AgentStateID.Dead)
        {
            die();
            return;
        }

        skillFixedUpdate();
        current_state_?.fixedUpdate(prey_);
    }

    /// <summary>False while the unit still fights its old, living prey.</summary>
    public bool setTarget(AgentAndTransform? targetNPC)
    {
        if (targetNPC is not null)
        {
            if (targetNPC == prey_)
            {
                return true;
            }

            if (prey_ is { monster.isDead: false, agent: not null } && prey_.agent.getAttackers().Contains(this))
            {
                Logger.LogError($"{monsterDataName_} can't change target to {targetNPC.transformName}, is attacking old prey:{prey_.transformName}");
                return false;
            }
        }

        prey_ = targetNPC;
        return true;
    }

    public void attachAttacker(IAgent attacker)
    {
        if (attacker is null || attackers_.Contains(attacker))
        {
            return;
        }

        Logger.Log($"{monsterDataName_} attachAttacker:{attacker.name()}");
        attackers_.AddLast(attacker);
    }

    public void detachAttacker(IAgent attacker) => attackers_.Remove(attacker);

    /// <summary>Rewires where the unit turns to when it loses its target while it walks or attacks.</summary>
    public void changeStateWhenLostAgent(AgentStateID state)
    {
        rewireLostAgent(AgentStateID.Attack, state);
        rewireLostAgent(AgentStateID.Walk, state);
    }

    public void pkWalk(string targetName, AstarDef.V2 targetPos)
    {
        if (current_state_id_ == AgentStateID.WalkToPKPoint)
        {
            return;
        }

        changeStateWhenLostAgent(AgentStateID.WalkToPKPoint);
        prey_ = new AgentAndTransform { transformName = targetName, posV2 = targetPos };
        setCurrentStateWithID(AgentStateID.WalkToPKPoint);
    }

    /// <summary>
    /// A new round drops a unit's skill records without a word to its logic, so nobody would ever
    /// release a freeze or a net that began before.
    /// </summary>
    public override void resetStatus()
    {
        (states_[(int)AgentStateID.kSkillState] as AgentLockUp)?.forgetSkills();
        (states_[(int)AgentStateID.kImmoveable] as AgentImmovable)?.forgetSkills();
        base.resetStatus();
    }

    public override void logicDestroy()
    {
        Logger.Log($"logicDestroy monster:{monsterDataName_}");
        base.logicDestroy();
        foreach (var attacker in attackers_)
        {
            attacker.detachAttacker(this);
        }

        path_finder_?.removeFromView();
        prey_ = null;
        path_finder_ = null!;
        monster_data_ = null!;
        attackers_.Clear();
        skillDestroy();
    }

    /// <summary>Creeps and summoned units are gone at once; a fighter lies dead until the next round.</summary>
    private void die()
    {
        if (monster_data_.isClearMonster)
        {
            Logger.Log($"Call logicDestroy, monster:{monsterDataName_} logic");
            logicDestroy();
            return;
        }

        if (states_[(int)AgentStateID.Dead] is not { } dead)
        {
            Logger.Assert(false, "no agentDeath:" + monsterDataName_);
            return;
        }

        setCurrentState(dead);
        Logger.Log($"setCurrentState agentDeath:{monsterDataName_}");
        path_finder_?.removeFromView();
    }

    private void rewireLostAgent(AgentStateID from, AgentStateID to)
    {
        if (states_[(int)from] is not { } state || state.obtainStateWithCondition(AgentConditionID.LostAgent) == to)
        {
            return;
        }

        state.removeCondition(AgentConditionID.LostAgent);
        state.addCondition(AgentConditionID.LostAgent, to);
    }
}
