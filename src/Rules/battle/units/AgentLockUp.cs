/*
 * Takes a unit out of action while at least one skill freezes it. freezeAgent and activeAgent add
 * and remove skill names in a StateHold, which also remembers the state to return to. Being
 * current is itself the effect, since fixedUpdate does nothing. When a skill is taken off, reset()
 * leads to recover(), which asks the hold to release the unit.
 */
namespace Ostrel;

/// <summary>Frozen: the unit neither moves nor strikes until the last freezing skill ends.</summary>
public sealed class AgentLockUp : BaseState
{
    private readonly AgentLogic agent_;
    private readonly StateHold hold;

    private AgentLockUp(AgentLogic agent)
    {
        state_id_ = AgentStateID.kSkillState;
        agent_ = agent;
        hold = new StateHold(this, agent);
        agent.addState(this);
    }

    public static AgentLockUp freezeAgent(string skillName, AgentLogic agent)
    {
        ArgumentNullException.ThrowIfNull(agent);
        // Taken before a new lock-up can register itself, so that it is the state the unit was
        // really in.
        var candidate = agent.CurrentState;
        var lockUp = agent.getStateWithID(AgentStateID.kSkillState) as AgentLockUp ?? new AgentLockUp(agent);
        lockUp.addSkill(skillName);
        // Already frozen: the extra name prolongs the frost, and the remembered state must not be
        // replaced.
        if (lockUp.isActive)
        {
            Logger.Log($"agent {agent.name()} add skill {skillName}");
            return lockUp;
        }

        if (candidate != lockUp)
        {
            lockUp.setPrevious(candidate, false);
        }

        lockUp.commit();
        Logger.Log($"AgentLockup freezeAgent of {agent.name()}.skillName={skillName}");
        return lockUp;
    }

    public static void activeAgent(string skillName, AgentLogic agent)
    {
        ArgumentNullException.ThrowIfNull(agent);
        var state = agent.CurrentStateID == AgentStateID.kSkillState ? agent.CurrentState : agent.getStateWithID(AgentStateID.kSkillState);
        if (state is not AgentLockUp lockUp)
        {
            Logger.Log($"active agent {agent.name()} failed. The agent is lockup state is not exist. skillName={skillName}, currentState={agent.CurrentStateID}");
            return;
        }

        lockUp.removeSkill(skillName);
        Logger.Log($"AgentLockup activeAgent of {agent.name()}.skillName={skillName}, skillCount={lockUp.hold.count}");
        // With two skills on the unit, the first call leaves a count of 1 and the frost stays; the
        // second brings it to 0 and the unit can be released.
        lockUp.reset();
    }

    public void addSkill(string skillName) => hold.add(skillName);
    public void removeSkill(string skillName) => hold.remove(skillName);
    public void forgetSkills() => hold.forget();
    public bool canReset() => hold.count == 0;
    public override BaseState? getPrevious() => hold.previous;
    public void commit() => agent_.setCurrentState(this);

    /// <summary>With <paramref name="isForce"/> the unit is free at once and goes on in the given state.</summary>
    public void setPrevious(BaseState? previous, bool isForce)
    {
        // A null or refused state ends the call here, even when forced, so the unit is never freed
        // into nothing.
        if (previous is null || !hold.setPrevious(previous) || !isForce)
        {
            return;
        }

        agent_.setCurrentState(previous);
        // Only after the switch: this empties the slot and forgets the skills, so a late
        // activeAgent finds no lock-up and merely logs, and the next freeze builds a new one.
        cleanup();
    }

    public override void onEnter()
    {
        // Entered with no skill left, the state hands the unit on at once and is not marked
        // active.
        if (canReset())
        {
            recover();
        }
        else
        {
            is_active_ = true;
        }
    }

    public override void fixedUpdate(AgentAndTransform? prey) { }

    public override void reset()
    {
        // A lock-up that is not current must not release anything, or it would pull the unit out
        // of whatever state it is in now.
        if (agent_.CurrentStateID == state_id_)
        {
            recover();
        }
        else
        {
            Logger.Log($"Agent {agent_.name()} lockup state reset failed. currentStateID={agent_.CurrentStateID}");
        }
    }

    public override void cleanup()
    {
        agent_.removeState(state_id_);
        hold.forget();
    }

    private void recover()
    {
        var previous = hold.previous;
        if (hold.release())
        {
            Logger.Log($"agent={agent_.name()} remove stateID={state_id_}, previousID={previous?.ID}");
        }
        else
        {
            Logger.Log($"failed to recover state of AgentLockUp. Agent={agent_.name()}, skillCount={hold.count}, previous_state_.ID={previous?.ID ?? AgentStateID.None}");
        }
    }
}
