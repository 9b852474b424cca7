/*
 * Checks the round's pay for slaves, both by the game's own rule on a TestBattle and by the
 * server's ledgers on a TableOfTwo, where play returns how much more the first seat earns than the
 * second.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

public sealed class SlavePayTests
{
    [Fact]
    public void Only_who_has_a_slaveholder_is_paid_for_slaves()
    {
        var (earned, slave) = play(null);
        // The first seat has a holder and two slaves, the second three slaves and no holder. Had
        // those been paid, the difference would be smaller by 3 * slave.gold.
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

        // 8 for the holder and 4 for the one living slave; with the dead one it would be 16.
        Assert.Equal(12, rule.endRoundCompute(null));
        Assert.Equal(12, PlayerManager.player.golds);
    }

    /// <summary>One round, in which the first player has a slaveholder and both have slaves. Tells how much more he earns.</summary>
    private static (int Earned, Slave Rule) play(Action<FightJob, Action<FightResult?>>? judge)
    {
        using TableOfTwo battle = new(judge);
        var slave = battle.data.scriptData.slave;
        battle.build(0, slave.slaveholderName, slave.slaveName, slave.slaveName);
        battle.build(1, slave.slaveName, slave.slaveName, slave.slaveName);
        battle.endFight();
        // Whatever both seats get alike cancels out here.
        return (battle.seats[0].Ledger.Gold - battle.seats[1].Ledger.Gold, slave);
    }
}
