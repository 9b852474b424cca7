/*
 * Checks auras: values that a carrier lends to the units around it for as long as they stay in
 * range and the carrier lives. Tests place a carrier at 0 and a unit at 50, run enough frames for
 * the aura to take hold, and read the unit's stats. Then they move units with SkillField.stand,
 * change a level or kill the carrier, and read again. Moves and level changes are followed by
 * field.frames before the next check, as the auras are worked out while the battle runs.
 */
namespace Ostrel.Game.Tests;

public sealed class AuraTests : IDisposable
{
    /// <summary>
    /// Ten times the aura range of 100 used here, so a unit or carrier moved there is out of reach.
    /// </summary>
    private const int Outside = 1000;

    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Holds the aura, whether it works on enemies, the stat to read and the expected change.
    /// Percents turn into amounts of the base value: 20 percent of the rate 1000 is 200, 10 percent
    /// of the speed 650 is 65, and 2 percent of 1000 hit points is 20. A haste divides instead, so
    /// 25 gives 1000 / 1.25 = 800, a change of -200. Lists are read at the first level, hence 7
    /// from [7, 9]. For AttackPercent, skillToSide 2 weakens enemies and 3 strengthens them.
    /// </summary>
    public static TheoryData<SkillComputer, bool, Func<Monster, int>, int> auras => new()
    {
        { new Armor { point = 5 }, false, unit => unit.armorPoint, 5 },
        { new AttackAndMoveAura { attackRate = 20, moveSpeed = 10 }, true, unit => unit.attackRate, 200 },
        { new AttackAndMoveAura { attackRate = 20, moveSpeed = 10 }, true, unit => unit.moveSpeed, -65 },
        { new AttackPercent { percent = 30, skillToSide = 1 }, false, unit => unit.attackPercent, 30 },
        { new AttackPercent { percent = 30, skillToSide = 2 }, true, unit => unit.attackPercent, -30 },
        { new AttackPercent { percent = 30, skillToSide = 3 }, true, unit => unit.attackPercent, 30 },
        { new BloodAura { attackRate = 25, moveSpeed = 10 }, false, unit => unit.attackRate, -200 },
        { new Bounce { percent = 15 }, false, unit => unit.bouncePercent, 15 },
        { new MoveSpeed { percent = 20, skillToSide = 1 }, false, unit => unit.moveSpeed, 130 },
        { new MoveSpeed { percent = 20, skillToSide = 2 }, true, unit => unit.moveSpeed, -130 },
        { new MPRate { percent = 3 }, false, unit => unit.mpChangePercent, 3 },
        { new HPRate { point = 4, skillToSide = 1 }, false, unit => unit.hpChangeRate, 4 },
        { new HPRate { point = 4, skillToSide = 2 }, true, unit => unit.hpChangeRate, -4 },
        { new DeathBeckons { percent = 2 }, true, unit => unit.hpChangeRate, -20 },
        { new BrillianceAura { percents = [7, 9] }, false, unit => unit.mpChangePercent, 7 },
        { new CommandAura { percents = [7, 9] }, false, unit => unit.attackPercent, 7 },
        { new DarkAura { percents = [7, 9] }, true, unit => unit.attackPercent, -7 },
        { new DevotionAura { points = [7, 9] }, false, unit => unit.armorPoint, 7 },
        { new EnduranceAura { percents = [25, 50] }, false, unit => unit.attackRate, -200 },
        { new FireCommand { percent = 6, farOrNear = 1, priority = 1, otherSkillName = "none" }, false, unit => unit.attackPercent, 6 },
        { new RejuvenationAura { point = 8, priority = 1, otherSkillName = "none" }, false, unit => unit.hpChangeRate, 8 },
    };

    /// <summary>
    /// Walks one unit into the aura, out of it and in again, then kills the carrier. The value must
    /// come back to exactly its start each time, which would fail if an aura were added twice or
    /// taken off twice.
    /// </summary>
    [Theory]
    [MemberData(nameof(auras))]
    public void A_unit_holds_the_value_while_it_is_near_a_living_carrier(SkillComputer aura, bool toEnemies, Func<Monster, int> stat, int change)
    {
        aura.range = 100;
        // Some rows name this skill as their counterpart, so the battle has to know it.
        field.battle.register(new ScriptedSkill("none"));
        var carrier = field.put(SkillField.West, 0, null, aura);
        var unit = field.put(toEnemies ? SkillField.East : SkillField.West, 50);
        // Stands at the same spot on the other side, which shows that the aura picks its side and
        // not just its range.
        var other = field.put(toEnemies ? SkillField.West : SkillField.East, 50);
        var before = stat(unit);

        field.frames(40);
        Assert.Equal((before + change, before), (stat(unit), stat(other)));
        SkillField.stand(unit, Outside);
        field.frames(40);
        Assert.Equal(before, stat(unit));
        SkillField.stand(unit, 50);
        field.frames(40);
        Assert.Equal(before + change, stat(unit));
        carrier.addResidualHP(-1000, null, 0, null);
        // Read without a frame in between: the death itself must take the value away.
        Assert.Equal(before, stat(unit));
    }

