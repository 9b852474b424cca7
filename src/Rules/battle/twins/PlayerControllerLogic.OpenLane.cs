using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>A lane that nobody defends any more is only a way to the king, and its creeps run it: nothing else would happen meanwhile.</summary>
public sealed partial class PlayerControllerLogic
{
    /// <summary>Where the lane ends, others wait for them, and a defender may come back.</summary>
    private void runOpenLane()
    {
        if (table_room_.roundInfo.step_ != (byte)RoundStep.Battle || creeps_manager_.agentCount == 0)
        {
            return;
        }

        isLaneDefended = false;
        fighter_manager_.executeAction(findDefender, ref isLaneDefended);
        creeps_manager_.executeAction(runOrWalk);
    }
}
