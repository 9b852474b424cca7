/*
 * Checks skills that pick their targets by side and distance: auras, casts, storms, healing,
 * stomps and summons. The helper holder builds a unit with the skill, and unit places friends or
 * enemies around it. Tests then call auraCompute, loopCompute or fightCompute on the skill that
 * the holder carries, or let units fight, and read the stats. Units here have 100 hit points and
 * 100 mana, and a plain hit takes 10. An interval of 1000 ms is over after 33 frames but not after
 * 32, which explains many of the frame counts.
 */
namespace Ostrel.Game.Tests;

/// <summary>Skills that look for units around their holder. Seat 1 is the holder's side, seat 5 the other.</summary>
public sealed class SearchingSkillTests : IDisposable
{
    /// <summary>
    /// Reach is a skill range, the other two are coordinates, and their scales differ: a unit at
    /// 3000 is within a range of 200, one at 30000 is not.
    /// </summary>
    private const int Reach = 200, Near = 3_000, Away = 30_000;

    private readonly UnitField field = new();

    public void Dispose() => field.Dispose();

    private Monster unit(byte seat, int x, int z = 0, string name = "unit")
    {
        var fighter = field.fighter(field.battle.kind(name), seat, UnitField.at(x, z));
        // Freezes the unit, so that the attacks and moves which count are those the test orders
        // through fight and setPosition.
        AgentLockUp.freezeAgent("held", fighter);
        return fighter.monster;
    }

    private Monster holder(SkillComputer skill, int x = 0, int level = 1)
    {
        // The name must be set before check and before the kind is named after it. The range is
        // set here for every skill, so a value given in a test would be overwritten.
        skill.skillName ??= skill.GetType().Name;
        skill.range = Reach;
        Assert.True(skill.check());
        var fighter = field.fighter(field.battle.kind("holder of " + skill.skillName, skill), 1, UnitField.at(x, 0));
        fighter.monster.level = level;
        return fighter.monster;
    }

    /// <summary>
    /// The first value only labels the row. The theory uses a holder of level 2, which picks the
    /// second entry of percents and points, so 9 and 3 are expected. Rows with farOrNear 2 expect
    /// 0, as the units do not belong to that class.
    /// </summary>
    public static TheoryData<string, SkillComputer, bool, Func<Monster, int>, int> auras => new()
    {
        { "slow", new SlowAura { percents = [5, 9] }, true, unit => unit.speedPercent, -9 },
        { "thorns", new ThornsAura { percents = [5, 9] }, false, unit => unit.bouncePercent, 9 },
        { "trueshot", new TrueshotAura { percents = [5, 9], farOrNear = 1 }, false, unit => unit.attackPercent, 9 },
        { "trueshot, other class", new TrueshotAura { percents = [5, 9], farOrNear = 2 }, false, unit => unit.attackPercent, 0 },
        { "unholy speed", new UnholyAura { percents = [5, 9], points = [2, 3] }, false, unit => unit.speedPercent, 9 },
        { "unholy life", new UnholyAura { percents = [5, 9], points = [2, 3] }, false, unit => unit.hpChangeRate, 3 },
        { "vampiric", new VampiricAura { percents = [5, 9], farOrNear = 1 }, false, unit => unit.suckBloodPercent, 9 },
        { "suck blood", new SuckBlood { percent = 9, farOrNear = 1 }, false, unit => unit.suckBloodPercent, 9 },
        { "suck blood, other class", new SuckBlood { percent = 9, farOrNear = 2 }, false, unit => unit.suckBloodPercent, 0 },
    };

    [Theory]
    [MemberData(nameof(auras))]
    public void An_aura_lasts_as_long_as_the_unit_is_near(string name, SkillComputer aura, bool onEnemies, Func<Monster, int> stat, int value)
    {
        Assert.NotEmpty(name);
        aura.skillID = 0;
        var carrier = holder(aura, level: 2);
        var friend = unit(1, Near);
        var enemy = unit(5, -Near);
        var skill = carrier.skillComputers.Found()[0];
        var (reached, other) = onEnemies ? (enemy, friend) : (friend, enemy);

        Assert.True(skill.auraCompute(carrier));
        // A second call at the same moment does nothing and returns false.
        Assert.False(skill.auraCompute(carrier));
        Assert.Equal((value, 0), (stat(reached), stat(other)));

        reached.setPosition(UnitField.at(Away, 0), false);
        // Lets the pause between two searches pass, so that the next auraCompute can notice that
        // the unit has gone.
        field.battle.frames(33);
        skill.auraCompute(carrier);
        Assert.Equal(0, stat(reached));
    }

