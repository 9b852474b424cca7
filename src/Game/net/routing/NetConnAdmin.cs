using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;

namespace Ostrel.Game;

/// <summary>
/// The links to all peer nodes, by node id, whose first character tells the role: 'G' a gateway, 'C' a
/// compute node, 'A' the service node, 'c' this client.
/// </summary>
public class NetConnAdmin
{
    private const int DefaultPort = 80;
    private const int SyncKingCmd = 16;

    private readonly Dictionary<string, NetOneConn> peerNodeConn_ = [];

    /// <summary>The same links for whoever goes through them in every frame; replaced, never changed.</summary>
    private volatile NetOneConn[] links = [];
    private readonly HashSet<GameAndCmd> commandsToMultiDirs_ = [];

    private NetConnAdmin() => reset();

    public static NetConnAdmin Instance { get; } = new();

    /// <summary>
    /// This client's node id. Each link presents itself under it from its next connection on. Whoever knows it speaks as this client, so it
    /// stands in no log.
    /// </summary>
    public string clientNodeID => LinkIdentity.clientNodeID;

    /// <summary>Forgets the links, which must have been stopped, and takes a new node id.</summary>
    public void reset()
    {
        lock (peerNodeConn_)
        {
            peerNodeConn_.Clear();
            links = [];
        }

        var unique = $"{Guid.NewGuid()}|{NetNtp.currentTimeMillis()}";
        LinkIdentity.clientNodeID = $"c{RandomNumberGenerator.GetInt32(int.MinValue, int.MaxValue):X}{CRC32.Compute(unique):X}";
    }

    /// <summary>Has a battle command also sent through the gateway, in case the direct link is slow.</summary>
    public void addMultiDirCommand(string gameName, int commandID, bool blockUIIfResend)
    {
        var command = new GameAndCmd(gameName, commandID);
        lock (commandsToMultiDirs_)
        {
            if (!commandsToMultiDirs_.Add(command))
            {
                return;
            }
        }

        if (blockUIIfResend)
        {
            UIBlockCommand.Instance.registerBlockUICommand(command);
        }
    }

    /// <summary>
    /// Makes and starts the link to a peer, or starts the one there is, unless the peer has moved. With a UDP port it
    /// is a UDP link, but only on this machine: datagrams aren't encrypted.
    /// </summary>
    public void createConn(string? peerNodeID, string addr, int tcpPort, int udpPort)
    {
        if (peerNodeID == null || peerNodeID.Length < 3)
        {
            return;
        }

        var udp = udpPort != 0 && System.Net.IPAddress.TryParse(addr, out var ip) && SecureLink.isLocal(ip);
        var port = udp ? udpPort : tcpPort < 1 ? DefaultPort : tcpPort;
        lock (peerNodeConn_)
        {
            if (!peerNodeConn_.TryGetValue(peerNodeID, out var conn) || conn is NetUdpConn != udp || !conn.leadsTo(addr, port))
            {
                conn?.stop(false);
                conn = udp
                    ? new NetUdpConn(clientNodeID, peerNodeID, addr, port)
                    : new NetTcpConn(clientNodeID, peerNodeID, addr, port);
                peerNodeConn_[peerNodeID] = conn;
                links = [.. peerNodeConn_.Values];
            }

            conn.start();
        }
    }

    /// <summary>Stamps and packs a command and queues it on the peer's link; false when there is none.</summary>
    public bool sendCmdRequest(
        string peerNodeID,
        string targetNodeID,
        string gameName,
        int commandID,
        NetBuf writeBuf,
        NetBeanKVMap kvMap,
        Func<SendCmdAndData, SendCmdAndData, bool>? overwriteIfExists,
        byte[]? attachment,
        int retryTimes,
        int intervalMS)
    {
        if (string.IsNullOrEmpty(peerNodeID))
        {
            return false;
        }

        var kind = new GameAndCmd(gameName, commandID);
        var bothWays = isMultiDir(peerNodeID, targetNodeID, kind);
        if (UIBlockCommand.Instance.isUIBlockCmd(kind))
        {
            // The player waits from now on, also where no link is left to take the command.
            UIBlockCommand.Instance.sendCmdToComputer(gameName, commandID);
            retryTimes = int.MaxValue;
        }

        kvMap.setEtag(NetPerference.Instance.etag(bothWays));
        kvMap.setAttachment(attachment, true);
        writeBuf.flip();
        kvMap.pack(writeBuf);
        var packed = writeBuf.copy();
        if (bothWays)
        {
            // Its interval lets the gateway queue send the copy only once.
            NetGatewayRequest.Instance.addCmdToGateway(
                new SendCmdAndData(targetNodeID, gameName, commandID, retryTimes, int.MaxValue, packed, kvMap, attachment),
                overwriteIfExists);
        }

        return getOneConn(peerNodeID, out var conn)
            && conn.sendCmdRequest(
                targetNodeID, gameName, commandID, packed, kvMap, overwriteIfExists, attachment, retryTimes, intervalMS);
    }

