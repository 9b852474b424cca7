namespace Ostrel.Game;

/// <summary>
/// Everything that the battle logic keeps beyond one battle. A new battle starts with <see cref="Reset"/>, so that
/// it comes out the same whatever was played before it: who adds a static field that the logic reads adds a line here.
/// </summary>
public static class BattleStatics
{
    public static void Reset()
    {
        LogicTime.reset(1);
        KingMananger.clear();
        KingBattle.clear();
    }
}
