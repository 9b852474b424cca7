/*
 * Checks effects that change a stat of a unit for a limited time, such as slows, poison, armour
 * and curses. Two tables, hits and casts, pair a skill with the number of attacks it needs, the
 * stat to watch and the expected change, and one theory for each table plays the rows. The single
 * tests cover stacking, an effect that stays, casts by hand, the pause between curses and the
 * release of a wind. Time passes only through field.frames, so the frame counts are chosen around
 * the durations of the skills.
 */
using static Ostrel.Game.Tests.SkillField;

namespace Ostrel.Game.Tests;

/// <summary>Effects that a hit or a cast leaves on its victims for a while.</summary>
public sealed class LastingEffectTests : IDisposable
{
    /// <summary>
    /// Created anew for each test case, since xUnit builds a new instance of the class for every
    /// case.
    /// </summary>
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>The skill, the attacks that it needs, a stat of the target and its change.</summary>
    public static TheoryData<SkillComputer, int, Func<Monster, int>, int> hits => new()
    {
        { new Corrode { point = 5, durationMS = 1000 }, 1, unit => unit.armorPoint, -5 },
        { new Flame { point = 5, durationMS = 1000 }, 1, unit => unit.armorPoint, -5 },
        { new IceLance { point = 1, moveSpeed = 20, durationMS = 1000 }, 1, unit => unit.moveSpeed, -130 },
        { new Bleed { hpPercent = 100, hpChangeRate = 5, attackRate = 20, durationMS = 1000 }, 1, unit => unit.hpChangeRate, -5 },
        { new Bleed { hpPercent = 100, hpChangeRate = 5, attackRate = 20, durationMS = 1000 }, 1, unit => unit.attackRate, 200 },
        { new Bleed { hpPercent = 99, hpChangeRate = 5, attackRate = 20, durationMS = 1000 }, 1, unit => unit.attackRate, 0 },
        { new ParalyticToxin { attackRate = 20, moveSpeed = 20, durationMS = 1000 }, 1, unit => unit.attackRate, 200 },
        { new ParalyticToxin { attackRate = 20, moveSpeed = 20, durationMS = 1000 }, 1, unit => unit.moveSpeed, -130 },
        { new PoisonJavelin { point = 5, durationMS = 1000 }, 1, unit => unit.hpChangeRate, -5 },
        { new AttackAndMove { attackRate = 20, moveSpeed = 20, hpChangeRate = 5, durationMS = 1000, bossDurationMS = 1 }, 1, unit => unit.moveSpeed, -130 },
        { new AttackAndMove { attackRate = 20, moveSpeed = 20, hpChangeRate = 5, durationMS = 1000, bossDurationMS = 1 }, 1, unit => unit.hpChangeRate, -5 },
        {
            new QuakeGround { mana = 10, point = 1, durationMS = 1000, bossDurationMS = 1, cdMS = 1, attackRate = 20, speedPercent = 20 },
            2, unit => unit.attackRate, 200
        },
        {
            new QuakeGround { mana = 10, point = 1, durationMS = 1000, bossDurationMS = 1, cdMS = 1, attackRate = 20, speedPercent = 20 },
            2, unit => unit.moveSpeed, -130
        },
        { new ColdBreath { mana = 10, point = 1, durationMS = 1000, hpChangeRate = 5, radian = 30 }, 3, unit => unit.hpChangeRate, -5 },
    };

    /// <summary>
    /// The changes in the rows are percentages of the unit's base values: 20 percent of an attack
    /// rate of 1000 is 200, and 20 percent of a move speed of 650 is 130. A higher attackRate means
    /// slower attacks. Bleed appears with hpPercent 100 and 99 on a target that starts at full
    /// health, and only the former is expected to change the rate.
    /// </summary>
    [Theory]
    [MemberData(nameof(hits))]
    public void A_hit_lays_an_effect_once_and_the_last_hit_decides_its_end(SkillComputer skill, int attacks, Func<Monster, int> stat, int change)
    {
        skill.range = 100;
        var attacker = field.put(West, 0, null, skill);
        var target = field.put(East, 50);
        var before = stat(target);

        for (var i = 0; i < attacks; i++)
        {
            // Checked before every attack, so a skill that needs two or three attacks must not
            // work earlier.
            Assert.Equal(before, stat(target));
            attacker.fight(target);
            field.frames(1);
        }

        Assert.Equal(before + change, stat(target));
        field.frames(25);
        // This hit comes 26 frames after the one that laid the effect. At the next check 51 frames
        // have passed since that first hit, yet the change is still there, and it has not doubled.
        // 45 frames after this last hit it is gone, so the end is counted from here.
        attacker.fight(target);
        field.frames(25);
        Assert.Equal(before + change, stat(target));
        field.frames(20);
        Assert.Equal(before, stat(target));
    }

