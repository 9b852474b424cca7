/*
 * Holds what the steps of this class share, together with the lessons on the player's info window
 * and two plain notes. A step reads its parameters with TuMain.getPara, giving its own method as
 * the key, and its handlers and closing method ask again with the same key instead of keeping
 * them. The closing method is handed to comm.regStepFiniCallback, so marks and notes go away even
 * if the player did nothing.
 */
namespace Ostrel.Game;

/// <summary>
/// Steps of the guide about the economy, the king, the own fighter and the prophecy. Each points at a button and waits at the hook
/// until the player has used it. What a step left open is ended when the time to build begins or ends.
/// </summary>
public sealed partial class TuActionYorn
{
    /// <summary>
    /// The second number serves as the note's text and as its sound.
    /// </summary>
    private const int ManyLumbermen = 7, ManyLumbermenNote = 36;

    /// <summary>
    /// Asked of TuMain at each use and not kept here, as are effect and hook.
    /// </summary>
    private static TuCommon comm => TuMain.comm;

    private static TuEffect effect => TuMain.effect;

    private static TuHook hook => TuMain.hook;

    private static Player me => PlayerManager.myPlayer;

    /// <summary>
    /// Waits for two events: opening the window removes the mark, and only closing it lifts the
    /// block.
    /// </summary>
    public void openPlayerInfo()
    {
        var para = TuMain.getPara(openPlayerInfo, null);
        effect.showPlayerInfoBtn(OpenOrClose.Open);
        comm.regStepFiniCallback(closeOpenPlayerInffoEffect);
        if (para.blockUI)
        {
            comm.blockUI(BlockForWhat.PlayerInfo, null, null, 0);
        }

        hook.playerInfoOpened += playerInfoOpened;
        hook.playerInfoClosed += playerInfoClosed;
        effect.clickEffect(para.txtID[0], !para.blockUI, ButtonType.OpenPlayerInfo, null);
        effect.playSound(para.audioID[0]);
    }

    /// <summary>
    /// Leaves the block in place, since the player still has to read the window and close it.
    /// </summary>
    public void playerInfoOpened()
    {
        Logger.Log("Tutorial playerInfoOpened");
        effect.closeEffect(ButtonType.OpenPlayerInfo, null);
        hook.playerInfoOpened -= playerInfoOpened;
    }

    public void playerInfoClosed()
    {
        Logger.Log("Tutorial playerInfoClosed");
        hook.playerInfoClosed -= playerInfoClosed;
        // The same test as in openPlayerInfo, so that only a block which was set is lifted.
        if (TuMain.getPara(openPlayerInfo, null).blockUI)
        {
            comm.unblockUI(0);
        }
    }

    public void closeOpenPlayerInffoEffect()
    {
        Logger.Log("Tutorial closeOpenPlayerInffoEffect");
        effect.closeEffect(ButtonType.OpenPlayerInfo, null);
        effect.closeNote(TuMain.getPara(openPlayerInfo, null).txtID[0]);
    }

    /// <summary>
    /// Waits for nothing at the hook; the note stays until the step ends or something else closes
    /// it.
    /// </summary>
    public void noteAfterBuild()
    {
        Logger.Log("Tutorial noteAfterBuild");
        comm.regStepFiniCallback(closeNoteAfterBuildEffect);
        comm.tell(TuMain.getPara(noteAfterBuild, null), 0);
    }

    public void closeNoteAfterBuildEffect()
    {
        Logger.Log("Tutorial closenoteAfterEffect");
        closeNote(TuMain.getPara(noteAfterBuild, null), 0);
    }

    public void noteAfterUpgrade()
    {
        Logger.Log("Tutorial noteAfterUpgrade");
        comm.regStepFiniCallback(closeNoteAfterUpgradeEffect);
        comm.tell(TuMain.getPara(noteAfterUpgrade, null), 0);
    }

    public void closeNoteAfterUpgradeEffect()
    {
        Logger.Log("Tutorial closeNoteAfterUpgradeEffect");
        closeNote(TuMain.getPara(noteAfterUpgrade, null), 0);
    }

    /// <summary>
    /// Skips a text that the parameters don't have: with one entry, 0 closes it and 1 does nothing.
    /// Callers can therefore ask for the second text without checking.
    /// </summary>
    private static void closeNote(TuParameter para, int which)
    {
        if (para.txtID.Length > which)
        {
            effect.closeNote(para.txtID[which]);
        }
    }
}
