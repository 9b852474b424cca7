/*
 * Tests floods, returning clients, oversized blocks and damaged frames, and holds what the tests
 * with hostile clients share: a server, the request types they leave out, and battle, which seats
 * players at a table. Some tests speak to the shared server through peers, others open a
 * GameServer of their own or use Turns alone. Commands for a table need the room that battle
 * returns, so it has to run first. Answers to frames that were just sent are collected later by
 * drain.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net.Sockets;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Clients that want to harm the others, or are broken.</summary>
public sealed partial class HostileClientTests : IDisposable
{
    /// <summary>
    /// Where requests go that aren't for a table; those go to the compute node of the host.
    /// </summary>
    private const string ServiceNode = "A00000";

    /// <summary>They would end the battle at once.</summary>
    private static readonly Type[] leftOut = [typeof(ExitTable), typeof(JoinTeam), typeof(CreateTeam), typeof(Login), typeof(Logout)];

    /// <summary>
    /// xUnit makes a new instance of the class for each test and disposes of it afterwards, so
    /// every test starts with a fresh server.
    /// </summary>
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_flood_of_strangers_keeps_no_player_waiting()
    {
        const int strangers = 3000;
        var ann = server.Connect("ann");
        ann.Ask(new GetBackpack(ann.PlayerID));
        using var flood = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        flood.Connect("127.0.0.1", server.Host.Gateway.Port);
        // Lives outside the measured function, so another round goes on with new devices and tags:
        // 0 to 2999, then 3000 to 5999. Repeated ones wouldn't be strangers any more.
        var came = 0;
        Speed.Reaches(1000, () =>
        {
            for (var end = came + strangers; came < end; came++)
            {
                Message login = new Login(new LoginPack { serialnumber_ = "device" + came });
                flood.Send(Peer.Pack(Login.ID, login.toMap(), ServiceNode, came + 1, "stranger" + came));
            }

            // The clock starts when all logins are sent, so it measures Ann's wait behind them and
            // not the sending.
            var asked = Stopwatch.GetTimestamp();
            Assert.Equal(0, ann.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
            return Stopwatch.GetElapsedTime(asked).TotalMilliseconds;
        });
    }

    [Fact]
    public void Whoever_comes_as_another_again_and_again_fills_no_memory()
    {
        const int questions = 200;
        using var gate = new GameServer();
        var port = gate.Open("G00002").Port;
        try
        {
            for (var visit = 0; visit < 20; visit++)
            {
                // Moves the clock on by two minutes per visit, so old answers can run out without
                // real waiting. It is shared by the whole process and must be set back in the end,
                // even if the test fails.
                Clock.Ahead = TimeSpan.FromMinutes(2 * visit);
                using var stranger = new Peer(port);
                for (var i = 0; i < questions; i++)
                {
                    stranger.Ask(new GetBackpack(0));
                }
            }

            // 20 visits with 200 questions make 4000 answers. Those of the last visit must still
            // be there, and no more than five visits' worth.
            Assert.InRange(gate.Answers.Blocks, questions, 5 * questions);
        }
        finally
        {
            Clock.Ahead = TimeSpan.Zero;
        }
    }

    /// <summary>A minute passes before the server forgets a client that another one has replaced.</summary>
    [Fact]
    public void Whoever_logs_in_anew_again_and_again_fills_no_memory()
    {
        const int login = 1, question = 2, much = 10_000, player = 7;
        using var store = new Store(Path.Combine(server.Folder, "another"));
        store.Change("INSERT INTO player (id, name, registered) VALUES ($1, 'eve', 0)", player);
        store.Commit();
        using var gate = new GameServer(store);
        // Each visit is a new client that begins a session for the same player, and so replaces
        // the one before. The clock isn't moved here, so time alone doesn't clear the old answers.
        gate.Commands.Take(login, request =>
        {
            gate.Sessions.Begin(request.Client, player);
            request.Answer();
        });
        gate.Commands.Answer(question, static _ =>
        {
            var answer = new NetBeanKVMap();
            answer.setByteArray(NetBeanKVMap.KEY1, new byte[much]);
            return answer;
        });
        var port = gate.Open("G00002").Port;
        for (var visit = 0; visit < 10; visit++)
        {
            using var eve = new Peer(port);
            eve.Ask(login, new NetBeanKVMap(), ServiceNode);
            for (var i = 0; i < 100; i++)
            {
                eve.Ask(question, new NetBeanKVMap(), ServiceNode);
            }
        }

        // Ten visits get 10 * 100 * 10,000 = 10 million bytes of answers; what three visits got, 3
        // million, may remain.
        Assert.InRange(gate.Answers.Blocks * 128, 1, 3 * 100 * much);
    }

    /// <summary>
    /// Each may have two turns waiting, so Eve's third is refused. Turns are taken round by round:
    /// Eve's first, Ann's, Bob's, and then Eve's second, which gives "1ab2".
    /// </summary>
    [Fact]
    public void Whoever_asks_for_much_only_keeps_himself_waiting()
    {
        var turns = new Turns();
        var done = "";
        foreach (var (who, what) in new[] { ("eve", "1"), ("eve", "2"), ("eve", "3"), ("ann", "a"), ("bob", "b") })
        {
            Assert.Equal(what != "3", turns.TryAdd(who, 2, () => done += what));
        }

        while (turns.TryTake(out var next))
        {
            next();
        }

        Assert.Equal("1ab2", done);
    }

    /// <summary>Thousands of frames may wait for one address, and each may be a megabyte long.</summary>
    [Fact]
    public void What_waits_for_one_doesnt_fill_the_memory()
    {
        var turns = new Turns();
        // The limit of 4096 turns is far away with a hundred tries, so it is the size given last
        // that stops them. Taking one turn makes room for another.
        bool add() => turns.TryAdd("eve", 4096, static () => { }, ClientFrame.MaxLength);
        Assert.InRange(Enumerable.Range(0, 100).Count(_ => add()), 1, 10);
        turns.TryTake(out _);
        Assert.True(add());
    }

    [Fact]
    public void Only_who_was_there_is_heard_after_a_battle()
    {
        var (ann, bob, eve) = (server.Connect("ann"), server.Connect("bob"), server.Connect("eve"));
        var values = ((Message)new ExitTable()).toMap();
        new TableHeader(bob.PlayerID, battle(ann, bob), 1).write(values);
        Assert.Equal(0, bob.Ask(ExitTable.ID, values, server.Host.Compute.ID).getErrorCode());

        // Eve writes before Bob. Hear gives the first notice that fits, so if hers had been let
        // through, Ann would read "boo" here.
        eve.Ask(new SendShowDownChat(new LinkedList<long>([ann.PlayerID]), new ChartPack { context_ = "boo" }));
        bob.Ask(new SendShowDownChat(new LinkedList<long>([ann.PlayerID]), new ChartPack { context_ = "good game" }));

        var heard = ann.Hear(notice => notice.getInt(NetBeanKVMap.KEY1) == SendShowDownChat.ID);
        Assert.Equal("good game", SendShowDownChat.Broadcast.read(heard).chat.context_);
    }

    /// <summary>Such a block takes few bytes on the wire.</summary>
    [Fact]
    public void A_small_frame_unpacks_to_no_large_value()
    {
        // Zeros pack to very little, so the frame stays small whatever length is asked for. Read
        // gets the frame without its first four bytes and the four of the checksum at its end.
        byte[]? read(int length)
        {
            var values = new NetBeanKVMap();
            values.setZippedBytes(NetBeanKVMap.KEY3, new byte[length]);
            var frame = Peer.Pack(SaveRecord.ID, values, ServiceNode, 1, "eve");
            return ClientFrame.Read(frame.AsSpan(4, frame.Length - 8)).Found().Values.getZippedBytes(NetBeanKVMap.KEY3);
        }

        // 1 << 20 is 1,048,576 bytes: that much is unpacked, and one byte more gives null.
        Assert.Equal(1 << 20, read(1 << 20)?.Length);
        Assert.Null(read((1 << 20) + 1));
    }

    /// <summary>Every command of the catalogue in the middle of a battle, with some bytes changed and a checksum that is right again.</summary>
    [Fact]
    public void Mutated_frames_harm_nobody()
    {
        // Fixed seeds give the same requests and changes in every run, so a failure can be
        // repeated.
        var (random, strange) = (new Random(11), new StrangeValues(11));
        var (ann, eve) = (server.Connect("ann"), server.Connect("eve"));
        var room = battle(ann, eve);
        var types = StrangeValues.requests.Except(leftOut).ToArray();
        var failures = 0;
        for (var i = 0; i < 30 * types.Length; i++)
        {
            var request = strange.request(types[i % types.Length], (name, _) => name == "playerID" ? eve.PlayerID : null);
            var values = request.toMap();
            var isForTable = CommandCatalogue.Requests.Any(command => command.ID == request.frameID && command.Target == CommandTarget.Table);
            if (isForTable)
            {
                new TableHeader(eve.PlayerID, room, 1).write(values);
            }

            var frame = Peer.Pack(request.frameID, values, isForTable ? server.Host.Compute.ID : ServiceNode, eve.NextTag(), eve.ID);
            // Changes up to three bytes, or none. The first and last four are spared, and the
            // checksum is computed anew over what lies between, or the frame would be turned away
            // before a command sees it.
            for (var changes = random.Next(4); changes > 0; changes--)
            {
                frame[random.Next(4, frame.Length - 4)] = (byte)random.Next(256);
            }

            BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(frame.Length - 4), CRC32.Compute(frame, 4, frame.Length - 8));
            try
            {
                eve.Send(frame);
                // Send leaves the answers unread, so they are fetched and counted after every
                // fiftieth frame.
                failures += i % 50 == 49 ? drain(eve) : 0;
            }
            catch (IOException)
            {
                // What isn't a frame ends the link.
                eve = server.Connect("eve");
            }
        }

        Assert.Equal(0, failures);
        Assert.Equal(0, ann.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
    }

    /// <summary>Two players at a table.</summary>
    /// <returns>Its room.</returns>
    private int battle(params Peer[] players) => battle(server, players);

    private static int battle(TestServer server, params Peer[] players)
    {
        // All must ask for a match before anyone waits for the notice of it: in a single loop the
        // first player would wait for an opponent who hasn't asked yet. One against one needs two
        // players here.
        foreach (var player in players)
        {
            player.Ask(new JoinTeam(player.PlayerID, OstrelTable.OneAgainstOne, 1, "", null, 0, 0, "", 11, 0, 1));
        }

        var room = 0;
        foreach (var player in players)
        {
            // The notice names the room, which is the same for both players, so the last one read
            // can be returned.
            room = FinishMatch.Notice.read(player.Hear(notice => notice.getInt(NetBeanKVMap.KEY1) == FinishMatch.ID)).roomID;
            Message join = new JoinTable(1, "", 0, "", 0, 0, 0, null);
            var values = join.toMap();
            new TableHeader(player.PlayerID, room, 0).write(values);
            player.Ask(JoinTable.ID, values, server.Host.Compute.ID);
        }

        return room;
    }

    /// <summary>Reads all answers; counts those to a command that failed in the server.</summary>
    private static int drain(Peer peer)
    {
        // Ask waits for its own answer, and what came before it is left in Heard. A packet that
        // can't be unpacked counts as no failure. Clearing Heard keeps the next call from counting
        // these again.
        peer.Ask(new GetGateways(0));
        var failures = peer.Heard.Count(packet => NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData()))?.getErrorCode() == ClientRequest.InternalError);
        peer.Heard.Clear();
        return failures;
    }
}
