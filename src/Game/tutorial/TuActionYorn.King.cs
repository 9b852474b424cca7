/*
 * Teaches the player to strengthen his king. If the king is already in view the button is marked
 * at once; otherwise viewSwitched waits until the player has turned to him. Both ways meet in
 * playUpgradeKingAttackEffect, which blocks the screen only when the player has enough lumber, and
 * upgradeKingAttackCallBack ends the lesson after the first upgrade.
 */
namespace Ostrel.Game;

// The king's strength.
public sealed partial class TuActionYorn
{
    /// <summary>
    /// The closing method is registered before the two ways part, so it runs at the end of the step
    /// for both.
    /// </summary>
    public void upgradeKingAttack()
    {
        Logger.Log("Tutorial upgradeKingAttack");
        comm.regStepFiniCallback(closeUpgradeKingAttackEffect);
        if (UI_Controler_BattleField.kingModeStore)
        {
            playUpgradeKingAttackEffect();
            return;
        }

        Logger.Log("Tutorial preShowKingOpMenu");
        hook.preShowKingOpMenu += preShowKingOpMenu;
        hook.viewSwitched += viewSwitched;
        effect.showViewSwitchButton(OpenOrClose.Open);
    }

    /// <summary>The screen asks in each picture.</summary>
    public KingButtons preShowKingOpMenu() => new(true, true, true, false);

    public void viewSwitched(ViewType type)
    {
        Logger.Log($"Tutorial viewSwitched:type={type}");
        // Other views are ignored and the handler stays. It goes once the king is seen, or the
        // lesson would start again at each switch.
        if (type == ViewType.King)
        {
            hook.viewSwitched -= viewSwitched;
            playUpgradeKingAttackEffect();
        }
    }

    /// <summary>Any of the king's upgrades will do.</summary>
    public void upgradeKingAttackCallBack(UpKingType type)
    {
        Logger.Log($"Tutorial upgradeKingAttackCallBack:type={type}");
        var para = TuMain.getPara(upgradeKingAttack, null);
        if (para.blockUI)
        {
            comm.unblockUI(0);
        }

        // One upgrade is enough; later ones no longer reach the lesson.
        hook.kingUpgraded -= upgradeKingAttackCallBack;
        effect.closeEffect(ButtonType.UpgradeKingAttack, null);
        comm.tell(para, 1);
    }

    /// <summary>
    /// The button may never have been marked, if the player didn't turn to his king or lacked the
    /// lumber.
    /// </summary>
    public void closeUpgradeKingAttackEffect()
    {
        Logger.Log("Tutorial closeUpgradeKingAttackEffect");
        effect.onViewSwitch();
        effect.closeEffect(ButtonType.UpgradeKingAttack, null);
        closeNote(TuMain.getPara(upgradeKingAttack, null), 1);
    }

    private void playUpgradeKingAttackEffect()
    {
        Logger.Log("Tutorial playUpgradeKingAttackEffect");
        // Compared with the price of the attack upgrade alone, though any upgrade ends the lesson.
        // Exactly the price is enough.
        if (me.lumbers < UI_BtlKingTools.priceOf(KingMananger.UPKingType.UpAttack).lumber)
        {
            // He has spent it before he turned to his king. To wait for him would stop the battle for good.
            hook.preShowKingOpMenu -= preShowKingOpMenu;
            return;
        }

        var para = TuMain.getPara(upgradeKingAttack, null);
        hook.kingUpgraded += upgradeKingAttackCallBack;

        // Since the switch the camera may have gone after a fighter.
        effect.switchView(true);
        if (para.blockUI)
        {
            comm.blockUI(BlockForWhat.UpgradeKing, null, null, 0);
        }

        effect.clickEffect(para.txtID[0], !para.blockUI, ButtonType.UpgradeKingAttack, null);
        effect.playSound(para.audioID[0]);
    }
}
