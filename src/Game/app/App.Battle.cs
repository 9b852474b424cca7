namespace Ostrel.Game;

/// <summary>Seats the players of a battle on its map, and ends the battle.</summary>
public partial class App
{
    public enum QuitMode
    {
        AppQuit = 0,

        /// <summary>The player logs out or is logged out.</summary>
        Logout = 1,
        BattleEnd = 2,
    }

    private const int LogoutMS = 500;

    /// <summary>A battle scene is up and its seats are taken.</summary>
    public static bool battleStarted_ { get => Battle.Current.isOnField; set => Battle.Current.isOnField = value; }

    /// <summary>A battle has begun, and its scene isn't there yet.</summary>
    public static bool isBattleLoading { get => Battle.Current.isLoading; private set => Battle.Current.isLoading = value; }

    /// <summary>The logic frame of the computer players' last step.</summary>
    private int robotFrame;

    /// <summary>None where a battle's frames are run by hand.</summary>
    public LogicThread? logicThread_;

    /// <summary>A round that began before everything was loaded.</summary>
    private (LevelInfo round, byte step)? pendingStart;

    /// <summary>Hears of each round that begins in view, the first one once every seat is taken.</summary>
    public static event Action<LevelInfo, byte>? onStartEvent;

    public static void notifyRoundStart(LevelInfo levelInfo, byte step) => onStartEvent?.Invoke(levelInfo, step);

    /// <summary>The logic has begun a round; the first one brings the battle on the screen.</summary>
    public void onBeginBattleEvent(LevelInfo roundInfo, byte step)
    {
        if (roundInfo.level != 1)
        {
            Logger.Log($"failed begin battle. roundInfo.level:{(int)roundInfo.level}");
            return;
        }

        UIDelegate.Instance.start_ -= onBeginBattleEvent;
        isBattleLoading = true;
        if (ComputeContext.battleManager is { _replay: false, table.isPVC: false } && string.IsNullOrEmpty(NetPerference.Instance.computeNodeID_))
        {
            // He turned back at the very moment at which it began. Nobody would hear him there, and nothing would end it.
            leaveLoadingBattle("left as it began");

            // His room was forgotten before he could leave it, and the others would wait for him.
            TeamAction.Instance.setRuleIDAndModelID(UI_Controler_Enter.ruleID, (byte)ModelType.Personal);
            TeamAction.Instance.leaveTeam();
            return;
        }

        _doStartBattle(roundInfo, step);
        Logger.Log("App onBeginBattleEvent done.");
    }

    private void _doStartBattle(LevelInfo roundInfo, byte step)
    {
        // What the logic tells from now on waits for the battle's screen.
        LogicEventListener.initListener();
        if (!asset_loaded_)
        {
            pendingStart = (roundInfo, step);
            return;
        }

        Logger.Log($"_doStartBattle round:{(int)roundInfo.level} step:{step}");
        quitStep_ = QuitStep.None;
        var table = ComputeContext.battleManager.table;
        SceneSwitcher.change(table!.is1V1Map ? SceneSwitcher.k1V1 : SceneSwitcher.k4V4, this, progress =>
        {
            if (progress >= 1)
            {
                showBattle(table, roundInfo, step);
            }
        });
    }

    private void showBattle(Table table, LevelInfo roundInfo, byte step)
    {
        try
        {
            seatPlayers(table);
            ThreadStepper.startRun();
        }
        catch (Exception failure)
        {
            Logger.LogError($"failed match players. the exception message={failure.Message}, src={failure.StackTrace}");
        }

        (isBattleLoading, battleStarted_) = (false, true);
        notifyRoundStart(roundInfo, step);
        if (UI_PrefabMgr.getCurState() == UI_PrefabMgr.UISTATE.LOGIN)
        {
            gameOverLogic("kick player", QuitMode.Logout);
            gameOverUI("kick player");
        }
        else if (UIManager.novicePacksStateInLogin && !ComputeContext.battleManager._replay)
        {
            TipsManager.initManager();
        }
    }

    private void onAssetLoadedEvent()
    {
        Logger.Log("All assets load done.");
        asset_loaded_ = true;
        UI_TolvManager.initFilterShieldingVocabulary();
        if (pendingStart is var (round, step))
        {
            pendingStart = null;
            _doStartBattle(round, step);
        }
    }

