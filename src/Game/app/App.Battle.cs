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

    /// <summary>The logic frame of the computer players' last step.</summary>
    private int robotFrame_;

    /// <summary>None where a battle's frames are run by hand.</summary>
    public LogicThread logicThread_;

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

        Logger.Log($"load player done.tableID={room.tableID}, roomID={room.roomID}, players={room.players.Length}");
        battleStarted_ = true;
    }

    public void matchPlayerSeat(Player playerData, Table room)
    {
        if (playerData == null || room == null)
        {
            Logger.Log("player data or table data is null.");
            return;
        }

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
        ComputeContext.battleManager?.computerRcv?.update();

        // Never more often than the logic runs, or they would order things again before the first order has arrived. A
        // battle among computers lets them think in its own frames.
        if (!robotTest && ComputeContext.battleManager?.table is { isPVC: true, robotStop: false } && robotFrame_ != LogicTime.frameCount)
        {
            robotFrame_ = LogicTime.frameCount;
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
        logicThread_?.stop();
        NetComManager.Instance.cleanup(qmode);
        ComputeContext.getInstance().resetBattleManager();
        if (qmode != QuitMode.AppQuit)
        {
            logicThread_?.start(ComputeContext.getInstance());
        }

        Logger.Log($"{desc} Finished game over logic");
    }

    /// <summary>Takes the battle scene down.</summary>
    public void gameOverUI(string desc)
    {
        Logger.Log($"game over UI, msg:{desc}");
        FighterMoverManager.cleanup();
        OrbitManager.cleanupAll();
        SceneSwitcher.cleanup();
        players = null;
        _pvc = false;
    }
}
