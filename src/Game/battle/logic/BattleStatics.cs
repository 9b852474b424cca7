namespace Ostrel.Game;

/// <summary>
/// Everything that the battle logic keeps beyond one battle. A new battle starts with <see cref="Reset"/>, so that
/// it comes out the same whatever was played before it: who adds a static field that the logic reads adds a line here.
/// </summary>
public static class BattleStatics
{
    /// <summary>
    /// Comes before the map is loaded and before the kings' request handlers are set, and after the last battle's
    /// manager was destroyed.
    /// </summary>
    public static void Reset()
    {
        // Frame 0 means "never" to many skills.
        LogicTime.reset(1);
        AgentHelper.reset();
        Monster.clearPool();
        SkillComputer.clearScratch();
        CreepSpawnerLogic.clear();
        KingBattle.clear();
        KingMananger.clear();
        BattleLogicDelegate.clear();
        AstarObstacles.clear();
        FighterMoverManager.cleanup();
        PKManagerLogic.clearStatic();
        FighterRally.clear();
        KingAttackerLogic.clear();
        KingControllerLogic.clear();
        KingRobotControl.reset();
    }
}
