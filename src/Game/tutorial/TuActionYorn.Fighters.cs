/*
 * Guides the player in choosing a fighter from the slot and in asking for the prophecy. The slot
 * lesson goes from the mark on the slot to the mark on the fighter and then to a note, each moved
 * on by its own hook handler, until monsterSlotClosed takes the handlers and the block away. The
 * prophecy needs one handler for the button and one that supplies the result; closeProphesy
 * removes both.
 */
namespace Ostrel.Game;

// The player's own fighter, and the prophecy.
public sealed partial class TuActionYorn
{
    public void openMonsterSlot()
    {
        Logger.Log("Tutorial openMonsterSlot");
        var para = TuMain.getPara(openMonsterSlot, null);
        // The lesson exists only in its blocking form. Without it no handler is registered and no
        // button changed.
        if (!para.blockUI)
        {
            return;
        }

        hook.monsterSlotClosed += monsterSlotClosed;
        hook.monsterSlotOpened += monsterSlotOpened;
        hook.preMonsterSlotClose += preMonsterSlotClose;
        hook.monsterSelectedInSlot += monsterSelectedInSlot;
        comm.regStepFiniCallback(closeOpenMonsterSlotEffect);
        effect.enableBuildBar(OpenOrClose.Close, para.monsterName);
        // The slot is filled with the taught fighter before it is shown and marked.
        comm.setMonstersInSlot(para.monsterName);
        effect.showMonsterSlot(OpenOrClose.Open);
        comm.blockUI(BlockForWhat.OpenMonsterSlot, null, null, 0);
        effect.clickEffect(para.txtID[0], false, ButtonType.MonsterSlot, para.monsterName);
        effect.playSound(para.audioID[0]);
    }

    /// <summary>
    /// Unregisters itself, so that opening the slot again doesn't repeat the second text and sound.
    /// </summary>
    public void monsterSlotOpened()
    {
        Logger.Log("Tutorial monsterSlotOpened");
        var para = TuMain.getPara(openMonsterSlot, null);
        hook.monsterSlotOpened -= monsterSlotOpened;
        effect.closeEffect(ButtonType.MonsterSlot, para.monsterName);
        effect.clickEffect(para.txtID[1], false, ButtonType.SelectMonstInSlot, para.monsterName);
        effect.playSound(para.audioID[1]);
    }

    public void monsterSelectedInSlot(string? mstName)
    {
        Logger.Log("Tutorial monsterSelectedInSlot");
        // Null is no choice; the handler stays and waits for a name.
        if (mstName == null)
        {
            return;
        }

        var para = TuMain.getPara(openMonsterSlot, null);
        hook.monsterSelectedInSlot -= monsterSelectedInSlot;
        effect.closeEffect(ButtonType.SelectMonstInSlot, para.monsterName);
        effect.showNote(para.txtID[2], false, true);
        effect.playSound(para.audioID[2]);
    }

    /// <summary>
    /// True only with a fighter's name: closing the slot empty-handed is refused while the lesson
    /// runs.
    /// </summary>
    public bool preMonsterSlotClose(string? mstName)
    {
        Logger.Log("Tutorial preMonsterSlotClose");
        return mstName != null;
    }

    /// <summary>
    /// The place where the block is lifted. Handlers that have already removed themselves are taken
    /// off again, which does no harm.
    /// </summary>
    public void monsterSlotClosed(string? mstName)
    {
        Logger.Log("Tutorial monsterSlotClosed");
        endMonsterSlot();
        hook.monsterSlotClosed -= monsterSlotClosed;
        hook.monsterSlotOpened -= monsterSlotOpened;
        hook.preMonsterSlotClose -= preMonsterSlotClose;
        hook.monsterSelectedInSlot -= monsterSelectedInSlot;
        comm.unblockUI(0);
    }

    public void closeOpenMonsterSlotEffect()
    {
        Logger.Log("Tutorial closeOpenMonsterSlotEffect");
        endMonsterSlot();
    }

    /// <summary>
    /// The result handler has to be in place before the button is marked, since the player's click
    /// leads to the question.
    /// </summary>
    public void prophesy()
    {
        Logger.Log("Tutorial prophesy");
        var para = TuMain.getPara(prophesy, null);
        effect.showProphesyButton(OpenOrClose.Open);
        hook.prophesied += prophesied;
        PvcResponseListener.Instance.prepareProphesyResult += prepareProphesyResult;
        comm.regStepFiniCallback(closeProphesy);
        comm.blockUI(BlockForWhat.Prophsy, null, null, 0);
        effect.playSound(para.audioID[0]);
        effect.clickEffect(para.txtID[0], false, ButtonType.Prophsy, null);
    }

    /// <summary>What comes is no chance: the next rounds are made for it. The battle's thread asks.</summary>
    public LinkedList<string> prepareProphesyResult() =>
        new(["1_xiaoxingdilei", "2_buqiangbing", "3_buluoren", "4_wuyixuetu", "5_jiangshi", "6_niutouren"]);

    /// <summary>
    /// Tells the outcome first and then cleans up through closeProphesy, which the end of the step
    /// may call once more.
    /// </summary>
    public void prophesied()
    {
        Logger.Log("Tutorial prophesied");
        comm.unblockUI(0);
        comm.tell(TuMain.getPara(prophesy, null), 1);
        closeProphesy();
    }

    /// <summary>
    /// Can run twice: removing a handler that is no longer there changes nothing.
    /// </summary>
    public void closeProphesy()
    {
        hook.prophesied -= prophesied;
        PvcResponseListener.Instance.prepareProphesyResult -= prepareProphesyResult;
        effect.closeEffect(ButtonType.Prophsy, null);
    }

    /// <summary>
    /// Shared by the closing of the slot and the end of the step. It covers both marks and the last
    /// note, because either may come at any stage.
    /// </summary>
    private void endMonsterSlot()
    {
        var para = TuMain.getPara(openMonsterSlot, null);
        effect.closeEffect(ButtonType.MonsterSlot, para.monsterName);
        effect.closeEffect(ButtonType.SelectMonstInSlot, para.monsterName);
        effect.closeNote(para.txtID[2]);
        effect.stopSound(para.audioID[2]);
    }
}
