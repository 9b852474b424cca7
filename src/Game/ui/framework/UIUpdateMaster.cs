/*
 * Keeps one creep count, the latest for either side, and writes it to the east or west label
 * through UIManager.SetLabel.
 */
using KingPos = Ostrel.KingBattle.KingPos;
using LabelId = Ostrel.Game.UIManager.EM_BATTLEFIELD_LABEL_ID;

namespace Ostrel.Game;

/// <summary>Tells the battle screen how many creeps each side has before it.</summary>
public class UIUpdateMaster
{
    private static UIUpdateMaster? ui_update_master_instance_;

    private int amount_creep_;

    public static UIUpdateMaster Instance => ui_update_master_instance_ ??= new UIUpdateMaster();

    public void updateCreepsData(KingPos eastOrWest, int amount)
    {
        // Stored before the redraw, which reads the field; -3 would show as 0.
        amount_creep_ = Math.Max(0, amount);
        updateCreepsUI(eastOrWest);
    }

    /// <summary>
    /// Any value but East goes to the west label.
    /// </summary>
    public void updateCreepsUI(KingPos eastOrWest) =>
        UIManager.SetLabel(eastOrWest == KingPos.East ? LabelId.MONSTER_EAST : LabelId.MONSTER_WEST, amount_creep_);

    public void resetData()
    {
        amount_creep_ = 0;
        updateCreepsUI(KingPos.East);
        updateCreepsUI(KingPos.West);
    }
}
