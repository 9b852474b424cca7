namespace Ostrel.Game;

/// <summary>
/// The client's side of the game's servers: turns every request into a command, and drives the network once a logic frame.
/// There is one for the life of the process. Requests that are no more than a command are sent by their interface; here stands what else some need.
/// </summary>
public partial class NetComponent : RequestListener, LogicBehaviour
{
    private const int ConnWaitFrames = 10;
    private const int ShortestNodeID = 3;

    /// <summary>What the screens were last told about the network.</summary>
    private enum Notice
    {
        None,
        Offline,

        /// <summary>An order of the battle has been unanswered for long.</summary>
        Blocked,
    }

    private readonly NetConnAdmin connAdmin_ = NetConnAdmin.Instance;
    private readonly NetResolution netResolution_ = NetResolution.Instance;
    private readonly NetPerference netPerf_ = NetPerference.Instance;
    private readonly NetGatewayRequest gatewayReq_ = NetGatewayRequest.Instance;
    private readonly CommandLayer cl = CommandLayer.Instance;
    private readonly List<SendCmdAndData> tmpHookCmds_ = [];
    private readonly string m_clientVersion = App.version;

    /// <summary>The kings' channel of the current battle.</summary>
    public KingNetComponent? kingNetComp_;

    private Notice networkDisconnNotified_;
    private int tryConnWaits_ = ConnWaitFrames;
    private bool isTableLinked;

    public NetComponent()
    {
        listAnswers();
        listNotices();

        // These only end the repetition of their request: what it did comes as a notice.
        int[] unread = [LeaveTeam.ID, InviteToTeam.ID, FinishMatch.ID, ExitTable.ID, ReadyForBattle.ID, ReportBattle.ID, BuildFighter.ID, RecruitWoodCutter.ID,
            SendWoodMonster.ID, AddFood.ID, UpgradeTech.ID, UpgradeFighter.ID, EndRound.ID, EndBattle.ID, CheckProphecyCard.ID, MoveFighter.ID];
        poller = new CommandPoller([.. answers.IDs, .. unread], receive);
        netPerf_.tableID_ = 0;
        cl.setRequestListener(this);
        netResolution_.init(App.Instance.getGatewayConfig());

        // A battle's orders also travel through the gateway, in case the direct link is slow.
        foreach (var id in (int[])[JoinTable.ID, ExitTable.ID, ReadyForBattle.ID, RecruitWoodCutter.ID, Prophesy.ID, AddFood.ID, UpgradeTech.ID, UpgradeFighter.ID, ReportRobotGold.ID])
        {
            connAdmin_.addMultiDirCommand(CommandSender.GameName, id, false);
        }

        foreach (var id in (int[])[FinishBuild.ID, ReportBattle.ID, BuildFighter.ID, SellFighter.ID])
        {
            connAdmin_.addMultiDirCommand(CommandSender.GameName, id, true);
        }
    }

    public BehaviourID logicBehaviourID() => BehaviourID.Net;

    public void fixedUpdate(LogicObject lo)
    {
        keepTableConnected();
        netResolution_.update();
        rcvCmd();
        connAdmin_.checkHealthByNetCompoent();
        askForMissed();
        if (netResolution_.getOKGateway() is { } gateway)
        {
            gatewayReq_.sendCmdToGateway(gateway, tmpHookCmds_);
        }

        noticeNetworkState();
    }

    /// <summary>The application quits.</summary>
    public void logicDestroy()
    {
        Logger.Log("NetComponent logicDestroy...");
        connAdmin_.stopAll();
        NetInitConn.Instance.stop();
        Logger.Log("connAdmin_.stopAll OK!");
    }

    /// <summary>The battle that was left is taken down, and its screens with it.</summary>
    public void resetInnerVar()
    {
        forgetTable();
        networkDisconnNotified_ = Notice.None;
    }

    public long send<T>(T request, long tag = 0) where T : Request<T> => CommandSender.toService(request, tag);

    public void cancelCmdResend(string gameID, int commandID)
    {
        connAdmin_.cancelCmdResend(gameID, commandID);
        gatewayReq_.cancelCmdResend(gameID, commandID);
    }

    public void cancelAllCmdResend()
    {
        connAdmin_.cancelAllCmdResend();
        gatewayReq_.forgetScreen();
    }

    /// <summary>The screens stay for a while. Whoever comes back in time for a battle's result still has to hear that he is back, or his field stands still.</summary>
    private void forgetTable()
    {
        broadcastResCache_ = [];
        reportedBattle = buildEnd = null;
        netPerf_.tableID_ = 0;
    }

    /// <summary>The server would refuse what an earlier session still asks for, and a refusal ends everything that came with it.</summary>
    private void forgetSession()
    {
        connAdmin_.cancelAllCmdResend();
        gatewayReq_.cancelAllCmdResend();
    }

    /// <summary>A link that is up ignores the start.</summary>
    private void keepTableConnected()
    {
        if (netPerf_.computeNodeID_?.Length >= ShortestNodeID && netPerf_.computeAddress_?.Length >= ShortestNodeID
            && netPerf_.computeTcpPort_ != 0 && netPerf_.computeUdpPort_ == 0 && --tryConnWaits_ <= 0)
        {
            connAdmin_.createConn(netPerf_.computeNodeID_, netPerf_.computeAddress_, netPerf_.computeTcpPort_, 0);
            tryConnWaits_ = ConnWaitFrames;
        }
    }

    /// <summary>What the others have built and sold while the link to the table was lost nobody tells again.</summary>
    private void askForMissed()
    {
        var isLinked = connAdmin_.getOneConn(netPerf_.computeNodeID_, out var link) && link.getConnState() == ConnState.ConnectOK;
        if (isLinked && !isTableLinked && App.battleStarted_)
        {
            cl.getResponseListener()?.needSync();
        }

        isTableLinked = isLinked;
    }

    /// <summary>Tells the screens of a battle once that the network is lost, and once that it is back.</summary>
    private void noticeNetworkState()
    {
        if (string.IsNullOrEmpty(netPerf_.computeNodeID_) || App._pvc || cl.getResponseListener() is not { } listener)
        {
            return;
        }

        var hasGateway = netResolution_.getOKGateway() != null;
        var isBlocked = UIBlockCommand.Instance.blockUI;
        var now = networkDisconnNotified_ switch
        {
            Notice.Offline when !hasGateway || App.networkNotReachable => Notice.Offline,
            Notice.Blocked when !hasGateway || isBlocked => Notice.Blocked,
            Notice.None when !hasGateway && App.networkNotReachable => Notice.Offline,
            _ when isBlocked && netResolution_.gatewayDisconnectedAndReconnectTimeout => Notice.Blocked,
            _ => Notice.None,
        };
        if (now == networkDisconnNotified_)
        {
            return;
        }

        if (now == Notice.None)
        {
            listener.networkConnected();
        }
        else
        {
            listener.networkDisconnected();
        }

        networkDisconnNotified_ = now;
    }
}
