/*
 * Checks skills that heal friends: a wave that jumps, water that heals at an interval, and a
 * paladin whose heal depends on his level. The carrier and its wounded friends all stand on the
 * West side, and no test calls fight, since these skills act by themselves as field.frames runs.
 * Hit points and mana then show who was healed, how often and by how much.
 */
using static Ostrel.Game.Tests.SkillField;

namespace Ostrel.Game.Tests;

public sealed class HealingSkillTests : IDisposable
{
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Lowers the unit after it is created, so its maximum stays at the given value and there is
    /// room to heal. Missing must be less than maximum, or the unit would die.
    /// </summary>
    private Monster wounded(int steps, int maximum, int missing)
    {
        var unit = field.put(West, steps, basic => basic.hp = maximum);
        unit.addResidualHP(-missing, null, 0, null);
        return unit;
    }

    /// <summary>Missing hit points of three friends of 150 in all, and whom a wave of 100 heals.</summary>
    [Theory]
    [InlineData(70, 120, 80, 1)]
    [InlineData(70, 60, 80, 2)]
    [InlineData(49, 40, 30, -1)]
    public void A_wave_goes_to_the_friend_who_needs_it_most(int first, int second, int third, int healed)
    {
        // One heal is allowed, and the range of 200 covers the friends at 20, 90 and 160. Need
        // therefore decides and not distance: with 70, 60 and 80 missing, the farthest is healed.
        // With 49 as the largest loss there is no cast and the mana stays at 100.
        var skill = new HealingWave { mana = 60, skipDistance = 1, skipCount = 1, point = 100, pointPercent = 50, range = 200 };
        var carrier = field.put(West, 0, null, skill);
        Monster[] friends = [wounded(20, 150, first), wounded(90, 150, second), wounded(160, 150, third)];
        int[] before = [.. friends.Select(friend => friend.residualHP)];

        field.frames(1);

        Assert.Equal(healed < 0 ? 100 : 40, carrier.residualMP);
        for (var i = 0; i < friends.Length; i++)
        {
            Assert.Equal(i == healed, friends[i].residualHP > before[i]);
        }
    }

    /// <summary>
    /// The heal halves with each jump: 100, 50, 25. The first friend still misses 700 and is as
    /// near to the second as the third is, yet the wave moves on to the third.
    /// </summary>
    [Fact]
    public void A_wave_jumps_on_with_half_its_strength_and_heals_nobody_twice()
    {
        var skill = new HealingWave { mana = 60, skipDistance = 50, skipCount = 3, point = 100, pointPercent = 50, range = 50, delayFrame = 1 };
        field.put(West, 0, null, skill);
        var first = wounded(40, 1000, 800);
        var second = wounded(80, 1000, 200);
        var third = wounded(120, 1000, 200);

        field.frames(2);
        Assert.Equal((300, 800, 800), (first.residualHP, second.residualHP, third.residualHP));
        field.frames(2);
        Assert.Equal((850, 800), (second.residualHP, third.residualHP));
        field.frames(10);
        Assert.Equal((300, 850, 825), (first.residualHP, second.residualHP, third.residualHP));
    }

    [Fact]
    public void Water_of_life_heals_at_its_interval_and_fills_up_friends_at_the_end()
    {
        var skill = new LifeWater { hp = 10, count = 2, goodCount = 1, intervalMS = 1000, range = 100 };
        var carrier = field.put(West, 0, null, skill);
        carrier.addResidualHP(-500, null, 0, null);
        Monster[] friends = [wounded(10, 1000, 500), wounded(20, 1000, 500), wounded(30, 1000, 500)];

        // The first heal is in, and frame 34 brings the second. Each gives 10 to the carrier and
        // to two of the three friends. The sum is compared because it does not matter which two.
        field.frames(33);
        Assert.Equal((510, 1520), (carrier.residualHP, friends.Sum(friend => friend.residualHP)));
        field.frames(1);
        Assert.Equal((520, 1540), (carrier.residualHP, friends.Sum(friend => friend.residualHP)));
        // The death fills goodCount friends, here one, up to their maximum at once.
        carrier.addResidualHP(-1000, null, 0, null);
        Assert.Equal(1, friends.Count(friend => friend.residualHP == 1000));
    }

    /// <summary>
    /// Level 5 is past the end of the list and heals with the last entry, 30. In contrast,
    /// getCurrentValue gives null for a level without an entry.
    /// </summary>
    [Theory]
    [InlineData(1, 10)]
    [InlineData(2, 20)]
    [InlineData(5, 30)]
    public void A_paladin_heals_by_his_level(int level, int heal)
    {
        var skill = new PaladinTreat { hps = [10, 20, 30], intervalMS = 1000, range = 100 };
        var carrier = field.put(West, 0, null, skill);
        carrier.level = level;
        field.frames(10);
        var friend = wounded(10, 1000, 500);

        // Long enough for one heal and too short for a second, so the friend gains the amount
        // exactly once.
        field.frames(30);

        Assert.Equal(500 + heal, friend.residualHP);
        Assert.Equal([20], skill.getCurrentValue(2).Found());
        Assert.Null(skill.getCurrentValue(4));
    }
}
