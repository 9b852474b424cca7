namespace Ostrel;

/// <summary>A unit's state machine: one slot for each state, and the current one.</summary>
public abstract class AgentFSM : LogicBehaviour
{
    protected readonly BaseState?[] states_ = new BaseState[(int)AgentStateID.kMaxID];
    protected AgentStateID current_state_id_;
    protected BaseState? current_state_;

    public BaseState? CurrentState => current_state_;

    /// <summary>The view reads it without a lock.</summary>
    public AgentStateID CurrentStateID => current_state_id_;

    public LogicInfo.BehaviourID logicBehaviourID() => LogicInfo.BehaviourID.Agent;

    public abstract void fixedUpdate(LogicObject lo);

    /// <summary>The first state added becomes current without being entered.</summary>
    public void addState(BaseState theState)
    {
        if (theState is null)
        {
            Logger.LogError("unit state machine add new state failed. the state is null.");
            return;
        }

        states_[(int)theState.ID] = theState;
        if (current_state_ is null)
        {
            current_state_ = theState;
            current_state_id_ = theState.ID;
        }
    }

    [NoCaller("for units that lose an ability")]
    public void removeState(BaseState theState) => removeState(theState.ID);

    /// <summary>Empties the slot only: the state stays current if it is.</summary>
    public void removeState(AgentStateID theStateID) => states_[(int)theStateID] = null;

    public BaseState? getStateWithID(AgentStateID stateID) => states_[(int)stateID];

    /// <summary>Switches; the current state itself may be given, which restarts it.</summary>
    public void setCurrentState(BaseState newState)
    {
        current_state_?.onExit();
        current_state_ = newState;
        current_state_id_ = newState.ID;
        // Entering may switch again, so nothing may be written after this call.
        newState.onEnter();
    }

    public void setCurrentStateWithID(AgentStateID stateID)
    {
        if (states_[(int)stateID] is { } state)
        {
            setCurrentState(state);
        }
    }

    public void checkCondition(AgentConditionID conditionID)
    {
        var next = current_state_?.obtainStateWithCondition(conditionID) ?? AgentStateID.None;
        if (states_[(int)next] is { } state)
        {
            setCurrentState(state);
        }
        else
        {
            Logger.LogError($"failed to get state. conditionID={conditionID}, currentID={current_state_id_}, stateID={next}");
        }
    }

    public virtual void logicDestroy()
    {
        for (var i = 0; i < states_.Length; i++)
        {
            states_[i]?.cleanup();
            states_[i] = null;
        }

        current_state_ = null;
        current_state_id_ = AgentStateID.None;
    }

    /// <summary>Every state starts afresh, because the unit is put back to its place for a new round.</summary>
    public virtual void resetStatus()
    {
        for (var i = 0; i < states_.Length; i++)
        {
            states_[i]?.reset();
        }
    }
}
