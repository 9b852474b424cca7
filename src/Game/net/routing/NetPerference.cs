using System.Net;

namespace Ostrel.Game;

/// <summary>What the network side knows at present: player, battle, zone and the pool of gateways.</summary>
public class NetPerference
{
    private long playerID_;
    private volatile GatewayPool? pool;

    /// <summary>The player's zone, which every frame carries once it is known.</summary>
    public string zone { get => LinkIdentity.zone; set => LinkIdentity.zone = value; }

    public string? computeNodeID_;
    public string? computeAddress_ = "";
    public int computeTcpPort_;
    public int computeUdpPort_;
    public int roomID_;
    public int tableID_;
    public string playerName_ = "";
    public byte timezone_;
    public byte devicetype_;

    /// <summary>How the player logged in last, a <see cref="LoginPack.LoginType"/>; -1 before that.</summary>
    public int loginType = -1;

    public static NetPerference Instance { get; } = new();

    /// <summary>The logged-in player, 0 before login. The gateway in use is told of a new one.</summary>
    public long playerID
    {
        get => Interlocked.Read(ref playerID_);
        set
        {
            if (value != 0 && value != playerID && NetResolution.Instance.getOKGateway() is { } gateway)
            {
                NetGatewayRequest.sendClentStatusCmd(gateway, value);
            }

            Interlocked.Exchange(ref playerID_, value);
        }
    }

    /// <summary>Whether the gateways come from the test file, which no received list replaces.</summary>
    [NoCaller("tells tools that the servers come from a file")]
    public bool txtCfg => pool?.isFixed == true;

    /// <summary>Whether the server has sent its list of gateways.</summary>
    public bool nodeListFromNetwork { get; private set; }

    public long etag(bool toMultiDir) => LinkIdentity.etag(toMultiDir);

    /// <summary>Loads the gateways: those of the test file, or else the stored and the built-in list.</summary>
    public bool load(GatewayInfo[] configInNetComp)
    {
        pool = GatewayPool.load(configInNetComp);
        nodeListFromNetwork = false;
        return true;
    }

    /// <summary>Takes over the list that the server sent.</summary>
    public void writeGatewayInfo(LinkedList<NodeInfoPack> nodeList, GatewayInfo[] configInNetComp)
    {
        if (pool == null)
        {
            Logger.LogError("gwConfig_ not load");
        }

        pool?.receive(nodeList, configInNetComp);
        nodeListFromNetwork = true;
    }

    public GatewayInfo[] gatewayPool()
    {
        if (pool == null)
        {
            Logger.LogError("gwConfig_ not load");
        }

        return pool?.gateways ?? [];
    }

    /// <summary>The server runs on this machine.</summary>
    public bool isServerHere => Array.Exists(pool?.gateways ?? [], static gateway => gateway.isHere);

    /// <summary>Goes round the pool, from a place that depends on the time for <paramref name="firstGet"/>.</summary>
    public GatewayInfo? getNextGateway(bool firstGet)
    {
        if (pool == null)
        {
            Logger.LogError("gwConfig_ not load");
        }

        return pool?.next(firstGet);
    }

    /// <summary>A gateway's node id and where it listens.</summary>
    public record GatewayInfo(string id, string address, int port)
    {
        /// <summary>It can be reached without any network.</summary>
        public bool isHere { get; } = address == "localhost" || (IPAddress.TryParse(address, out var ip) && SecureLink.isLocal(ip));

        public override string ToString() => $"id:{id} addr:{address}:{port}";
    }
}
