using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>A lane that nobody defends any more is only a way to the king, and its creeps run it: nothing else would happen meanwhile.</summary>
public sealed partial class PlayerControllerLogic
{
    private void runOpenLane()
    {
        if (table_room_.roundInfo.step_ != (byte)RoundStep.Battle || creeps_manager_.agentCount == 0)
        {
            return;
        }

        isLaneDefended = false;
        fighter_manager_.executeAction(findDefender, ref isLaneDefended);
        if (!isLaneDefended)
        {
            creeps_manager_.executeAction(static creep => creep.getMonsterData().isRunning = true);
        }
    }
}