    /// <summary>
    /// Two carriers of the same skillID do not add up: 5 and 8 give 8, not 13. A level picks the
    /// entry at level - 1, and it is read again as the battle runs, so raising the strong carrier
    /// to 3 gives 20. Once that carrier is dead the weaker 5 takes over, and with the other one out
    /// of range nothing is left.
    /// </summary>
    [Fact]
    public void The_highest_level_near_a_unit_counts_and_grows_with_its_carrier()
    {
        Monster carrier(int level)
        {
            var monster = field.put(SkillField.West, 0, null, new CommandAura { percents = [5, 8, 20], range = 100, skillID = 7 });
            monster.level = level;
            return monster;
        }

        var weak = carrier(1);
        var strong = carrier(2);
        var unit = field.put(SkillField.West, 50);

        field.frames(40);
        Assert.Equal(8, unit.attackPercent);
        strong.level = 3;
        field.frames(40);
        Assert.Equal(20, unit.attackPercent);
        strong.addResidualHP(-1000, null, 0, null);
        field.frames(40);
        Assert.Equal(5, unit.attackPercent);
        SkillField.stand(weak, -Outside);
        field.frames(40);
        Assert.Equal(0, unit.attackPercent);
    }

    /// <summary>
    /// The readers return changes from zero, since the last check expects (0, 0). Speed therefore
    /// has its base of 650 taken off.
    /// </summary>
    public static TheoryData<SetAura, bool, Func<Monster, (int, int)>, (int, int)> setAuras => new()
    {
        { new EBloodAura(), false, unit => (unit.hpChangeRate, unit.attackRatePercent), (20, 2) },
        { new EBrutalAura(), true, unit => (unit.attackPercent, unit.armorPoint), (-20, -2) },
        { new EFrostAura(), true, unit => (unit.attackPercent, unit.speedPercent), (-20, -2) },
        { new EGhostAura(), false, unit => (unit.dodgePercent, unit.moveSpeed - 650), (20, 2) },
        { new ESacredAura(), false, unit => (unit.attackPercent, unit.armorPoint), (20, 2) },
    };

    /// <summary>
    /// An equipmentLevel of 2 picks the second entry of both lists, 20 and 2. The sign comes from
    /// the aura: minus for those that work on enemies.
    /// </summary>
    [Theory]
    [MemberData(nameof(setAuras))]
    public void A_set_gives_the_values_of_its_weakest_piece(SetAura aura, bool toEnemies, Func<Monster, (int, int)> stats, (int, int) change)
    {
        aura.range = 100;
        aura.firstPoints = [10, 20, 30];
        aura.secondPoints = [1, 2, 3];
        // The cast holds because the type is set to HERO before the unit is created.
        var hero = (Hero)field.put(SkillField.West, 0, basic => basic.type = MonsterBasic.Type.HERO, aura);
        hero.equipmentLevel = 2;
        var unit = field.put(toEnemies ? SkillField.East : SkillField.West, 50);

        field.frames(40);
        Assert.Equal(change, stats(unit));
        Assert.Equal([20, 2], aura.getCurrentValue(2).Found());
        SkillField.stand(unit, Outside);
        field.frames(40);
        Assert.Equal((0, 0), stats(unit));
    }

    /// <summary>
    /// Each skill names the other as its counterpart. With priorities 1 and 2 the first one's 10
    /// holds, with 2 and 1 the second one's 5, and with equal priorities both count, 10 + 5 = 15.
    /// When the first carrier leaves, the second skill's 5 must hold in every case, even where it
    /// was held back before.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 10)]
    [InlineData(2, 1, 5)]
    [InlineData(1, 1, 15)]
    public void Of_two_counterparts_the_smaller_priority_holds_and_the_other_returns(int priority, int otherPriority, int expected)
    {
        var first = new FireCommand { skillName = "first", otherSkillName = "second", percent = 10, priority = priority, farOrNear = 1, range = 100 };
        var second = new FireCommand { skillName = "second", otherSkillName = "first", percent = 5, priority = otherPriority, farOrNear = 1, range = 100 };
        var firstCarrier = field.put(SkillField.West, 0, null, first);
        field.put(SkillField.West, 0, null, second);
        var unit = field.put(SkillField.West, 50);

        field.frames(80);
        Assert.Equal(expected, unit.attackPercent);
        SkillField.stand(firstCarrier, -Outside);
        field.frames(80);
        Assert.Equal(5, unit.attackPercent);
    }

    /// <summary>
    /// During the build step the enemy's rate stays 0 although it stands in range. One frame of the
    /// fight step is enough to set it to -4 and to enter the carrier as lastMonster.
    /// </summary>
    [Fact]
    public void A_drain_credits_its_carrier_and_rests_between_the_fights()
    {
        var carrier = field.put(SkillField.West, 0, null, new HPRate { point = 4, skillToSide = 2, range = 100 });
        var enemy = field.put(SkillField.East, 50);
        field.battle.table.roundInfo.step_ = TestBattle.BuildStep;
        field.frames(5);
        Assert.Equal(0, enemy.hpChangeRate);

        field.battle.table.roundInfo.step_ = TestBattle.FightStep;
        field.frames(1);

        Assert.Equal((-4, carrier), (enemy.hpChangeRate, enemy.lastMonster));
    }
}
