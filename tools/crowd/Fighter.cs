using System.Threading.Channels;
using System.Threading.Tasks;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Crowd;

/// <summary>
/// A player who fights one battle after the other: he sends what a game sends at the pace of a game, and says of each fight what all others
/// say. From some round on the creeps get through to the kings.
/// </summary>
internal sealed class Fighter(Options options, Tally tally, int number, int rule) : Visitor(options, tally, number)
{
    private const int OrdersOfStep = 6, StrikesOfReport = 40;
    private static readonly TimeSpan lengthOfFight = TimeSpan.FromSeconds(40), reportEvery = TimeSpan.FromSeconds(1);

    private readonly Channel<NetBeanKVMap> news = Channel.CreateUnbounded<NetBeanKVMap>();
    private Line? table;
    private string node = "";
    private int room, lastUnit;
    private byte seat;
    private short strikes;

    public override async Task Live(CancellationToken end)
    {
        Lobby!.Listener = Hear;
        while (!end.IsCancellationRequested)
        {
            await Fight(end);
            table?.Dispose();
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

    private void Hear(NetBeanKVMap values)
    {
        if (values.getInt(NetBeanKVMap.KEY1) is FinishMatch.ID or ReadyForBattle.ID or FinishBuild.ID or EndRound.ID or EndBattle.ID)
        {
            news.Writer.TryWrite(values);
        }
        else
        {
            Tally.CountLine();
        }
    }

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
        (room, node, strikes) = (call.roomID, call.node.nodeid_, 0);
        seat = call.team.playerinfolist_.First(player => player.playerid_ == PlayerID).position_;
        table = await Line.Open(call.node.port_, ClientID, Tally);
        table.Listener = Hear;
        await Order(new JoinTable(1, "", 0, "", 0, 0, 0, call.team));
        var start = ReadyForBattle.Notice.read(await Next(end, ReadyForBattle.ID));
        var lastRound = 8 + (room % 8);
        for (var now = start.round; ;)
        {
            await Build(now, start.fighters.First!.Value, end);
            var fight = await Next(end, FinishBuild.ID, EndBattle.ID);
            if (fight.getInt(NetBeanKVMap.KEY1) != EndBattle.ID)
            {
                await Watch(FinishBuild.Notice.read(fight).round, lastRound, end);
                fight = await Next(end, EndRound.ID, EndBattle.ID);
            }

            if (fight.getInt(NetBeanKVMap.KEY1) == EndBattle.ID)
            {
                Tally.CountBattle();
                await Order(new ExitTable());
                return;
            }

            now = EndRound.Notice.read(fight).round;
        }
    }

    private async Task Build(RoundInfoPack now, string fighter, CancellationToken end)
    {
        var pause = TimeSpan.FromSeconds(Math.Max(1, now.roundtimeleft_ - 2) / (double)(OrdersOfStep + 1));
        for (var i = 0; i < OrdersOfStep; i++)
        {
            await Task.Delay(pause, end);
            await Order(new BuildFighter(Unit(now, fighter), now, 0, 0, 0));
        }

        await Task.Delay(pause, end);
        await Order(new FinishBuild(now, new MonsterSyncReqPack
        {
            myplayermonsters_ = new LinkedList<PlayerMonsterPack>([Unit(now, fighter)]),
            syncinfo_ = new SyncPack { playerid_ = PlayerID },
        }, 0));
    }

    private PlayerMonsterPack Unit(RoundInfoPack now, string name) =>
        new() { id_ = Table.idOf(seat, now.curround_, ++lastUnit), name_ = name, xpoint_ = 1000, zpoint_ = 1000, level_ = 1 };

    private async Task Watch(RoundInfoPack now, int lastRound, CancellationToken end)
    {
        var creeps = now.step_ == (byte)RoundStep.Battle && now.curround_ >= lastRound;
        for (var left = lengthOfFight; left > TimeSpan.Zero && !news.Reader.TryPeek(out _); left -= reportEvery)
        {
            await Task.Delay(reportEvery, end);
            var attacks = new AttackKingPack();
            if (creeps)
            {
                attacks.attackekings_ = new LinkedList<MonsterAttackPack>(Enumerable.Range(0, StrikesOfReport).Select(_ => new MonsterAttackPack
                {
                    id_ = Table.idOf(7, now.curround_, 1, (int)Table.IDType.ComputeMonster), attackcount_ = ++strikes, attack_ = -50,
                }));
            }

            await Order(new SyncKings(now.curround_, [], [], attacks, 0, 0));
        }

        await Order(new ReportBattle(now, 0, 0, [], 1));
    }

    private Task<NetBeanKVMap?> Order(Message request)
    {
        var values = request.toMap();
        new TableHeader(PlayerID, room, 1).write(values);
        return table!.Ask(request.frameID, values, node);
    }
}
