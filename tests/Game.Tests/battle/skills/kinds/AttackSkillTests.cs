/*
 * Checks skills that change a single exchange of blows, or the state of a fighter because of it:
 * extra damage, defence, stances, timed buffs and healing. The usual pattern is a West attacker at
 * 0 and an East target at 50, a few direct calls of fight, and field.frames in between to let
 * buffs and cool-downs run out. Results are read as differences from 1000 hit points, 100 mana, an
 * attack rate of 1000 and a speed of 650. The attack rate is better when lower: a gain of 100
 * percent halves it to 500.
 */
using static Ostrel.Game.Tests.SkillField;

namespace Ostrel.Game.Tests;

/// <summary>Skills that change the attack in which they act.</summary>
public sealed class AttackSkillTests : IDisposable
{
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// These tune a unit's basic data when the field creates it. A row with null leaves the target
    /// an ordinary ground unit.
    /// </summary>
    private static Action<MonsterBasic> air => basic => basic.landOrAir = MonsterBasic.AIR;
    private static Action<MonsterBasic> immune => basic => basic.magicImmunity = 1;
    private static Action<MonsterBasic> boss => basic => basic.type = MonsterBasic.Type.BOSS;

    /// <summary>The skill, the target, and what two attacks of 10 then cost the target and the attacker's mana.</summary>
    public static TheoryData<SkillComputer, Action<MonsterBasic>?, int, int> attackers => new()
    {
        { new HitPercent { point = 50, probability = 100, landOrAir = 0 }, null, 30, 0 },
        { new HitPercent { point = 50, probability = 100, landOrAir = 0 }, air, 20, 0 },
        { new HitPercent { point = 50, probability = 100, landOrAir = 2 }, air, 30, 0 },
        { new CriticalHit { probability = 100, point = 7 }, null, 34, 0 },
        { new Behead { probability = 100 }, null, 1000, 0 },
        { new Fight { point = 7, landOrAir = 1 }, air, 34, 0 },
        { new Fight { point = 7, landOrAir = 1 }, null, 20, 0 },
        { new BurningBlade { point = 7 }, null, 34, 0 },
        { new Regicide { percent = 100 }, null, 20, 0 },
        { new EnergyConcentration { percent = 10 }, null, 40, 0 },
        { new EnergyConcentration { percent = 10 }, immune, 20, 0 },
        { new ManaAttack { mana = 60, point = 7 }, null, 27, 60 },
        { new ManaAttack { mana = 60, point = 7 }, immune, 20, 0 },
        { new Electromagnetic { mana = 60, point = 7, manaPoint = 10 }, null, 27, 50 },
        { new HitAndDodge { percent = 50, probability = 100, dodgeProbability = 1 }, null, 30, 0 },
        { new IceLance { point = 7, moveSpeed = 10, durationMS = 1000 }, null, 34, 0 },
    };

    /// <summary>
    /// Two plain blows cost 20, so 20 means that the skill did not act. HitPercent makes each blow
    /// 15, and a bonus of 7 on both gives 34. ManaAttack gives 27, because 100 mana pays for one
    /// strike of 60 and the second blow is plain. Electromagnetic gets 10 mana back, which leaves
    /// 50, again too little for a second strike. Against an immune target ManaAttack spends
    /// nothing.
    /// </summary>
    [Theory]
    [MemberData(nameof(attackers))]
    public void An_attack_hits_harder(SkillComputer skill, Action<MonsterBasic>? tune, int damage, int mana)
    {
        var attacker = field.put(West, 0, null, skill);
        var target = field.put(East, 50, tune);

        attacker.fight(target);
        attacker.fight(target);

        Assert.Equal((damage, mana), (1000 - target.residualHP, 100 - attacker.residualMP));
    }

