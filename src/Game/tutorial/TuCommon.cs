using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

/// <summary>What the steps of the guide share. One lives as long as the guide runs.</summary>
public sealed partial class TuCommon
{
    private const int RepeatSeconds = 6;

    private readonly TuHook hook_;

    /// <summary>Rounds whose time to build has begun, and has ended.</summary>
    private int buildStartRound_, buildFiniRound_;

    /// <summary>End what a step has begun, when the time to build begins or ends.</summary>
    private readonly List<Action> stepFinis_ = [];
    private NoteToRepeat? ntr_;

    public TuCommon(TuHook hook)
    {
        hook_ = hook;
        (hook.buildStart, hook.buildFini) = (buildStart, buildFini);
    }

    public bool isBuildStep => buildStartRound_ == getCurrentRound() && step is RoundStep.Building or RoundStep.PKBuilding;

    public bool isBattleStep => buildFiniRound_ == getCurrentRound() && step is RoundStep.Battle or RoundStep.PK;

    /// <summary>In the duel, or building for it.</summary>
    public bool isPK => buildFiniRound_ == getCurrentRound() && step is RoundStep.PKBuilding or RoundStep.PK;

    public bool isLastAssault => getCurrentRound() >= TuMain.endRound;

    private static RoundStep step => (RoundStep)KingBattle.Instance.step;

    public int getCurrentRound() => KingBattle.Instance.curround;

    /// <summary>How long building or the fight has lasted.</summary>
    public float stepSecondPast()
    {
        if (ComputeContext.battleManager.table is not { } table)
        {
            return 0;
        }

        if (!isBuildStep)
        {
            return Math.Max(0, FrameManager.fixedFrameToMS(LogicTime.frameCount - table.lastDispatchFrame) / 1000f);
        }

        var round = getCurrentRound();
        var duration = preRoundBuildSecond(round) is > 0 and var guided ? guided : (int)ComputeContext.scriptDataManager.needLevelInfo(round).bulidSec;
        return Math.Max(0, duration - PlayerControllerLogic.buildSecondsLeft);
    }

    public void regStepFiniCallback(Action buildFini) => stepFinis_.Add(buildFini);

    public void uiStepFini()
    {
        foreach (var end in stepFinis_.ToArray())
        {
            end();
        }

        stepFinis_.Clear();
        TuMain.effect.fallSilent();
        hook_.clearHook(false);
        unblockUI(4);
    }

    public void buildStart()
    {
        Logger.Log("buildStart");
        uiStepFini();
        buildStartRound_ = getCurrentRound();
    }

    public void buildFini()
    {
        Logger.Log("buildFini");
        uiStepFini();
        buildFiniRound_ = getCurrentRound();
    }

    /// <summary>Shows and speaks one of a step's tips, if it has so many.</summary>
    public void tell(TuParameter para, int which)
    {
        if (para.txtID.Length > which)
        {
            TuMain.effect.showNote(para.txtID[which], true, false);
        }

        if (para.audioID.Length > which)
        {
            TuMain.effect.playSound(para.audioID[which]);
        }
    }

    /// <summary>Once a frame.</summary>
    public void update()
    {
        viewFollow();
        repeatNoteWhenUpdate();
    }

    /// <param name="txt">The tip to show, and the one to speak; 0 for none.</param>
    /// <param name="periodInSec">0 for the usual time.</param>
    /// <param name="startNow">At once, or only after the first period.</param>
    public void showNoteRepeatedly(int txt, int audio, int periodInSec, bool startNow)
    {
        if (txt != 0 || audio != 0)
        {
            ntr_ = new NoteToRepeat { txt = txt, audio = audio, period = periodInSec == 0 ? RepeatSeconds : periodInSec, lastRepeatSec = startNow ? float.MinValue : Frame.Time };
        }
    }

    public bool noteRepeatShowed(int txt) => ntr_ == null || ntr_.txt != txt || ntr_.showed;

    public void closeNoteRepeat()
    {
        if (ntr_ is { txt: not 0 } note)
        {
            TuMain.effect.closeNote(note.txt);
        }

        ntr_ = null;
    }

    public void repeatNoteWhenUpdate()
    {
        if (ntr_ is not { } note || Frame.Time - note.lastRepeatSec <= note.period)
        {
            return;
        }

        if (note.txt != 0)
        {
            TuMain.effect.showNote(note.txt, true, true);
        }

        if (note.audio != 0)
        {
            TuMain.effect.playSound(note.audio);
        }

        (note.lastRepeatSec, note.showed) = (Frame.Time, true);
    }
}
