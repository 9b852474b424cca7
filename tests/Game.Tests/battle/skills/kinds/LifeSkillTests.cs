/*
 * Tests skills that act at the start of a fight, on loss of hit points, at death, at a sale or
 * when a round is reset. A test puts a unit with the skill on the field, reads the carried skill
 * back from skillComputers where it must call it directly, and otherwise provokes it with
 * addResidualHP or fight. Units begin with 1000 hit points and a plain hit takes 10, which most
 * expected numbers build on. Kinds that a skill summons must be registered as SUMMON_MONSTER
 * before the summoning happens.
 */
using static Ostrel.Game.Tests.SkillField;

namespace Ostrel.Game.Tests;

/// <summary>Skills of the round start, of lost hit points, of death and of sale.</summary>
public sealed class LifeSkillTests : IDisposable
{
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// The last value is the stat itself after the start, not its change. 50 percent on top of 1000
    /// hit points gives 1500, an attackRate of 100 percent turns 1000 into 500, and 20 percent up
    /// or down from a speed of 650 gives 780 or 520. ChemicalStorm slows with a negative moveSpeed,
    /// while skills such as Cobweb slow with a positive one.
    /// </summary>
    public static TheoryData<SkillComputer, Func<Monster, int>, int> starts => new()
    {
        { new Analeptic { lumber = 1, attackPercent = 30, hpPercent = 50 }, unit => unit.residualHP, 1500 },
        { new Analeptic { lumber = 1, attackPercent = 30, hpPercent = 50 }, unit => unit.attackPercent, 30 },
        { new ChangeOver { hp = 200, minAttack = 1, maxAttack = 1 }, unit => unit.residualHP, 1200 },
        { new ChemicalStorm { attackRate = 100, moveSpeed = -20 }, unit => unit.attackRate, 500 },
        { new ChemicalStorm { attackRate = 100, moveSpeed = -20 }, unit => unit.moveSpeed, 520 },
        { new Fanaticism { hpChangeRate = -3, speedPercent = 20 }, unit => unit.hpChangeRate, -3 },
        { new Fanaticism { hpChangeRate = -3, speedPercent = 20 }, unit => unit.moveSpeed, 780 },
        { new ForbiddenFruit { percent = 15, count = 1, point = 1 }, unit => unit.bouncePercent, 15 },
        { new QuickRecovery { point = 6 }, unit => unit.hpChangeRate, 6 },
        { new SingleSuckBlood { percent = 25 }, unit => unit.suckBloodPercent, 25 },
    };

    [Fact]
    public void What_was_thrown_at_the_fallen_misses_him_when_he_has_risen()
    {
        var thrown = new ScriptedSkill("stun");
        var thrower = field.put(SkillField.East, 0);
        var fallen = field.put(West, 0, null, new Immortal { revivalMS = 1000 });
        var standing = field.put(West, 0);
        field.battle.manager.pendingManager.addSkillPending(thrown, thrower, fallen, 5);
        // The control case: this target does not fall, so its one call shows that a throw arrives
        // within the ten frames. Without it, an empty list could also mean that the wait was too
        // short.
        field.battle.manager.pendingManager.addSkillPending(thrown, thrower, standing, 5);

        fallen.addResidualHP(-1000, thrower, 0, null);
        Assert.False(fallen.isDead);
        field.frames(10);

        Assert.Equal(["stun.late"], thrown.calls);
    }

    [Theory]
    [MemberData(nameof(starts))]
    public void A_fight_starts_with_more_strength_and_a_reset_ends_it(SkillComputer skill, Func<Monster, int> stat, int expected)
    {
        var unit = field.put(West, 0, null, skill);
        var before = stat(unit);

        unit.skillComputers.Found()[0].startCompute(unit);
        Assert.Equal(expected, stat(unit));
        // Must undo everything that startCompute added, hit points included, or a unit would grow
        // from round to round.
        unit.resetField();
        Assert.Equal(before, stat(unit));
    }

    [Theory]
    [InlineData(1, 5)]
    [InlineData(2, 10)]
    public void An_asylum_shelters_friends_from_one_kind_of_attackers(int farOrNear, int damage)
    {
        // The enemy counts as kind 1: with farOrNear 1 its hit of 10 on the friend is halved to 5,
        // with 2 it lands in full. The carrier does not shelter himself and loses 10 in both
        // cases.
        var carrier = field.put(West, 0, null, new Asylum { percent = 50, farOrNear = (byte)farOrNear, range = 100 });
        var friend = field.put(West, 50);
        var enemy = field.put(East, 50);
        carrier.skillComputers.Found()[0].startCompute(carrier);

        enemy.fight(friend);
        enemy.fight(carrier);

        Assert.Equal((damage, 10), (1000 - friend.residualHP, 1000 - carrier.residualHP));
    }

