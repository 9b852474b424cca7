/*
 * Holds a unit in place for as long as at least one skill nets it, and lets it fight from there.
 * immovableAgent and moveableAgent add and remove skill names in a StateHold, which also remembers
 * the state to go back to. Prey arrives from the view search or through fixedUpdate, which checks
 * it when a hit is due, turns the unit and strikes. Losing a prey never leaves the state, unlike
 * in AgentAttack: the target is dropped and the unit stays netted. Leaving goes through recover().
 */
namespace Ostrel;

/// <summary>Netted: the unit is pinned to its place, but strikes whatever comes into its reach.</summary>
public sealed class AgentImmovable : FightState
{
    private const int TurnCaller = 2;

    private AgentLogic logic_;
    private readonly StateHold hold;

    /// <summary>The square of the distance at which the unit can hit its prey.</summary>
    private long attack_range_thr_;

    /// <summary>The interval belongs to the rate beside it, from one net to the next as well.</summary>
    private int attackIntervalFrames_;
    private int last_attack_rate_;

    /// <summary>
    /// Registers itself in the agent's slot, where immovableAgent finds it again; a second net
    /// therefore shares this object and its skills.
    /// </summary>
    private AgentImmovable(AgentLogic agent)
        : base(AgentStateID.kImmoveable, agent, TurnCaller)
    {
        logic_ = agent;
        hold = new StateHold(this, agent);
        attackIntervalFrames_ = md.attackIntervalFrames;
        last_attack_rate_ = md.attackRate;
        agent.addState(this);
    }

    public static AgentImmovable immovableAgent(string skillName, AgentLogic agent)
    {
        ArgumentNullException.ThrowIfNull(agent);
        // Read before the constructor can run, because addState makes the new state current when
        // the agent has none.
        var candidate = agent.CurrentState;
        var immovable = agent.getStateWithID(AgentStateID.kImmoveable) as AgentImmovable ?? new AgentImmovable(agent);
        // The name must be in the hold before commit(), since onEnter gives the state up again
        // when no skill is counted.
        immovable.addSkill(skillName);
        Logger.Log($"agent {agent.name()} add skill {skillName}, count={immovable.hold.count}");
        if (immovable.isActive)
        {
            return immovable;
        }

        if (candidate is AgentLockUp frozen)
        {
            // Under the net he could strike, so it has to wait until he thaws.
            immovable.setPrevious(frozen.getPrevious());
            // The net slips in beneath the frost: with an idle unit frozen first, the frost now
            // points to the net and the net to idle. The frost's own previous state had to be read
            // before this call overwrites it.
            frozen.setPrevious(immovable, false);
            return immovable;
        }

        if (candidate != immovable)
        {
            immovable.setPrevious(candidate);
        }

        immovable.commit();
        return immovable;
    }

    public static void moveableAgent(string skillName, AgentLogic agent)
    {
        ArgumentNullException.ThrowIfNull(agent);
        // The current state is asked first because removeState empties a slot without ending the
        // state that is running.
        var state = agent.CurrentStateID == AgentStateID.kImmoveable ? agent.CurrentState : agent.getStateWithID(AgentStateID.kImmoveable);
        if (state is not AgentImmovable immovable)
        {
            Logger.Log($"agent {agent.name()} failed. skill={skillName}, state={agent.CurrentStateID}");
            return;
        }

        immovable.removeSkill(skillName);
        Logger.Log($"agent {agent.name()} remove skill {skillName}, count={immovable.hold.count}");
        // Ends the net only if it is current. Under a frost the skill is merely taken off the
        // count, and onEnter settles the rest after the thaw.
        immovable.reset();
    }

    public void addSkill(string skillName) => hold.add(skillName);
    public void removeSkill(string skillName) => hold.remove(skillName);
    public void forgetSkills() => hold.forget();
    public bool canReset() => hold.count == 0;
    public override BaseState? getPrevious() => hold.previous;
    public void setPrevious(BaseState? previous) => hold.setPrevious(previous);
    public void commit() => logic_.setCurrentState(this);

    public override void onEnter()
    {
        // All nets may have ended while the unit was frozen on top of this state; then it passes
        // straight on to the previous one without starting a search.
        if (canReset())
        {
            recover();
            return;
        }

        is_active_ = true;
        if (md.agentSaved)
        {
            stopAnimation();
        }

        AstarMonsterSearch.startViewSearch(md.monsterID, 0, onMonsterInView, "AgentImmovable");
    }

    public override void onExit()
    {
        is_active_ = false;
        // Detach while prey_ is still set, or the prey's agent would go on listing this unit as an
        // attacker.
        prey_?.agent?.detachAttacker(agent_);
        md.exitFight();

        // The next net must look anew where the prey stands, even if it is the same one.
        prey_ = null;
        sqrMagnitudeThr_ = 0;
        moveInfo_.resetMoveStepInfo();
        AstarMonsterSearch.stopViewSearch(md.monsterID, "AgentImmovable");
    }

    public override void reset()
    {
        // With the last hit at frame 0, the next one is due as soon as the frame count has reached
        // the interval.
        lastAttackFrame_ = 0;
        moveInfo_.resetMoveStepInfo();
        if (logic_.CurrentStateID == state_id_)
        {
            recover();
        }
    }

    public override void cleanup()
    {
        // The slot is emptied through logic_, so this has to precede the nulling below.
        logic_.removeState(state_id_);
        prey_?.agent?.detachAttacker(agent_);
        hold.forget();
        logic_ = null!;
        agent_ = null!;
        prey_ = null;
        md = null!;
        moveInfo_ = null!;
        lastAttackFrame_ = 0;
        sqrMagnitudeThr_ = 0;
        attack_range_thr_ = 0;
    }