    [Fact]
    public void Of_two_auras_the_higher_level_counts()
    {
        ThornsAura aura = new() { percents = [1, 2, 3, 4, 5, 6, 7, 8, 9, 20] };
        var low = holder(aura, -1_000, 3);
        var high = holder(aura, 1_000, 10);
        var friend = unit(1, Near);
        // The lower aura comes again after the higher one to show that it cannot replace it. Level
        // 3 picks the third entry, 3, and level 10 the tenth, 20. Only the holder of level 10 also
        // raises farBouncePercent.
        foreach (var carrier in new[] { low, high, low })
        {
            carrier.skillComputers.Found()[0].auraCompute(carrier);
            field.battle.frames(33);
        }

        Assert.Equal((20, 20), (friend.bouncePercent, friend.farBouncePercent));

        // The death takes the aura away at once. The lower one does not step in by itself but
        // returns with its next auraCompute.
        high.setDead(Monster.DeadCaller.AddRhp);
        Assert.Equal((0, 0), (friend.bouncePercent, friend.farBouncePercent));
        low.skillComputers.Found()[0].auraCompute(low);
        Assert.Equal((3, 0), (friend.bouncePercent, friend.farBouncePercent));
    }

    /// <summary>One cast, the caught unit's stat, and the stat once the time is up.</summary>
    public static TheoryData<SkillComputer, bool, Func<Monster, int>, int> casts => new()
    {
        { new ThrowNet { mana = 40, durationMS = 1000 }, true, unit => unit.timeLimitCount, 1 },
        { new Transfiguration { mana = 40, durationMS = 1000, bossDurationMS = 1 }, true, unit => unit.timeLimitCount, 1 },
        { new TwistedMind { mana = 40, durationMS = 1000, percent = 30 }, false, unit => unit.attackRatePercent, 30 },
        { new Wind { mana = 40, durationMS = 1000, point = 7 }, true, unit => unit.hpChangeRate, -7 },
    };

