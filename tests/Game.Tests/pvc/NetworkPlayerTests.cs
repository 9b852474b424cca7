/*
 * Plays a NetworkPlayer through login, match and one battle against a local GameServer whose
 * answers are scripted. The constructor registers the answers first, then points NetComManager at
 * the gateway node and creates the player last, so each request finds its handler. The match
 * notice hands over the address of a second node, and the battle notices are told under that
 * node's ID. Battle orders pass through take, which queues them in orders; the tests read that
 * queue to see what reached the server.
 */
using System.Collections.Concurrent;
using System.Net;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A whole client at a server that plays one round by a script.</summary>
public sealed class NetworkPlayerTests : IDisposable
{
    /// <summary>
    /// The login answer gives the player the id Me, and the team, the seats and the final result
    /// must repeat it; Other only fills the second seat.
    /// </summary>
    private const long Me = 77, Other = 78;

    private readonly GameServer server = new();
    /// <summary>
    /// Handlers add while a test may be enumerating; a ConcurrentQueue enumerates a snapshot, and
    /// its first-in order lets First() mean the earliest order sent.
    /// </summary>
    private readonly ConcurrentQueue<Message> orders = new();
    private readonly Node compute;
    private readonly NetworkPlayer player;

    public NetworkPlayerTests()
    {
        ComputerBattle.loadTables();
        compute = server.Open("C00001");
        answerLogin();
        answerMatch();
        answerBattle();
        Assert.True(NetComManager.Instance.useServer($"127.0.0.1:{server.Open("G00001").Port}"));
        player = new NetworkPlayer(new NetworkPlayer.Setup(
            new LoginPack { playername_ = "ann" }, OstrelTable.OneAgainstOne, OstrelDef.DifficultyLevel.Normal));
    }

    /// <summary>
    /// The player ends while the server is still up. NetComManager is a shared instance, so its
    /// fixed address is released before the server behind it goes.
    /// </summary>
    public void Dispose()
    {
        player.end();
        NetComManager.Instance.useAnyServer();
        server.Dispose();
    }

    [Fact]
    public void A_player_without_a_window_goes_from_the_login_to_the_report()
    {
        // The cap turns a stuck player into a failed assertion after at least 20 seconds of
        // sleeping (20000 times 1 ms). Refused ends the loop too, so a refusal is reported at
        // once.
        for (var frame = 0; frame < 20000 && player.stage is not (NetworkPlayer.Stage.Over or NetworkPlayer.Stage.Refused); frame++)
        {
            player.update();
            LogicTime.incFrameCount();
            Thread.Sleep(1);
        }

        // Comparing both values in one tuple puts the refusal text into the failure message.
        Assert.Equal((NetworkPlayer.Stage.Over, ""), (player.stage, player.refusal));
        Assert.Equal(Me, Assert.Single(player.report).playerid_);
        // Concat puts upgrades ahead of builds, so an upgraded monster is taken if there is one
        // and a built one otherwise. The first FinishBuild must then list exactly one monster,
        // with that same id.
        var built = orders.OfType<UpgradeFighter>().Select(order => order.monster).Concat(orders.OfType<BuildFighter>().Select(order => order.monster)).First();
        Assert.Equal(built.Found().id_, Assert.Single(orders.OfType<FinishBuild>().First().monsters.Found().myplayermonsters_).id_);
    }

    /// <summary>Who answers a friend while his battle against the computer stands still would read that the server is gone.</summary>
    [Fact]
    public void What_is_said_during_a_halt_reaches_the_server()
    {
        // The order is handed over before the pause is set. From then on the test itself calls
        // only standStill, once per check, until the order shows up in the queue.
        CommandLayer.Instance.getNetRequestListener().Found().send(new ExitTable());
        App._pvcPaused = true;
        Patience.Until(() =>
        {
            LogicThread.standStill();
            return orders.OfType<ExitTable>().Any();
        });
        App._pvcPaused = false;
    }

    private static RoundInfoPack round(CommandLayer.RoundStep step) => new() { curround_ = 1, step_ = (byte)step, roundtimeleft_ = 30 };

    private void answerLogin()
    {
        var profile = LocalProfile.load();
        server.Commands.Answer((ClientRequest _, Login login) => new Login.Answer(
            new PlayerLPack { playerid_ = Me, name_ = login.login.Found().playername_, freeethniclist_ = new LinkedList<short>(profile.freeRaces) },
            null, [], null, new ComPack { recroundid_ = int.MaxValue }, 11, new PlayerInfoPack(), 0));
        server.Commands.Take<Logout>((request, _) => request.Answer());
        server.Commands.Take<GetGateways>((request, _) => request.Answer());
    }

