/*
 * Holds the candidate gateways and hands them out in a circle through next. load fills the pool
 * once; receive later merges a list from the server into a new array and stores that list, unless
 * the pool is fixed, in which case it only records address translations in NetAddress.domains.
 */
using System.Globalization;
using System.Text;

namespace Ostrel.Game;

/// <summary>
/// The gateways to choose from. The server that the player named at the start wins, then a developer's text file; otherwise
/// they are the built-in ones and those of the list that the server sent last, which is kept on the device.
/// </summary>
internal class GatewayPool
{
    private const string StoredFile = "td_gateway.data";
    private const string TestFile = "gateway_config_for_test.txt";
    private const int DefaultPort = 80;

    /// <summary>
    /// Index of the gateway handed out last. next reduces it by the current length, so it stays
    /// valid when the pool has shrunk.
    /// </summary>
    private int pos_;

    /// <summary>Replaced whole, never changed in place.</summary>
    public volatile NetPerference.GatewayInfo[] gateways = [];

    public bool isFixed { get; private init; }

    public static GatewayPool load(NetPerference.GatewayInfo[] builtIn)
    {
        if (NetComManager.Instance.server is { } server)
        {
            return new GatewayPool { gateways = [server], isFixed = true };
        }

        // A test file without a single valid line counts as none, and the pool then stays open to
        // the server's lists.
        var test = readTestFile();
        if (test.Length > 0)
        {
            return new GatewayPool { gateways = test, isFixed = true };
        }

        var pool = new GatewayPool();
        pool.merge(readStoredFile(), builtIn);
        return pool;
    }

    public void receive(LinkedList<NodeInfoPack>? nodeList, NetPerference.GatewayInfo[] builtIn)
    {
        if (isFixed)
        {
            learnAddresses(nodeList);
            return;
        }

        // merge also returns false when the pool stays the same, which saves writing the file
        // again.
        if (nodeList == null || nodeList.Count == 0 || !merge(nodeList, builtIn))
        {
            return;
        }

        // Stored as received, without the built-in gateways: load merges those in again.
        var map = new NetBeanKVMap();
        map.setObjectList(NetBeanKVMap.KEY1, nodeList);
        PerferenceIO.write(StoredFile, map);
    }

    public NetPerference.GatewayInfo? next(bool firstGet)
    {
        // The field is read once, so that length and index belong to the same array even if
        // receive replaces it meanwhile.
        var pool = gateways;
        if (pool.Length == 0)
        {
            return null;
        }

        // The first pick depends on the clock: with 3 gateways, millisecond 500 gives index 2, and
        // the next calls give 0, 1, 2.
        pos_ = (firstGet ? DateTime.Now.Millisecond : pos_ + 1) % pool.Length;
        return pool[pos_];
    }

    // Behind a router a server knows itself by another address than its players do. They go on where they found it.
    private void learnAddresses(LinkedList<NodeInfoPack>? nodeList)
    {
        foreach (var node in nodeList ?? [])
        {
            var (own, known) = (dotted(node.ip_), gateways.FirstOrDefault(gateway => gateway.id == node.nodeid_)?.address);
            if (node.ip_ != 0 && known != null && known != own)
            {
                // Maps the address that the server reports to the one in the pool. The dictionary
                // is copied and swapped, so a reader of the old one doesn't see it change.
                NetAddress.domains = new Dictionary<string, string>(NetAddress.domains) { [own] = known };
            }
        }
    }

