/*
 * Waits for an enemy through a callback, not by polling: onEnter halts any walk still under way
 * and registers monsterInView with the view search, and onExit withdraws it. When a seen target is
 * accepted, the agent is told SawAgent and picks the next state.
 */
namespace Ostrel;

/// <summary>The unit stands and watches until a monster comes into view.</summary>
public sealed class AgentIdle : BaseState
{
    private IAgent agent_ = null!;
    private AstarCylinderObject path_finder_ = null!;
    private Monster md = null!;

    public AgentIdle(IAgent agent)
    {
        state_id_ = AgentStateID.Idle;
        if (agent is null)
        {
            Logger.Assert(false, "agent == null");
            return;
        }

        agent_ = agent;
        path_finder_ = agent.getPathFinder();
        md = agent.getMonsterData();
    }

    public override void onEnter()
    {
        is_active_ = true;
        if (agent_ is null || path_finder_ is null)
        {
            Logger.LogError($"failed to enter idle. agentIsNull:{agent_ is null}, path finderIsNull:{path_finder_ is null}");
            return;
        }

        // The monster data may have been missing at construction, so it is fetched again before
        // its id is used.
        md ??= agent_.getMonsterData();
        if (path_finder_.targetSet)
        {
            path_finder_.stop("AgentIdleEnter");
        }

        AstarMonsterSearch.startViewSearch(md.monsterID, 0, monsterInView, "AgentIdleEnter");
    }

    public override void onExit()
    {
        is_active_ = false;
        if (md is not null)
        {
            AstarMonsterSearch.stopViewSearch(md.monsterID, "AgentIdleExit");
        }
    }

    public override void cleanup()
    {
        agent_ = null!;
        path_finder_ = null!;
        md = null!;
    }

    public override void fixedUpdate(AgentAndTransform? prey) { }

    /// <summary>
    /// A refused target changes nothing, and the search is left running for the next one.
    /// </summary>
    public void monsterInView(AgentAndTransform target)
    {
        if (takeSeenTarget(agent_, target))
        {
            agent_.transitionWithCondition(AgentConditionID.SawAgent);
        }
    }
}
