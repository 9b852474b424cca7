/*
 * Declares one set of operations for the agents of a seat, generic so that creeps and fighters
 * share it while callers get their own type back without a cast.
 */
namespace Ostrel.Game;

/// <summary>The creeps or the fighters of one seat, by monster id.</summary>
public partial class AgentManager<T> where T : AgentLogic
{
    public T leakHeader;
    public int agentCount => throw new NotImplementedException();
    public void addAgent(T agent, Monster md, byte playerPos) => throw new NotImplementedException();
    public void removeAgent(int monsterID, byte playerPos) => throw new NotImplementedException();
    /// <summary>
    /// The return value tells whether the out agent may be used.
    /// </summary>
    public bool getAgent(int monsterID, out T agent) => throw new NotImplementedException();
    /// <summary>
    /// Fills the caller's dictionary, which sorts by key, so a walk through it goes in ascending id
    /// whatever the order of adding.
    /// </summary>
    public void getAgents(SortedDictionary<int, IAgent> agents) => throw new NotImplementedException();
    public void executeAction(Action<T> action) => throw new NotImplementedException();
    public void executeAction(Action<T> action, ref bool canceled) => throw new NotImplementedException();
    public void respawn(Player player) => throw new NotImplementedException();
    public void cleanAll(byte playerPos) => throw new NotImplementedException();
    public Monster getViewFollowCreep(AgentAndTransform[] waypoints) => throw new NotImplementedException();
    /// <summary>
    /// The index goes in and out by ref, so several managers can write one after another into the
    /// same array.
    /// </summary>
    public void saveMapInfo(bool onlyLeaked, byte dotColor, byte changeDotColorByMyBuilderPos, KingBattle.KingPos changeDotColorByMyKingPos,
        int maxMapItems, PlayerControllerLogic.MapInfo[] mapInfos, ref int mapI, out int maxY) => throw new NotImplementedException();
}
