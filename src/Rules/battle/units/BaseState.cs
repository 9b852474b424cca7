namespace Ostrel;

/// <summary>
/// One phase of a unit's life. It does the unit's work while it is current and reports a condition
/// when the phase is over; its own map says which state follows.
/// </summary>
public abstract class BaseState
{
    protected const string LostAgentFormat = "{0} LostAgent";

    protected readonly Dictionary<AgentConditionID, AgentStateID> state_map_ = [];
    protected AgentStateID state_id_;
    protected Action? effect_invoker_;
    protected bool is_active_;

    public AgentStateID ID => state_id_;
    public bool isActive => is_active_;

    public void addCondition(AgentConditionID condition, AgentStateID stateID)
    {
        if (!state_map_.TryAdd(condition, stateID))
        {
            Logger.LogError("FSM Error: condition is already inside the map.");
        }
    }

    public void removeCondition(AgentConditionID condition)
    {
        if (!state_map_.Remove(condition))
        {
            Logger.LogError("FSM Error: condition passed was not on this state map list.");
        }
    }

    public AgentStateID obtainStateWithCondition(AgentConditionID condition)
    {
        if (state_map_.TryGetValue(condition, out var stateID))
        {
            return stateID;
        }

        Logger.LogError($"failed to obtain state with condition! currentState= {state_id_}, conditionID={condition}");
        return AgentStateID.None;
    }

    [NoCaller("for states that show something when they begin")]
    public virtual void registerEffectEvent(Action callback) => effect_invoker_ += callback;
    [NoCaller("for states that show something when they begin")]
    public virtual void unregisterEffectEvent(Action callback) => effect_invoker_ -= callback;
    [NoCaller("for states that show something when they begin")]
    public virtual void notifyEffectEvent() => effect_invoker_?.Invoke();

    /// <summary>The machine is destroyed: drop every reference.</summary>
    public virtual void cleanup() { }

    /// <summary>The unit starts a new round.</summary>
    public virtual void reset() { }

    public virtual void onEnter() => is_active_ = true;

    /// <summary>Also called on a state that was never entered: the first one added to a machine.</summary>
    public virtual void onExit() => is_active_ = false;

    public abstract void fixedUpdate(AgentAndTransform? prey);

    /// <summary>The state that a special state returns to; null for all others.</summary>
    public virtual BaseState? getPrevious() => null;

    /// <summary>
    /// Offers the unit a monster that came into view. True when it took it; the caller then reports
    /// <see cref="AgentConditionID.SawAgent"/> as its last act, because that ends the state.
    /// </summary>
    protected bool takeSeenTarget(IAgent? agent, AgentAndTransform? target)
    {
        if (agent is null || target is null)
        {
            Logger.Assert(false, "a view search needs a unit and a target");
            return false;
        }

        if (!is_active_)
        {
            Logger.Log($"{agent.name()} saw monster failed. isActive=false, target={target}");
            return false;
        }

        if (target == agent.getTarget())
        {
            Logger.Log($"{agent.name()} same target:{target}");
            return false;
        }

        if (!agent.setTarget(target))
        {
            Logger.LogError($"{agent.name()} failed to set target:{target}");
            return false;
        }

        Logger.Log($"{agent.name()} sawAgent {target}");
        return true;
    }
}
