using System.Globalization;
using System.Net;

namespace Ostrel.Game;

/// <summary>
/// Brings the network into the logic layer at the start, a channel for the kings into each battle, and takes down what a
/// battle, a login or the game leaves behind.
/// </summary>
public sealed class NetComManager
{
    /// <summary>What a server calls its gateway when it has only one.</summary>
    private const string NamedGateway = "G00001";

    private NetComponent? nc;
    private KingNetComponent? knc_;

    public static NetComManager Instance { get; } = new();

    /// <summary>The gateways that this game knows from the start. Set before <see cref="initNetCom"/>.</summary>
    public NetPerference.GatewayInfo[] m_gateways = [];

    /// <summary>The only gateway to use, where the player named one.</summary>
    internal NetPerference.GatewayInfo? server { get; private set; }

    /// <summary>The logic layer has its network.</summary>
    public bool isRunning => nc != null;

    /// <summary>Plays on one server, whatever lists there are. Call it before <see cref="initNetCom"/>.</summary>
    /// <param name="address">HOST:PORT, and after a blank the fingerprint of a certificate that only this server vouches for.</param>
    /// <returns>False when the text names no server.</returns>
    public bool useServer(string address)
    {
        var fields = address.Split(' ');
        var colon = fields[0].LastIndexOf(':');
        if (fields.Length > 2 || colon < 1 || !ushort.TryParse(fields[0].AsSpan(colon + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var port)
            || port == 0 || (fields.Length == 2 && !SecureLink.pin(fields[1])))
        {
            return false;
        }

        var host = fields[0][..colon].Trim('[', ']');
        if (!IPAddress.TryParse(host, out _))
        {
            NetAddress.domains = new Dictionary<string, string>(NetAddress.domains) { [host] = host };
        }

        use(new NetPerference.GatewayInfo(NamedGateway, host, port));
        return true;
    }

    /// <summary>Goes back to the lists.</summary>
    [NoCaller("for tools: they choose no server by its speed")]
    public void useAnyServer() => use(null);

    /// <summary>Once, when the logic layer starts.</summary>
    public void initNetCom() => nc = ComputeContext.getInstance().addLogicBehaviour<NetComponent>();

    /// <summary>While no logic frames run: what the lobby asks goes out, and lost links come back.</summary>
    public void goOn() => nc?.fixedUpdate(ComputeContext.getInstance());

    /// <summary>At the start of each battle.</summary>
    public void initKingNetCom()
    {
        knc_ = ComputeContext.battleManager.needLogicBehaviour<KingNetComponent>();
        KingBattle.Instance.setRequestHandler(knc_);
        KingBattle.Instance.setPvcRequestHandler(new PvcRequestHandler());
        if (nc != null)
        {
            nc.kingNetComp_ = knc_;
        }
    }

    /// <summary>Runs while the logic thread is stopped.</summary>
    public void cleanup(App.QuitMode qmode)
    {
        UIAction.Instance.leave();
        NetInitConn.Instance.stop();
        NetResolution.Instance.resetCache(ofTables: qmode == App.QuitMode.BattleEnd);
        if (qmode == App.QuitMode.BattleEnd)
        {
            NetConnAdmin.Instance.stopCompute();
        }
        else
        {
            NetConnAdmin.Instance.stopAll();
            NetConnAdmin.Instance.reset();
        }

        if (knc_ != null)
        {
            ComputeContext.battleManager.removeLogicBehaviour(knc_);
            knc_.logicDestroy();
            knc_ = null;
        }

        if (nc == null)
        {
            return;
        }

        if (qmode == App.QuitMode.AppQuit)
        {
            ComputeContext.getInstance().removeLogicBehaviour(nc);
            nc.logicDestroy();
            nc = null;
            return;
        }

        nc.resetInnerVar();
        nc.kingNetComp_ = null;
    }

    private void use(NetPerference.GatewayInfo? only)
    {
        server = only;
        NetResolution.ipv6TestHost = only == null || IPAddress.TryParse(only.address, out _) ? "" : only.address;
        NetPerference.Instance.load(m_gateways);
    }
}