    /// <summary>The skill of the target, and what an attack of 10 then costs it.</summary>
    public static TheoryData<SkillComputer, int> defenders => new()
    {
        { new NaturalArmor { probability = 100, point = 4 }, 6 },
        { new NaturalArmor { probability = 100, point = 40 }, 1 },
        { new Dodge { probability = 100 }, 0 },
        { new HitAndDodge { percent = 50, probability = 1, dodgeProbability = 100 }, 0 },
        { new Defense { piercePercent = 50, moveSpeed = 10, attackType = 1 }, 15 },
        { new Defense { piercePercent = 50, moveSpeed = 10, attackType = 2 }, 10 },
        { new Fast { attackRate = 100, percent = 50, durationMS = 1000, fastDurationMS = 1000, cdMS = 1000 }, 5 },
    };

    /// <summary>
    /// Armor is taken off the blow but leaves at least 1: 10 - 4 = 6, while 10 - 40 still costs 1.
    /// Defense adds its 50 percent for attackType 1 and nothing for 2.
    /// </summary>
    [Theory]
    [MemberData(nameof(defenders))]
    public void A_hit_on_the_carrier_hurts_less_or_more(SkillComputer skill, int damage)
    {
        var attacker = field.put(West, 0);
        var target = field.put(East, 50, null, skill);

        attacker.fight(target);

        Assert.Equal(damage, 1000 - target.residualHP);
    }

    /// <summary>
    /// Follows one Fast skill through its phases: guard with half damage, haste with full damage,
    /// rest with neither, then guard again. Each wait must carry the test past the end of one
    /// phase, so the frame counts depend on the durations above.
    /// </summary>
    [Fact]
    public void A_guard_turns_into_haste_and_needs_a_rest()
    {
        var skill = new Fast { attackRate = 100, percent = 50, durationMS = 1000, fastDurationMS = 1000, cdMS = 2000 };
        var attacker = field.put(West, 0);
        var target = field.put(East, 50, null, skill);
        int hit()
        {
            var before = target.residualHP;
            attacker.fight(target);
            return before - target.residualHP;
        }

        // The tuple is evaluated from left to right, so the rate is read after the hit that raised
        // the guard.
        Assert.Equal((5, 1000), (hit(), rate(target)));
        field.frames(40);
        Assert.Equal((10, 500), (hit(), rate(target)));
        field.frames(40);
        // 80 frames after the first hit the haste is over but the rest is not, so this hit costs
        // the full 10 and raises no guard.
        Assert.Equal((10, 1000), (hit(), rate(target)));
        field.frames(70);
        Assert.Equal(5, hit());
    }

    /// <summary>
    /// The threshold is 30 percent of 1000 hit points. The blow that crosses it still costs 10,
    /// from 301 to 291, and only the next one is halved, to 286. Here attackRate slows the carrier,
    /// from 1000 to 2000, until the 1000 ms have passed.
    /// </summary>
    [Fact]
    public void A_carrier_draws_back_at_its_threshold_until_the_time_is_up()
    {
        var skill = new Retract { hp = 30, attackRate = 100, attactPercent = 50, durationMS = 1000 };
        var attacker = field.put(West, 0);
        var target = field.put(East, 50, null, skill);

        // Leaves 301 hit points, one above the threshold, so that the next blow is the one that
        // crosses it.
        target.addResidualHP(-699, attacker, 0, null);
        Assert.Equal(1000, rate(target));
        attacker.fight(target);
        Assert.Equal((291, 2000), (target.residualHP, rate(target)));
        attacker.fight(target);
        Assert.Equal(286, target.residualHP);
        field.frames(40);
        Assert.Equal(1000, rate(target));
    }

    /// <summary>
    /// Each startCompute switches the stance. The first takes 20 percent off the speed, 650 - 130 =
    /// 520, and the second gives it back.
    /// </summary>
    [Fact]
    public void A_stance_changes_with_every_round_start()
    {
        var unit = field.put(West, 0, null, new Defense { piercePercent = 1, moveSpeed = 20, attackType = 1 });

        unit.skillComputers.Found()[0].startCompute(unit);
        Assert.Equal(520, speed(unit));
        unit.skillComputers[0].startCompute(unit);
        Assert.Equal(650, speed(unit));
    }

