/*
 * Plays one battle after the other against the server until it is cancelled. Live runs Fight,
 * which asks for a match over the lobby link, opens a second link to the table and then alternates
 * Build and Watch, round by round, until the battle ends. Notices from both links pass through
 * Hear into one queue, from which Next takes the kind that the fight waits for. Order needs the
 * table, room and node, so Fight sets them first.
 */
using System.Threading.Channels;
using System.Threading.Tasks;
using Ostrel.Server;
using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Crowd;

/// <summary>
/// A player who fights one battle after the other. He orders what a game orders at the pace of a game, and one of each side steers its king.
/// How the fights end only the referee knows.
/// </summary>
internal sealed class Fighter(Options options, Tally tally, int number, int rule) : Visitor(options, tally, number)
{
    private const int OrdersOfStep = 6, SecondsBetweenKingOrders = 10;

    private readonly Channel<NetBeanKVMap> news = Channel.CreateUnbounded<NetBeanKVMap>();
    private readonly TimeSpan second = TimeSpan.FromSeconds(1.0 / options.Pace);
    private Line? table;
    /// <summary>
    /// Ends the waiting for answers in one battle. A cancelled source stays cancelled, so Live
    /// makes a new one for each fight, and Fight another before it leaves the table.
    /// </summary>
    private CancellationTokenSource battle = new();
    private string node = "";
    /// <summary>
    /// The count of king orders goes on over rounds and fights. Steer raises it first: 1 gives a
    /// target, 2 the skill if the round has reached KingSkillRound, otherwise a target again.
    /// </summary>
    private int room, kingOrders;
    private bool isLeader;

    private KingPos side;
    private string? kingSkill;

    public override async Task Live(CancellationToken end)
    {
        Lobby!.Listener = Hear;
        while (!end.IsCancellationRequested)
        {
            battle = new CancellationTokenSource();
            await Fight(end);
            table?.Dispose();
            // What is left over must go, or the next fight would take an old EndRound or EndBattle
            // for its own.
            while (news.Reader.TryRead(out _))
            {
            }
        }
    }

    public override void Greet()
    {
        base.Greet();
        table?.Greet();
    }

    /// <summary>
    /// Called from the read loop of either link, so it must not wait: it queues what a fight looks
    /// for and counts the rest.
    /// </summary>
    private void Hear(NetBeanKVMap values)
    {
        if (values.getInt(NetBeanKVMap.KEY1) is FinishMatch.ID or ReadyForBattle.ID or FinishBuild.ID or EndRound.ID or EndBattle.ID)
        {
            news.Writer.TryWrite(values);
            if (values.getInt(NetBeanKVMap.KEY1) == EndBattle.ID)
            {
                // Whatever he still asks there is answered with the result.
                battle.Cancel();
            }
        }
        else
        {
            Tally.CountLine();
        }
    }

    /// <summary>
    /// Drops notices of other kinds on the way, so a caller must name each kind that may end its
    /// wait, EndBattle included.
    /// </summary>
    private async Task<NetBeanKVMap> Next(CancellationToken end, params int[] kinds)
    {
        while (true)
        {
            var values = await news.Reader.ReadAsync(end);
            if (kinds.Contains(values.getInt(NetBeanKVMap.KEY1)))
            {
                return values;
            }
        }
    }

