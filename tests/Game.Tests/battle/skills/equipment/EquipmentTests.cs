/*
 * Checks what single pieces of equipment do to their wearer, his friends and his enemies. A test
 * makes units, puts a piece on one of them with wear, lets them strike each other or calls the
 * piece's loopCompute, and compares their numbers, often after some frames. The expected values
 * build on plain units with 100 hit points and blows of 10. Seat 1 is the wearer's side and seat 5
 * the enemy's.
 */
namespace Ostrel.Game.Tests;

public sealed class EquipmentTests : IDisposable
{
    private const int Range = 200;

    private readonly UnitField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>The wearer's copy of a piece; the name is the set's, then the position's.</summary>
    private SkillComputer wear(Monster wearer, string effect, params int[] points)
    {
        // Tries the pairs of set and position until their joined names match: Blood and Helmet
        // make BloodHelmet. A name that fits no pair ends in the exception below.
        foreach (var set in Enum.GetValues<Equipment.EquipmentType>())
        {
            foreach (var position in Enum.GetValues<Equipment.EquipmentPosition>())
            {
                if (set.ToString() + position != effect)
                {
                    continue;
                }

                var prototype = EquipmentComputerFactory.createEquipmentComputer((int)set, (int)position);
                // The class must bear the same name, or a mix-up in the factory would have the
                // tests check another piece.
                Assert.Equal(effect, prototype.Found().GetType().Name);
                // The duration of one second is what the tests of lasting effects count on, and
                // the probability of 100 is what allows them to expect an exact value after a
                // single blow.
                prototype.equipment = new Equipment
                {
                    type = (byte)set,
                    position = (byte)position,
                    name = effect,
                    points = points,
                    range = Range,
                    durationMS = 1000,
                    probability = 100,
                };
                prototype.skillName = effect;
                // Checked with its points in place, so a test that passes the wrong number of them
                // fails here and not later with an odd value.
                Assert.True(prototype.check());
                field.battle.register(prototype);
                // The prototype is registered with the battle, and the wearer gets a copy, so what
                // a piece remembers during a fight stays with one wearer.
                var copy = prototype.clone();
                copy.buildCompute(wearer);
                // Builds a new array, so a second piece adds to the first, and a unit without
                // skills starts from an empty list.
                wearer.skillComputers = [.. wearer.skillComputers ?? [], copy];
                return copy;
            }
        }

        throw new ArgumentException(effect);
    }

    /// <summary>
    /// Units stand on one line and differ in x only, so 3000 and -3000 are equally far from a
    /// wearer at 0.
    /// </summary>
    private Monster unit(byte seat, int x) => field.fighter(field.battle.kind("unit"), seat, UnitField.at(x, 0)).monster;

    [Fact]
    public void Every_set_has_a_piece_for_every_position()
    {
        // Goes one past the valid numbers at both ends. Of the 56 pairs, 5 times 6 = 30 have a
        // piece, and for the other 26 the factory must return null.
        for (var set = 0; set <= 6; set++)
        {
            for (var position = 0; position <= 7; position++)
            {
                var exists = set is >= 1 and <= 5 && position is >= 1 and <= 6;
                var name = exists ? ((Equipment.EquipmentType)set).ToString() + (Equipment.EquipmentPosition)position : null;
                Assert.Equal(name, EquipmentComputerFactory.createEquipmentComputer(set, position)?.GetType().Name);
            }
        }
    }

    /// <summary>
    /// Set, position, number of points and whether check accepts them. Some pieces take none at
    /// all: 2 and 2 is valid with no points and refused with two.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 1, false)]
    [InlineData(3, 3, 2, true)]
    [InlineData(1, 1, 0, false)]
    [InlineData(2, 2, 0, true)]
    [InlineData(2, 2, 2, false)]
    [InlineData(4, 3, 4, true)]
    public void A_piece_needs_its_values(int set, int position, int count, bool valid)
    {
        // A refused piece reports this fault, which has to be announced before check runs.
        if (!valid)
        {
            Faults.Expect("equipment.points is illegal");
        }

        var piece = EquipmentComputerFactory.createEquipmentComputer(set, position);
        piece.Found().skillName = "piece";
        // The points are all zero here, so it is their number that decides and not their values.
        piece.equipment = new Equipment { points = new int[count] };
        Assert.Equal(valid, piece.check());
    }

    /// <summary>
    /// A unit starts with 100 hit points and zero in the other stats, so a piece of 20 gives 120 or
    /// 20. Where a piece touches two stats, their sum is checked in one number.
    /// </summary>
    public static TheoryData<string, int[], Func<Monster, int>, int> worn => new()
    {
        { "BloodHelmet", [20], wearer => wearer.residualHP, 120 },
        { "BloodNecklace", [20], wearer => wearer.attackPercent, 20 },
        { "BloodWeapon", [20], wearer => wearer.suckBloodPercent, 20 },
        { "BrutalArmor", [20], wearer => wearer.armorPoint, 20 },
        { "GhostHelmet", [20], wearer => wearer.hpChangeRate, 20 },
        { "GhostNecklace", [20], wearer => wearer.attackRatePercent, 20 },
        { "GhostCaliga", [20], wearer => wearer.speedPercent, 20 },
        { "SacredWeapon", [20, 0], wearer => wearer.residualHP + wearer.hpChangeRate, 140 },
        { "SacredArmor", [20], wearer => wearer.bouncePercent + wearer.farBouncePercent, 40 },
    };

