/*
 * Guides the player through building a fighter and through reading about one. buildMonster takes
 * the step's parameters, shows how to drag the fighter and waits on the hook; buildFinished either
 * shows the way again or takes the help down. viewMonsterInfo points at a fighter, then
 * monsterInfoOpened and monsterInfoClosed follow the window. The name in monsterToBuild_ links the
 * building methods, and clean-ups registered for the end of the step remove what is still shown.
 */
namespace Ostrel.Game;

// Fighters are built, and looked at.
public sealed partial class TuActionJex
{
    /// <summary>None while no build is shown.</summary>
    private string? monsterToBuild_;

    /// <summary>
    /// Help left from an earlier build is closed first, while the old name is still known. If the
    /// step names no monster, it ends there: nothing is hooked, blocked or shown.
    /// </summary>
    public void buildMonster()
    {
        closeMonsterBuildEffect();
        var para = paraOf(buildMonster);
        monsterToBuild_ = para.monsterName;
        if (monsterToBuild_ == null)
        {
            return;
        }

        Logger.Log($"Tutorial buildMonster:{monsterToBuild_} frame:{Frame.Number}");
        hook.buildFinished += buildFinished;
        comm.regStepFiniCallback(closeMonsterBuildEffect);
        if (para.blockUI)
        {
            // buildFinished passes the same 1 to unblockUI, as the creeps do with their 0; the two
            // calls must be changed together.
            comm.blockUI(BlockForWhat.BuildMonster, monsterToBuild_, null, 1);
            Logger.Log("Tutorial enableBuildBar Close");
        }

        // Cards that wouldn't build now don't shine.
        effect.enableBuildBar(para.blockUI ? OpenOrClose.Close : OpenOrClose.Open, monsterToBuild_);
        // Fighters whose names start with "h_" are on the hero bar, which has to be open for them
        // to be dragged.
        if (monsterToBuild_.StartsWith("h_", StringComparison.Ordinal))
        {
            effect.showHeroBar(OpenOrClose.Open);
        }

        lookAtMonster(null, monsterToBuild_, para.blockUI, true, para.txtID[0]);
        showDrag(para);
    }

    /// <summary>Any fighter will do.</summary>
    /// <param name="mst">None when nothing was built: then the way is shown again.</param>
    public void buildFinished(Monster? mst)
    {
        Logger.Log($"Tutorial buildFinished frame:{Frame.Number}");
        var para = paraOf(buildMonster);
        if (mst == null)
        {
            // The hook stays in place and the name is kept, so the next attempt ends up here
            // again.
            showDrag(para);
            return;
        }

        // The name is needed here and for the comparison below, so it is cleared only at the end.
        effect.closeDragEffect(monsterToBuild_);
        effect.showBuildingArea(OpenOrClose.Close);
        hook.buildFinished -= buildFinished;
        if (para.blockUI)
        {
            comm.unblockUI(1);
        }

        comm.closeViewFollow();
        effect.enableBuildBar(comm.isLastAssault ? OpenOrClose.Open : OpenOrClose.Close, null);

        // Another fighter finishes the step just as well, but without this message: if "1_kulou"
        // was asked for and "2_shishigui" was built, everything is closed and nothing is told.
        if (mst.basicName == monsterToBuild_)
        {
            comm.tell(para, 1);
        }

        monsterToBuild_ = null;
    }

    /// <summary>
    /// Can be called repeatedly: once the name is gone, only the building area is hidden again. It
    /// serves both the start of a new build and the end of the step.
    /// </summary>
    public void closeMonsterBuildEffect()
    {
        if (monsterToBuild_ != null)
        {
            effect.closeDragEffect(monsterToBuild_);
            monsterToBuild_ = null;
        }

        effect.showBuildingArea(OpenOrClose.Close);
    }

    public void viewMonsterInfo()
    {
        Logger.Log("Tutorial viewMonsterInfo");
        var para = paraOf(viewMonsterInfo);
        effect.clickEffect(para.txtID[0], false, ButtonType.MonsterToBuild, para.monsterName);
        effect.playSound(para.audioID[0]);
        hook.monsterInfoOpened += monsterInfoOpened;
        hook.monsterInfoClosed += monsterInfoClosed;
        // The same clean-up is given to the invitation and to the end of the step, so it has to
        // bear running twice.
        comm.invite(closeViewMonsterInfoEffect);
        comm.regStepFiniCallback(closeViewMonsterInfoEffect);
    }

    public void monsterInfoOpened()
    {
        var para = paraOf(viewMonsterInfo);
        effect.closeEffect(ButtonType.MonsterToBuild, para.monsterName);
        effect.showNote(para.txtID[1], true, true);
        effect.playSound(para.audioID[1]);
        hook.monsterInfoOpened -= monsterInfoOpened;

        // Who opens it late has as much time to read as anybody.
        comm.invite(monsterInfoClosed);
    }

    /// <summary>
    /// Reached through the hook, through the invitation and from closeViewMonsterInfoEffect. A
    /// second run does no harm to the hook, as removing a method that isn't there changes nothing.
    /// </summary>
    public void monsterInfoClosed()
    {
        comm.endInvitation();
        effect.closeNote(paraOf(viewMonsterInfo).txtID[1]);
        hook.monsterInfoClosed -= monsterInfoClosed;
    }

    /// <summary>
    /// Covers both stages: the pointer shown before the window opens, and the note shown after it.
    /// </summary>
    public void closeViewMonsterInfoEffect()
    {
        effect.closeEffect(ButtonType.MonsterToBuild, paraOf(viewMonsterInfo).monsterName);
        monsterInfoClosed();
        hook.monsterInfoOpened -= monsterInfoOpened;
    }

    /// <summary>
    /// Needs monsterToBuild_ to be set. The tip goes along only when the step blocks the other
    /// controls; otherwise 0 is passed in its place.
    /// </summary>
    private void showDrag(TuParameter para)
    {
        effect.showBuildingArea(OpenOrClose.Open);
        effect.dragEffect(monsterToBuild_, para.blockUI ? para.txtID[0] : 0, !para.blockUI);
        effect.playSound(para.audioID[0]);
    }
}
