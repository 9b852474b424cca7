namespace Ostrel.Game;

/// <summary>
/// Claims the lobby's commands, once a frame of the main thread, and calls the lobby listener's operation for each. The
/// other files list which: by answer and by broadcast.
/// </summary>
public partial class UINetCom
{
    private readonly CommandPoller poller;
    private readonly MessageHandlers answers = new(), broadcasts = new();

    public UINetCom()
    {
        listAccount();
        listLobby();
        listGoods();
        listGuild();
        listFriends();
        listShop();
        listRace();

        // These arrive as broadcasts only; what comes directly ends the repetition of a request.
        int[] unread = [SendBattleChat.ID, SaveRecord.ID, SendTeamChat.ID, SendShowDownChat.ID, ReportLog.ID, GetRaceLog.ID, SuggestLeavingRaceTeam.ID];
        poller = new CommandPoller([.. answers.IDs, .. unread, CommandCatalogue.BroadcastFrame], receive);
    }

    [NoCaller("tells tests which commands are read")]
    internal IReadOnlySet<int> claims => poller.IDs;

    private static bool isHeard => CommandLayer.Instance.getUIResponseListener() != null;

    private static UIResponseListener listener => CommandLayer.Instance.getUIResponseListener() ?? throw new InvalidOperationException("Nobody hears answers any more.");

    public void rcvCmd() => poller.poll();

    public void handleBroadcast(int type, NetBeanKVMap kvMap)
    {
        Logger.Log($"handleBroadcast, command:{type}");
        if (isHeard)
        {
            broadcasts.Handle(type, kvMap);
        }
    }

    [NoCaller("tells tests which commands are read")]
    internal bool hears(int broadcastID) => broadcasts.Has(broadcastID);

    internal bool receive(RcvCmdAndData command)
    {
        try
        {
            return take(command);
        }
        finally
        {
            // Whoever asked comes last: by now the account knows what has changed. When that has failed he must not wait on, for this answer doesn't
            // come a second time.
            Lobby.Hear(command);
        }
    }

    private bool take(RcvCmdAndData command)
    {
        var error = command.kvMap.getErrorCode();
        if (error == ErrorCodes.Ec_Update)
        {
            UIDelegate.Instance.showUpdateWindow(true, command.kvMap.getErrorComment()!);
            return false;
        }

        if (error != 0)
        {
            if (command.cmdID != Login.ID || error is ErrorCodes.Ec_Gone or ErrorCodes.EC_Service_Unavailable)
            {
                // A table tells here that it is gone, also to whom has left it on his way there.
                return command.sourceNode.StartsWith('C') ? CommandPoller.reportTableError(command) : CommandPoller.reportError(command);
            }

            CommandLayer.Instance.getUIResponseListener()?.loginOK(null, null, null, null, error, null, null, 0);
            Logger.Log($"Rcv command:{command.cmdID} error:{error}");
        }
        else if (command.cmdID == CommandCatalogue.BroadcastFrame)
        {
            handleBroadcast(command.kvMap.getInt(NetBeanKVMap.KEY1), command.kvMap);
        }
        else if (isHeard)
        {
            answers.Handle(command.cmdID, command.kvMap);
        }

        return true;
    }

    private void answer<T>(Action<T> handle)
        where T : Message<T> => answers.On(handle);

    private void broadcast<T>(Action<T> handle)
        where T : Message<T> => broadcasts.On(handle);

    /// <summary>Only <see cref="Lobby.Ask"/> hears the answer.</summary>
    private void asked<T>()
        where T : Request<T> => answers.On(T.ID, static _ => { });

    /// <summary>An answer that carries nothing but success.</summary>
    private void success<T>(Action handle)
        where T : Message<T> => answers.On(T.ID, _ => handle());
}
