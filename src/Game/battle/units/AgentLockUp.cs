/*
 * Holds a unit still while skills are registered in a StateHold. freezeAgent adds a skill and
 * makes this the current state; activeAgent removes one and tries to recover. The state sits in
 * the agent under kSkillState, so later freezes find the same object and add to it. Leaving goes
 * through recover, or through setPrevious with force, which does not wait for the skills.
 */
namespace Ostrel.Game;

/// <summary>Frozen: the unit neither moves nor strikes until the last freezing skill ends.</summary>
public sealed class AgentLockUp : BaseState
{
    private const string MyFileName = "AgentLockUp";

    private readonly AgentLogic agent_;
    private readonly StateHold hold_;

    private AgentLockUp(AgentLogic agent)
    {
        state_id_ = AgentStateID.kSkillState;
        agent_ = agent;
        hold_ = new StateHold(this, agent);
        agent.addState(this);
    }

    public static AgentLockUp freezeAgent(string skillName, AgentLogic agent)
    {
        ArgumentNullException.ThrowIfNull(agent);
        // Read first, because it is the state to go back to once the freeze is over.
        BaseState candidate = agent.CurrentState;
        AgentLockUp lockUp = agent.getStateWithID(AgentStateID.kSkillState) as AgentLockUp ?? new AgentLockUp(agent);
        // Must come before commit: onEnter recovers at once when it finds no skill, so the unit
        // would not be frozen.
        lockUp.addSkill(skillName);
        // A second skill on a frozen unit is only added; the state to return to stays the one from
        // the first freeze.
        if (lockUp.isActive)
        {
            Logger.LogFormat(MyFileName, 0, "agent {0} add skill {1}", agent.name(), skillName);
            return lockUp;
        }
        if (candidate != lockUp)
            lockUp.setPrevious(candidate, false);
        lockUp.commit();
        Logger.LogFormat(MyFileName, 0, "AgentLockup freezeAgent of {0}.skillName={1}", agent.name(), skillName);
        return lockUp;
    }

    public static void activeAgent(string skillName, AgentLogic agent)
    {
        ArgumentNullException.ThrowIfNull(agent);
        // Also finds a lock-up that is registered but not current. Its skill is removed, while
        // reset then only writes a log line.
        BaseState state = agent.CurrentStateID == AgentStateID.kSkillState ? agent.CurrentState : agent.getStateWithID(AgentStateID.kSkillState);
        if (state is not AgentLockUp lockUp)
        {
            Logger.LogFormat(MyFileName, 0, "active agent {0} failed. The agent is lockup state is not exist. skillName={1}, currentState={2}", agent.name(), skillName, agent.CurrentStateID);
            return;
        }
        lockUp.removeSkill(skillName);
        Logger.LogFormat(MyFileName, 0, "AgentLockup activeAgent of {0}.skillName={1}, skillCount={2}", agent.name(), skillName, lockUp.hold_.count);
        lockUp.reset();
    }

    public void addSkill(string skillName) => hold_.add(skillName);
    public void removeSkill(string skillName) => hold_.remove(skillName);
    public void forgetSkills() => hold_.forget();
    public bool canReset() => hold_.count == 0;
    public override BaseState getPrevious() => hold_.previous;
    public void commit() => agent_.setCurrentState(this);

    /// <summary>With <paramref name="isForce"/> the unit is free at once and goes on in the given state.</summary>
    public void setPrevious(BaseState previous, bool isForce)
    {
        // A refusal by the hold also stops the forced path, so the unit stays as it is.
        if (!hold_.setPrevious(previous) || !isForce)
            return;
        agent_.setCurrentState(previous);
        // Follows the change of state and drops the remaining skills, so a later freeze starts
        // from an empty hold.
        cleanup();
    }

    public override void onEnter()
    {
        // Covers a lock-up that becomes current after its last skill has gone: it hands over
        // directly and is not marked active.
        if (canReset())
            recover();
        else
            is_active_ = true;
    }

    public override void fixedUpdate(AgentAndTransform prey) { }

    public override void reset()
    {
        if (agent_.CurrentStateID == state_id_)
            recover();
        else
            Logger.LogFormat(MyFileName, 0, "Agent {0} lockup state reset failed. currentStateID={1}", agent_.name(), agent_.CurrentStateID);
    }

    public override void cleanup()
    {
        agent_.removeState(state_id_);
        hold_.forget();
    }

    private void recover()
    {
        // Taken before release so that the log can name the state whatever release does to the
        // hold.
        BaseState previous = hold_.previous;
        if (hold_.release())
            Logger.LogFormat(MyFileName, 0, "agent={0} remove stateID={1}, previousID={2}", agent_.name(), state_id_, previous.ID);
        else
            Logger.LogFormat(MyFileName, 0, "failed to recover state of AgentLockUp. Agent={0}, skillCount={1}, previous_state_.ID={2}", agent_.name(), hold_.count, previous?.ID ?? AgentStateID.None);
    }
}
