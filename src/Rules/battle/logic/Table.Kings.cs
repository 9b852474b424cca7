/*
 * Adds one king for each side under the table lock, then gives both their steering and attack
 * behaviours once the lock is released, east before west.
 */
namespace Ostrel;

public sealed partial class Table
{
    /// <summary>Both kings, steered and able to strike.</summary>
    public void seatKings()
    {
        King east, west;
        lock (_tl)
        {
            east = addKing_i(KingBattle.KingMonsterName, KingBattle.KingPos.East);
            west = addKing_i(KingBattle.KingMonsterName, KingBattle.KingPos.West);
        }

        foreach (var king in new[] { east, west })
        {
            king.addLogicBehaviour<KingControllerLogic>();
            king.addLogicBehaviour<KingAttackerLogic>();
        }
    }
}
