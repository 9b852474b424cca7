/*
 * Leads the player through sending creeps. summonWood points at the button, woodWndOpened at the
 * first recommended creep, and woodMonsterSent moves on to the next until none is left; only then
 * does preWoodWndClose let the window close. The selected name tells which pointer is on screen,
 * and the index tells how far the list has been worked through. A hook.woodMonsterSent that is set
 * also means that sending isn't finished.
 */
namespace Ostrel.Game;

// Creeps are sent: the button, the window, and one after the other whom the guide recommends.
public sealed partial class TuActionJex
{
    /// <summary>Whom the guide points at, or whom the player has chosen instead; none between two.</summary>
    private string? selectedWoodMonsterName_;
    /// <summary>
    /// The place in the list of the last creep pointed at, from which the next is sought; -1 starts
    /// from the beginning.
    /// </summary>
    private int recommendedWoodMonsterIndex_ = -1;

    public void summonWood()
    {
        Logger.Log("Tutorial summonWood");
        // With nobody to recommend, the step does nothing: no button is shown, nothing is blocked
        // and no hook is set.
        if (recommend(-1) == null)
        {
            return;
        }

        var para = paraOf(summonWood);
        effect.showSummonButton(OpenOrClose.Open);
        effect.enableSummonButton(OpenOrClose.Open);
        if (para.blockUI)
        {
            comm.blockUI(BlockForWhat.SummonWood, null, null, 0);
        }

        hook.woodWndOpened += woodWndOpened;
        hook.preWoodWndClose += preWoodWndClose;
        (selectedWoodMonsterName_, recommendedWoodMonsterIndex_) = (null, -1);
        effect.clickEffect(para.txtID[0], !para.blockUI, ButtonType.SummonWood, null);
        comm.regStepFiniCallback(closeSummonWoodEffect);
        effect.playSound(para.audioID[0]);
    }

    public void woodWndOpened()
    {
        hook.woodWndOpened -= woodWndOpened;
        effect.closeEffect(ButtonType.SummonWood, null);
        effect.enableSummonButton(OpenOrClose.Close);
        // Asked anew, since the answer may have changed since the button was shown. If nobody is
        // left, the closing hook and the block are taken away below, and the guide no longer holds
        // the window.
        if (recommend(-1) is { } first)
        {
            // Assigned, not added, because this hook doubles as a flag: while it is set,
            // preWoodWndClose refuses to close the window.
            hook.woodMonsterSent = woodMonsterSent;
            pointAt(first, isChosen: false);
            return;
        }

        hook.preWoodWndClose -= preWoodWndClose;
        Logger.Log("Tutorial woodWndOpened woodMonster_ == null");
        if (paraOf(summonWood).blockUI)
        {
            comm.unblockUI(0);
        }
    }

    /// <summary>
    /// The player's own choice replaces the recommended creep, but the index stays. After it is
    /// sent, the list goes on from the same place.
    /// </summary>
    public void woodMonsterSelected(string monstername)
    {
        // Must come before the new name is stored, because the old name is needed to find the
        // pointer that is to be closed.
        closePointer();
        hook.woodMonsterSelected -= woodMonsterSelected;
        selectedWoodMonsterName_ = monstername;
        var para = paraOf(summonWood);
        effect.clickEffect(para.txtID[2], false, ButtonType.SelectWoodMonster, monstername);
        effect.playSound(para.audioID[2]);
        Logger.Log($"Tutorial woodMonsterSelected clickEffect:{monstername} txt:{para.txtID[2]}");
    }

    public void woodMonsterSent(string monstername)
    {
        closePointer();
        // After the creep at index 0 this asks for the one that follows 0. If that has the same
        // name as the one just sent, it is still selected, and the player is told to send again
        // without selecting first.
        if (recommend(recommendedWoodMonsterIndex_) is { } next)
        {
            pointAt(next, isChosen: next.name == monstername);
            return;
        }

        // Clearing the hook is what allows the window to close; the last note is shown from here
        // on.
        hook.woodMonsterSent = null;
        var para = paraOf(summonWood);
        effect.showNote(para.txtID[3], false, true);
        effect.playSound(para.audioID[3]);
    }

    /// <summary>Not while somebody is still to be sent.</summary>
    public bool preWoodWndClose()
    {
        // False tells the caller to keep the window open. Nothing is changed, so it can be asked
        // again at any time.
        if (hook.woodMonsterSent != null)
        {
            return false;
        }

        var para = paraOf(summonWood);
        effect.closeNote(para.txtID[3]);
        effect.stopSound(para.audioID[2]);
        effect.stopSound(para.audioID[3]);
        hook.preWoodWndClose -= preWoodWndClose;
        if (para.blockUI)
        {
            comm.unblockUI(0);
        }

        return true;
    }

    public void closeSummonWoodEffect()
    {
        var para = paraOf(summonWood);
        effect.closeEffect(ButtonType.SummonWood, null);
        effect.closeNote(para.txtID[3]);
        // A name is set only while a pointer at a creep is shown; if the window was never opened,
        // there is none to close.
        if (selectedWoodMonsterName_ != null)
        {
            closePointer();
            effect.stopSound(para.audioID[hook.woodMonsterSent != null ? 2 : 3]);
        }
    }

    /// <summary>
    /// The lumber comes from the step's condition, not from what the player has at the moment.
    /// </summary>
    private NameAndIndex? recommend(int after) => comm.woodMonsterToSummon(TuMain.stepOf(summonWood, null).condition.lumbers, after);

    /// <param name="isChosen">One of its kind has just been sent: the next tap sends another.</param>
    private void pointAt(NameAndIndex creep, bool isChosen)
    {
        (selectedWoodMonsterName_, recommendedWoodMonsterIndex_) = (creep.name, creep.index);
        // Removed before it may be added, so that repeated calls never leave the method hooked
        // twice. For a creep that is already selected it stays off, as no selection is awaited.
        hook.woodMonsterSelected -= woodMonsterSelected;
        if (!isChosen)
        {
            hook.woodMonsterSelected += woodMonsterSelected;
        }

        var para = paraOf(summonWood);
        // Tip 1 goes with a creep that must still be selected, tip 2 with one that only has to be
        // sent; text and sound use the same number.
        var tip = isChosen ? 2 : 1;
        effect.clickEffect(para.txtID[tip], false, ButtonType.SelectWoodMonster, creep.name);
        effect.playSound(para.audioID[tip]);
    }

    /// <summary>
    /// Forgets the name along with the pointer, so a second call does nothing.
    /// </summary>
    private void closePointer()
    {
        if (selectedWoodMonsterName_ != null)
        {
            effect.closeEffect(ButtonType.SelectWoodMonster, selectedWoodMonsterName_);
            selectedWoodMonsterName_ = null;
        }
    }
}
