namespace Ostrel;

/// <summary>
/// A walk that logs what it does, and that looks around where it stands when it has lost its target
/// instead of heading for a waypoint.
/// </summary>
public sealed class AgentTravel : AgentWalk
{
    public AgentTravel(IAgent agent, AstarCylinderObject pathFinder)
        : base(agent, pathFinder)
    {
        state_id_ = AgentStateID.kTravel;
    }

    public override void onEnter()
    {
        trace("Agent enter travel:{0}", md.name);
        base.onEnter();
    }

    public override void onExit()
    {
        base.onExit();
        trace("Agent exit travel:{0}", md.name);
    }

    public override bool gotoNextWaypoint(string desc)
    {
        if (!laneIsOpen())
        {
            return false;
        }

        restartViewSearch();
        return true;
    }

    protected override void trace(string format, params object?[] args) => Logger.Log(string.Format(format, args));
}
