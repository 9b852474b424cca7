namespace Ostrel.Game;

/// <summary>The creeps or the fighters of one seat, by monster id.</summary>
public partial class AgentManager<T> where T : AgentLogic
{
    public T leakHeader;
    public bool addAgent(T agent, Monster md, byte playerPos) => throw new NotImplementedException();
}
