/*
 * Checks how a computer's king ranks and picks his target, when he casts a shock wave instead, and
 * when he is raised. The methods of KingRobotControl are static, so each test first sets up what
 * they read: a king in the battle, attackers, and for raising also the shared App and
 * ServerHelper. Answers come back as a return value or as a message waiting for the logic.
 */
namespace Ostrel.Game.Tests;

public sealed class KingRobotTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose()
    {
        // The flag is static and would outlive this test, so it is put back here even when an
        // assertion fails.
        App._pvc = false;
        battle.Dispose();
    }

    /// <summary>
    /// The smaller rank is hit first, and int.MaxValue stands last. A 7_tufu worth 101 lumber has
    /// rank 6 with 49 hit points and only 14 with 50; at 100 lumber even a single hit point left
    /// doesn't move him forward.
    /// </summary>
    [Theory]
    [InlineData("7_yinshi", 50, 1000, 1)]
    [InlineData("7_tufu", 101, 49, 6)]
    [InlineData("7_tufu", 101, 50, 14)]
    [InlineData("7_tufu", 100, 1, int.MaxValue)]
    [InlineData("7_bingshuangfashi", 101, 49, 7)]
    [InlineData("7_bingshuangfashi", 101, 50, int.MaxValue)]
    [InlineData("7_saman", 101, 50, 15)]
    [InlineData("1_kulou", 0, 1, 16)]
    public void A_king_hits_the_dangerous_and_the_nearly_dead_first(string name, int lumber, int hitPoints, int rank) =>
        Assert.Equal(rank, KingRobotControl.getOrder(name, lumber, hitPoints, 10));

    /// <summary>
    /// The number needed depends on the round: one attacker is enough in round 10, while thirty are
    /// too few in round 9. Round 8 asks for ten, rounds 11 and 40 for four.
    /// </summary>
    [Theory]
    [InlineData(10, 1, true)]
    [InlineData(9, 30, false)]
    [InlineData(8, 9, false)]
    [InlineData(8, 10, true)]
    [InlineData(11, 3, false)]
    [InlineData(11, 4, true)]
    [InlineData(40, 1, false)]
    [InlineData(40, 4, true)]
    public void A_king_without_defenders_is_raised_when_many_attack(int round, int attackers, bool raised)
    {
        App._pvc = true;
        battle.data.scriptData.kingUpgradeInfo = new KingInfo { maxUPAttackCount = 5, maxUPHPCount = 5, maxUPHPRecoverCount = 5, upHPNeedLumber = 10 };
        battle.table.roundInfo.curround_ = round;
        var computer = battle.table.getPlayerByPos(5);
        computer.Found().playerType = Player.PlayerType.Robot;
        computer.changeLumber(100, true, false);
        // upgradeKing is handed only the king, his attackers and a name, so the computer's player,
        // his lumber and these shared objects must be in place before the call.
        ServerHelper.Instance.lt = new OstrelTable();
        ServerHelper.Instance.ostrelRobot = new OstrelRobot();
        var creep = battle.kind("creep");
        creep.type = MonsterBasic.Type.COMPUTER_MONSTER;
        var fighting = new StableIKeyHash<KingControllerLogic.AttackerInfo>();
        for (var i = 1; i <= attackers; i++)
        {
            fighting.Add(i, new KingControllerLogic.AttackerInfo { monster = new Monster(i + 10, creep, KingPos.West, 1) });
        }

        var king = battle.putKing(KingPos.East);
        KingRobotControl.upgradeKing(king, fighting, "k_jianta_xp");

        Assert.Equal(raised, battle.manager.rcvMsg(MsgDir.UI2Logic, [MsgID.Pvc]) != null);
    }

    /// <summary>
    /// Rank goes before hit points: 7_yinshi with 900 is hit before 7_tufu with 30, wherever he
    /// stands in the list. Within one rank the weaker is taken, and with equal hit points the
    /// earlier in the list.
    /// </summary>
    [Theory]
    [InlineData("7_yinshi", 900, "7_tufu", 30, 0)]
    [InlineData("7_tufu", 30, "7_yinshi", 900, 1)]
    [InlineData("1_kulou", 40, "1_kulou", 30, 1)]
    [InlineData("1_kulou", 30, "1_kulou", 30, 0)]
    public void A_king_hits_the_first_in_rank_and_of_equals_the_weaker(string first, int hitPoints, string second, int otherHitPoints, int hit)
    {
        var attackers = new List<Monster> { attacker(first, default, hitPoints), attacker(second, default, otherHitPoints) };

        Assert.Same(attackers[hit], KingRobotControl.selectMonsterToAttack(attackers, battle.putKing(KingPos.East)));
    }

    /// <summary>Three attackers stand in one direction, one in the opposite.</summary>
    [Theory]
    [InlineData(0, -9, 0, -1000)]
    [InlineData(7, -8, 707, -707)]
    [InlineData(9, 3, 1000, 0)]
    [InlineData(8, 7, 707, 707)]
    [InlineData(3, 9, 0, 1000)]
    [InlineData(-7, 8, -707, 707)]
    [InlineData(-9, -3, -1000, 0)]
    [InlineData(-8, -7, -707, -707)]
    public void A_shock_wave_goes_where_most_attackers_stand(int x, int z, int waveX, int waveZ)
    {
        var wave = new KingShockWave { skillName = "k_chongjibo_xp", skillID = 1, mana = 50, cdMS = 1000 };
        battle.register(wave);
        var king = battle.putKing(KingPos.East);
        king.setPosition(new V2(50_000, 50_000), false);
        king.skillComputers = [wave];
        (king.mp, king.residualMP) = (100, 100);
        // Of four attackers one stands at (-x, -z) and three at (x, z) from the king. The expected
        // wave is the nearest of eight directions with length 1000: (9, 3) lies about 18 degrees
        // off the x axis, under the half step of 22.5, and gives (1000, 0), while (7, -8) gives
        // (707, -707).
        var attackers = new[] { -1, 1, 1, 1 }.Select(way => attacker("1_kulou", new V2(50_000 + way * x * 1000, 50_000 + way * z * 1000), 30)).ToList();

        // A king that has just begun to fight casts nothing yet.
        Assert.NotNull(KingRobotControl.selectMonsterToAttack(attackers, king));
        // After 64 frames he still picks a target. One frame later he casts, and null says that
        // there is no one to hit this time.
        LogicTime.set(LogicTime.frameCount + 64);
        Assert.NotNull(KingRobotControl.selectMonsterToAttack(attackers, king));
        LogicTime.incFrameCount();
        Assert.Null(KingRobotControl.selectMonsterToAttack(attackers, king));

        Assert.Equal([new V2(waveX, waveZ)], king.rcvMsg(MsgDir.UI2Logic, [MsgID.ShockWave]).Found().args);
    }

    private Monster attacker(string name, V2 place, int hitPoints)
    {
        // Lumber and hit points are set on the kind before the monster is put, so that it starts
        // with them. 200 lumber is above the 100 at which low hit points don't count in the
        // ranking.
        var kind = battle.kind(name);
        (kind.lumber, kind.hp) = (200, hitPoints);
        var monster = battle.put(kind, 1);
        monster.setPosition(place, false);
        return monster;
    }
}
