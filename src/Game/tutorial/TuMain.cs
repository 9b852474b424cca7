namespace Ostrel.Game;

/// <summary>
/// The guided first battle: it looks through its steps once in every frame, and does the first one that is due. There is at most one
/// guide; only while it runs may anybody ask for its parts.
/// </summary>
public static partial class TuMain
{
    public enum BattleID
    {
        First = 0,
        Second = 1,
        Third = 2,
    }

    private const int PKNote = 83;
    private const int MostLumber = 110, FirstLumber = 106;

    private static Guide? running;

    /// <summary>In this part of the battle an exclusive step has run.</summary>
    private static (int round, bool isBuildStep, bool isBattleStep) exclusive;
    private static bool oldIsBattle_;

    private sealed record Guide(TuHook hook, TuEffect effect, TuCommon comm, TuActionYorn yorn, TuActionJex jex, List<TuConfig> configs);

    public static bool isRunning => running != null;

    /// <summary>Read when a guide begins. A king may still be struck by them when it has just ended.</summary>
    public static GuideRules rules { get; private set; } = null!;

    public static TuCommon comm => guide.comm;

    public static TuActionYorn yorn => guide.yorn;

    public static TuActionJex jex => guide.jex;

    public static TuHook hook => guide.hook;

    public static TuEffect effect => guide.effect;

    /// <summary>The steps; of several that are due the first one runs.</summary>
    public static List<TuConfig> configs => guide.configs;

    private static Guide guide => running ?? throw new InvalidOperationException("No guide runs");

    public static void startTutorial(BattleID battle, TuHook hook, TuEffect effect)
    {
        if (isRunning)
        {
            return;
        }

        Logger.Log("startTutorial");
        (exclusive, oldIsBattle_, kingDamageRegistered) = (default, false, false);
        hook.clearHook(false);
        rules = JsonMapper.ToObject<GuideRules>(JsonLoader.readTable("Guide.txt"));
        running = new Guide(hook, effect, new TuCommon(hook), new TuActionYorn(), new TuActionJex(), []);
        hook.update = update;
        if (PlayerManager.myPlayer is { } player)
        {
            if (player.lumbers > MostLumber)
            {
                player.changeLumber(FirstLumber, true, true);
            }

            player.changeGold(rules.startGold, true, true);
        }

        loadBattleConfig();
        comm.clearMonstersInSlot();
    }

    /// <summary>Ends the guide, if one is running.</summary>
    public static void endTutorial()
    {
        if (!isRunning)
        {
            return;
        }

        endRound = 0;
        changeKingDamage(false);
        yorn.closeProphesy();
        comm.restoreMonstersInSlot();
        hook.clearHook(true);
        running = null;
        App._pvcPaused = App.countPaused = false;
    }

    /// <summary>Once a frame.</summary>
    public static void update()
    {
        if (!isRunning)
        {
            return;
        }

        var (isBuildStep, isBattleStep) = (comm.isBuildStep, comm.isBattleStep);
        if (!isBuildStep && !isBattleStep)
        {
            return;
        }

        if (isBattleStep && !oldIsBattle_)
        {
            if (comm.isPK)
            {
                effect.showNote(PKNote, true, true);
                effect.playSound(PKNote);
            }
            else
            {
                comm.lookAtFight();
            }
        }

        oldIsBattle_ = isBattleStep;
        comm.update();
        if (!kingDamageRegistered)
        {
            changeKingDamage(true);
        }

        if (App._pvcPaused || App.countPaused || effect.isRoundAnnounced() || comm.waitsForAnswer() || comm.isTooLate)
        {
            return;
        }

        var now = (comm.getCurrentRound(), isBuildStep, isBattleStep);
        if (now != exclusive && (runNext(true) ?? runNext(false)) is { } step)
        {
            exclusive = step.exclusive ? now : exclusive;
        }
        else if (isBuildStep)
        {
            comm.hurryOn(now == exclusive ? [] : configs);
        }
    }

    /// <summary>The step that last did this; none before the first one.</summary>
    /// <param name="monsterName">Only a step for this kind; may be none.</param>
    public static TuConfig? getConfig(Action action, string? monsterName)
    {
        TuConfig? last = null;
        foreach (var step in configs)
        {
            if (step.action == action && step.exeFrameCount > (last?.exeFrameCount ?? 0) && (monsterName == null || step.para.monsterName == monsterName))
            {
                last = step;
            }
        }

        return last;
    }

    /// <summary>What the step that last did this has to say. An action asks while it runs and after that.</summary>
    public static TuParameter getPara(Action action, string? monsterName) => stepOf(action, monsterName).para;

    internal static TuConfig stepOf(Action action, string? monsterName) => getConfig(action, monsterName) ?? throw new InvalidOperationException("No step of the guide has done this");

    public static bool isSummonWood(TuConfig config) => config.action == jex.summonWood;

    private static TuConfig? runNext(bool forBlock)
    {
        var isSpeaking = effect.isSoundPlaying();
        foreach (var step in configs)
        {
            if (!(isSpeaking && step.para.waitingLastSoundEnd) && step.run(forBlock))
            {
                return step;
            }
        }

        return null;
    }
}
