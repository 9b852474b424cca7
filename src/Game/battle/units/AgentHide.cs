/*
 * Takes a unit out of play as a state of its own. hideAgent builds the state, which makes itself
 * current at once; onEnter then drops the path finder and schedules the renderer's removal.
 * showAgent finds the state by its id and calls reset, which undoes these steps and returns to the
 * state remembered at the start. Hides are not counted, so one showAgent ends them however many
 * skills asked.
 */
namespace Ostrel.Game;

/// <summary>Hidden: out of path finding, out of all searches and out of the combined picture.</summary>
public sealed class AgentHide : BaseState
{
    private readonly AgentLogic agent_;
    private readonly SkinnedRenderer? mesh_renderer_;
    private BaseState? previous_state_;

    private AgentHide(AgentLogic agent, SkinnedRenderer? renderer)
    {
        state_id_ = AgentStateID.kHideState;
        agent_ = agent;
        mesh_renderer_ = renderer;
        // Has to be read before setCurrentState below, or the state would remember itself as the
        // one to return to.
        previous_state_ = agent.CurrentState;
        agent.addState(this);
        agent.setCurrentState(this);
    }

    /// <summary>
    /// A unit that is hidden already gets its existing state back, and the renderer passed in is
    /// then ignored. The result is null if a state of another type holds the id.
    /// </summary>
    [NoCaller("for skills that hide a unit; none of today's does")]
    public static AgentHide? hideAgent(string skillName, AgentLogic agent, SkinnedRenderer? renderer)
    {
        ArgumentNullException.ThrowIfNull(agent);
        var state = agent.getStateWithID(AgentStateID.kHideState) ?? new AgentHide(agent, renderer);
        if (state is not AgentHide)
        {
            Logger.Assert(false, "the hidden state's place is taken");
        }

        Logger.Log($"agent {agent.name()} add skill {skillName}");
        return state as AgentHide;
    }

    [NoCaller("ends what hideAgent began")]
    public static void showAgent(string skillName, AgentLogic agent)
    {
        ArgumentNullException.ThrowIfNull(agent);
        if (agent.getStateWithID(AgentStateID.kHideState) is not AgentHide hide)
        {
            Logger.Log($"agent {agent.name()} failed. skill={skillName}, state={agent.CurrentStateID}");
            return;
        }

        Logger.Log($"agent {agent.name()} remove skill {skillName}");
        hide.reset();
    }

    [NoCaller("a hidden unit remembers where it came from as every state does")]
    public void setPrevious(BaseState previous) => previous_state_ = previous;
    public override BaseState? getPrevious() => previous_state_;

    public override void onEnter()
    {
        is_active_ = true;
        agent_.getPathFinder().logicDestroy();
        if (mesh_renderer_ is not null)
        {
            TaskManager.addTask(0, () => CombinerManager.removeRenderer(mesh_renderer_));
        }
    }

    /// <summary>Every hide makes its own state, so this one leaves its place.</summary>
    public override void onExit()
    {
        // Removing the state here lets the next hideAgent build a new one with a fresh previous
        // state.
        is_active_ = false;
        agent_.removeState(state_id_);
    }

    public override void fixedUpdate(AgentAndTransform? prey) { }

    public override void reset()
    {
        // First onto the field: the state to which he returns looks around and walks there.
        agent_.getPathFinder().setMonster(agent_, agent_.getMonsterData());
        if (previous_state_ is not null)
        {
            agent_.setCurrentState(previous_state_);
        }

        // A unit's view knows whether anybody sees it.
        if (mesh_renderer_ is not null)
        {
            TaskManager.addTask(0, () =>
            {
                // Checked when the task runs, not when it is queued, since the renderer may be
                // gone by then. Objects with an Agent view are left out.
                if (mesh_renderer_.Alive() && mesh_renderer_.Object.Get<Agent>() == null)
                {
                    CombinerManager.addRenderer(mesh_renderer_);
                }
            });
        }
    }

    public override void cleanup() => agent_.removeState(state_id_);
}
