namespace Ostrel.Game;

/// <summary>Stands at a lane's end: creeps that come within ten world units of it on both axes have got through.</summary>
public sealed class LeakMonsterMonitor : Component
{
    public LeakMonitorLogic addMonitorRoot(Player player, AgentManager<CreepLogic> creeps)
    {
        var logic = player.addLogicBehaviour<LeakMonitorLogic>();
        logic.addMonitorRoot(player.position, creeps);
        if (logic.east_or_west == KingBattle.KingPos.Unk)
        {
            // The side comes last: from then on the logic thread watches the place.
            logic.current_position = AstarDef.v3ToV2(Object.Position);
            logic.east_or_west = player.eastOrWest;
        }

        return logic;
    }
}
