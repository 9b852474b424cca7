/*
 * Plays out small battles in which one attack, cast or death reaches several units, and checks hit
 * points, mana and side effects afterwards. A test puts West and East units on the SkillField,
 * hands a skill to one or more of them, and then either calls fight by hand or lets field.frames
 * run so that the skill acts by itself. The expected numbers rest on the units the field hands
 * out: 1000 hit points, 100 mana and a blow of 10 unless a test tunes them. xUnit builds a new
 * instance for each test case, so no case sees another's units.
 */
using static Ostrel.Game.Tests.SkillField;

namespace Ostrel.Game.Tests;

/// <summary>Attacks and casts that reach several units.</summary>
public sealed class AreaSkillTests : IDisposable
{
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>What an attack of 100 costs units 0, 20, 60 and 200 range units behind the target.</summary>
    public static TheoryData<SkillComputer, int[]> splashes => new()
    {
        { new DragonSputter { ranges = [30, 80], percents = [50, 20] }, [50, 20, 0] },
        { new DragonSputter { ranges = [30, 80], percents = [50] }, [50, 0, 0] },
        { new DragonSputter { ranges = [], percents = [] }, [0, 0, 0] },
        { new ChariotSputter { ranges = [30, 80], percents = [50, 20] }, [50, 20, 0] },
        { new DragonBreath { ranges = [30, 80], percents = [50, 20], durationMS = 1000, speedPercent = 10 }, [70, 20, 0] },
        { new GreatPowerWave { ranges = [1], percents = [30], radian = 60, range = 150 }, [30, 30, 0] },
        { new LinkSputter { percents = [50, 20, 10], range = 50 }, [50, 20, 0] },
        { new Grenade { probability = 100, point = 7, count = 1, range = 100 }, [7, 0, 0] },
        { new ElectricDetonator { point = 7, range = 100 }, [7, 7, 0] },
        { new ShakeEarth { probability = 100, point = 7, range = 100 }, [7, 7, 0] },
        { new ShakeEarth { probability = 100, point = 7, range = 100, landOrAir = 1 }, [0, 0, 0] },
        { new MultipleAttack { count = 2 }, [100, 0, 0] },
    };

    /// <summary>
    /// Small differences between the rows matter. DragonBreath adds up the rings around a unit, so
    /// the one at 20 loses 50 + 20 = 70, where DragonSputter takes 50. A ring without a percent
    /// costs nothing. LinkSputter reaches the unit at 60 despite a range of 50, because that unit
    /// stands 40 from the one hit before it; the last is 140 further on and is spared. ShakeEarth
    /// with landOrAir 1 passes over these ground units.
    /// </summary>
    [Theory]
    [MemberData(nameof(splashes))]
    public void An_attack_splashes_over_the_units_around_its_target(SkillComputer skill, int[] damages)
    {
        // Equal minimum and maximum leave no spread in the blow, and with 100 a percent reads
        // directly as damage.
        var attacker = field.put(West, 0, basic => basic.minAttack = basic.maxAttack = 100, skill);
        var target = field.put(East, 50);
        Monster[] others = [field.put(East, 70), field.put(East, 110), field.put(East, 250)];

        attacker.fight(target);
        field.frames(10);

        // GreatPowerWave strikes the target too, so that unit loses 130. Taking off the 30 of the
        // wave leaves the plain blow of 100 that the other skills show.
        Assert.Equal(100, 1000 - target.residualHP - (skill is GreatPowerWave ? 30 : 0));
        Assert.Equal(damages, others.Select(other => 1000 - other.residualHP));
    }

    /// <summary>The skill, the attack in which it strikes, and what that attack costs the target and two enemies near the attacker.</summary>
    public static TheoryData<SkillComputer, int, int[]> outbursts => new()
    {
        { new FanOfKnives { mana = 60, count = 2, point = 7 }, 2, [17, 7, 0] },
        { new Howl { mana = 60, count = 2, point = 7, mpRate = 1 }, 1, [7, 7, 0] },
        { new QuakeGround { mana = 60, point = 7, durationMS = 1, bossDurationMS = 1, cdMS = 1, attackRate = 1, speedPercent = 1 }, 2, [7, 7, 7] },
        { new ColdBreath { mana = 60, point = 7, durationMS = 1, hpChangeRate = 1, radian = 30 }, 3, [7, 7, 7] },
        { new KingShockWave { mana = 60, point = 7, cdMS = 1, width = 100 }, 1, [17, 7, 7] },
    };