    [Fact]
    public void A_forbidden_fruit_hurts_the_first_enemies_around_the_dead()
    {
        var carrier = field.put(West, 0, null, new ForbiddenFruit { percent = 1, count = 2, point = 30, range = 100 });
        Monster[] enemies = [field.put(East, 10), field.put(East, 20), field.put(East, 30)];

        carrier.addResidualHP(-1000, null, 0, null);

        // Three enemies are in range but count is 2. The test leaves open which two are hit.
        Assert.Equal(2, enemies.Count(enemy => enemy.residualHP == 970));
    }

    [Fact]
    public void A_hero_of_war_rises_once_from_a_deadly_hit()
    {
        var unit = field.put(West, 0, null, new Ares { armor = 4, hp = 300, attack = 7, hpLimit = 30 });

        // Leaves 301 hit points, just above the hpLimit of 30 percent, so nothing may happen yet.
        unit.addResidualHP(-699, null, 0, null);
        Assert.Equal(0, unit.armorPoint);
        // 301 - 351 is -50, and the 300 hit points of the skill raise that to 250. The rescue
        // works once: the next loss of 250 reaches 0 and kills.
        unit.addResidualHP(-351, null, 0, null);
        Assert.Equal((250, 4, 7, false), (unit.residualHP, unit.armorPoint, unit.addAttackPoint, unit.isDead));
        unit.addResidualHP(-250, null, 0, null);
        Assert.True(unit.isDead);
    }

    [Fact]
    public void A_berserker_gets_faster_with_every_wound()
    {
        var unit = field.put(West, 0, null, new Berserker { hpPercents = [70, 40, 10], atackSpeeds = [10, 20, 40] });
        int after(int change)
        {
            unit.addResidualHP(change, null, 0, null);
            return unit.attackRatePercent;
        }

        // Thresholds are looked at on a loss only. 701 is above 70 percent and gives 0, 350 is
        // below 40 percent and gives 20, and healing to 800 keeps the 20. The wound down to 600
        // then lowers it to 10, and exactly 100 gives 40. The last wound, from 900 to 800, reaches
        // no threshold and so leaves the 40 as it is.
        Assert.Equal(0, after(-299));
        Assert.Equal(20, after(-351));
        Assert.Equal(20, after(450));
        Assert.Equal(10, after(-200));
        Assert.Equal(40, after(-500));
        Assert.Equal(40, after(800));
        Assert.Equal(40, after(-100));
    }

    [Fact]
    public void An_immortal_dies_at_the_second_time()
    {
        var unit = field.put(West, 0, null, new Immortal { revivalMS = 1000 });

        // The unit is back with full hit points as soon as the call returns, with no frame in
        // between.
        unit.addResidualHP(-1000, null, 0, null);
        Assert.Equal((1000, false), (unit.residualHP, unit.isDead));
        unit.addResidualHP(-1000, null, 0, null);
        Assert.True(unit.isDead);
    }

    [Theory]
    [InlineData("spirit", 3)]
    [InlineData("nobody", 0)]
    public void Spirits_rise_from_the_dead(string monsterName, int count)
    {
        if (monsterName == "nobody")
        {
            // Must be announced before the death, as the unknown kind is reported while the skill
            // tries to summon.
            Faults.Expect("monsterName=nobody");
        }

        field.battle.kind("spirit").type = MonsterBasic.Type.SUMMON_MONSTER;
        var unit = field.put(West, 0, null, new DeadSummon { monsterName = monsterName, count = 3, effects = 1 });

        unit.addResidualHP(-1000, null, 0, null);

        Assert.Equal(count, unit.summonMonsters.Found().Count);
        // Holds trivially for the row without spirits, since Assert.All accepts an empty
        // collection.
        Assert.All(unit.summonMonsters, summoned => Assert.Same(unit, summoned.parent));
    }