    /// <summary>Gives every player of the table his place on the loaded map.</summary>
    public void seatPlayers(Table room)
    {
        NetComManager.Instance.initKingNetCom();
        foreach (var player in room.players)
        {
            if (player != null)
            {
                matchPlayerSeat(player, room);
            }
        }

        CombinerManager.initManager();
        EffectBatcher.initManager();
        TriggerProtoManager.initManager();
        if (Window.Current != null)
        {
            // Nobody sees the field yet. In the fight the first effect of each kind would halt it for a moment.
            EffectBatcher.prewarm();
            BatcherManager.prewarm();
            TriggerProtoManager.prewarm();
        }

        Logger.Log($"load player done.tableID={room.tableID}, roomID={room.roomID}, players={room.players.Length}");
        battleStarted_ = true;
    }

    public void matchPlayerSeat(Player playerData, Table room)
    {
        var controller = getPlayer(playerData.position);
        if (controller is not { Enabled: true } || controller.Data?.playerID == playerData.playerID)
        {
            return;
        }

        Logger.Log($"matchPlayerSeat player {playerData.playerName} index={playerData.position}, playeID={playerData.playerID}");
        if (playerData.isMyPlayer)
        {
            controller.achieveUIController(true);
            View.PlayerManager.Instance.CurrentPlayer = controller;
        }

        controller.initWithData(playerData, room);
    }

    /// <summary>Once a frame of the main thread: brings the screens the battle's news, and lets the computer players think.</summary>
    public void updateBattle()
    {
        ComputeContext.battleManager.computerRcv.update();

        // Never more often than the logic runs, or they would order things again before the first order has arrived. A
        // battle among computers lets them think in its own frames.
        if (!robotTest && ComputeContext.battleManager.table is { isPVC: true, robotStop: false } && robotFrame != LogicTime.frameCount)
        {
            robotFrame = LogicTime.frameCount;
            ServerHelper.Instance.robotUpdate();
        }
    }

    /// <summary>Ends the battle for the logic and the network. The scene may stay up until <see cref="gameOverUI"/>.</summary>
    /// <param name="desc">Names the reason in the log.</param>
    public void gameOverLogic(string desc, QuitMode qmode)
    {
        Logger.Log($"{desc} game over logic");
        if (qmode != QuitMode.BattleEnd && CommandLayer.Instance.getRequestListener() is { } listener)
        {
            listener.logout();
            Thread.Sleep(LogoutMS);
        }

        battleStarted_ = false;

        // A battle left while it loads has no screen that would end this, and the next one would hear its news.
        LogicEventListener.finiListener();
        logicThread_?.stop();
        TipsManager.finiManager();
        AudioManager.releaseAll();
        ThreadStepper.stopRun();
        NetComManager.Instance.cleanup(qmode);
        ComputeContext.getInstance().resetBattleManager();
        if (qmode != QuitMode.AppQuit)
        {
            UIDelegate.Instance.start_ = onBeginBattleEvent;
            logicThread_?.start(ComputeContext.getInstance());
        }

        Logger.Log($"{desc} Finished game over logic");
        if (qmode == QuitMode.BattleEnd)
        {
            // Only finished files can be sent to the service, which asks for a battle's log while the player goes on.
            Logger.restartLogThread();
        }
    }

    /// <summary>Whoever goes while a battle's scene loads isn't led into it afterwards, and his next one can begin.</summary>
    public void leaveLoadingBattle(string desc)
    {
        if (isBattleLoading)
        {
            gameOverLogic(desc, QuitMode.BattleEnd);
            gameOverUI(desc);
        }
        else if (!battleStarted_)
        {
            // Nobody would end the link to a table that he has never reached.
            NetConnAdmin.Instance.stopCompute();
        }
    }

    /// <summary>Takes the battle scene down.</summary>
    public void gameOverUI(string desc)
    {
        Logger.Log($"game over UI, msg:{desc}");
        pendingStart = null;
        FighterMoverManager.cleanup();
        CombinerManager.finiManager();
        EffectBatcher.cleanupManager();
        OrbitManager.cleanupAll();
        BatcherManager.resetBatchers();
        SceneSwitcher.cleanup();
        players = [];
        _pvc = false;
    }
}