    public override void fixedUpdate(AgentAndTransform? prey)
    {
        if (md is null || agent_ is null || md.isDead || md.basicAttackRadius == 0)
        {
            return;
        }

        var now = LogicTime.frameCount;
        // Stays 0 on updates without a check, so the range test below can only fail when the prey
        // has just been looked at.
        long distance = 0;
        var checkDue = attackIntervalFrames_ == 0 || now - lastAttackFrame_ >= attackIntervalFrames_;
        if (checkDue && !checkPrey(prey, out distance))
        {
            return;
        }

        if (prey_ is null)
        {
            return;
        }

        // A second, separate limit: checkPrey applies sqrMagnitudeThr_ only to a prey that has
        // moved, whereas this one also catches a prey standing still beyond the unit's reach.
        if (distance > attack_range_thr_)
        {
            // Whoever has a prey looks for nobody else, and another enemy may come near.
            Logger.Log($"{md.name} attack range not enough, prey:{prey_}, D={distance},R={attack_range_thr_}");
            dropTarget();
            // Puts the next check off by a full interval: dropped in frame 500 with an interval of
            // 20, the next look is in frame 520.
            lastAttackFrame_ = now;
            return;
        }

        if (prey_.monster is not { isDead: false } target)
        {
            return;
        }

        var onlyTurns = turn();
        // The interval is read again only when the rate differs, and before the strike test, so a
        // changed rate already counts in this update.
        if (md.attackRate != last_attack_rate_)
        {
            last_attack_rate_ = md.attackRate;
            attackIntervalFrames_ = md.attackIntervalFrames;
        }

        if (!onlyTurns && attackIntervalFrames_ >= 1 && now - lastAttackFrame_ >= attackIntervalFrames_)
        {
            strike(target);
        }
    }

    public void updateEnemyData(AgentAndTransform npc)
    {
        if (prey_ is not null && npc == prey_)
        {
            return;
        }

        // The reach is replaced only when the prey is really taken; a refused one leaves the old
        // limit standing.
        if (takePrey(npc, errorRangeAllowed: false, out var reach))
        {
            attack_range_thr_ = reach;
        }
    }

    /// <summary>
    /// Raises no condition and does not itself move lastAttackFrame_, so a lost prey can be
    /// replaced on the very next update.
    /// </summary>
    public bool checkPeryAvailable()
    {
        if (prey_ is { agent: not null, monster: { isDead: false, destroyed: false } })
        {
            return true;
        }

        dropTarget();
        Logger.Log(string.Format(LostAgentFormat, md.name));
        return false;
    }

    public void onMonsterInView(AgentAndTransform target)
    {
        // Must be worked out before takeSeenTarget, which may make this target the agent's own and
        // so hide that it was new.
        var isOffer = is_active_ && target is not null && agent_ is not null && target != agent_.getTarget();
        takeSeenTarget(agent_, target);
        if (isOffer)
        {
            resetMoveInfor();
        }
    }

    /// <summary>
    /// Discards the turning steps meant for the former prey, then opens the fight with the present
    /// one. Without a monster it stops after the discarding.
    /// </summary>
    public void resetMoveInfor()
    {
        moveInfo_.resetMoveStepInfo();
        if (prey_?.monster is not { } monster)
        {
            return;
        }

        md.enterFight(monster);
        if (prey_.agent is not null)
        {
            saveRotationStep(monster.logicPosV2);
        }
    }

    /// <summary>
    /// Looks at the prey when a hit is due. The distance is measured to where the prey stood at the
    /// last look, so a step out of reach is noticed one look later.
    /// </summary>
    private bool checkPrey(AgentAndTransform? prey, out long distance)
    {
        distance = 0;
        if (prey is null)
        {
            dropTarget();
            Logger.Log(string.Format(LostAgentFormat, md.name));
            lastAttackFrame_ = LogicTime.frameCount;
            return false;
        }

        updateEnemyData(prey);
        if (!checkPeryAvailable() || prey_?.monster is not { } enemy)
        {
            return false;
        }

        // Measured before prey_last_pos_ moves on. If the prey stood at 10 and is now at 30, this
        // look still judges 10, and the next one judges 30.
        distance = distanceSquare(prey_last_pos_);
        var position = enemy.logicPosV2;
        if (sqrMagnitudeThr_ == 0 || position == prey_last_pos_)
        {
            return true;
        }

        prey_last_pos_ = position;
        if (distance > sqrMagnitudeThr_)
        {
            Logger.Log($"prey moved away, agent:{md.name}, prey:{prey_}");
            dropTarget();
            lastAttackFrame_ = LogicTime.frameCount;
            return false;
        }

        saveRotationStep(position);
        return true;
    }

    private void stopAnimation()
    {
        // For a dead or destroyed monster the message goes through the battle manager with the
        // monster as its argument, otherwise through the monster itself.
        if (md.isDead || md.destroyed)
        {
            ComputeContext.battleManager.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.StopAnimation, LogicInfo.MsgLevel.Animation, false, [md]);
        }
        else
        {
            md.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.StopAnimation, LogicInfo.MsgLevel.Animation, false);
        }
    }

    private void recover()
    {
        // Kept for the log, as release() may change what the hold remembers.
        var previous = hold.previous;
        if (hold.release())
        {
            Logger.Log($"agent={logic_.name()} remove stateID={state_id_}, previousID={previous?.ID}");
        }
        else
        {
            Logger.Log($"failed to recover state of AgentImmovable. Agent={logic_.name()}, skillCount={hold.count}");
        }
    }
}
