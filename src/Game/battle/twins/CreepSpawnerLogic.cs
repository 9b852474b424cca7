namespace Ostrel.Game;

/// <summary>Places creeps at the start of a lane.</summary>
public partial class CreepSpawnerLogic
{
    public void spawn(AgentManager<CreepLogic> creepMgr, Monster monsterData, bool pk, byte playerPos) => throw new NotImplementedException();
}