    private async Task Fight(CancellationToken end)
    {
        await Ask(new JoinTeam(PlayerID, rule, 1, "", null, 0, 0, "", 11, 0, 1));
        var call = FinishMatch.Notice.read(await Next(end, FinishMatch.ID));
        (room, node) = (call.roomID, call.node.nodeid_);
        var seat = call.team.playerinfolist_.First(player => player.playerid_ == PlayerID).position_;
        side = Seat.SideOf(seat);
        isLeader = call.team.playerinfolist_.Where(player => Seat.SideOf(player.position_) == side).Min(player => player.position_) == seat;
        table = await Line.Open(call.node.port_, ClientID, Tally);
        // Set before he joins: without a listener a ReadyForBattle would only be counted, and Next
        // would wait in vain.
        table.Listener = Hear;
        await Order(new JoinTable(1, "", 0, "", 0, 0, 0, call.team));
        var start = ReadyForBattle.Notice.read(await Next(end, ReadyForBattle.ID));
        kingSkill = (side == KingPos.East ? start.eastSkills : start.westSkills).First?.Value;
        var army = new Army(seat, PlayerID, rule, start.fighters);
        for (var now = start.round; ;)
        {
            await Build(army, now, end);
            var next = await Next(end, FinishBuild.ID, EndBattle.ID);
            if (next.getInt(NetBeanKVMap.KEY1) == FinishBuild.ID)
            {
                await Watch(FinishBuild.Notice.read(next).round, end);
                next = await Next(end, EndRound.ID, EndBattle.ID);
            }

            if (next.getInt(NetBeanKVMap.KEY1) == EndBattle.ID)
            {
                Tally.CountBattle();
                // EndBattle has cancelled the old source; with it the wait for the answer to
                // ExitTable would end at once.
                battle = new CancellationTokenSource();
                await Order(new ExitTable());
                return;
            }

            var round = EndRound.Notice.read(next);
            army.Take(round);
            now = round.round;
        }
    }

    private async Task Build(Army army, RoundInfoPack now, CancellationToken end)
    {
        // The time left, less two seconds, falls into seven parts. With 30 left each is 4: orders
        // come after 4, 8 and so on to 24, and Finish after 28, answers not reckoned. These are
        // seconds of the game, which Pace shortens.
        var seconds = Math.Max(1, now.roundtimeleft_ - 2) / (OrdersOfStep + 1);
        for (var i = 0; i < OrdersOfStep; i++)
        {
            await Task.Delay(seconds * second, end);
            army.Work(seconds);
            if (army.Buy(now) is { } order)
            {
                await Order(order);
            }
        }

        await Task.Delay(seconds * second, end);
        await Order(army.Finish(now));
    }

    /// <summary>Until the server says what comes next.</summary>
    private async Task Watch(RoundInfoPack now, CancellationToken end)
    {
        if (now.step_ == (byte)RoundStep.Battle)
        {
            // He has seen the end, which counts from when the referee has, too. Who won a duel he can't know: the server waits for him a little.
            await Order(new ReportBattle(now, 0, 0, [], 1));
        }

        // TryPeek leaves the notice in the queue, since Fight takes it with Next right after. In a
        // battle step the leader steers at seconds 10, 20 and so on.
        for (var seconds = 1; !news.Reader.TryPeek(out _); seconds++)
        {
            await Task.Delay(second, end);
            if (now.step_ == (byte)RoundStep.Battle)
            {
                await Order(new SyncKings(now.curround_, [], [], new AttackKingPack(), 0, 0));
                if (isLeader && seconds % SecondsBetweenKingOrders == 0)
                {
                    await Order(Steer(now));
                }
            }
        }
    }

    /// <summary>He turns to a creep and uses his skill in turn.</summary>
    private Message Steer(RoundInfoPack now) => ++kingOrders % 2 == 0 && now.curround_ >= Army.Rules.KingSkillRound
        ? new PerformKingSkill((byte)side, kingSkill!, 1, 1, [], now.curround_, kingOrders)
        : new ChooseKingTarget((byte)side, now.curround_, Table.idOf((byte)(side == KingPos.East ? 7 : 1), now.curround_, 1, (int)Table.IDType.ComputeMonster), Army.CreepOf(now.curround_));

    private Task<NetBeanKVMap?> Order(Message request)
    {
        var values = request.toMap();
        new TableHeader(PlayerID, room, 1).write(values);
        return table!.Ask(request.frameID, values, node, battle.Token);
    }
}
