namespace Ostrel;

/// <summary>A dead unit does nothing. What is seen of its death is the view's.</summary>
public class AgentDead : BaseState
{
    public AgentDead() => state_id_ = AgentStateID.Dead;

    public override void fixedUpdate(AgentAndTransform? prey) { }
}
