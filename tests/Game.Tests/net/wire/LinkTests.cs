/*
 * Runs client links over real loopback sockets and checks how they connect, repeat commands,
 * notice silence, reconnect and move to another address. A link does its regular work only when
 * checkLinkHealth is called, so the tests drive it through pump, which repeats that call until a
 * condition holds or 15 seconds have passed. Commands are queued by send and answers collected
 * with getCmdResponse, matched by their etag. NetConnAdmin, NetResolution, NetNtp and
 * NetPerference are shared by the whole process, so tests that fill them with links or ids clear
 * them in a finally block.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Links over real sockets, against the game's server or a peer that the test plays itself.</summary>
public class LinkTests
{
    private const int Command = 321;
    /// <summary>
    /// 14 is the command under which a client gets what the server tells it unasked.
    /// </summary>
    private static readonly HashSet<int> ids = [Command, 14];

    /// <summary>A server listens to nobody without an id, and this one gives the client its own.</summary>
    static LinkTests() => _ = NetConnAdmin.Instance;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_command_is_answered_once_and_the_clock_measured(bool udp)
    {
        NetNtp.reset();
        using var server = new GameServer();
        ClientRequest? last = null;
        var runs = 0;
        server.Commands.Take(Command, request =>
        {
            runs++;
            last = request;
        });
        var node = server.Open("C00001");
        Faults.Expect("the fault of one service");
        // A posted action that throws must not stop the server: the rest of the test needs it to
        // go on.
        server.Post(() => throw new InvalidOperationException("the fault of one service"));
        NetConnBasic link = udp
            ? new NetUdpConn("cTEST", node.ID, "127.0.0.1", node.Port)
            : new NetTcpConn("cTEST", node.ID, "127.0.0.1", node.Port);
        link.start();
        try
        {
            // The command is queued right after start and doesn't wait for a connection.
            Assert.True(send(link, 5, out var etag));
            pump(link, () => last != null);

            // Unanswered, it comes again, and still runs once.
            Thread.Sleep(1500);
            // Both answers and the notice are posted as one action. Had the second answer gone
            // out, it would stand in the list before the notice or beside it, and the comparison
            // would fail.
            var answer = new NetBeanKVMap();
            answer.setString(1, "done");
            server.Post(() =>
            {
                last.Found().Answer(answer);
                last.Answer(answer);
                last.Client.Tell(node.ID, 77, new NetBeanKVMap());
            });
            var received = new List<RcvCmdAndData>();
            // getCmdResponse adds to the list, so the results of several rounds gather in it until
            // both messages are there.
            pump(link, () =>
            {
                link.getCmdResponse(ids, received);
                return received.Count >= 2;
            });
            // The answer carries the etag of its request, by which the client finds what it
            // belongs to. The notice has none, so it shows 0, and the 77 it was sent with arrives
            // as value 1.
            Assert.Equal([(Command, etag, "done"), (14, 0L, "")], received.Select(r => (r.cmdID, r.kvMap.getEtag(), r.kvMap.getString(1))));
            Assert.Equal((node.ID, 77), (received[0].kvMap.getPeerNode(), received[1].kvMap.getInt(1)));
            Assert.Equal(1, runs);

            // A measurement that a busy machine held up gives way to a quicker one.
            pump(link, () => NetNtp.check(1) && NetNtp.timeOffset() is >= -50 and <= 50);
            Assert.InRange(link.getIdleMS(), 0, 5000);
        }
        finally
        {
            link.stop(true);
        }

        // stop(true) has to leave the link closed by the time it returns, as nothing waits here.
        Assert.Equal((ConnState.ConnectClosed, false), (link.getConnState(), link.isWorking()));
    }

    /// <summary>
    /// stop(false) is followed by start at once, so the earlier run may still be winding down. The
    /// second start must win over that ending and not be undone by it.
    /// </summary>
    [Fact]
    public void A_link_that_is_wanted_again_while_it_ends_works()
    {
        using var server = new GameServer();
        var node = server.Open("C00001");
        var link = new NetTcpConn("cTEST", node.ID, "127.0.0.1", node.Port);
        link.start();
        link.stop(false);
        link.start();
        try
        {
            pump(link, () => link.getConnState() == ConnState.ConnectOK);
        }
        finally
        {
            link.stop(true);
        }
    }

    [Fact]
    public void A_silent_server_is_left_and_found_again()
    {
        // Port 0 lets the system choose a free one, which the test keeps for the server that comes
        // later.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var port = ((IPEndPoint)listener.LocalEndpoint).Port;
        var link = new NetTcpConn("cTEST", "A00000", "127.0.0.1", port);
        link.start();
        try
        {
            // With 100 repeats the command outlives the silent peer and the time without any
            // listener, and is still waiting when a real server opens.
            Assert.True(send(link, 100, out var etag));
            pump(link, () => listener.Pending());
            using (var silent = listener.AcceptSocket())
            {
                // Connecting is enough for ConnectOK; the peer hasn't said anything yet.
                pump(link, () => link.getConnState() == ConnState.ConnectOK);
                var watch = Stopwatch.StartNew();
                pump(link, () => link.getConnState() == ConnState.ConnectClosed);
                // Silence ends the connection after about 5 seconds. The clock starts only once
                // the test has seen ConnectOK, hence the slack on both sides.
                Assert.InRange(watch.ElapsedMilliseconds, 4500, 6000);
                Assert.False(link.cmdRcvedAfterConnOK());

                // The opening request, a hello, then the command, which is sent again while nobody answers.
                var said = readAll(silent);
                var hello = said.IndexOf("@Hello", StringComparison.Ordinal);
                var command = said.IndexOf("|QVRN", StringComparison.Ordinal);
                Assert.StartsWith("POST /PembrikGame?c", said);
                Assert.True(hello > 0 && command > hello && said.IndexOf("|QVRN", command + 1, StringComparison.Ordinal) > 0);
            }

            listener.Stop();

            // Nobody listens for a while: that is a failure, never a connection.
            var failures = 0;
            Assert.True(NetInitConn.Instance.addConnectRequest("127.0.0.1", port, result =>
            {
                // A failure must have neither the flag nor a connection id. Anything else gives
                // -1, which ends the wait as well but fails the check behind it.
                failures = result.connected || result.connectedID != -1 ? -1 : 1;
                return false;
            }, out _));
            NetInitConn.Instance.initConnection();
            Patience.Until(() => failures != 0);
            Assert.Equal(1, failures);

            using var server = new GameServer();
            server.Commands.Answer(Command, _ => new NetBeanKVMap());
            // The server opens on the old port, so the link finds it without being told anything
            // new.
            server.Open("A00000", port);
            var received = new List<RcvCmdAndData>();
            pump(link, () =>
            {
                // Checked in each round, because a link that gives up in between might recover
                // before the end and hide it.
                Assert.NotEqual(ConnState.ConnectFailed, link.getConnState());
                link.getCmdResponse(ids, received);
                return received.Count > 0;
            });
            // The same etag shows that this answers the command queued at the start, carried over
            // to the new connection.
            Assert.Equal(etag, received[0].kvMap.getEtag());
            Assert.True(link.cmdRcvedAfterConnOK());
        }
        finally
        {
            link.stop(true);
        }
    }

    /// <summary>Each new link would only begin it anew.</summary>
    [Fact]
    public void A_long_answer_on_a_slow_line_is_no_silence()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var link = new QuickLink(((IPEndPoint)listener.LocalEndpoint).Port);
        link.start();
        try
        {
            pump(link, () => listener.Pending());
            using var line = listener.AcceptSocket();
            pump(link, () => link.getConnState() == ConnState.ConnectOK);
            byte[] answer = [0, 0, 0, 100, .. "@ResHello"u8, .. new byte[91]];
            foreach (var part in answer.Chunk(1))
            {
                line.Send(part);
                link.checkLinkHealth();
                Assert.Equal(ConnState.ConnectOK, link.getConnState());
                Thread.Sleep(20);
            }

            // Once the frame is complete, the link must also count it as heard, within a second of
            // its own time.
            pump(link, () => link.getIdleMS() < 1000);
        }
        finally
        {
            link.stop(true);
        }
    }

    /// <summary>
    /// Thirty days are 2592000000 ms, more than an int can hold (2147483647, not quite 25 days), so
    /// times must stay long all the way. The clock stands still, so the idle time right after
    /// hearing something is exactly 0.
    /// </summary>
    [Fact]
    public void A_link_hears_its_peer_also_after_a_month()
    {
        var link = new OldLink();
        link.saveReadResult([0, 0, 0, 9, .. "@ResHello"u8], "test");
        Assert.Equal(0, link.getIdleMS());
    }

    /// <summary>
    /// The link is never started, so commands stay in the queue until prepareRequest takes them.
    /// </summary>
    [Fact]
    public void What_is_not_for_the_queue_is_refused_and_newer_commands_replace_older_ones()
    {
        Faults.Expect("can't be packed");
        var link = new NetTcpConn("cTEST", "C00001", "127.0.0.1", 1);
        // Refused at once are a game name of three letters, a missing payload and a map without an
        // etag. Each call has just one of these flaws.
        Assert.False(link.sendCmdRequest("C00001", "QVR", 1, [1], stamped(1), null, null, 0, 1000));
        Assert.False(link.sendCmdRequest("C00001", "QVRN", 1, null, stamped(1), null, null, 0, 1000));
        Assert.False(link.sendCmdRequest("C00001", "QVRN", 1, [1], new NetBeanKVMap(), null, null, 0, 1000));

        var cancelled = stamped(2);
        cancelled._cancelCommand = () => true;
        var broken = stamped(3);
        broken._prepareCallback = _ => throw new InvalidOperationException();
        var fresh = stamped(4);
        fresh._cancelCommand = () => false;
        link.sendCmdRequest("C00001", "QVRN", 2, [1], cancelled, null, null, 9, 1000);
        link.sendCmdRequest("C00001", "QVRN", 3, [1], broken, null, null, 9, 1000);
        link.sendCmdRequest("C00001", "QVRN", 4, [1], stamped(5), null, null, 9, 1000);
        // Replaces the command 4 queued in the line before, where the others are simply added.
        // That leaves three in the queue.
        link.sendCmdRequest("C00001", "QVRN", 4, [1], fresh, SendCmdAndData.overwriteIfCommandExists, null, 0, 1000);

        var packet = new NetPacket();
        var sent = new List<int>();
        // Four rounds are one more than there are commands. The cancelled one and the one whose
        // callback throws yield no packet and must not block the one behind them.
        for (var i = 0; i < 4; i++)
        {
            if (link.prepareRequest(packet))
            {
                sent.Add(packet.getCommandID());
            }
        }

        Assert.Equal([4], sent);
        Assert.True(packet.etag < 0);
        // Port 0 can't be connected to and is refused by the constructor, while port 1 above is
        // accepted although nobody listens there.
        Assert.Throws<ArgumentOutOfRangeException>(() => new NetTcpConn("cTEST", "C00001", "127.0.0.1", 0));
    }

    /// <summary>
    /// Either gateway may be chosen first, so the test asks which one it was and shuts down that
    /// one's server.
    /// </summary>
    [Fact]
    public void The_lobby_moves_to_another_gateway_when_one_is_lost()
    {
        var server = new GameServer();
        var other = new GameServer();
        // Opens the gateway on its host as well as describing it, so each call starts a node.
        NetPerference.GatewayInfo gateway(GameServer host, string id) => new(id, "127.0.0.1", host.Open(id).Port);
        var resolution = NetResolution.Instance;
        try
        {
            resolution.resetCache();
            NetPerference.GatewayInfo[] pool = [gateway(server, "G00001"), gateway(other, "G00002")];
            resolution.init(pool);
            NetPerference.Instance.load(pool);
            step(() => resolution.getOKGateway() != null);
            var first = resolution.getOKGateway();
            (first == "G00001" ? server : other).Dispose();
            // For a while there may be no gateway at all; the pattern waits for one that exists
            // and differs from the first.
            step(() => resolution.getOKGateway() is { } now && now != first);
            Assert.Equal(0, NetResolution.checkGatewayDisconnSeconds());
        }
        finally
        {
            NetConnAdmin.Instance.stopAll();
            resolution.resetCache();
            // One of the two has been disposed above already, so Dispose has to bear a second
            // call.
            server.Dispose();
            other.Dispose();
        }

        // Both calls are needed: update works on the choice of a gateway, the other on the health
        // of the links that the choice depends on.
        void step(Func<bool> done) => wait(done, () =>
        {
            resolution.update();
            NetConnAdmin.Instance.checkHealthByNetCompoent();
        });
    }

    [Fact]
    public void A_node_that_has_moved_is_found_at_its_new_place()
    {
        using var server = new GameServer();
        var runs = 0;
        server.Commands.Take(Command, _ => runs++);
        var node = server.Open("A00000");
        var admin = NetConnAdmin.Instance;
        try
        {
            // The first address leads nowhere, as nothing is opened on port 1. The second call
            // must replace it, or the command would never run.
            admin.createConn(node.ID, "127.0.0.1", 1, 0);
            admin.createConn(node.ID, "127.0.0.1", node.Port, 0);
            Assert.True(admin.getOneConn(node.ID, out var link));
            Assert.True(send(link, 0, out _));
            pump(link, () => runs == 1);

            // The same address again must keep the working link and what is queued in it.
            admin.createConn(node.ID, "127.0.0.1", node.Port, 0);
            Assert.True(admin.getOneConn(node.ID, out var same));
            Assert.Same(link, same);
        }
        finally
        {
            admin.stopAll();
        }
    }

    /// <summary>Only the last one was heard. Whoever was lost then fought without all that he had built, as the server counted two heroes.</summary>
    [Fact]
    public void All_levels_that_a_king_or_a_hero_was_ordered_on_a_dead_link_arrive()
    {
        using var battle = new TestBattle();
        using var server = new GameServer();
        // The handlers fill these while the test's own thread reads them, so the collections must
        // allow both at once.
        ConcurrentBag<byte> levels = [];
        ConcurrentQueue<int> heroes = [];
        server.Commands.Take<UpgradeKing>((_, order) => levels.Add(order.type));
        server.Commands.Take<UpgradeFighter>((_, order) => heroes.Enqueue(order.fromMonsterID));
        var node = server.Open("C00001");
        var admin = NetConnAdmin.Instance;
        try
        {
            // Neither lvUp nor toTable is told a node here, so its id has to be set before they
            // are called.
            NetPerference.Instance.computeNodeID_ = node.ID;
            admin.createConn(node.ID, "127.0.0.1", node.Port, 0);
            // Both orders use the same command and are given before the link has been pumped once.
            // A queue that kept only the newest of a kind would lose the first.
            foreach (var type in new[] { KingMananger.UPKingType.UpHP, KingMananger.UPKingType.UpAttack })
            {
                new KingNetComponent().lvUp(KingBattle.KingPos.West, (byte)type, 1, 0);
            }

            CommandSender.toTable(new UpgradeFighter(1, new PlayerMonsterPack { id_ = 2 }, new RoundInfoPack(), 0, 0, 0));
            CommandSender.toTable(new UpgradeFighter(2, new PlayerMonsterPack { id_ = 3 }, new RoundInfoPack(), 0, 0, 0));

            Assert.True(admin.getOneConn(node.ID, out var link));
            // Waiting for fighter 2 is enough, since the check below fails if 1 hasn't come before
            // it.
            pump(link, () => levels.Count == 2 && heroes.Contains(2));
            // A bag keeps no order, so the levels are sorted before they are compared.
            Assert.Equal([(byte)KingMananger.UPKingType.UpHP, (byte)KingMananger.UPKingType.UpAttack], levels.Order());
            // An order that was repeated may show up twice, so only different ids count, in the
            // order of their first arrival.
            Assert.Equal([1, 2], heroes.Distinct());
        }
        finally
        {
            NetPerference.Instance.computeNodeID_ = null;
            admin.stopAll();
        }
    }

    /// <summary>
    /// A map with only an etag, the least that sendCmdRequest accepts.
    /// </summary>
    private static NetBeanKVMap stamped(long etag)
    {
        var map = new NetBeanKVMap();
        map.setEtag(etag);
        return map;
    }

    /// <summary>
    /// Queues the test command with a fresh etag and hands the etag back, so that the caller can
    /// recognise the answer.
    /// </summary>
    private static bool send(NetOneConn link, int retries, out long etag)
    {
        etag = NetPerference.Instance.etag(false);
        var map = stamped(etag);
        map.setInt(1, 5);
        var buf = new NetBuf();
        map.pack(buf);
        return link.sendCmdRequest("A00000", "QVRN", Command, buf.copy(), map, null, null, retries, 300);
    }

    private static void pump(NetOneConn link, Func<bool> done) => wait(done, link.checkLinkHealth);

    /// <summary>
    /// Asks done before each step, so a condition that already holds costs no step. It runs on the
    /// test's thread, and an assertion inside done ends the wait at once.
    /// </summary>
    private static void wait(Func<bool> done, Action step)
    {
        var watch = Stopwatch.StartNew();
        while (!done())
        {
            Assert.True(watch.ElapsedMilliseconds < 15000, "Nothing happened for 15 seconds.");
            step();
            Thread.Sleep(10);
        }
    }

    private static string readAll(Socket socket)
    {
        var bytes = new byte[1 << 16];
        var count = 0;
        try
        {
            // Starting read at 1 only lets the loop begin; it is overwritten before it is added.
            // The count grows after each successful read, so what came before an exception is
            // kept. A full buffer asks for 0 bytes, gets 0 and ends the loop too.
            for (var read = 1; read > 0; count += read)
            {
                read = socket.Receive(bytes, count, bytes.Length - count, SocketFlags.None);
            }
        }
        catch (SocketException)
        {
            // The link ends its connections without ceremony.
        }

        return System.Text.Encoding.Latin1.GetString(bytes, 0, count);
    }

    /// <summary>For it a second is four.</summary>
    private sealed class QuickLink(int port) : NetTcpConn("cTEST", "A00000", "127.0.0.1", port)
    {
        protected override long clockMS => 4 * base.clockMS;
    }

    private sealed class OldLink() : NetTcpConn("cTEST", "A00000", "127.0.0.1", 1)
    {
        protected override long clockMS => (long)TimeSpan.FromDays(30).TotalMilliseconds;
    }
}
