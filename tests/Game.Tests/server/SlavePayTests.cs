using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Players draw their fighters, so this battle takes place without its server around it: there they have what the rule needs.</summary>
public sealed class SlavePayTests
{
    [Fact]
    public void Only_who_has_a_slaveholder_is_paid_for_slaves()
    {
        var (earned, slave) = play(null);
        Assert.Equal(slave.slaveholderGold + 2 * slave.gold, earned);
    }

    [Fact]
    public void The_referee_knows_which_slaves_live() => Assert.Equal(5, play(static (_, answer) =>
        answer(new FightResult(0, KingPos.Unk, 0, [new(1, 0, 0, 5), new(5, 0, 0, 0)], [], [new(0, 100, 100)]))).Earned);

    [Fact]
    public void Dead_slaves_earn_nothing()
    {
        using TestBattle battle = new();
        Slave rule = new() { slaveholderName = "holder", slaveName = "slave", slaveholderGold = 8, gold = 4 };
        battle.put(battle.kind("holder"), 1);
        battle.put(battle.kind("slave"), 1);
        battle.put(battle.data.needMonsterBasic("slave"), 1).setDead(Monster.DeadCaller.Network);

        Assert.Equal(12, rule.endRoundCompute(null));
        Assert.Equal(12, PlayerManager.player.golds);
    }

    /// <summary>One round, in which the first player has a slaveholder and both have slaves. Tells how much more he earns.</summary>
    private static (int Earned, Slave Rule) play(Action<FightJob, Action<FightResult>>? judge)
    {
        using GameServer server = new();
        var economy = Economy.Load();
        ScriptDataManager data = new();
        Seat[] seats = [.. Lineup.Both(OstrelTable.OneAgainstOne).Select(position => new Seat(new PlayerInfoPack { playerid_ = position, position_ = position }, economy.FreeRaces, [])
        {
            Ledger = new Ledger(data, economy.Battle, OstrelTable.OneAgainstOne, []),
        })];
        BattleTable table = new(1, OstrelTable.OneAgainstOne, seats, data, economy.Battle, static (_, _) => { }, judge: judge);
        ClientRequest[] requests = [.. seats.Select(seat => new ClientRequest(new Client(server, $"C{seat.PlayerID}"), new ClientFrame("", "", "", "", 0, new NetBeanKVMap())))];
        Array.ForEach([0, 1], player => table.Join(seats[player], requests[player]));
        var slave = data.scriptData.slave;

        build(0, slave.slaveholderName, slave.slaveName, slave.slaveName);
        build(1, slave.slaveName, slave.slaveName, slave.slaveName);
        Array.ForEach(seats, seat => table.ReportBattle(seat, new ReportBattle(now(), 0, 0, [], 0)));

        return (seats[0].Resources.gold_ - seats[1].Resources.gold_, slave);

        void build(int player, params string[] army)
        {
            seats[player].Fighters = new LinkedList<string>(army);
            table.FinishBuild(seats[player], new FinishBuild(now(), new MonsterSyncReqPack
            {
                myplayermonsters_ = new LinkedList<PlayerMonsterPack>(army.Select((name, number) => BattleTableTests.Fighter.place(new PlayerMonsterPack { id_ = Table.idOf(seats[player].Position, 1, number + 1), name_ = name, level_ = 1 }))),
                syncinfo_ = new SyncPack(),
            }, 0), requests[player]);
        }

        RoundInfoPack now() => new() { curround_ = table.Round, step_ = (byte)table.Step };
    }
}