    /// <summary>Puts a command of the gateway queue on a gateway's link, for one send.</summary>
    public bool sendCmdRequestToGateway(string peerNodeID, SendCmdAndData hookedInfo) =>
        getOneConn(peerNodeID, out var conn)
        && conn.sendCmdRequest(
            hookedInfo.targetNode, hookedInfo.gameID, hookedInfo.cmdID, hookedInfo.data, hookedInfo.kvMap,
            null, hookedInfo.attachment, 0, SendCmdAndData.DefaultRetryIntervalMS);

    /// <summary>Claims the received commands with these ids from every link.</summary>
    public void getCmdResponse(IReadOnlySet<int> myCmdIDs, List<RcvCmdAndData> res)
    {
        foreach (var conn in links)
        {
            conn.getCmdResponse(myCmdIDs, res);
        }
    }

    public void checkHealthByNetCompoent()
    {
        foreach (var conn in links)
        {
            conn.checkLinkHealth();
        }
    }

    public void cancelCmdResend(string gameID, int commandID)
    {
        foreach (var conn in links)
        {
            conn.cancelCmdResend(gameID, commandID);
        }
    }

    public void cancelAllCmdResend()
    {
        foreach (var conn in links)
        {
            conn.cancelAllCmdResend();
        }
    }

    public bool getOneConn(string? peerNodeID, [NotNullWhen(true)] out NetOneConn? conn)
    {
        conn = null;
        lock (peerNodeConn_)
        {
            return peerNodeID != null && peerNodeConn_.TryGetValue(peerNodeID, out conn);
        }
    }

    public long getIdleMS(string peerNodeID) => getOneConn(peerNodeID, out var conn) ? conn.getIdleMS() : -1;

    [NoCaller("for a screen that shows the connection")]
    public ConnState getConnState(string peerNodeID) =>
        getOneConn(peerNodeID, out var conn) ? conn.getConnState() : ConnState.ConnectIni;

    /// <summary>Stops one link, which stays and can be started again.</summary>
    public void stop(string peerNodeID, bool join)
    {
        if (getOneConn(peerNodeID, out var conn))
        {
            conn.stop(join);
        }
    }

    /// <summary>Stops the links to compute nodes, at the end of a battle.</summary>
    public void stopCompute()
    {
        Logger.Log("Try to stop Compute conn...");
        KeyValuePair<string, NetOneConn>[] conns;
        lock (peerNodeConn_)
        {
            conns = [.. peerNodeConn_.Where(peer => peer.Key.StartsWith('C'))];
        }

        foreach ((_, var conn) in conns)
        {
            conn.stop(false);
        }

        NetGatewayRequest.Instance.forgetTable();
        NetPerference.Instance.computeNodeID_ = null;
        Logger.Log("stopCompute() OK");
    }

    /// <summary>Stops every link, waits for its threads and forgets it.</summary>
    public void stopAll()
    {
        Logger.Log("Try to stop Network all threads...");
        var conns = links;
        foreach (var conn in conns)
        {
            conn.stop(false);
        }

        foreach (var conn in conns)
        {
            conn.stop(true);
        }

        lock (peerNodeConn_)
        {
            peerNodeConn_.Clear();
            links = [];
        }

        Logger.Log("stopAll() OK");
    }

    // A fresh report on the kings goes both ways only while few units head for one of them: the reports of a
    // crowded battle are too many.
    private bool isMultiDir(string peerNodeID, string? targetNodeID, GameAndCmd kind)
    {
        if (targetNodeID?.StartsWith('C') != true || !peerNodeID.StartsWith('C'))
        {
            return false;
        }

        lock (commandsToMultiDirs_)
        {
            if (!commandsToMultiDirs_.Contains(kind))
            {
                return false;
            }
        }

        return kind.commandID != SyncKingCmd
            || getIdleMS(targetNodeID) is < 0 or > 1000
            || KingBattle.Instance.getGoingToKingCountByKingPos(1) < 4
            || KingBattle.Instance.getGoingToKingCountByKingPos(2) < 4;
    }
}
