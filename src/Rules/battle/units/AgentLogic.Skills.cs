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
        var targetAgent = (IAgent)creep ?? fighter;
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

        if (creep is null)
        {
            Logger.Log($"{monsterDataName_} ChangeAttackTarget to fighter:{target.name}");
            setCurrentState(current_state_);
        }
        else
        {
            Logger.Log($"{monsterDataName_} ChangeAttackTarget to creep:{target.name}");
            setCurrentState(states_[(int)AgentStateID.Walk] ?? current_state_);
        }
    }

    private void _doSummoningBodyguard(string skillName, bool isFront, Monster bodyguardMonster)
    {
        if (monster_data_ is null || monster_data_.destroyed || bodyguardMonster is not { isSummonMonster: true })
        {
            return;
        }

        if (bodyguardMonster.logicPosV2 == AstarDef.v2Zero)
        {
            var free = findFreePlaces(isFront, 1);
            if (free is null || free.Count == 0)
            {
                logNoPlace();
                return;
            }

            place(bodyguardMonster, free.First.Value);
        }

        showBodyguardEffect(skillName, bodyguardMonster);
        bodyGuards_.AddLast(new MonsterAndFrame(bodyguardMonster, LogicTime.frameCount));
    }

    /// <summary>Near fighters are placed before the summoner, all others behind it.</summary>
    private void _doSummoningBodyguard(string skillName, Monster[] bodyguardMonsters)
    {
        if (monster_data_ is null || monster_data_.destroyed || bodyguardMonsters is null || bodyguardMonsters.Length == 0)
        {
            return;
        }

        var frontCount = bodyguardMonsters.Count(monster => monster.basicFarOrNear == NearClass);
        var front = frontCount > 0 ? findFreePlaces(true, frontCount) : null;
        if (frontCount > 0 && front is null)
        {
            logNoPlace();
            return;
        }

        var back = frontCount < bodyguardMonsters.Length ? findFreePlaces(false, bodyguardMonsters.Length - frontCount) : null;

        foreach (var monster in bodyguardMonsters)
        {
            if (monster.logicPosV2 == AstarDef.v2Zero)
            {
                place(monster, takeFirst(monster.basicFarOrNear == NearClass ? front : back));
            }

            showBodyguardEffect(skillName, monster);
        }

        foreach (var monster in bodyguardMonsters)
        {
            bodyGuards_.AddLast(new MonsterAndFrame(monster, LogicTime.frameCount));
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

    /// <summary>Null when the search fails; there may be fewer places than asked for.</summary>
    private LinkedList<AstarDef.V2> findFreePlaces(bool front, int count) =>
        AstarMonsterSearch.searchFreeSpace(monster_data_, DefaultSummonRange * AstarDef.RangeUnit, MaxSummonRange * AstarDef.RangeUnit, BodyguardRadius, front, count, out var places)
            ? places
            : null;

    /// <summary>Where no free place is left, a bodyguard appears on its summoner.</summary>
    private AstarDef.V2 takeFirst(LinkedList<AstarDef.V2> places)
    {
        if (places is null || places.Count == 0)
        {
            return monster_data_.logicPosV2;
        }

        var first = places.First.Value;
        places.RemoveFirst();
        return first;
    }

    private static void place(Monster bodyguard, AstarDef.V2 position) =>
        bodyguard.setPosition(position, false);

    private void showBodyguardEffect(string skillName, Monster bodyguard)
    {
        if (monster_data_.agentSaved)
        {
            monster_data_.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.BodyguardEffect, LogicInfo.MsgLevel.Effect, false,
                [skillName, AstarDef.v2ToV3(bodyguard.logicPosV2, 0)]);
        }
    }

    private void logNoPlace() =>
        Logger.LogError($"{monsterDataName_} failed to spawn body guard. obtain position failed in path finder.");
}
