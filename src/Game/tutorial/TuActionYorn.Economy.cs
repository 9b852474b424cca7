/*
 * Teaches the player to hire lumberjacks and to upgrade food and lumbering. Each step opens its
 * button, registers a handler on hook.techUpgraded, leaves a closing method with comm for the end
 * of the step and then marks the button. All three handlers listen to the same event, so each
 * first checks the TechType and keeps waiting when it isn't its own. On the right type the handler
 * lifts the block, unregisters itself, removes the mark and tells what comes next.
 */
namespace Ostrel.Game;

// Lumberjacks, food and axes.
public sealed partial class TuActionYorn
{
    /// <summary>
    /// Lumber, not food: it is given to a player who can't pay for the food upgrade.
    /// </summary>
    private const int FoodGift = 90;

    /// <summary>
    /// Blocks the screen only if the parameters ask for it, and buildLumbermenCallBack makes the
    /// same test before it unblocks.
    /// </summary>
    public void buildLumbermen()
    {
        Logger.Log("Tutorial buildLumbermen");
        var para = TuMain.getPara(buildLumbermen, null);
        effect.showBuildLumbermenButton(OpenOrClose.Open);
        effect.closeWoodMonsterWnd();
        hook.techUpgraded += buildLumbermenCallBack;
        comm.regStepFiniCallback(closeBuildLumbermenEffect);
        // A mark or note of an earlier run is taken away before the new one is set below.
        effect.closeEffect(ButtonType.BuildLumbermen, null);
        effect.closeNote(para.txtID[0]);
        effect.closeNote(para.txtID[1]);
        if (para.blockUI)
        {
            comm.blockUI(BlockForWhat.BuildLumberman, null, null, 0);
        }

        // The first one whom the player hires is also shown at work.
        if (me.sprits.Count <= 1)
        {
            lookAtFeller(false);
            // Also a sign for buildLumbermenCallBack, which reads it from the parameters again to
            // decide whether to zoom in on the new lumberjack.
            para.noteAtCenter = true;
        }

        effect.playSound(para.audioID[0]);
        effect.clickEffect(para.txtID[0], !para.blockUI, ButtonType.BuildLumbermen, null);
    }

    public void buildLumbermenCallBack(TechType type)
    {
        Logger.Log($"Tutorial buildLumbermenCallBack:type={type}");
        // Another upgrade may come first; the handler stays registered until a lumberjack is
        // hired.
        if (type != TechType.Lumberman)
        {
            return;
        }

        var para = TuMain.getPara(buildLumbermen, null);
        if (para.blockUI)
        {
            comm.unblockUI(0);
        }

        // Only now, because the end of the block would give the camera back.
        if (para.noteAtCenter)
        {
            lookAtFeller(true);
        }

        hook.techUpgraded -= buildLumbermenCallBack;
        effect.closeEffect(ButtonType.BuildLumbermen, null);
        // A text of 0 means that the step has no closing words of its own. Then the general note
        // appears from the seventh lumberjack on: with 6 nothing is shown, with 7 note 36.
        if (para.txtID[1] != 0)
        {
            comm.tell(para, 1);
        }
        else if (me.sprits.Count >= ManyLumbermen)
        {
            effect.showNote(ManyLumbermenNote, true, false);
            effect.playSound(ManyLumbermenNote);
        }
    }

    /// <summary>
    /// Run at the end of the step, also when nobody was hired. It closes the second text, if the
    /// parameters have one.
    /// </summary>
    public void closeBuildLumbermenEffect()
    {
        Logger.Log("Tutorial closebuildLumbermenEffect");
        effect.closeEffect(ButtonType.BuildLumbermen, null);
        closeNote(TuMain.getPara(buildLumbermen, null), 1);
    }

