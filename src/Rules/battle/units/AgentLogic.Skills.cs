namespace Ostrel;

public abstract partial class AgentLogic
{
    /// <summary>A bodyguard that steps onto the field a moment after it was summoned.</summary>
    protected readonly record struct MonsterAndFrame(Monster monster, int frame);

    private const int DefaultSummonRange = 200;
    private const int MaxSummonRange = 600;
    private const short BodyguardRadius = 3;
    private const byte NearClass = 1;
    private const int FramesToSummon = 17;

    private static readonly MsgTable<AgentLogic, MsgID> messages = new MsgTable<AgentLogic, MsgID>()
        .on<string, Monster[]>(MsgID.SummonSkills, (unit, skillName, monsters) => unit._doSummoningBodyguard(skillName, monsters))
        .on<string, bool, Monster>(MsgID.SummonSkill, (unit, skillName, isNear, monster) => unit._doSummoningBodyguard(skillName, isNear, monster))
        .on<string, bool>(MsgID.FreezeSkill, (unit, skillName, unlock) => unit._doFreeze(skillName, unlock))
        .on<string, bool>(MsgID.NetSkill, (unit, skillName, moveable) => unit._doMoveable(skillName, moveable))
        .on<Monster>(MsgID.ChangeAttackTarget, (unit, target) => unit.changeAttackTarget(target));

    protected readonly LinkedList<MonsterAndFrame> bodyGuards_ = new();

    /// <summary>Goes on after a freeze or a net. A prey that has left the unit's reach meanwhile must be followed first.</summary>
    internal void resume(BaseState state)
    {
        if (state.ID == AgentStateID.Attack && states_[(int)AgentStateID.Walk] is { } walk && prey_?.monster is { isDead: false } prey
            && V2.distSquare(monster_data_.logicPosV2, prey.logicPosV2) > AstarDef.getStopDistanceSquare(monster_data_.attackRange, prey.basicAttackRadius & 0xFF, true))
        {
            state = walk;
        }
        else if (state.ID == AgentStateID.Walk && prey_ is { monster: null } && getWaypoint() is null)
        {
            // It has come up to the king, where no waypoint leads on: it must look anew where to go, or it stands there.
            prey_ = null;
        }

        setCurrentState(state);
    }

    private void skillFixedUpdate()
    {
        monster_data_.readMsgs(MsgDir.UI2Logic, messages, this);
        spawnDueBodyguards();
    }

    private void _doFreeze(string skillName, bool unlock)
    {
        if (unlock)
        {
            AgentLockUp.activeAgent(skillName, this);
        }
        else
        {
            AgentLockUp.freezeAgent(skillName, this);
        }
    }

    private void _doMoveable(string skillName, bool moveable)
    {
        if (moveable)
        {
            AgentImmovable.moveableAgent(skillName, this);
        }
        else
        {
            AgentImmovable.immovableAgent(skillName, this);
        }
    }

    /// <summary>A skill makes the attacking unit turn on another monster.</summary>
    private void changeAttackTarget(Monster target)
    {
        if (target is null || target.isDead || target.destroyed || monster_data_.isDead || current_state_id_ != AgentStateID.Attack)
        {
            return;
        }

        PlayerControllerLogic._getAgent(target, out var creep, out var fighter);
        var targetAgent = (IAgent?)creep ?? fighter;
        if (targetAgent is null)
        {
            return;
        }

        // Leaving the attack detaches the unit from its old prey, which would otherwise refuse the change.
        transitionWithCondition(AgentConditionID.LostAgent);
        if (!setTarget(new AgentAndTransform { monster = target, agent = targetAgent }))
        {
            return;
        }

        // Not the state that follows a lost prey: in the PK that one would lead the unit away from the new target.
        Logger.Log($"{monsterDataName_} ChangeAttackTarget to {target.name}");
        setCurrentState(states_[(int)AgentStateID.Walk] ?? current_state_!);
    }

    private void _doSummoningBodyguard(string skillName, bool isFront, Monster bodyguardMonster)
    {
        if (monster_data_ is null || monster_data_.destroyed || bodyguardMonster is not { isSummonMonster: true })
        {
            return;
        }

        if (bodyguardMonster.logicPosV2 == AstarDef.v2Zero && !place([bodyguardMonster], isFront))
        {
            dismiss(bodyguardMonster);
            return;
        }

        callUp(skillName, bodyguardMonster);
    }