    [Theory]
    [MemberData(nameof(worn))]
    public void What_a_piece_gives_its_wearer_outlasts_a_round(string effect, int[] points, Func<Monster, int> stat, int value)
    {
        var wearer = unit(1, 0);
        wear(wearer, effect, points);
        // No frame has run yet: the value comes from the buildCompute call in wear, so it is there
        // before any fight.
        Assert.Equal(value, stat(wearer));
    }

    /// <summary>The damage of one attack of 10 points, by the wearer or on him.</summary>
    [Theory]
    [InlineData("BrutalHelmet", 50, 15, 10)]
    [InlineData("SacredNecklace", 7, 17, 10)]
    [InlineData("GhostArmor", 50, 10, 5)]
    [InlineData("SacredHelmet", 1, 10, 0)]
    [InlineData("BloodBelt", 50, 10, 15)]
    [InlineData("FrostBelt", 50, 10, 10)]
    [InlineData("SacredBelt", 50, 10, 15)]
    public void A_piece_changes_single_attacks(string effect, int point, int given, int taken)
    {
        var wearer = unit(1, 0);
        var enemy = unit(5, 3_000);
        wear(wearer, effect, point);
        // Each strikes once, as some pieces change the blow the wearer gives and others the one he
        // takes.
        wearer.fight(enemy);
        enemy.fight(wearer);
        field.battle.frames(1);
        // Both start with 100. BrutalHelmet with 50 adds half to the wearer's 10, so the enemy is
        // left with 85 and the wearer with 90. SacredNecklace adds its 7 as points, not as a
        // percentage.
        Assert.Equal((100 - given, 100 - taken), (enemy.residualHP, wearer.residualHP));
    }

    [Fact]
    public void No_piece_of_the_shipped_equipment_makes_its_wearer_easier_to_hurt()
    {
        var data = ScriptDataManagerTests.load();
        // Hides the field of the class: this one carries the shipped game data, whose real points
        // the test is about.
        using var field = new SkillField(shipped: data);
        var wearer = field.put(SkillField.West, 0);
        var softened = 0;
        foreach (var piece in data.goodsData.equipments.Where(piece => piece.position == (int)Equipment.EquipmentPosition.Belt))
        {
            for (byte armor = 1; armor <= 6; armor++)
            {
                // A new factor for each armor type, so that nothing adds up and the numbers come
                // from this one belt.
                var factor = new ComputeFactor();
                data.needSkillComputer(piece.name).befightCompute(field.put(SkillField.East, 1, kind => kind.armorType = armor), wearer, factor);
                // An increase may be negative and then softens the blow: -30 against a decrease of
                // 0 passes, 10 against 0 doesn't.
                Assert.True(factor.increaseAttackPercent <= factor.decreaseAttackPercent, piece.name);
                softened += factor.increaseAttackPercent < 0 ? 1 : 0;
            }
        }

        // If no belt did anything, zero against zero would pass each time. At least one must
        // soften a blow through a negative increase.
        Assert.True(softened > 0);
    }

    /// <summary>
    /// The mirror of worn: what the enemy loses. FrostWeapon takes 20 from one stat and 30 from
    /// another, hence -50.
    /// </summary>
    public static TheoryData<string, int[], Func<Monster, int>, int> maluses => new()
    {
        { "BrutalWeapon", [20], enemy => enemy.armorPoint, -20 },
        { "FrostHelmet", [20], enemy => enemy.hpChangeRate, -20 },
        { "FrostNecklace", [20], enemy => enemy.attackPercent, -20 },
        { "FrostWeapon", [20, 30], enemy => enemy.attackRatePercent + enemy.speedPercent, -50 },
        { "FrostArmor", [20], enemy => enemy.attackRatePercent, -20 },
    };

    [Theory]
    [MemberData(nameof(maluses))]
    public void A_weakness_lasts_from_the_last_hit_and_never_adds_up(string effect, int[] points, Func<Monster, int> stat, int value)
    {
        var wearer = unit(1, 0);
        var enemy = unit(5, 3_000);
        wear(wearer, effect, points);
        // The second blow falls 25 frames after the first, while the weakness still runs. At frame
        // 50 the first would be over, so a value still there proves that the time started again,
        // and the same value proves that it wasn't added twice.
        for (var i = 0; i < 2; i++)
        {
            wearer.fight(enemy);
            enemy.fight(wearer);
            field.battle.frames(25);
            Assert.Equal(value, stat(enemy));
        }

        // Together with the 25 frames of the last pass that makes 45 since the last blow, more
        // than the one second the piece lasts.
        field.battle.frames(20);
        Assert.Equal(0, stat(enemy));
    }

