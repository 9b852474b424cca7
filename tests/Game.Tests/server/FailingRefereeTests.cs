/*
 * Checks what a fight comes to when nobody judges it. One test plays a round whose judge answers
 * null while both players report damage and gold of their own invention; the other makes a
 * RefereeProcess fail at its start and expects null from Judge. Both name the fault they provoke
 * to Faults.Expect before provoking it.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Somebody may find an army that no referee can compute.</summary>
public sealed class FailingRefereeTests
{
    [Fact]
    public void A_fight_without_a_referee_is_undecided_whatever_its_players_say()
    {
        Faults.Expect("the referee has failed");
        using TableOfTwo battle = new(static (_, answer) => answer(null));
        battle.build(0);
        battle.build(1);
        var creeps = battle.data.needLevelInfo(1);
        var creep = battle.data.needMonsterBasic(creeps.monsterName);
        var health = battle.table.KingOf(KingPos.East).HitPoints;

        foreach (var seat in battle.seats)
        {
            battle.table.SyncKings(seat, new SyncKings(1, [], [], new AttackKingPack
            {
                attackekings_ = new(Enumerable.Range(1, 5000).Select(count => new MonsterAttackPack { id_ = Table.idOf(7, 1, 1, (int)Table.IDType.ComputeMonster), attack_ = (short)-creep.maxAttack, attackcount_ = (short)count })),
            }, 0, 0));
        }

        battle.endFight([.. battle.seats.Select(static seat => new SyncPack { playerid_ = seat.PlayerID, gold_ = 30_000, killmonstergold_ = 30_000 })]);

        Assert.Equal((null, 2), (battle.table.Winner, battle.table.Round));
        // The king may have gained health but lost none, although each player reported 5000 blows
        // on him.
        Assert.InRange(battle.table.KingOf(KingPos.East).HitPoints, health, int.MaxValue);
        // Each gets the gold of the whole wave, number times gold per creep, and not the 30,000
        // claimed.
        Assert.All(battle.seats, seat => Assert.Equal(creeps.number * creep.gold, seat.Kills.Gold));
    }

    /// <summary>He works on a thread of his own: whatever it lets through ends the server.</summary>
    [Fact]
    public void A_referee_who_cannot_be_started_costs_one_fight()
    {
        Faults.Expect("A referee is gone");
        var assets = Device.AssetFolder;
        try
        {
            // No system starts a program with so long an argument.
            Device.AssetFolder = new string('x', 10_000_000);
            using RefereeProcess referee = new(CancellationToken.None);

            Assert.Null(referee.Judge(null!));
        }
        finally
        {
            // The folder is static and would outlive this test, so it is put back even when the
            // assertion fails.
            Device.AssetFolder = assets;
        }
    }
}