    /// <summary>Near fighters are placed before the summoner, all others behind it.</summary>
    private void _doSummoningBodyguard(string skillName, Monster[] bodyguardMonsters)
    {
        if (monster_data_ is null || monster_data_.destroyed || bodyguardMonsters is null || bodyguardMonsters.Length == 0)
        {
            return;
        }

        if (!place(Array.FindAll(bodyguardMonsters, static monster => monster.basicFarOrNear == NearClass), true))
        {
            dismiss(bodyguardMonsters);
            return;
        }

        place(Array.FindAll(bodyguardMonsters, static monster => monster.basicFarOrNear != NearClass), false);
        foreach (var monster in bodyguardMonsters)
        {
            callUp(skillName, monster);
        }
    }

    private void spawnDueBodyguards()
    {
        if (bodyGuards_.Count == 0)
        {
            return;
        }

        if (monster_data_ is null || monster_data_.destroyed || KingBattle.Instance.step is not (AstarPathBehaviour.BattleState or AstarPathBehaviour.PKState))
        {
            skillDestroy();
            return;
        }

        try
        {
            for (var node = bodyGuards_.First; node is not null;)
            {
                var next = node.Next;
                if (LogicTime.frameCount - node.Value.frame >= FramesToSummon)
                {
                    stepAside(node.Value.monster);
                    spawnBodyguard(node.Value.monster);
                    bodyGuards_.Remove(node);
                }

                node = next;
            }
        }
        catch (Exception e)
        {
            // The list is emptied below, so a summoning fails, and reports it, once.
            Logger.LogError($"{monsterDataName_} failed to spawn body guard:{e}");
            skillDestroy();
        }
    }

    /// <summary>Bodyguards that have not come onto the field yet die with their summoning.</summary>
    private void skillDestroy()
    {
        foreach (var bodyguard in bodyGuards_)
        {
            bodyguard.monster.setDead(Monster.DeadCaller.Skill);
        }

        bodyGuards_.Clear();
    }

    private LinkedList<AstarDef.V2> findPlaces(bool front, int count)
    {
        AstarMonsterSearch.searchFreeSpace(
            monster_data_, DefaultSummonRange * AstarDef.RangeUnit, MaxSummonRange * AstarDef.RangeUnit, BodyguardRadius, front, count, out var places);
        return places;
    }

    /// <summary>Gives places to those that have none. Where there are too few, some appear on their summoner.</summary>
    /// <returns>False when there is no free place at all.</returns>
    private bool place(Monster[] bodyguards, bool front)
    {
        if (bodyguards.Length == 0)
        {
            return true;
        }

        var places = findPlaces(front, bodyguards.Length);
        var found = places.Count > 0;
        foreach (var bodyguard in bodyguards)
        {
            if (bodyguard.logicPosV2 == AstarDef.v2Zero)
            {
                bodyguard.setPosition(places.First?.Value ?? monster_data_.logicPosV2, false);
                if (places.Count > 0)
                {
                    places.RemoveFirst();
                }
            }

            AstarMonsterSearch.keepPlace(bodyguard);
        }

        return found;
    }

    /// <summary>Somebody may have come to his place since he was called.</summary>
    private void stepAside(Monster bodyguard)
    {
        if (AstarMonsterSearch.isSomebodyAt(bodyguard) && findPlaces(bodyguard.basicFarOrNear == NearClass, 1) is { First: { } free })
        {
            bodyguard.setPosition(free.Value, false);
        }
    }

    private void callUp(string skillName, Monster bodyguard)
    {
        monster_data_.notifyOfBodyguard(skillName, AstarDef.v2ToV3(bodyguard.logicPosV2, 0));
        bodyGuards_.AddLast(new MonsterAndFrame(bodyguard, LogicTime.frameCount));
    }

    /// <summary>Whoever never steps onto the field must die, or a duel would wait for his end.</summary>
    private void dismiss(params Monster[] bodyguards)
    {
        Logger.Log($"{monsterDataName_} finds no place for who it summons");
        foreach (var bodyguard in bodyguards)
        {
            bodyguard.setDead(Monster.DeadCaller.Skill);
        }
    }
}
