/*
 * Tests the pieces that decide where a command goes and whether it goes again: the memory of
 * received tags, the queue of waiting commands, the pool of gateways and the table of names. The
 * tests call these directly, and none of them waits for a link. What is kept on the device goes to
 * a temporary folder, which the constructor sets up and Dispose deletes after putting path and
 * account back.
 */
using System.Net;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

public class RoutingTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string before = App.persistentPath;

    /// <summary>Requests carry the player's account, and other tests leave half of one behind.</summary>
    private readonly (PlayerManager?, Player) account = PlayerManager.exchange((null, new Player { playerID = 1 }));

    public RoutingTests()
    {
        App.persistentPath = folder;
        // The gateway file for tests is written into this folder, and File.WriteAllText does not
        // create a missing one.
        Directory.CreateDirectory(Path.Combine(folder, "perf"));
    }

    public void Dispose()
    {
        App.persistentPath = before;
        PlayerManager.exchange(account);
        Directory.Delete(folder, true);
    }

    [Fact]
    public void The_last_1024_commands_are_remembered()
    {
        const string Node = "Cremember";
        Assert.False(RcvedEtag.isEtagRcved(Node, 0, 1, true));
        // Tag 0 is never remembered: though the call before was told to note it, it is still
        // unknown.
        Assert.False(RcvedEtag.isEtagRcved(Node, 0, 1, true));
        // Notes MaxSize + 1 tags, one more than there is room for, so tag 1 is pushed out and tag
        // 2 is the oldest left.
        for (var etag = 1; etag <= RcvedEtag.MaxSize + 1; etag++)
        {
            Assert.False(RcvedEtag.isEtagRcved(Node, etag, 1, true));
        }

        Assert.False(RcvedEtag.isEtagRcved(Node, 1, 1, false));
        Assert.True(RcvedEtag.isEtagRcved(Node, 2, 1, false));
        // The command's id belongs to the key, so the same tag under another command is unknown.
        Assert.False(RcvedEtag.isEtagRcved(Node, 2, 2, false));
    }

    [Fact]
    public void Tags_count_up_and_are_negative_for_both_ways()
    {
        var first = NetPerference.Instance.etag(false);
        var second = NetPerference.Instance.etag(true);
        // The upper 32 bits count up by one per tag. The second is negated first, since a minus
        // binds tighter than a shift.
        Assert.Equal((first >> 32) + 1, -second >> 32);
        // The lower 32 bits hold the time in seconds; the two seconds of room allow for a slow
        // run.
        Assert.InRange((uint)first, NetNtp.currentTimeMillis() / 1000 - 2, NetNtp.currentTimeMillis() / 1000);
    }

    [Fact]
    public void Received_gateways_join_the_built_in_ones_and_are_kept()
    {
        NetPerference.GatewayInfo[] builtIn = [new("G00002", "10.0.0.2", 8701)];
        var pool = GatewayPool.load(builtIn);
        pool.receive(new LinkedList<NodeInfoPack>(
        [
            new NodeInfoPack { nodeid_ = "G00001", ip_ = 0x0A000001 }, // port 80
            new NodeInfoPack { nodeid_ = "G00002", ip_ = 0x0A000009, port_ = 1 }, // the built-in one keeps its id
            new NodeInfoPack { nodeid_ = "G00003", configip_ = 0x0A000002, ip_ = 5, port_ = 8701 }, // a known address
            new NodeInfoPack { nodeid_ = "G00004" }, // none at all
        ]), builtIn);
        NetPerference.GatewayInfo[] expected = [new("G00001", "10.0.0.1", 80), builtIn[0]];
        Assert.Equal(expected, pool.gateways);
        // A second load starts from the device, so this shows that the received gateway was
        // written there.
        Assert.Equal(expected, GatewayPool.load(builtIn).gateways);

        // Two calls in a row give two different gateways, whatever the flag says.
        Assert.Equal(2, new HashSet<string> { pool.next(true).Found().id, pool.next(false).Found().id }.Count);
    }

    [Fact]
    public void What_is_kept_on_the_device_comes_back_or_is_known_to_be_lost()
    {
        // A file that does not exist yet is no loss: the read succeeds and gives a map.
        Assert.True(PerferenceIO.read("kept", out var nothing) && nothing != null);
        var map = new NetBeanKVMap();
        map.setString(NetBeanKVMap.KEY1, "Ann");
        Assert.True(PerferenceIO.write("kept", map));
        Assert.True(PerferenceIO.read("kept", out var kept));
        Assert.Equal("Ann", kept.getString(NetBeanKVMap.KEY1));

        // From an empty file to one that breaks off after a few characters, each must be reported
        // as lost and not read as a fresh start.
        foreach (var damage in new[] { "", "KV", "KVM\u0001\u007f" })
        {
            File.WriteAllText(PerferenceIO.getFullName("kept"), damage);
            Assert.False(PerferenceIO.read("kept", out _));
        }
    }

    /// <summary>Answers are forgotten after a while, and an order that came back then would be carried out twice.</summary>
    [Fact]
    public void An_answered_command_never_goes_out_again()
    {
        const int Command = 42;
        var queue = new NetGatewayRequest();
        var map = new NetBeanKVMap();
        map.setEtag(-NetPerference.Instance.etag(false));
        var order = new SendCmdAndData("A00000", "QVRN", Command, 9, 60_000, [1], map, null);
        queue.addCmdToGateway(order, null);
        queue.sendCmdToGateway("G00001", []);
        RcvedEtag.isEtagRcved(RcvedEtag.StrMe, order.etag, Command, true);
        // This pass has to notice the answer while its tag is still remembered, and drop the order
        // for good.
        queue.sendCmdToGateway("G00001", []);
        // Fills the memory with MaxSize other tags, so the order's own tag is forgotten and can't
        // hold it back any more.
        for (var etag = 1; etag <= RcvedEtag.MaxSize; etag++)
        {
            RcvedEtag.isEtagRcved("Cmany", etag, Command, true);
        }

        queue.resendAllNow();
        queue.sendCmdToGateway("G00001", []);
        Assert.Equal(1, order.sendTimes);
    }

    [Fact]
    public void Orders_of_a_battle_that_is_over_do_not_go_out_again()
    {
        var queue = new NetGatewayRequest();
        SendCmdAndData ask(string node, int commandID)
        {
            var map = new NetBeanKVMap();
            map.setEtag(NetPerference.Instance.etag(false));
            var command = new SendCmdAndData(node, "QVRN", commandID, 9, int.MaxValue, [1], map, null);
            queue.addCmdToGateway(command, null);
            return command;
        }

        // The first two go to the same table, and the third to no table at all.
        var (order, farewell, question) = (ask("C00001", BuildFighter.ID), ask("C00001", ExitTable.ID), ask("A00000", GetMails.ID));
        queue.sendCmdToGateway("G00001", []);
        queue.forgetTable();
        queue.resendAllNow();
        queue.sendCmdToGateway("G00002", []);
        // After forgetTable the build order stays at its one sending. The farewell to the table
        // still goes out again, and so does the question.
        Assert.Equal((1, 2, 2), (order.sendTimes, farewell.sendTimes, question.sendTimes));
    }

    [Theory]
    [InlineData("127.0.0.1:8701", true)]
    [InlineData("localhost:8701", true)]
    [InlineData("192.168.1.5:8701", false)]
    public void A_server_on_this_machine_needs_no_network(string server, bool isHere)
    {
        var before = NetAddress.domains;
        Assert.True(NetComManager.Instance.useServer(server));
        // Read before useAnyServer undoes the choice. The assertion comes last, so a failure
        // leaves no changed names behind.
        var found = NetPerference.Instance.isServerHere;
        NetAddress.domains = before;
        NetComManager.Instance.useAnyServer();
        Assert.Equal(isHere, found);
    }

    [Fact]
    public void A_test_file_replaces_all_gateways()
    {
        // Each expected fault has its cause in the text below: G0001 is too short for an id,
        // 10.0.1 lacks a number, and port 0 is refused. The last line, with two blanks after its
        // id, is not taken either.
        Faults.Expect("parse gateway ID error");
        Faults.Expect("parse gateway IP error");
        Faults.Expect("parse gateway port error");
        Faults.Expect("parse gateway fingerprint error");
        File.WriteAllText(
            Path.Combine(folder, "perf", "gateway_config_for_test.txt"),
            "// for tests\r\nG00001 10.0.0.1 8080\nG0001 10.0.0.1 80\nG00002:10.0.1:80\nG00003;10.0.0.1;0\nG00004  10.0.0.1 80\n");
        var pool = GatewayPool.load([new("G00009", "10.0.0.9", 1)]);
        // A single good line is enough to shut out the built-in G00009, and bad lines do not spoil
        // it.
        Assert.Equal((true, "id:G00001 addr:10.0.0.1:8080"), (pool.isFixed, Assert.Single(pool.gateways).ToString()));
    }

    /// <summary>It knows itself by another address behind a router, and there is no room to tell a long one.</summary>
    [Theory]
    [InlineData("example.org", "192.168.1.5")]
    [InlineData("example.org", "2001:db8::5")]
    [InlineData("[2001:db8::5]", "2001:db8::5")]
    public void Battles_and_downloads_are_found_where_players_found_the_server(string host, string own)
    {
        var before = NetAddress.domains;
        using var server = new GameServer();
        using var downloads = new PackageNode(new Packages(folder), new LogInbox(folder), IPAddress.Loopback, 0, null);
        var link = new Way(IPAddress.Parse(own));
        Assert.True(NetComManager.Instance.useServer(host + ":8701"));
        try
        {
            // Receiving the gateway's place teaches the client that the address told by the server
            // stands for the host that the player typed in.
            GatewayPool.load([]).receive(new LinkedList<NodeInfoPack>([link.PlaceOf(server.Open("G00001"))]), []);

            // The int in ip_ has no room for an IPv6 address, so the told number is looked up in
            // the table of names. The table's node is found by it although only the gateway was
            // received.
            Assert.Equal(host.Trim('[', ']'), NetAddress.domains[ConvertUtil.ipv4Int2Str(link.PlaceOf(server.Open("C00001")).ip_)]);
            // In a URL an IPv6 host keeps its brackets, while the table of names holds it without
            // them.
            Assert.Equal($"https://{host}:{downloads.Port}/a.act", NetAddress.known(downloads.AddressFor(link, "a.act")).AbsoluteUri);
        }
        finally
        {
            NetAddress.domains = before;
            NetComManager.Instance.useAnyServer();
        }
    }

    /// <summary>Somebody from outside, who came in at this address.</summary>
    private sealed class Way(IPAddress address) : Link(null!)
    {
        /// <summary>
        /// The address under which the server knows itself on this link, which differs from the
        /// host typed in by the player in two of the three rows.
        /// </summary>
        public override IPEndPoint LocalAddress => new(address, 8701);

        public override IPAddress PeerAddress => IPAddress.Parse("192.0.2.1");

        public override void Send(ServerFrame frame)
        {
        }
    }
}