    private void answerMatch()
    {
        // One team object serves the join answer, the match notice and the sync answer, so they
        // agree on creator, sequence and status.
        var team = new TeamGroupPack { creator_ = Me, opseq_ = 1, status_ = 2 };
        server.Commands.Answer((ClientRequest request, JoinTeam join) =>
        {
            // The loopback bytes 127, 0, 0, 1 read as 0x0100007F on a little-endian machine;
            // HostToNetworkOrder swaps that to 0x7F000001, the form sent in ip_.
            var node = new NodeInfoPack { nodeid_ = compute.ID, ip_ = IPAddress.HostToNetworkOrder(BitConverter.ToInt32(IPAddress.Loopback.GetAddressBytes())), port_ = compute.Port };
            // Told directly, the notice would go out ahead of the join answer, which leaves only
            // when this handler returns; hence the Post.
            server.Post(() => request.Client.Tell("A00000", new FinishMatch.Notice(join.ruleID, 3, node, team, null)));
            return new JoinTeam.Answer(JoinTeam.ID, Me, join.ruleID, join.modeID, team, null);
        });
        server.Commands.Answer((ClientRequest _, SyncTeam sync) => new SyncTeam.Answer(SyncTeam.ID, Me, sync.ruleID, sync.modeID, team, null));
        server.Commands.Take<JoinTable>((request, _) => request.Answer(start()));
    }

    /// <summary>The player wins as soon as his own lane is clear.</summary>
    private void answerBattle()
    {
        take<BuildFighter>();
        take<UpgradeFighter>();
        take<RecruitWoodCutter>();
        take<AddFood>();
        take<UpgradeTech>();
        take<FinishBuild>((request, _) => request.Client.Tell(compute.ID, new FinishBuild.Notice(round(CommandLayer.RoundStep.Battle), new MonsterSyncResPack())));
        // A report with 3 monsters left is only acknowledged; one with 0 also brings the end, with
        // a single result pack for Me, which is what the test expects in player.report.
        take<ReportBattle>((request, report) =>
        {
            if (report.myMonsters == 0)
            {
                request.Client.Tell(compute.ID, new EndBattle.Notice(
                    new LinkedList<ShowDownPack>([new ShowDownPack { playerid_ = Me, win_ = 1 }]), 0, new(), null));
            }
        });
        take<ExitTable>();
        take<SendWoodMonster>();
        take<ControlKing>();
        take<Prophesy>();
        take<SyncKings>();
    }

    /// <summary>
    /// The order is queued before it is answered, so whoever sees the answer's effect also finds
    /// the order. The follow-up runs last, so its notice comes after the acknowledgement.
    /// </summary>
    private void take<T>(Action<ClientRequest, T>? then = null)
        where T : Request<T> => server.Commands.Take<T>((request, order) =>
        {
            orders.Enqueue(order);
            request.Answer();
            then?.Invoke(request, order);
        });

    private static ReadyForBattle.Notice start()
    {
        // Grouping by level and taking the first of each group offers one kind for each level from
        // 1 to 6 that the data holds.
        var kinds = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.Where(kind => kind.level is >= 1 and <= 6).GroupBy(kind => (int)kind.level);
        var seats = new[] { (Me, 1, KingPos.West), (Other, 7, KingPos.East) }.Select(seat => new QVRNPlayerPack
        {
            playerid_ = seat.Item1,
            name_ = "player",
            position_ = (byte)seat.Item2,
            kingpos_ = (byte)seat.Item3,
            gold_ = 200,
            food_ = 1,
            foodlimit_ = 15,
            lumber_ = 0,
            spirit_ = 1,
        });
        return new ReadyForBattle.Notice(
            round(CommandLayer.RoundStep.Building), new LinkedList<string>(kinds.Select(tier => tier.First().name)), [], new LinkedList<string>(["k_jianta_xp"]),
            new LinkedList<string>(["k_jianta_xp"]), new LinkedList<int>([5]),
            new QVRNTablePack { roomid_ = 3, tableid_ = 4, handseq_ = 5, players_ = new LinkedList<QVRNPlayerPack>(seats) });
    }
}