    // An address counts once and an id once; the built-in gateways win. True when the pool changed.
    private bool merge(LinkedList<NodeInfoPack> nodes, NetPerference.GatewayInfo[] builtIn)
    {
        var seen = new HashSet<(string, int)>();
        // The built-in gateways enter seen first, so a node with the same address and port is
        // skipped below, even under another id.
        NetPerference.GatewayInfo[] kept = [.. builtIn.Where(gateway => seen.Add((gateway.address, gateway.port)))];
        var byID = new SortedDictionary<string, NetPerference.GatewayInfo>(StringComparer.Ordinal);
        foreach (var node in nodes)
        {
            var ip = node.configip_ != 0 ? node.configip_ : node.ip_;
            var port = node.port_ == 0 ? DefaultPort : node.port_;
            var address = dotted(ip);
            // seen.Add stays last because it has an effect: a node that fails an earlier check
            // must not reserve its address for itself.
            if (ip != 0 && !string.IsNullOrEmpty(node.nodeid_) && port is > 0 and <= ushort.MaxValue && seen.Add((address, port)))
            {
                byID[node.nodeid_] = new NetPerference.GatewayInfo(node.nodeid_, address, port);
            }
        }

        // Written after the nodes, so that a built-in gateway replaces a node which has its id but
        // another address.
        foreach (var gateway in kept)
        {
            byID[gateway.id] = gateway;
        }

        // Both sides are ordered by id, so a list that merely arrives in another order is no
        // change. An empty result keeps the old pool.
        if (byID.Count == 0 || byID.Values.SequenceEqual(gateways))
        {
            return false;
        }

        gateways = [.. byID.Values];
        Logger.Log($"gateways: {string.Join(", ", byID.Values)}");
        return true;
    }

    /// <summary>
    /// Highest byte first: 0x0A000001 becomes 10.0.0.1. The casts to byte also drop the sign bits
    /// that the shift brings in for a negative number.
    /// </summary>
    private static string dotted(int ip) =>
        string.Create(CultureInfo.InvariantCulture, $"{(byte)(ip >> 24)}.{(byte)(ip >> 16)}.{(byte)(ip >> 8)}.{(byte)ip}");

    private static LinkedList<NodeInfoPack> readStoredFile() =>
        (PerferenceIO.read(StoredFile, out var map) ? map.getObjectList<NodeInfoPack>(NetBeanKVMap.KEY1, NodeInfoPack.stubID) : null) ?? new LinkedList<NodeInfoPack>();

    private static NetPerference.GatewayInfo[] readTestFile()
    {
        var text = "";
        try
        {
            text = File.Exists(PerferenceIO.getFullName(TestFile)) ? File.ReadAllText(PerferenceIO.getFullName(TestFile), Encoding.Latin1) : "";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"loadPerference failed, cannot open file:{PerferenceIO.getFullName(TestFile)}");
        }

        // Splitting at both characters leaves an empty piece within each "\r\n", which the length
        // test removes. Refused lines come back as null, and OfType drops them.
        return
        [
            .. text.Split('\r', '\n')
                .Select(line => line.Trim())
                .Where(line => line.Length > 0 && !line.StartsWith("//", StringComparison.Ordinal))
                .Select(parseLine)
                .OfType<NetPerference.GatewayInfo>(),
        ];
    }

    // "G00001 10.0.0.1 8080", with single blanks, colons or semicolons between the fields. The fingerprint of the server's
    // own certificate may follow.
    private static NetPerference.GatewayInfo? parseLine(string line)
    {
        var fields = line.Split(' ', ':', ';');
        // The first check that fails names the error. The field count has to lead, because the
        // later checks index into the fields.
        var wrong =
            fields.Length is not (3 or 4) ? "config error"
            : fields.Length == 4 && !SecureLink.pin(fields[3]) ? "fingerprint error"
            : fields[0].Length != 6 || fields[0][0] != 'G' ? "ID error"
            : fields[1].Any(c => !char.IsAsciiDigit(c) && c != '.') || fields[1].Count(c => c == '.') != 3 ? "IP error(dotCount != 3)"
            : !ushort.TryParse(fields[2], NumberStyles.None, CultureInfo.InvariantCulture, out var port) || port == 0 ? "port error"
            : null;
        if (wrong != null)
        {
            Logger.LogError($"parse gateway {wrong}, line:{line}");
            return null;
        }

        // Can't fail here: ushort.TryParse has accepted the same field above, digits only and from
        // 1 to 65535.
        return new NetPerference.GatewayInfo(fields[0], fields[1], int.Parse(fields[2], CultureInfo.InvariantCulture));
    }
}