    [Fact]
    public void Victims_rise_where_they_fell_and_the_sixth_replaces_the_first()
    {
        field.battle.kind("shadow").type = MonsterBasic.Type.SUMMON_MONSTER;
        var attacker = field.put(West, 0, null, new MadeDark { monsterName = "shadow", maxCount = 5 });
        Monster? first = null;
        for (var i = 0; i < 6; i++)
        {
            // Every victim gets a place of its own, so comparing positions shows that the newest
            // shadow stands where this very victim fell.
            var victim = field.put(East, 10 * i);
            victim.addResidualHP(-1000, attacker, 0, null);
            Assert.Equal(victim.logicPosV2, attacker.summonMonsters.Found()[^1].logicPosV2);
            // Kept from the first round, because the oldest shadow has left the list by the time
            // the sixth comes.
            first ??= attacker.summonMonsters[0];
        }

        Assert.Equal((5, true), (attacker.summonMonsters.Found().Count, first.Found().isDead));
    }

    [Fact]
    public void One_image_at_a_time_has_the_hit_points_of_its_original()
    {
        field.battle.kind("image").type = MonsterBasic.Type.SUMMON_MONSTER;
        var attacker = field.put(West, 0, null, new Mirror { mana = 30, attackPercent = 1, damagePercent = 1, monsterName = "image" });
        var target = field.put(East, 50);
        attacker.addResidualHP(-400, null, 0, null);

        attacker.fight(target);
        // The image still lives, so this attack makes no second one and costs nothing: 100 - 30 =
        // 70 mana. The image has the 600 hit points that the attacker has now, not his full 1000.
        attacker.fight(target);
        var image = Assert.Single(attacker.summonMonsters.Found());
        Assert.Equal((600, 70), (image.residualHP, attacker.residualMP));
        image.addResidualHP(-50, target, 0, null);
        Assert.Equal(550, image.residualHP);
        image.setDead(Monster.DeadCaller.Skill);
        attacker.fight(target);
        Assert.Equal((1, 40), (attacker.summonMonsters.Count, attacker.residualMP));
    }

    [Fact]
    public void Seafood_sets_its_own_price_once_it_was_used()
    {
        var unit = field.put(West, 0, basic => basic.destroyGold = 101, new Seafood { percent = 75 });
        Assert.Equal(101, unit.saleCompute());
        unit.resetField();
        // 75 percent of 101 is 75.75, and the price drops the fraction. Until the reset the full
        // destroyGold of 101 is paid.
        Assert.Equal(75, unit.saleCompute());
    }

    [Fact]
    public void Armour_of_ice_stays_over_the_rounds()
    {
        var unit = field.put(West, 0, null, new IceArmor { percent = 1, farOrNear = 1, point = 5 });
        unit.resetField();
        Assert.Equal(5, unit.armorPoint);
    }

    [Theory]
    [InlineData(100, 10, 100)]
    [InlineData(101, 5, 99)]
    public void A_mana_shield_takes_its_share_of_a_hit_while_there_is_mana_enough(int mana, int damage, int left)
    {
        // With 101 mana the shield takes half of the hit of 10 and pays 2 mana for it. With 100 it
        // takes nothing, so the boundary lies between the two rows.
        var unit = field.put(West, 0, basic => basic.mp = mana, new ManaAbsorb { percent = 50, point = 2 });
        var enemy = field.put(East, 50);
        field.frames(1);

        enemy.fight(unit);

        Assert.Equal((damage, left), (1000 - unit.residualHP, unit.residualMP));
        unit.residualMP = 0;
        field.frames(1);
        Assert.Null(unit.skillInfos);
    }

    [Fact]
    public void Water_armour_goes_to_the_strongest_without_it_and_slows_attackers()
    {
        var skill = new SeniorWaterArmor { armor = 1, durationMS = 9000, percent = 20, slowMS = 1000, cdMS = 1000, farOrNear = 1, range = 100 };
        var carrier = field.put(West, 0, null, skill);
        var weak = field.put(West, 50);
        weak.addResidualHP(-500, null, 0, null);
        var enemy = field.put(East, 50);
        field.frames(1);
        // The carrier has 1000 hit points against 500 and comes first. The weak friend gets the
        // next armour after the cooldown of 1000 ms, while the first still lasts for its 9000 ms.
        Assert.Equal((1, 0), (carrier.armorPoint, weak.armorPoint));
        field.frames(40);
        Assert.Equal((1, 1), (carrier.armorPoint, weak.armorPoint));

        enemy.fight(weak);
        // 650 less 20 percent. Being hit is what slows the attacker, and the slow ends after
        // slowMS, well before the armour does.
        Assert.Equal(520, speed(enemy));
        field.frames(40);
        Assert.Equal(650, speed(enemy));
    }
}
