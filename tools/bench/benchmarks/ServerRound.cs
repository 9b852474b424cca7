/*
 * Plays rounds of a battle between eight clients and a server started here, and times them beside
 * an equal number of exchanges over a bare TCP echo. Table keeps the battle's state from one run
 * to the next: Begin logs in, matches the players and fills room, seats, fighters and the current
 * round, which the requests of PlayRound then need. PlayRound ends by taking the next round from
 * the server's notice, so consecutive runs play consecutive rounds until a new battle is due.
 */
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Ostrel.Battles;
using Ostrel.Server;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Bench;

/// <summary>
/// One round of a battle of eight at a whole server with its stored data: everybody builds, everybody hears of it, kings are
/// watched, and all report. Clients of few lines say it over real links, one after the other; their own work counts in. Next
/// to it, as many questions and answers of a hundred bytes over bare TCP.
/// </summary>
public sealed class ServerRound : Benchmark
{
    /// <summary>
    /// Comes to 8 * (12 + 40 + 2) = 432. The 2 stands for the one FinishBuild and the one
    /// ReportBattle that each player sends.
    /// </summary>
    private const int Seats = 8, Orders = 12, KingReports = 40, Questions = Seats * (Orders + KingReports + 2);

    /// <summary>Thirty seconds to build, and a fight.</summary>
    private const double SecondsOfRound = 70;

    public override string Title => "A round of a battle of eight at a server";

    public override IEnumerable<Way> Ways()
    {
        // In an iterator this is disposed only when the enumeration ends, so the echo stays open
        // while the round is timed.
        using var echo = new Echo();
        yield return new Way("as many bare questions over TCP", 1, () =>
        {
            for (var i = 0; i < Questions; i++)
            {
                echo.Ask();
            }

            return null;
        });

        var folder = Directory.CreateTempSubdirectory("ostrel");
        // The block closes the host before its folder is deleted, but not before the caller asks
        // for what follows the second way.
        using (var host = ServerHost.Start(folder.FullName))
        {
            var table = new Table(host);
            yield return new Way("the round", 1, () =>
            {
                table.PlayRound();
                return null;
            });
        }

        folder.Delete(recursive: true);
    }

    /// <summary>
    /// Medians come in the order of Ways, so index 1 is the round, in nanoseconds. A median of
    /// 140,000,000 is 140 ms; spread over 70 seconds that gives 2.00 ms a second, and 70e9 / 140e6
    /// gives 500 battles.
    /// </summary>
    public override string Meaning(IReadOnlyList<double> medians) => string.Create(CultureInfo.InvariantCulture,
        $"A battle costs {medians[1] / 1e6 / SecondsOfRound:0.00} ms a second, so one server carries about {SecondsOfRound * 1e9 / medians[1]:0} battles of eight.");

    private sealed class Echo : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free port, which can be read from LocalEndpoint only
        /// after Start.
        /// </summary>
        private readonly TcpListener listener = new(IPAddress.Loopback, 0);
        private readonly TcpClient client = new() { NoDelay = true };
        private readonly byte[] frame = new byte[100];

        public Echo()
        {
            listener.Start();
            // The listener's queue completes the connection, so one thread can connect first and
            // accept afterwards.
            client.Connect((IPEndPoint)listener.LocalEndpoint);
            var server = listener.AcceptTcpClient();
            server.NoDelay = true;
            new Thread(() => Answer(server)) { IsBackground = true }.Start();
        }

        public void Ask()
        {
            client.GetStream().Write(frame);
            // TCP may deliver the answer in pieces, so this waits for all 100 bytes. They
            // overwrite the question, which is equal.
            client.GetStream().ReadExactly(frame);
        }

        public void Dispose()
        {
            client.Dispose();
            listener.Dispose();
        }

