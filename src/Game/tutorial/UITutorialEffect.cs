/*
 * Hangs guide marks on fighters and passes other requests on to the battle screen and its
 * controllers. Both kinds of mark, upgrade and move, go through procEffect, which puts one below
 * the fighter's figure or takes it away. No reference to a mark is kept: its object name finds it
 * again, so opening and closing must use the same one.
 */
namespace Ostrel.Game;

/// <summary>
/// What the guided battle shows on the battle screen. What isn't there is passed over: a fighter without a figure, a kind that no card
/// has, a window that isn't open.
/// </summary>
public sealed partial class UITutorialEffect(UI_Controler_BattleField btlUICtl) : TuEffect
{
    private const string upEffectName = "_tutorial_upgread", moveEffectName = "_tutorial_move";
    private const string UpgradeMark = "ui/battle/guide/fighter_upgrade", MoveMark = "ui/battle/guide/fighter_move";

    public UI_Controler_BattleField btlCtl => btlUICtl;

    public void upgradeEffect(Monster monster, bool effectAutoClose)
    {
        fallSilent();
        procEffect(true, monster, UpgradeMark, upEffectName, effectAutoClose);
    }

    public void closeUpgradeEffect(Monster? monster) => procEffect(false, monster, UpgradeMark, upEffectName, false);

    public void moveEffect(Monster monster)
    {
        fallSilent();
        procEffect(true, monster, MoveMark, moveEffectName, false);
    }

    public void closeMoveEffect(Monster? monster) => procEffect(false, monster, MoveMark, moveEffectName, false);

    public void switchView(bool toKing) => btlCtl.SetKingMode(toKing);

    public void closeWoodMonsterWnd() => woodWindow?.OnCloseBtnClicked();

    /// <summary>
    /// The flag belongs to the type and not to one window, so it counts only together with a window
    /// that is there.
    /// </summary>
    public bool isWoodMonsterWndVisable() => woodWindow != null && UI_WndWoodMonsterControler.showMode;

    public void showBuildingArea(OpenOrClose op)
    {
        BarrackManager.setOutline(op == OpenOrClose.Open ? 1 : 0);
        // While a fighter is being moved, closing takes off only the outline and leaves the blocks
        // as they are.
        if (op == OpenOrClose.Close && !AgentMoveController.isMoving)
        {
            Array.ForEach(View.PlayerManager.Instance.CurrentPlayer?.barracks ?? [], static area => area.hideBlocks());
        }
    }

    public void closeSelectAndMoveState()
    {
        btlCtl.OnMenuClose();
        btlCtl.onHideInfoPan();
        AgentMoveController.cancel();
        PlayerController.closeViewFollow();
        PlayerController.cleanupPlayerOpt();
    }

    private static void procEffect(bool open, Monster? monster, string template, string name, bool autoClose)
    {
        if (monster?.agent is not Fighter figure || !figure.Alive())
        {
            return;
        }

        var mark = figure.Object.Child(name);
        if (!open)
        {
            mark?.ReleaseNow();
            return;
        }

        // Opening twice gives one mark, since a child of that name is used again. A mark that
        // stayed open gets its timer when it is asked for with autoClose; asking without it later
        // doesn't take the timer away.
        mark ??= Templates.Load(template).Copy(name, figure.Object);
        if (autoClose && mark.Get<UI_Timer>() == null)
        {
            mark.Add<UI_Timer>().Setup(0);
        }
    }
}
