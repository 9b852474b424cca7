using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Ostrel.Game;

/// <summary>
/// Chooses the gateway that all lobby traffic goes through, watches it and replaces it when it fails. It
/// opens links to up to four candidates of the pool in turn and takes the first that has answered; once that
/// one has held for a while the others are closed. When the server sends its own list, a gateway is sought
/// there while the old one stays in use.
/// </summary>
public class NetResolution
{
    private const int MaxDir = 4;
    private const int TimeoutSec = 15;
    private const int ReconnectPeriod = 5000;
    private const int ConnectingWait = 3000;
    private const int IPv6AnswerMS = 60000;

    // Only the logic thread writes them; each is replaced whole.
    private volatile NetPerference.GatewayInfo? okGatewayAfterInit_;
    private volatile NetPerference.GatewayInfo? okGatewayAfterUpdate_;
    private bool nodeListFromNetwork_;
    private bool hasPool;

    private readonly Lock connWatchLock_ = new();
    private Stopwatch? lastGatewayDisconnWatch_;
    private Stopwatch? gatewayConnWatch_;

    private static long ipv6AskedMS = -IPv6AnswerMS;
    private static volatile bool ipv6Answer;

    /// <summary>
    /// A host whose name tells which form of address this network prefers: the server's own, so that nobody else hears of it. Without a name
    /// there is nothing to choose.
    /// </summary>
    public static string ipv6TestHost = "";

    public static NetResolution Instance { get; } = new();

    private static NetConnAdmin netAdmin_ => NetConnAdmin.Instance;

    private static NetPerference netPerf_ => NetPerference.Instance;

    /// <summary>Whether no gateway is usable and the present attempts have already taken 3 seconds.</summary>
    public bool gatewayDisconnectedAndReconnectTimeout
    {
        get
        {
            lock (connWatchLock_)
            {
                return getOKGateway() == null && gatewayConnWatch_?.ElapsedMilliseconds >= ConnectingWait;
            }
        }
    }

    /// <summary>Loads the gateway pool; later calls do nothing.</summary>
    public void init(NetPerference.GatewayInfo[] configInNetComp)
    {
        if (!hasPool)
        {
            netPerf_.load(configInNetComp);
            hasPool = true;
        }
    }

    /// <summary>One step, once a logic frame.</summary>
    public void update()
    {
        if (!hasPool)
        {
            return;
        }

        var before = getOKGateway();
        checkConn();
        var now = getOKGateway();
        if (now != null && now != before)
        {
            // What went out through the old gateway may be lost.
            NetGatewayRequest.Instance.resendAllNow();
        }

        checkGatewayDisconnSeconds();
    }

    /// <summary>Node id of the usable gateway, or null.</summary>
    public string? getOKGateway() => getOKGatewayInfo()?.id;

    public NetPerference.GatewayInfo? getOKGatewayInfo() => okGatewayAfterUpdate_ ?? okGatewayAfterInit_;

    /// <summary>For how long no gateway has been usable.</summary>
    public static int checkGatewayDisconnSeconds()
    {
        var me = Instance;
        lock (me.connWatchLock_)
        {
            me.lastGatewayDisconnWatch_ = me.getOKGateway() != null
                ? null
                : me.lastGatewayDisconnWatch_ ?? Stopwatch.StartNew();
            return (int)(me.lastGatewayDisconnWatch_?.Elapsed.TotalSeconds ?? 0);
        }
    }

    /// <summary>Forgets the gateways, and what is queued on their links.</summary>
    /// <param name="ofTables">Of that, only what concerns battles. An answer that is lost there never comes again, as its tag is remembered.</param>
    public void resetCache(bool ofTables = false)
    {
        lock (connWatchLock_)
        {
            lastGatewayDisconnWatch_ = gatewayConnWatch_ = null;
        }

        Logger.Log("resetCache okGateway_=null");
        nodeListFromNetwork_ = false;
        okGatewayAfterInit_ = okGatewayAfterUpdate_ = null;
        foreach (var gateway in hasPool ? netPerf_.gatewayPool() : [])
        {
            if (netAdmin_.getOneConn(gateway.id, out var conn))
            {
                conn.resetCache(ofTables);
            }
        }
    }

    /// <summary>Whether this network prefers IPv6. The answer counts for a minute.</summary>
    public static bool isIPV6()
    {
        if (ipv6TestHost.Length == 0)
        {
            return false;
        }

        var now = Environment.TickCount64;
        if (now - Interlocked.Read(ref ipv6AskedMS) >= IPv6AnswerMS)
        {
            try
            {
                ipv6Answer = Dns.GetHostAddresses(ipv6TestHost).FirstOrDefault()?.AddressFamily
                    == AddressFamily.InterNetworkV6;
            }
            catch (Exception e) when (e is SocketException or ArgumentException)
            {
                Logger.Log($"failed to check IPv6. src={e.Source}, stack={e.StackTrace}");
                ipv6Answer = false;
            }

            Interlocked.Exchange(ref ipv6AskedMS, now);
        }

        return ipv6Answer;
    }

