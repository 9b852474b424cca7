namespace Ostrel.Game;

/// <summary>
/// Applies whatever the game's servers answer and tell: to the battle's table on the logic thread, to the local account on
/// the main thread. Then the screens hear of it through the delegates. The operations stand by feature in the other files.
/// </summary>
public partial class ComputeResponseListener : TableAnswers, ResponseListener, UIResponseListener
{
    private readonly PlayerDelegate playerDelegate = PlayerDelegate.Instance;
    private readonly FriendDelegate friendDelegate = FriendDelegate.Instance;

    /// <summary>The step in which a team-mate's wood monster was last announced.</summary>
    private int teamWoodNotifyRound_;
    private byte teamWoodNotifyStep_;

    /// <summary>The players of a team, for the log.</summary>
    public static string listToString(LinkedList<PlayerInfoPack>? list) =>
        string.Concat((list ?? []).Select(player => $" playerid_={player.playerid_},power_={player.power_},position_={player.position_}"));

    public void configUpdate(string jasonScript)
    {
    }

    public void networkDisconnected() => tell(MsgID.NetworkConnStatus, false);

    public void networkConnected() => tell(MsgID.NetworkConnStatus, true);

    public void kickOutPlayer()
    {
        Logger.Log("Kick out");
        tell(MsgID.KickOutPlayer);
        if (battle.table != null)
        {
            CommandLayer.Instance.getRequestListener()?.exitTable();
        }
    }

    public void needSync() => syncTable();

    public void syncTable()
    {
        if (PlayerManager.player == null || !(battle.table?.roundInfo.curround_ > 0))
        {
            Logger.Log($"no need syncTable, {(PlayerManager.player == null ? "player" : "table")} == null");
            return;
        }

        battle.table.sendSyncRequest();
    }
}
