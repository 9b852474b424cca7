namespace Ostrel.Game;

/// <summary>The way to a battle's table.</summary>
public partial class NetComponent
{
    private const int DefaultPort = 80;
    private const int ShortestPart = 2;

    public void joinTable(NodeInfoPack computerNode, TeamGroupPack team, int roomID)
    {
        // The room's last news and this call can come at once, and the screen has asked on after the first.
        cancelTeamRequests();
        if (!string.IsNullOrEmpty(computerNode.nodeid_) && (computerNode.nodeid_, roomID) == (netPerf_.computeNodeID_, netPerf_.roomID_))
        {
            // Called twice, he is on his way. To begin anew would drop what the table has told already.
            return;
        }

        netPerf_.roomID_ = roomID;
        var ip = computerNode.configip_ != 0 ? computerNode.configip_ : computerNode.ip_;
        saveComputeNode(computerNode.nodeid_, ip == 0 ? "" : ConvertUtil.ipv4Int2Str(ip), computerNode.port_, computerNode.udpport_);
        sendJoinRequest(team);
        Logger.Log("joinTable");
    }

    public void saveComputeNode(string? nodeID, string? address, int tcpPort, int udpPort)
    {
        if (!(nodeID?.Length >= ShortestPart && address?.Length >= ShortestPart))
        {
            Logger.LogError($"a battle without a place: node {nodeID} at {address}");
            return;
        }

        Logger.Log($"saveComputeNode:{nodeID} {address}:{tcpPort}:{udpPort}");
        tcpPort = tcpPort <= 0 ? DefaultPort : tcpPort;
        var isSame = (nodeID, address, tcpPort, udpPort)
            == (netPerf_.computeNodeID_, netPerf_.computeAddress_, netPerf_.computeTcpPort_, netPerf_.computeUdpPort_);
        if (!isSame)
        {
            if (!string.IsNullOrEmpty(netPerf_.computeNodeID_))
            {
                connAdmin_.stop(netPerf_.computeNodeID_, false);
            }

            // This server may have another clock than the last one, and this machine's may have been set since. Samples tell only large differences.
            NetNtp.reset();
            netPerf_.computeNodeID_ = nodeID;
            netPerf_.computeAddress_ = address;
            netPerf_.computeTcpPort_ = tcpPort;
            netPerf_.computeUdpPort_ = udpPort;
        }

        connAdmin_.createConn(nodeID, address, tcpPort, udpPort);
    }

    /// <summary>Nothing of an earlier table may be sent or read any more.</summary>
    public void sendJoinRequest(TeamGroupPack team)
    {
        if (connAdmin_.getOneConn(netPerf_.computeNodeID_, out var conn))
        {
            conn.resetCache();
        }

        CommandSender.toTable(
            new JoinTable(1, netPerf_.playerName_, netPerf_.devicetype_, m_clientVersion, netPerf_.timezone_, 0, 0, team), cancelJoinTableCommand);
    }

    public bool cancelJoinTableCommand() => App.battleStarted_;

    private void handleJoinResponse(NetBeanKVMap kvMap)
    {
        var answer = JoinTable.Answer.read(kvMap);
        if (answer.status == JoinTable.Refused)
        {
            ComputeContext.battleManager.postMsg(MsgDir.Logic2UI, MsgID.JoinTableFail, MsgLevel.CannotDiscard, true, answer.team);
        }
        else if (answer.status == ReadyForBattle.ID)
        {
            handleStartResponse(ReadyForBattle.Notice.read(kvMap));
        }
    }
}
