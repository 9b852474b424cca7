namespace Ostrel.Game;

/// <summary>
/// The guided first battle: it looks through its steps once in every frame, and does the first one that is due. There is at most one
/// guide; while none runs its parts are missing.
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

    private static bool initialized_;

    /// <summary>In this part of the battle an exclusive step has run.</summary>
    private static (int round, bool isBuildStep, bool isBattleStep) exclusive_;
    private static bool oldIsBattle_;

    public static GuideRules rules { get; private set; }

    public static TuCommon comm { get; private set; }

    public static TuActionYorn yorn { get; private set; }

    public static TuActionJex jex { get; private set; }

    public static TuHook hook { get; private set; }

    public static TuEffect effect { get; private set; }

    /// <summary>The steps; of several that are due the first one runs.</summary>
    public static List<TuConfig> configs { get; private set; }

    public static void startTutorial(BattleID battle, TuHook hook, TuEffect effect)
    {
        if (initialized_)
        {
            return;
        }

        Logger.Log("startTutorial");
        initialized_ = true;
        (exclusive_, oldIsBattle_, kingDamageRegistered) = (default, false, false);
        (TuMain.hook, TuMain.effect) = (hook, effect);
        hook.clearHook(false);
        rules = JsonMapper.ToObject<GuideRules>(JsonLoader.readTable("Guide.txt"));
        (comm, yorn, jex, configs) = (new TuCommon(hook), new TuActionYorn(), new TuActionJex(), []);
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
        if (!initialized_)
        {
            return;
        }

        initialized_ = false;
        endRound = 0;
        changeKingDamage(false);
        yorn.closeProphesy();
        comm.restoreMonstersInSlot();
        hook.clearHook(true);
        (hook, effect, comm, yorn, jex, configs) = (null, null, null, null, null, null);
        App._pvcPaused = App.countPaused = false;
    }

    /// <summary>Once a frame.</summary>
    public static void update()
    {
        if (!initialized_)
        {
            return;
        }

        var (isBuildStep, isBattleStep) = (comm.isBuildStep, comm.isBattleStep);
        if (!isBuildStep && !isBattleStep)
        {
            return;
        }

        if (isBattleStep && !oldIsBattle_ && comm.isPK)
        {
            effect.showNote(PKNote, true, true);
            effect.playSound(PKNote);
        }

        oldIsBattle_ = isBattleStep;
        comm.update();
        if (!kingDamageRegistered)
        {
            changeKingDamage(true);
        }

        if (App._pvcPaused || App.countPaused || effect.isRoundAnnounced())
        {
            return;
        }

        var now = (comm.getCurrentRound(), isBuildStep, isBattleStep);
        if (now != exclusive_ && (runNext(true) ?? runNext(false)) is { } step)
        {
            exclusive_ = step.exclusive ? now : exclusive_;
        }
        else if (isBuildStep)
        {
            comm.hurryOn(now == exclusive_ ? [] : configs);
        }
    }

    /// <summary>The step that last did this.</summary>
    /// <param name="monsterName">Only a step for this kind; may be none.</param>
    public static TuConfig getConfig(Action action, string monsterName)
    {
        TuConfig last = null;
        foreach (var step in configs)
        {
            if (step.action == action && step.exeFrameCount > (last?.exeFrameCount ?? 0) && (monsterName == null || step.para.monsterName == monsterName))
            {
                last = step;
            }
        }

        return last;
    }

    public static TuParameter getPara(Action action, string monsterName) => getConfig(action, monsterName)?.para;

    public static bool isSummonWood(TuConfig config) => jex != null && config.action == jex.summonWood;

    private static TuConfig runNext(bool forBlock)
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
