namespace Ostrel.Game;

/// <summary>The portal at a lane's end: moves fighters to the ground behind it.</summary>
public partial class PortalMonitorLogic
{
    public AgentAndTransform getWaypoint() => throw new NotImplementedException();
    public AgentAndTransform getTransform() => throw new NotImplementedException();
    public AgentAndTransform setAgentReached(IAgent agent) => throw new NotImplementedException();
}