    /// <summary>The skill, the attacks that its carrier needs, a stat of the enemy or friend next to it and its change.</summary>
    public static TheoryData<SkillComputer, int, bool, Func<Monster, int>, int> casts => new()
    {
        { new Cobweb { mana = 60, attackRate = 20, moveSpeed = 20, durationMS = 1000 }, 0, true, unit => unit.attackRate, 200 },
        {
            new Disaster { mana = 60, attackRate = 20, moveSpeed = 20, durationMS = 1000, hpChangeRate = 5, deadDamage = 1, damageRange = 1 },
            0, true, unit => unit.hpChangeRate, -5
        },
        { new ManaAttackAndMove { mana = 60, attackRate = 20, moveSpeed = 20, durationMS = 1000, hpChangeRate = 5 }, 0, true, unit => unit.moveSpeed, -130 },
        {
            new FrostNova { mana = 60, point = 1, rangePoint = 1, durationMS = 1000, speedPercent = 20, frostNovaRange = 10 },
            0, true, unit => unit.moveSpeed, -130
        },
        { new GroupWind { mana = 60, point = 5, durationMS = 1000 }, 3, true, unit => unit.hpChangeRate, -5 },
        {
            new SeniorWaterArmor { armor = 9, durationMS = 1000, percent = 1, slowMS = 1, cdMS = 5000, farOrNear = 1 },
            0, false, unit => unit.armorPoint, 9
        },
    };

    [Theory]
    [MemberData(nameof(casts))]
    public void A_cast_lays_an_effect_that_ends_by_itself(SkillComputer skill, int attacks, bool toEnemies, Func<Monster, int> stat, int change)
    {
        skill.range = 100;
        var carrier = field.put(West, 0, null, skill);
        // Leaves the carrier with 500 of 1000 hit points, so that in the SeniorWaterArmor row the
        // unhurt friend is the strongest and gets the armour.
        carrier.addResidualHP(-500, null, 0, null);
        var unit = field.put(toEnemies ? East : West, 50);
        var before = stat(unit);
        field.frames(1);
        // Rows with 0 attacks skip this loop, as their skill is cast while frames pass. GroupWind
        // needs three attacks and must show nothing before the third.
        for (var i = 0; i < attacks; i++)
        {
            Assert.Equal(before, stat(unit));
            carrier.fight(unit);
        }

        field.frames(1);
        Assert.Equal(before + change, stat(unit));
        // The skills aimed at enemies cost 60 of 100 mana. The one row for a friend,
        // SeniorWaterArmor, sets no mana cost and leaves all 100.
        Assert.Equal(toEnemies ? 40 : 100, carrier.residualMP);
        field.frames(40);
        Assert.Equal(before, stat(unit));
    }

    [Fact]
    public void Poison_of_two_attackers_adds_up_and_each_ends_one_by_one()
    {
        // Both attackers use the same skill with the same skillID, so the two poisons can be told
        // apart only by who laid them.
        var poison = new PoisonJavelin { point = 5, durationMS = 1000, skillID = 9 };
        var first = field.put(West, 0, null, poison);
        var second = field.put(West, 0, null, poison);
        var target = field.put(East, 50, basic => basic.speed = 0);

        first.fight(target);
        field.frames(16);
        second.fight(target);
        field.frames(1);
        Assert.Equal((-10, second), (target.hpChangeRate, target.lastMonster));
        // The first poison is now 42 frames old and over, the second 26 frames old and still
        // working, which leaves -5. After 20 more frames the second is over too.
        field.frames(25);
        Assert.Equal(-5, target.hpChangeRate);
        field.frames(20);
        Assert.Equal(0, target.hpChangeRate);
    }