    /// <summary>
    /// The first number of a row tells whether the outburst comes on top of the blow: 17 is 10 + 7,
    /// while 7 means that the skill takes the place of the blow. A last number of 0 comes from
    /// count = 2, which leaves out the enemy at 40.
    /// </summary>
    [Theory]
    [MemberData(nameof(outbursts))]
    public void Mana_feeds_an_outburst_around_the_attacker(SkillComputer skill, int attack, int[] damages)
    {
        skill.range = 200;
        var attacker = field.put(West, 0, null, skill);
        Monster[] enemies = [field.put(East, 20), field.put(East, 30), field.put(East, 40)];
        // Stands between the first two enemies, so it would use up one of the two places of a
        // skill with count = 2 if immunity were checked after the choice of targets.
        var immune = field.put(East, 25, basic => basic.magicImmunity = 1);
        for (var i = 1; i < attack; i++)
        {
            attacker.fight(enemies[0]);
        }

        // The attacks so far must have been plain ones. For a skill that strikes in attack 3, two
        // blows of 10 leave 1010 - 30 = 980, and the mana is still whole.
        Assert.Equal((100, 1010 - 10 * attack), (attacker.residualMP, enemies[0].residualHP));
        var before = enemies[0].residualHP;

        attacker.fight(enemies[0]);

        int[] dealt = [before - enemies[0].residualHP, 1000 - enemies[1].residualHP, 1000 - enemies[2].residualHP];
        Assert.Equal(damages, dealt);
        Assert.Equal((40, 1000), (attacker.residualMP, immune.residualHP));
    }

    /// <summary>
    /// The explosion replaces the blow of its attack. With attackCount 2 the target loses 10 + 20
    /// and ends at 970; with 1 it loses 20 at once. With attackCount 3 the two attacks stay plain,
    /// and with landOrAir 1 the ground target takes two blows of 10 and the bomb lives on.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 970, true)]
    [InlineData(2, 1, 980, false)]
    [InlineData(1, 0, 980, true)]
    [InlineData(3, 0, 980, false)]
    public void A_bomb_goes_off_with_the_attack_that_its_data_names(int attackCount, int landOrAir, int residualHP, bool isDead)
    {
        var bomb = field.put(West, 0, null, new Bang { point = 20, range = 100, landOrAir = (byte)landOrAir, attackCount = attackCount });
        var target = field.put(East, 50);

        bomb.fight(target);
        // A bomb with attackCount 1 is already dead here and must not attack again.
        if (!bomb.isDead)
        {
            bomb.fight(target);
        }

        Assert.Equal((residualHP, isDead), (target.residualHP, bomb.isDead));
    }

    /// <summary>
    /// The first bomb hits the enemy at 50, whose own explosion then reaches the third bomb. The
    /// third is on the side of the first, so it is the second that kills it. The bystander is 400
    /// or more from each bomb, beyond the range of 100.
    /// </summary>
    [Fact]
    public void A_bomb_that_never_attacked_twice_goes_off_when_it_dies_and_can_set_off_others()
    {
        Bang bang() => new() { point = 1000, range = 100, attackCount = 2, skillID = 9 };
        var first = field.put(West, 0, null, bang());
        var second = field.put(East, 50, null, bang());
        var third = field.put(West, 100, null, bang());
        var bystander = field.put(East, 500);

        // No frame runs after this, so the whole chain has to finish within the call.
        first.addResidualHP(-1000, null, 0, null);

        Assert.Equal((true, true, false), (second.isDead, third.isDead, bystander.isDead));
    }

    /// <summary>
    /// The first attack hits its target and the next enemy. When the attacker turns to the third
    /// unit, the two units of the attack before are hit again beside it, so all three lose 10.
    /// </summary>
    [Fact]
    public void Further_targets_of_the_last_attack_come_first()
    {
        var attacker = field.put(West, 0, null, new MultipleAttack { count = 2 });
        var first = field.put(East, 20);
        var second = field.put(East, 30);
        var third = field.put(East, 40);

        attacker.fight(first);
        Assert.Equal((990, 990, 1000), (first.residualHP, second.residualHP, third.residualHP));
        attacker.fight(third);
        Assert.Equal((980, 980, 990), (first.residualHP, second.residualHP, third.residualHP));
    }

