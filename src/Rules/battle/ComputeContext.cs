namespace Ostrel;

/// <summary>The root logic object of the process and the logic thread's entry.</summary>
public partial class ComputeContext : LogicObject
{
    private const int TicksPerSecond = 10000000;

    public static ComputeContext computeContext = new();

    /// <summary>Replaced after every battle; never keep a reference across a battle's end.</summary>
    public static BattleManager battleManager { get => Battle.Current.manager; set => Battle.Current.manager = value; }

    /// <summary>None until the first login; every login replaces it.</summary>
    public static ScriptDataManager scriptDataManager = null!;

    /// <summary>One logic frame in whole milliseconds. Every duration of the battle counts with this number.</summary>
    public static int FIX_UPDATE_TIME = FrameManager.fixedFrameToMS(1);

    /// <summary>Writes a line for every hit, skill and draw.</summary>
    public static bool HPAndSkillDebug;

    /// <summary>Logic frames of the last full second.</summary>
    public static int framesFinal;

    /// <summary>Whether the caller runs within a logic frame. Orders of players come between two frames.</summary>
    [ThreadStatic]
    public static bool isComputing;

    private bool init_;
    private int framesAccumulated_;
    private double ticks_;
    private DateTime lastTime_ = DateTime.Now;

    public static ComputeContext getInstance() => computeContext;

    [NoCaller("the same as the field, for callers from outside")]
    public BattleManager getBattleManager() => battleManager;

    [NoCaller("the same as the field, for callers from outside")]
    public ScriptDataManager getScriptDataManager() => scriptDataManager;

    /// <param name="answers">Applies what the servers say.</param>
    public void init<T>(T answers) where T : ResponseListener, UIResponseListener
    {
        if (init_)
        {
            Logger.Assert(false, "ComputeContext already inited.");
            Logger.Log("ComputeContext already inited.");
            return;
        }

        Logger.Log("init logic layer.");
        init_ = true;
        begin();
        CommandLayer.Instance.setResponseListener(answers, answers);
        Logger.Log("init logic layer done.");
    }

    /// <summary>The application has ended; the next one begins anew.</summary>
    public void end() => init_ = false;

    /// <summary>A fresh battle manager, with the local server to answer it.</summary>
    public void begin()
    {
        createBattleManager();
        CommandLayer.Instance.setPvcRequestListener(new PvcRequestListener());
    }

    /// <summary>One logic frame: the playback, the network, then the battle.</summary>
    public override void fixedUpdate()
    {
        isComputing = true;
        try
        {
            computeFrame();
        }
        finally
        {
            isComputing = false;
        }
    }

    private void computeFrame()
    {
        Logger.frameID_++;
        Logger.frameTime_ = DateTime.Now;
        if (battleManager._replay && Record.Instance is { isOfLocalServer: false } record)
        {
            record.fixedUpdate();
        }

        countFrame();
        base.fixedUpdate();
        battleManager.fixedUpdate();
    }

    /// <summary>Reads the tables that every battle needs; once for the process.</summary>
    public static void loadTables()
    {
        JsonManager.init();
        AttackDelayMetaManager.initMetas(AttackDelayMetaManager.file);
    }

    /// <summary>Called while the logic thread is stopped.</summary>
    public void resetBattleManager()
    {
        createBattleManager();
        var player = PlayerManager.player;
        if (player != null)
        {
            player.reset();
            CommandLayer.Instance.getRequestListener()?.refreshPlayer(player.playerID);
        }

        Logger.Log("resetBattleManager~~~~~~~~~~~~~~~~~");
    }

    private static void createBattleManager()
    {
        Battle.startAnew();
        battleManager.initCom();
    }

    private void countFrame()
    {
        var now = DateTime.Now;
        var passed = (now - lastTime_).Ticks;
        if (ticks_ < TicksPerSecond)
        {
            ticks_ += passed;
        }
        else
        {
            framesFinal = framesAccumulated_;
            framesAccumulated_ = 0;
            ticks_ = passed;
        }

        framesAccumulated_++;
        lastTime_ = now;
    }
}