    [Fact]
    public void An_effect_without_end_stays()
    {
        // Unlike the AttackAndMove rows in hits, this skill leaves attackRate, hpChangeRate and
        // bossDurationMS unset. The slow to 520, which is 650 less 20 percent, outlasts 100 frames
        // although durationMS is 1000.
        var attacker = field.put(West, 0, null, new AttackAndMove { moveSpeed = 20, durationMS = 1000 });
        var target = field.put(East, 50);

        attacker.fight(target);
        field.frames(100);

        Assert.Equal(520, speed(target));
    }

    [Fact]
    public void A_roar_strengthens_the_carrier_alone_and_takes_no_turn()
    {
        var carrier = field.put(West, 0, null, new Roar { mana = 60, attackPercent = 30, armorPoint = 4, durationMS = 1000 });
        var skill = carrier.skillComputers.Found()[0];

        // False although the roar was cast, as the mana falls from 100 to 40: the result says
        // whether the turn is used up, not whether something happened.
        Assert.False(skill.loopCompute(carrier));
        Assert.Equal((30, 4, 40), (carrier.attackPercent, carrier.armorPoint, carrier.residualMP));
        field.frames(40);
        Assert.Equal((0, 0), (carrier.attackPercent, carrier.armorPoint));
    }

    [Fact]
    public void A_blood_lust_is_cast_by_hand_on_the_next_friend_without_it()
    {
        var carrier = field.put(West, 0, null,
            new BloodLust { mana = 30, moveSpeed = 10, attackRate = 100, durationMS = 1000, bossDurationMS = 1, range = 100 });
        var friend = field.put(West, 50);
        var skill = carrier.skillComputers.Found()[0];

        // The friend comes before the carrier. An attackRate of 100 percent halves the time
        // between attacks from 1000 to 500.
        Assert.True(skill.auraCompute(carrier));
        Assert.Equal((500, 1000), (rate(friend), rate(carrier)));
        Assert.True(skill.auraCompute(carrier));
        // Both units have the effect by now, so this call returns true but costs nothing: two
        // casts of 30 leave 40 mana.
        Assert.True(skill.auraCompute(carrier));
        Assert.Equal((500, 500, 40), (rate(friend), rate(carrier), carrier.residualMP));
        field.frames(40);
        Assert.Equal((1000, 650), (rate(friend), speed(friend)));
    }

    [Fact]
    public void Curses_keep_twice_their_duration_apart_and_strike_the_victims_friends_at_its_death()
    {
        var skill = new Disaster
        {
            mana = 10,
            attackRate = 1,
            moveSpeed = 1,
            durationMS = 3000,
            hpChangeRate = 1,
            deadDamage = 30,
            damageRange = 100,
            range = 100,
        };
        var carrier = field.put(West, 0, null, skill);
        var victim = field.put(East, 10);
        var friend = field.put(East, 50);
        var copy = carrier.skillComputers.Found()[0];

        Assert.True(copy.loopCompute(carrier));
        // The blow has no attacker, yet lastMonster is the carrier of the curse. The death takes
        // deadDamage 30 from the friend, who stands 40 away and so within damageRange 100.
        victim.addResidualHP(-1000, null, 0, null);
        Assert.Equal((970, carrier), (friend.residualHP, victim.lastMonster));
        // Twice the duration is 6000 ms. After 193 frames only the first cast has been paid for,
        // and two frames later the second brings the mana to 80.
        field.frames(193);
        Assert.Equal(90, carrier.residualMP);
        field.frames(1);
        field.frames(1);
        Assert.Equal(80, carrier.residualMP);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wind_lets_go_when_its_carrier_dies_or_leaves(bool dies)
    {
        var carrier = field.put(West, 0, null, new GroupWind { mana = 10, point = 5, durationMS = 9000, range = 100 });
        var enemy = field.put(East, 50);
        // Stands in for the three attacks that the wind needs. With a duration of 9000 ms the wind
        // cannot run out during the test, so only death or removeAura can end it, and both must do
        // so without another frame.
        carrier.attackCount = 3;
        field.frames(1);
        Assert.Equal(-5, enemy.hpChangeRate);

        if (dies)
        {
            carrier.addResidualHP(-1000, null, 0, null);
        }
        else
        {
            carrier.skillComputers.Found()[0].removeAura(carrier);
        }

        Assert.Equal(0, enemy.hpChangeRate);
    }
}