    /// <summary>
    /// The target takes 10 from each of the three attacks, the third included. In that one, count 3
    /// adds two of the three other enemies and count 1 adds all three.
    /// </summary>
    [Theory]
    [InlineData(3, 2)]
    [InlineData(1, 3)]
    public void Every_third_attack_has_further_targets(int count, int hits)
    {
        var attacker = field.put(West, 0, null, new CountMultipleAttacks { count = count, attackCount = 3 });
        var target = field.put(East, 20);
        Monster[] others = [field.put(East, 30), field.put(East, 40), field.put(East, 60)];

        attacker.fight(target);
        attacker.fight(target);
        Assert.All(others, other => Assert.Equal(1000, other.residualHP));
        attacker.fight(target);
        Assert.Equal((970, hits), (target.residualHP, others.Count(other => other.residualHP == 990)));
    }

    /// <summary>
    /// Each jump covers 40 and uses the next entry of point: 30, then 20, then 10. The immune unit
    /// is only 5 from the first target, yet the lightning passes it over without losing a jump or
    /// an entry.
    /// </summary>
    [Fact]
    public void A_lightning_jumps_on_two_frames_apart_and_spares_the_immune()
    {
        var skill = new LightningChain { mana = 60, point = [30, 20, 10], skipDistance = 1, range = 50, delayFrame = 1 };
        field.put(West, 0, null, skill);
        var first = field.put(East, 40);
        var immune = field.put(East, 45, basic => basic.magicImmunity = 1);
        var second = field.put(East, 80);
        var third = field.put(East, 120);

        field.frames(2);
        Assert.Equal((970, 1000, 1000), (first.residualHP, second.residualHP, third.residualHP));
        field.frames(2);
        Assert.Equal((980, 1000), (second.residualHP, third.residualHP));
        field.frames(2);
        Assert.Equal((970, 980, 990, 1000), (first.residualHP, second.residualHP, third.residualHP, immune.residualHP));
    }

    /// <summary>
    /// The target is hit with point and its friend, 30 away, with rangePoint. The friend is outside
    /// the cast range of 50 but inside frostNovaRange. A slowdown of 20 percent takes 130 off the
    /// speed of 650.
    /// </summary>
    [Fact]
    public void A_nova_bursts_over_the_friends_of_its_target()
    {
        var skill = new FrostNova { mana = 60, point = 50, rangePoint = 20, durationMS = 1000, speedPercent = 20, frostNovaRange = 40, range = 50 };
        var carrier = field.put(West, 0, null, skill);
        var immune = field.put(East, 10, basic => basic.magicImmunity = 1);
        field.frames(1);
        // An immune unit in range is no reason to cast, so the mana is untouched.
        Assert.Equal(100, carrier.residualMP);
        var target = field.put(East, 40);
        var friend = field.put(East, 70);

        field.frames(1);

        Assert.Equal((950, 980, 1000), (target.residualHP, friend.residualHP, immune.residualHP));
        Assert.Equal((520, 520, 40), (speed(target), speed(friend), carrier.residualMP));
    }

    [Fact]
    public void A_rocket_freezes_the_units_around_its_target()
    {
        var skill = new RocketBomb { mana = 60, point = 20, durationMS = 1000, sputterRange = 40, range = 50 };
        var carrier = field.put(West, 0, null, skill);
        var target = field.put(East, 40);
        var friend = field.put(East, 70);
        // Asks the unit's message handler for its freeze state. A missing answer gives null, which
        // fails both Assert.False and Assert.True.
        bool? freeze() => (bool?)friend.rcvMsg(MsgDir.UI2Logic, [MsgID.FreezeSkill])?.args[1];

        field.frames(1);
        Assert.Equal((980, 980, 40), (target.residualHP, friend.residualHP, carrier.residualMP));
        Assert.False(freeze());
        field.frames(40);
        // The 40 frames outlast the 1000 ms of the freeze, so the answer turns from false to true.
        Assert.True(freeze());
    }
}