    private void checkConn()
    {
        okGatewayAfterInit_ = checkGateway(okGatewayAfterInit_, out var initSeconds);
        okGatewayAfterUpdate_ = checkGateway(okGatewayAfterUpdate_, out var updateSeconds);
        var pool = netPerf_.gatewayPool();

        var listArrived = netPerf_.nodeListFromNetwork && !nodeListFromNetwork_;
        nodeListFromNetwork_ = netPerf_.nodeListFromNetwork;
        if (listArrived)
        {
            forgetWave();
            Logger.Log("Reset gatewayConnWatch_ after nodeListFromNetwork_");
        }

        var current = nodeListFromNetwork_ ? okGatewayAfterUpdate_ : okGatewayAfterInit_;
        if (current != null)
        {
            if ((nodeListFromNetwork_ ? updateSeconds : initSeconds) >= TimeoutSec)
            {
                closeSurplus(pool, current);
            }

            return;
        }

        var working = new HashSet<string>();
        if (!adopt(pool, working) && isWaveOver(initSeconds))
        {
            startWave(pool, working);
        }
    }

    // The chosen gateway and how long it has been connected, or none when it no longer is.
    private NetPerference.GatewayInfo? checkGateway(NetPerference.GatewayInfo? gateway, out int seconds)
    {
        seconds = 0;
        if (gateway == null)
        {
            return null;
        }

        if (!netAdmin_.getOneConn(gateway.id, out var conn))
        {
            Logger.Log($"gateway:{gateway} not found.");
        }
        else if (conn.getConnState() != ConnState.ConnectOK)
        {
            Logger.Log($"OK gateway:{gateway} disconnected.");
        }
        else
        {
            seconds = conn.getConnectOKSeconds();
            return gateway;
        }

        return null;
    }

    private void closeSurplus(NetPerference.GatewayInfo[] pool, NetPerference.GatewayInfo current)
    {
        foreach (var other in pool)
        {
            if (other.id == current.id || !netAdmin_.getOneConn(other.id, out var conn) || !conn.isWorking())
            {
                continue;
            }

            if (conn.getConnState() != ConnState.ConnectOK)
            {
                Logger.Log($"Existed okGateway_:{current} to stop:{other}");
            }
            else if (conn.getConnectOKSeconds() >= TimeoutSec)
            {
                Logger.Log($"Existed okGateway_:{current} to stop OK timeout:{other}");
            }
            else
            {
                continue;
            }

            conn.stop(false);
            if (other.Equals(okGatewayAfterInit_))
            {
                okGatewayAfterInit_ = null;
            }
        }
    }

    // Takes the first candidate in pool order that has answered, and notes which links are at work.
    private bool adopt(NetPerference.GatewayInfo[] pool, HashSet<string> working)
    {
        foreach (var gateway in pool)
        {
            if (gateway.id == okGatewayAfterInit_?.id
                || !netAdmin_.getOneConn(gateway.id, out var conn)
                || !conn.isWorking())
            {
                continue;
            }

            working.Add(gateway.id);
            if (conn.getConnState() != ConnState.ConnectOK || !conn.cmdRcvedAfterConnOK())
            {
                continue;
            }

            Logger.Log($"checkConn okGateway_:{gateway}");
            if (netPerf_.playerID != 0)
            {
                NetGatewayRequest.sendClentStatusCmd(gateway.id, netPerf_.playerID);
            }

            if (nodeListFromNetwork_)
            {
                okGatewayAfterUpdate_ = gateway;
            }
            else
            {
                okGatewayAfterInit_ = gateway;
            }

            forgetWave();
            Logger.Log($"okGateway:{gateway} nodeListFromNetwork_:{nodeListFromNetwork_}");
            return true;
        }

        return false;
    }

    // Whether new attempts are due. When none of the server's list has answered in time, the old gateway is
    // kept for good instead, if it has proved itself.
    private bool isWaveOver(int initSeconds)
    {
        lock (connWatchLock_)
        {
            if (gatewayConnWatch_ == null)
            {
                return true;
            }

            if (gatewayConnWatch_.ElapsedMilliseconds < ReconnectPeriod)
            {
                return false;
            }
        }

        if (nodeListFromNetwork_ && initSeconds > TimeoutSec)
        {
            okGatewayAfterUpdate_ = okGatewayAfterInit_;
            okGatewayAfterInit_ = null;
            forgetWave();
            Logger.Log($"use okGatewayAfterInit_ as okGatewayAfterUpdate_:{okGatewayAfterUpdate_}");
            return false;
        }

        return true;
    }

    private void startWave(NetPerference.GatewayInfo[] pool, HashSet<string> working)
    {
        Logger.Log("try to connect to gateway...");
        var free = MaxDir - working.Count;
        for (var i = 0; i < pool.Length && free > 0; i++)
        {
            var candidate = netPerf_.getNextGateway(i == 0);
            if (candidate == null || working.Contains(candidate.id))
            {
                continue;
            }

            Logger.Log($"checkConn {(netAdmin_.getOneConn(candidate.id, out _) ? "conn.start" : "createConn")}:{candidate}");
            netAdmin_.createConn(candidate.id, candidate.address, candidate.port, 0);
            free--;
        }

        lock (connWatchLock_)
        {
            gatewayConnWatch_ = Stopwatch.StartNew();
        }

        Logger.Log("gatewayConnWatch_.Start()");
    }

    private void forgetWave()
    {
        lock (connWatchLock_)
        {
            gatewayConnWatch_ = null;
        }
    }
}