    /// <summary>
    /// The second attack falls between the end of the race and the end of the cool-down, so it
    /// changes nothing. After 100 frames the 3000 ms are over and an attack starts the race anew.
    /// </summary>
    [Fact]
    public void A_race_starts_again_when_its_cool_down_is_over()
    {
        var attacker = field.put(West, 0, null, new Overclocking { attackRate = 100, moveSpeed = 10, durationMS = 1000, cdMS = 3000 });
        var target = field.put(East, 50);

        attacker.fight(target);
        Assert.Equal((500, 715), (rate(attacker), speed(attacker)));
        field.frames(50);
        attacker.fight(target);
        Assert.Equal((1000, 650), (rate(attacker), speed(attacker)));
        field.frames(50);
        attacker.fight(target);
        Assert.Equal(500, rate(attacker));
    }

    /// <summary>The skill, the attacks it needs, and what the buff does to the attacker.</summary>
    public static TheoryData<SkillComputer, Func<Monster, int>, int> frenzies => new()
    {
        { new BloodCraze { attackRate = 100, hp = 5, durationMS = 1000 }, unit => unit.attackRate, -500 },
        { new BloodCraze { attackRate = 100, hp = 5, durationMS = 1000 }, unit => unit.hpChangeRate, -5 },
        { new Delirious { probability = 100, attackPercent = 30, armor = 4, durationMS = 1000 }, unit => unit.attackPercent, 30 },
        { new Delirious { probability = 100, attackPercent = 30, armor = 4, durationMS = 1000 }, unit => unit.armorPoint, 4 },
        { new Massacre { probability = 100, percent = 100, durationMS = 1000 }, unit => unit.attackRate, -500 },
        { new Rage { probability = 100, percent = 100, durationMS = 1000 }, unit => unit.attackRate, -500 },
    };

    /// <summary>
    /// The second attack meets a buff that is already running, and the change must still count
    /// once: 30 for Delirious, not 60. After 40 frames the 1000 ms are over and the value must be
    /// back exactly where it was.
    /// </summary>
    [Theory]
    [MemberData(nameof(frenzies))]
    public void An_attack_leaves_the_attacker_in_a_frenzy_for_a_while(SkillComputer skill, Func<Monster, int> stat, int change)
    {
        var attacker = field.put(West, 0, null, skill);
        var target = field.put(East, 50);
        var before = stat(attacker);

        attacker.fight(target);
        attacker.fight(target);
        Assert.Equal(before + change, stat(attacker));
        field.frames(40);
        Assert.Equal(before, stat(attacker));
    }

    /// <summary>
    /// The blow needs 10 frames to land, so the rate is still 1000 right after fight, and the haste
    /// comes with the death of the target. As the probability is just 1, the expected haste has to
    /// come from the kill.
    /// </summary>
    [Fact]
    public void A_kill_enrages_also_when_the_blow_lands_later()
    {
        var attacker = field.put(West, 0, kind => kind.delayFrame = 10, new Massacre { probability = 1, percent = 100, durationMS = 1000 });
        var target = field.put(East, 50);
        // Leaves 5 hit points, fewer than the blow of 10 takes.
        target.addResidualHP(-995, null, 0, null);

        attacker.fight(target);
        Assert.Equal(1000, rate(attacker));
        field.frames(11);

        Assert.Equal((true, 500), (target.isDead, rate(attacker)));
    }

    /// <summary>
    /// The first two attacks give nothing back, and the third adds 20 at once, without a frame in
    /// between.
    /// </summary>
    [Fact]
    public void Every_third_bite_heals()
    {
        var attacker = field.put(West, 0, null, new Bite { count = 3, hp = 20 });
        var target = field.put(East, 50);
        // Makes room for the heal, which would not show on a unit with full hit points.
        attacker.addResidualHP(-100, null, 0, null);

        attacker.fight(target);
        attacker.fight(target);
        Assert.Equal(900, attacker.residualHP);
        attacker.fight(target);
        Assert.Equal(920, attacker.residualHP);
    }
}