    [Theory]
    [MemberData(nameof(casts))]
    public void A_cast_takes_one_unit_at_a_time_and_ends(SkillComputer cast, bool onEnemies, Func<Monster, int> stat, int value)
    {
        cast.skillID = 0;
        var carrier = holder(cast);
        var first = unit(onEnemies ? (byte)5 : (byte)1, Near);
        var second = unit(onEnemies ? (byte)5 : (byte)1, Near, Near);
        var skill = carrier.skillComputers.Found()[0];

        Assert.True(skill.loopCompute(carrier));
        // The sum leaves open which of the two units is taken first. The second cast must then
        // take the other one and not renew the first.
        Assert.Equal(value, stat(first) + stat(second));
        Assert.True(skill.loopCompute(carrier));
        Assert.Equal((value, value), (stat(first), stat(second)));
        // Both units are taken, and the 20 mana left would not pay for another cast of 40.
        Assert.False(skill.loopCompute(carrier));
        Assert.Equal(20, carrier.residualMP);

        // Without mana the holder cannot cast again while frames run, so the effects have to end
        // by themselves: still there after 33 frames, gone after 39.
        carrier.residualMP = 0;
        field.battle.frames(33);
        Assert.Equal((value, value), (stat(first), stat(second)));
        field.battle.frames(6);
        Assert.Equal((0, 0), (stat(first), stat(second)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wind_lets_go_when_its_holder_dies_or_leaves(bool dies)
    {
        var carrier = holder(new Wind { mana = 40, durationMS = 60_000, point = 7 });
        // Made without the helper unit, because a frozen fighter would not do here: the test
        // follows its state.
        var enemy = field.fighter(field.battle.kind("caught"), 5, UnitField.at(Near, 0));
        carrier.skillComputers.Found()[0].loopCompute(carrier);
        enemy.fixedUpdate(enemy.monster);
        Assert.Equal((-7, AgentStateID.kSkillState), (enemy.monster.hpChangeRate, enemy.CurrentStateID));

        if (dies)
        {
            carrier.setDead(Monster.DeadCaller.AddRhp);
        }
        else
        {
            carrier.skillComputers[0].removeAura(carrier);
        }

        // The hit point rate is released by the death or by removeAura, but the state changes only
        // when the fighter is updated, hence the call by hand. The duration of 60 seconds rules
        // out that time ended the wind.
        enemy.fixedUpdate(enemy.monster);
        Assert.Equal((0, AgentStateID.Idle), (enemy.monster.hpChangeRate, enemy.CurrentStateID));
    }

    [Fact]
    public void A_storm_needs_an_attack_and_three_enemies()
    {
        var carrier = holder(new Snowstorm { mana = 40, point = 10, durationMS = 60_000, leastCount = 3, cdMS = 300 });
        var skill = carrier.skillComputers.Found()[0];
        var enemies = new[] { unit(5, Near), unit(5, -Near), unit(5, 0, Near) };
        // Three enemies are near, yet the storm does not start before fightCompute has recorded an
        // attack.
        Assert.False(skill.loopCompute(carrier));
        skill.fightCompute(carrier, enemies[0], new());
        Assert.True(skill.loopCompute(carrier));
        Assert.Equal((90, 60), (enemies[0].residualHP, carrier.residualMP));

        // The manager lets it pulse each 300 ms, but an enemy is hurt at most each 800 ms.
        field.battle.frames(30);
        Assert.Equal(90, enemies[0].residualHP);
        field.battle.frames(1);
        // The pulses come at about 300, 600 and 900 ms, and the third is the first one past the
        // limit of 800 ms. So the second wound appears at frame 31.
        Assert.Equal(80, enemies[0].residualHP);

        // Two enemies remain, fewer than leastCount 3, and the next pulse ends the storm.
        enemies[0].setPosition(UnitField.at(Away, 0), false);
        field.battle.frames(10);
        Assert.False(carrier.contiansSkill(skill.skillID));
        Assert.False(skill.loopCompute(carrier));
    }

    /// <summary>Hit points of the holder and of two friends of 100, before and after one turn.</summary>
    [Theory]
    [InlineData(100, 90, 80, 100, 90, 80)]
    [InlineData(100, 90, 60, 100, 90, 100)]
    [InlineData(30, 100, 100, 70, 100, 100)]
    public void A_first_treatment_waits_for_real_need(int own, int first, int second, int ownThen, int firstThen, int secondThen)
    {
        // With point 40 a unit lacking 20 is left alone, while one lacking 40 is healed from 60 to
        // 100. In the last row the holder treats himself, from 30 to 70. The call returns true
        // even in the first row, where nobody is healed.
        var carrier = holder(new Treat { mana = 10, point = 40 });
        Monster[] units = [unit(1, Near), unit(1, -Near), carrier];
        // The holder comes last in units, so his value must come last in both lists, although the
        // test's parameters name it first.
        foreach (var (monster, hp) in units.Zip([first, second, own]))
        {
            monster.residualHP_ = hp;
        }

        Assert.True(carrier.skillComputers.Found()[0].loopCompute(carrier));
        Assert.Equal([firstThen, secondThen, ownThen], units.Select(monster => monster.residualHP));
    }

    [Fact]
    public void Dew_heals_some_friends_and_the_holder_at_its_interval()
    {
        var carrier = holder(new SweetDew { hp = 10, count = 1, intervalMS = 1000 });
        Monster[] units = [unit(1, Near), unit(1, -Near), carrier];
        foreach (var monster in units)
        {
            monster.residualHP_ = 50;
        }

        var skill = carrier.skillComputers.Found()[0];
        Assert.True(skill.loopCompute(carrier));
        // Three times 50 plus two heals of 10: the holder gets one besides the count of 1 friend,
        // and either friend may be the other.
        Assert.Equal(170, units.Sum(monster => monster.residualHP));
        Assert.Equal(60, carrier.residualHP);
        field.battle.frames(32);
        Assert.False(skill.loopCompute(carrier));
        field.battle.frames(1);
        Assert.True(skill.loopCompute(carrier));
    }

    [Fact]
    public void A_spring_wind_strikes_one_enemy_at_its_interval()
    {
        var carrier = holder(new SpringWind { point = 10, intervalMS = 1000 });
        var skill = carrier.skillComputers.Found()[0];
        // Finding no enemy must not start the interval, or the next call, made at the same moment,
        // would fail.
        Assert.False(skill.loopCompute(carrier));
        Monster[] enemies = [unit(5, Near), unit(5, -Near)];
        Assert.True(skill.loopCompute(carrier));
        Assert.False(skill.loopCompute(carrier));
        Assert.Equal(190, enemies.Sum(enemy => enemy.residualHP));
    }

    [Fact]
    public void A_stomp_replaces_the_second_attack_and_freezes()
    {
        var carrier = holder(new WarStomp { mana = 40, point = 15, durationMS = 1000, bossDurationMS = 1, cdMS = 5000 });
        var enemies = new[] { unit(5, Near), unit(5, -Near) };
        enemies[1].monsterBasic.magicImmunity = 1;
        carrier.fight(enemies[1]);
        carrier.fight(enemies[1]);
        carrier.fight(enemies[1]);
        field.battle.frames(1);
        // The stomp takes the place of one of the three attacks. The immune target loses only the
        // two plain hits, 100 - 20 = 80, while its neighbour loses only the 15 points of the
        // stomp.
        Assert.Equal((85, 80, 60), (enemies[0].residualHP, enemies[1].residualHP, carrier.residualMP));
        Assert.Equal(1, enemies[0].timeLimitCount);
    }

    [Fact]
    public void A_strafe_hits_the_first_friends_of_the_target()
    {
        var carrier = holder(new Strafe { count = 2, point = 50 });
        Monster[] enemies = [unit(5, Near), unit(5, Near, 2_000), unit(5, Near, -2_000), unit(5, Near + 2_000)];
        carrier.fight(enemies[0]);
        field.battle.frames(1);
        // The target takes the full 10, two others take 50 percent of it and the fourth goes free.
        // The values are sorted since the test leaves open which two are struck.
        Assert.Equal([90, 95, 95, 100], enemies.Select(enemy => enemy.residualHP).Order());
        Assert.Equal(90, enemies[0].residualHP);
    }

    [Fact]
    public void A_tempted_unit_misses()
    {
        var carrier = holder(new Temptation { mana = 40, probability = 100, durationMS = 1000 });
        var enemy = unit(5, Near);
        carrier.fight(enemy);
        // The enemy's blow misses while the temptation lasts, so the carrier keeps 100. The same
        // attack after 40 frames, when the 1000 ms are over, takes 10.
        enemy.fight(carrier);
        field.battle.frames(1);
        Assert.Equal((100, 90, 60), (carrier.residualHP, enemy.residualHP, carrier.residualMP));
        field.battle.frames(40);
        enemy.fight(carrier);
        field.battle.frames(1);
        Assert.Equal(90, carrier.residualHP);
    }

    [Fact]
    public void Water_armour_goes_to_the_healthiest_friend_and_slows_with_every_hit()
    {
        var carrier = holder(new WaterArmor { mana = 10, armor = 5, durationMS = 2000, percent = 10, slowMS = 1000, farOrNear = 1 });
        // Set below the friend's 100, so that the friend is the healthiest and gets the armour.
        carrier.residualHP_ = 50;
        var friend = unit(1, -Near);
        var enemy = unit(5, Near);
        carrier.fight(enemy);
        Assert.Equal((5, 0), (friend.armorPoint, carrier.armorPoint));
        enemy.fight(friend);
        enemy.fight(friend);
        // The slows of two hits add up, 10 percent each. They end after 1000 ms, while the armour
        // of 2000 ms is still there after 40 frames and gone after 72.
        Assert.Equal(-20, enemy.speedPercent);
        field.battle.frames(40);
        Assert.Equal((0, 5), (enemy.speedPercent, friend.armorPoint));
        field.battle.frames(32);
        Assert.Equal(0, friend.armorPoint);
    }

    [Fact]
    public void Summoned_units_stay_for_their_time_and_only_then_others_come()
    {
        var kind = field.battle.kind("wolf");
        kind.type = MonsterBasic.Type.SUMMON_MONSTER;
        var carrier = holder(new Summon { mana = 10, monsterName = ["wolf"], count = [2], durationMS = 1000 });
        var enemy = unit(5, Near);
        carrier.fight(enemy);
        carrier.fight(enemy);
        // Copied into an array because summonMonsters is emptied when the wolves die, and the test
        // must still look at them. The second attack brought no more wolves and cost nothing: 100
        // - 10 = 90.
        var wolves = carrier.summonMonsters.Found().ToArray();
        Assert.Equal((2, 90), (wolves.Length, carrier.residualMP));
        field.battle.frames(40);
        Assert.All(wolves, wolf => Assert.True(wolf.isDead));
        Assert.Empty(carrier.summonMonsters);
        carrier.fight(enemy);
        Assert.Equal(2, carrier.summonMonsters.Count);
    }

    private StormAirFountain fountainSkill()
    {
        // The kind must be known before the skill summons, so the helper registers it together
        // with making the skill.
        field.battle.kind("fountain").type = MonsterBasic.Type.SUMMON_MONSTER;
        return new StormAirFountain
        {
            mana = 10,
            monsterName = "fountain",
            hpChangeRate = 4,
            point = 20,
            count = 1,
            durationMS = 2000,
            intervalMS = 1000,
            shockRange = 100,
        };
    }

    [Fact]
    public void Fountains_side_by_side_stand_no_longer_than_one_alone()
    {
        var skill = fountainSkill();
        Monster[] carriers = [holder(skill), holder(skill, Near)];
        var enemy = unit(5, -Near);
        // ToArray matters, as Select is lazy: the fountains have to be summoned before the frames
        // run, and once per carrier. Without mana no carrier can set up a new fountain, so 75
        // frames must outlast the 2000 ms of both, even though each stands near the other's
        // carrier.
        var fountains = carriers.Select(carrier =>
        {
            carrier.skillComputers.Found()[0].fightCompute(carrier, enemy, new());
            carrier.residualMP = 0;
            return field.add(new TestFighter(), carrier.summonMonsters.Found()[0], carrier.logicPosV2 + new V2(0, 1_000)).monster;
        }).ToArray();

        field.battle.frames(75);

        Assert.All(fountains, fountain => Assert.True(fountain.isDead));
        Assert.All(carriers, carrier => Assert.Equal(0, carrier.hpChangeRate));
    }

    [Fact]
    public void A_fountain_shocks_enemies_and_refreshes_friends_while_it_stands()
    {
        var carrier = holder(fountainSkill());
        var friend = unit(1, -Near);
        Monster[] enemies = [unit(5, Near), unit(5, Near, 2_000)];
        var skill = carrier.skillComputers.Found()[0];
        skill.fightCompute(carrier, enemies[0], new());
        // Gives the summoned monster a fighter and a place on the field, within reach of the
        // friend and the enemies.
        var fountain = field.add(new TestFighter(), carrier.summonMonsters.Found()[0], UnitField.at(1_000, 1_000));

        Assert.True(skill.loopCompute(carrier));
        Assert.False(skill.loopCompute(carrier));
        // With count 1 a shock of 20 strikes one of the two enemies, 200 - 20 = 180. The friend's
        // rate stays at 4 after the second shock, so a refresh does not add up.
        Assert.Equal((180, 4), (enemies.Sum(enemy => enemy.residualHP), friend.hpChangeRate));
        field.battle.frames(33);
        Assert.True(skill.loopCompute(carrier));
        Assert.Equal(4, friend.hpChangeRate);
        // Prevents a successor. After 73 frames in all the 2000 ms are over, and the friend must
        // lose the rate along with the fountain.
        carrier.residualMP = 0;
        field.battle.frames(40);
        Assert.True(fountain.monster.isDead);
        Assert.Equal(0, friend.hpChangeRate);
    }
}
