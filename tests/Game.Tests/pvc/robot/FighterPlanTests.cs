/*
 * Checks when a computer may build a fighter under an OstrelMonsterLimit, and in which rounds it
 * counts as fighting. The tests on building set rules on the shared plan and facts on the shared
 * info, then ask canBuild through test(), where 1 allows the build and 0 forbids it. xUnit makes a
 * new object for each case, so these changes don't reach the next one.
 */
using static Ostrel.OstrelDef.DifficultyLevel;

namespace Ostrel.Game.Tests;

public sealed class FighterPlanTests
{
    private readonly FakeTable table = new();
    private readonly OstrelDef.OstrelInfo info = new() { round = 9, freeFood = 10, gold = 100 };
    private readonly OstrelMonsterLimit plan;

    public FighterPlanTests() => plan = new OstrelMonsterLimit { basic = table.kind("knight"), sequenceID = 1, canBuildNew = true };

    private int test(OstrelDef.DifficultyLevel level = Normal) => plan.canBuild(7, 7, info, false, table, level, new(), new(), new());

    /// <summary>
    /// Before round 10 the first limit holds, so with 2 of 3 copies one more is allowed; from round
    /// 10 it is the second, 5. An Idiot is asked with the same figures and builds regardless.
    /// </summary>
    [Theory]
    [InlineData(9, 2, 1)]
    [InlineData(9, 3, 0)]
    [InlineData(10, 4, 1)]
    [InlineData(10, 5, 0)]
    public void A_plan_is_limited_by_the_copies_held(int round, int held, int answer)
    {
        (plan.limitCount1, plan.limitCountRound1, plan.limitCount2) = (3, 10, 5);
        info.round = round;
        info.setCount(table, 1, "knight", held);

        Assert.Equal((answer, 1), (test(Easy), test(Idiot)));
    }

    /// <summary>
    /// The copy to be built counts too: with 2 held, the third needs 3 * 300 = 900 attack. Easy
    /// skips this rule.
    /// </summary>
    [Theory]
    [InlineData(900, 1)]
    [InlineData(899, 0)]
    public void Each_copy_needs_its_share_of_the_army(int attack, int answer)
    {
        plan.attackForEachToBuild = 300;
        info.attack = attack;
        info.setCount(table, 1, "knight", 2);

        Assert.Equal((answer, 1), (test(), test(Easy)));
    }

    [Theory]
    [InlineData(20, 1)]
    [InlineData(19, 0)]
    public void A_first_stage_waits_for_the_price_of_the_second(int gold, int answer)
    {
        plan.upgradeFrom1 = "squire";
        plan.mustBuildBig = true;
        info.gold = gold;

        Assert.Equal(answer, test());
    }

    /// <summary>
    /// At Normal, round 5 after a build in round 4 is no fighting round, but after one in round 2
    /// it is.
    /// </summary>
    [Theory]
    [InlineData(5, true, 4, Normal, true)]
    [InlineData(5, false, 4, Normal, false)]
    [InlineData(5, false, 2, Normal, true)]
    [InlineData(31, false, 30, Hard, false)]
    [InlineData(6, false, 5, Easy, false)]
    [InlineData(6, false, 5, Normal, true)]
    public void Fighting_rounds_depend_on_level_and_last_build(int round, bool round5, int lastBuild, OstrelDef.DifficultyLevel level, bool fights) =>
        Assert.Equal(fights, CanBuildMonsters.isFightingRound(round, round5, lastBuild, level));
}