        private static void Answer(TcpClient server)
        {
            var question = new byte[100];
            try
            {
                while (true)
                {
                    // Throws an EndOfStreamException, which is an IOException, once the client has
                    // closed its end; that is how the thread stops.
                    server.GetStream().ReadExactly(question);
                    server.GetStream().Write(question);
                }
            }
            catch (IOException)
            {
                server.Dispose();
            }
        }
    }

    private sealed class Table(ServerHost host)
    {
        private readonly Peer[] players = [.. Enumerable.Range(0, Seats).Select(_ => new Peer(host.Gateway.Port))];
        private readonly MapPlan map = MapPlan.read(isSmall: false);
        private int room;
        private readonly Dictionary<long, string> fighters = [];
        private Dictionary<long, byte> seats = [];
        private RoundInfoPack? now;

        public void PlayRound()
        {
            // Round 9 is still played; a run that finds a higher number starts a new battle first,
            // and its time includes that.
            if (now is null or { curround_: > 9 })
            {
                Begin();
            }

            foreach (var player in players)
            {
                for (var i = 0; i < Orders; i++)
                {
                    Ask(player, new BuildFighter(Unit(player, i), now, 0, 0, 0));
                }
            }

            foreach (var player in players)
            {
                Ask(player, new FinishBuild(now, new MonsterSyncReqPack
                {
                    myplayermonsters_ = new LinkedList<PlayerMonsterPack>([Unit(player, 0)]),
                    syncinfo_ = new SyncPack { playerid_ = player.PlayerID },
                }, 0));
            }

            // Changes only the client's own pack, which ReportBattle below sends along.
            now!.step_ = (byte)RoundStep.Battle;
            foreach (var player in players)
            {
                for (var i = 0; i < KingReports; i++)
                {
                    Ask(player, new SyncKings(now.curround_, [], [], new AttackKingPack(), 0, 0));
                }
            }

            foreach (var player in players)
            {
                Ask(player, new ReportBattle(now, 0, 0, [], 1));
            }

            // One player's notice is enough to learn the next round; what the others heard is
            // dropped below.
            now = EndRound.Notice.read(Hear(players[0], EndRound.ID)).round;
            foreach (var player in players)
            {
                player.Heard.Clear();
            }
        }

        private static NetBeanKVMap Hear(Peer player, int kind) => player.Hear(values => values.getInt(NetBeanKVMap.KEY1) == kind);

        /// <summary>
        /// Works only after Begin has filled seats, fighters and now. Numbers count from 0 but ids
        /// from 1, so orders 0 to 11 use 1 to 12, and FinishBuild names the same id as the player's
        /// first order.
        /// </summary>
        private PlayerMonsterPack Unit(Peer player, int number)
        {
            var seat = seats[player.PlayerID];
            var place = AstarDef.v3ToV2(map.seatOf(seat).areas[0].centre);
            return new() { id_ = Ostrel.Table.idOf(seat, now!.curround_, number + 1), name_ = fighters[player.PlayerID], xpoint_ = place.x, zpoint_ = place.z, level_ = 1 };
        }

        private void Begin()
        {
            foreach (var (i, player) in players.Index())
            {
                // No round yet means the first battle, so the players log in; later they leave the
                // old table and keep their login.
                if (now == null)
                {
                    player.LogIn("player" + i);
                }
                else
                {
                    Ask(player, new ExitTable());
                }
            }

            // Whoever left a battle would have to wait.
            Clock.Ahead += TimeSpan.FromHours(1);
            foreach (var player in players)
            {
                // Sent without a table header, as there is no room yet. All eight join before
                // anyone waits for the match, since a wait in this loop would block the players
                // still to come.
                player.Ask(new JoinTeam(player.PlayerID, OstrelTable.FourAgainstFour, 1, "", null, 0, 0, "", 11, 0, 2));
            }

            foreach (var player in players)
            {
                var call = FinishMatch.Notice.read(Hear(player, FinishMatch.ID));
                // Room must be set before the Ask below, which writes it into the header.
                room = call.roomID;
                seats = call.team!.playerinfolist_.ToDictionary(member => member.playerid_, member => member.position_);
                Ask(player, new JoinTable(1, "", 0, "", 0, 0, 0, call.team));
            }

            foreach (var player in players)
            {
                var start = ReadyForBattle.Notice.read(Hear(player, ReadyForBattle.ID));
                // Each player's notice overwrites the round, so the last one stays, while the
                // fighter is kept per player: the first of those offered.
                now = start.round;
                fighters[player.PlayerID] = start.fighters.First!.Value;
            }
        }

        /// <summary>
        /// Puts the player and room into the request's values and directs it to the host's Compute.
        /// </summary>
        private void Ask(Peer player, Message request)
        {
            var values = request.toMap();
            new TableHeader(player.PlayerID, room, 1).write(values);
            player.Ask(request.frameID, values, host.Compute.ID);
        }
    }
}