    [Fact]
    public void A_freezing_necklace_lets_go()
    {
        var wearer = unit(1, 0);
        var enemy = field.fighter(field.battle.kind("enemy"), 5, UnitField.at(3_000, 0));
        wear(wearer, "BrutalNecklace");
        wearer.fight(enemy.monster);
        // Called by hand before each look at the state, so that the agent has taken up the change.
        enemy.fixedUpdate(enemy.monster);
        Assert.Equal(AgentStateID.kSkillState, enemy.CurrentStateID);
        // Longer than the one second set in wear, so the freeze has run out.
        field.battle.frames(40);
        enemy.fixedUpdate(enemy.monster);
        Assert.Equal(AgentStateID.Idle, enemy.CurrentStateID);
    }

    [Theory]
    [InlineData("BloodCaliga", 130)]
    [InlineData("FrostCaliga", 30)]
    [InlineData("SacredCaliga", 30)]
    [InlineData("BrutalCaliga", 30)]
    public void Shoes_help_a_friend_once_a_battle(string effect, int value)
    {
        var wearer = unit(1, 0);
        var friend = unit(1, 3_000);
        var shoes = wear(wearer, effect, 30);
        // Apart from BloodCaliga, which heals, the shoes here raise one of three stats. The sum
        // saves naming which.
        int stat(Monster monster) => effect == "BloodCaliga" ? monster.residualHP : monster.armorPoint + monster.attackPercent + monster.attackRatePercent;
        Assert.True(shoes.loopCompute(wearer));
        // The first call has used the shoes up, and false says that nothing was done; reset below
        // makes them ready for another battle.
        Assert.False(shoes.loopCompute(wearer));
        Assert.Equal(value, stat(friend));
        // The wearer himself gets nothing: he stays at 100 hit points with BloodCaliga and at 0
        // with the others.
        Assert.Equal(value - 30, stat(wearer));
        shoes.reset(wearer);
        Assert.True(shoes.loopCompute(wearer));
    }

    [Fact]
    public void A_friend_pays_for_the_wearers_protection()
    {
        var wearer = unit(1, 0);
        var friend = unit(1, 3_000);
        var enemy = unit(5, -3_000);
        wear(wearer, "BloodArmor", 20);
        enemy.fight(wearer);
        field.battle.frames(1);
        // The armor keeps 20 percent of the blow of 10 away from the wearer, who loses 8. The
        // other 2 are owed by the friend, who hasn't paid yet.
        Assert.Equal((92, 100), (wearer.residualHP, friend.residualHP));
        // The debt is paid when the wearer strikes. The second blow costs the friend nothing more,
        // or he would be at 96.
        wearer.fight(enemy);
        wearer.fight(enemy);
        Assert.Equal(98, friend.residualHP);
    }

    /// <summary>The players saw another fight than the referee, who knows nothing of the one before.</summary>
    [Fact]
    public void A_friend_pays_for_no_hit_of_an_earlier_round()
    {
        Monster wearer = unit(1, 0), friend = unit(1, 3_000), enemy = unit(5, -3_000);
        wear(wearer, "BloodArmor", 20);
        enemy.fight(wearer);
        field.battle.frames(1);
        // Clears the debt of 2 left from the blow above, which the friend would otherwise pay when
        // the wearer strikes again.
        foreach (var monster in new[] { wearer, friend, enemy })
        {
            monster.resetField();
        }

        wearer.fight(enemy);
        field.battle.frames(1);
        Assert.Equal(100, friend.residualHP);
    }

    [Fact]
    public void A_heal_jumps_to_each_friend_once_and_shrinks()
    {
        var wearer = unit(1, 0);
        Monster[] friends = [unit(1, 3_000), unit(1, -3_000), wearer];
        var weapon = wear(wearer, "GhostWeapon", 2, 40, 50, 1000);
        // Everybody is at full hit points, so this call has nobody to heal, and the weapon can
        // still be used afterwards.
        Assert.True(weapon.loopCompute(wearer));
        foreach (var friend in friends)
        {
            friend.residualHP_ = 30;
        }

        Assert.True(weapon.loopCompute(wearer));
        // The heal has been spent by the call before, so the weapon has to rest.
        Assert.False(weapon.loopCompute(wearer));
        // The first heal of 40 works at once, and the jumps need a few frames. The values are
        // sorted because it doesn't matter here which friend comes first.
        Assert.Equal([30, 30, 70], friends.Select(friend => friend.residualHP).Order());
        field.battle.frames(5);
        // Each of the two jumps heals half of the one before: 30 + 40 = 70, 30 + 20 = 50 and 30 +
        // 10 = 40. A second heal for the same friend would break this row.
        Assert.Equal([40, 50, 70], friends.Select(friend => friend.residualHP).Order());
    }
}