    public void upgradeFood()
    {
        Logger.Log("Tutorial upgradeFood");
        var para = TuMain.getPara(upgradeFood, null);
        effect.showUpgradeFoodButton(OpenOrClose.Open);
        effect.enableUpgradeFoodButton(OpenOrClose.Open);
        hook.techUpgraded += upgradeFoodCallBack;
        // The gift is a fixed 90, not the missing part: at a price of 80, a player with 70 would
        // have 160 afterwards. Who can pay already gets nothing.
        if (me.lumbers < ComputeContext.scriptDataManager.scriptData.spriteInfo.upFoodNeedLumber)
        {
            me.changeLumber(FoodGift, true, true);
        }

        comm.regStepFiniCallback(closeUpgradeFoodEffect);
        // Blocks whatever para.blockUI says, so upgradeFoodCallBack unblocks without asking. The
        // flag only chooses the text for the mark below.
        comm.blockUI(BlockForWhat.UpgradeFood, null, null, 0);
        effect.playSound(para.audioID[0]);
        effect.clickEffect(para.blockUI ? para.txtID[0] : 0, false, ButtonType.UpgradeFood, null);
    }

    /// <summary>
    /// Ends the lesson at the first food upgrade; lumberjacks and axes are passed over.
    /// </summary>
    public void upgradeFoodCallBack(TechType type)
    {
        Logger.Log($"Tutorial upgradeFoodCallBack:type={type}");
        if (type != TechType.Food)
        {
            return;
        }

        comm.unblockUI(0);
        hook.techUpgraded -= upgradeFoodCallBack;
        effect.closeEffect(ButtonType.UpgradeFood, null);
        comm.tell(TuMain.getPara(upgradeFood, null), 1);
        // The button works only during the lesson and stays visible but disabled afterwards.
        effect.enableUpgradeFoodButton(OpenOrClose.Close);
    }

    /// <summary>
    /// Disables the button here too, for a step that ends before the player has used it.
    /// </summary>
    public void closeUpgradeFoodEffect()
    {
        Logger.Log("Tutorial closeUpgradeFoodEffect");
        effect.closeEffect(ButtonType.UpgradeFood, null);
        closeNote(TuMain.getPara(upgradeFood, null), 1);
        effect.enableUpgradeFoodButton(OpenOrClose.Close);
    }

    /// <summary>
    /// Goes the same way as upgradeFood, but without a gift and with the text of the mark always
    /// taken from the parameters.
    /// </summary>
    public void upgradeLumbering()
    {
        Logger.Log("Tutorial upgradeLumbering");
        var para = TuMain.getPara(upgradeLumbering, null);
        effect.showUpgradeLumberingButton(OpenOrClose.Open);
        effect.enableUpgradeLumberingButton(OpenOrClose.Open);
        effect.closeWoodMonsterWnd();
        hook.techUpgraded += upgradeLumberingCallBack;
        comm.regStepFiniCallback(closeUpgradeLumberingEffect);
        comm.blockUI(BlockForWhat.UpgradeLumbering, null, null, 0);
        effect.playSound(para.audioID[0]);
        effect.clickEffect(para.txtID[0], false, ButtonType.UpgradeLumbering, null);
    }

    public void upgradeLumberingCallBack(TechType type)
    {
        Logger.Log($"Tutorial upgradeLumberingCallBack:type={type}");
        if (type != TechType.Lumbering)
        {
            return;
        }

        // upgradeLumbering blocks in every case, so no test is needed before this.
        comm.unblockUI(0);
        hook.techUpgraded -= upgradeLumberingCallBack;
        effect.closeEffect(ButtonType.UpgradeLumbering, null);
        comm.tell(TuMain.getPara(upgradeLumbering, null), 1);
        effect.enableUpgradeLumberingButton(OpenOrClose.Close);
    }

    /// <summary>
    /// May follow upgradeLumberingCallBack or come without it; either way the mark is gone and the
    /// button disabled.
    /// </summary>
    public void closeUpgradeLumberingEffect()
    {
        Logger.Log("Tutorial closeUpgradeLumberingEffect");
        effect.closeEffect(ButtonType.UpgradeLumbering, null);
        closeNote(TuMain.getPara(upgradeLumbering, null), 1);
        effect.enableUpgradeLumberingButton(OpenOrClose.Close);
    }

    /// <summary>At the newest lumberjack.</summary>
    /// <param name="zoom">Goes close to him and comes back.</param>
    public static void lookAtFeller(bool zoom)
    {
        // With no lumberjack there is no last entry, and the camera stays where it is.
        if (me.sprits is not [.., var newest])
        {
            return;
        }

        Logger.Log($"lookAtFeller zoom:{zoom}");
        if (zoom)
        {
            comm.zoomIn(newest.position);
        }
        else
        {
            comm.changeCameraView(newest.position, false, null, false);
        }
    }
}
