/*
 * Checks what a computer does with its lumber: send monsters, raise its king or wait. Each test
 * sets the FakeTable's lumber, clock and king, calls decide() once per frame and reads the orders.
 * WoodUse keeps state between calls, so the number of calls matters.
 */
namespace Ostrel.Game.Tests;

public sealed class WoodUseTests
{
    private const byte Seat = 7;

    private readonly FakeTable table = new() { lumber = 5000, staged = 1000, left = 20 };
    private readonly WoodUse wood;

    public WoodUseTests() => wood = new WoodUse(table);

    private void decide(int round, byte step, OstrelDef.DifficultyLevel level = OstrelDef.DifficultyLevel.Normal) =>
        wood.useWood(100000 + Seat, Seat, table, round, step, level, 0);

    [Theory]
    [InlineData(6, TestBattle.BuildStep, "11 8 5 11 11 11 11")]
    [InlineData(10, TestBattle.BuildStep, "14 14 14 17 13 14 14")]
    [InlineData(10, TestBattle.FightStep, "")]
    [InlineData(15, TestBattle.FightStep, "22 21")]
    [InlineData(16, TestBattle.BuildStep, "22 21 20 20 7 5 13")]
    [InlineData(31, TestBattle.BuildStep, "22 23 23 23 23 23 23")]
    public void The_first_call_finds_the_lumber_and_the_next_ones_send_by_the_round_s_plan(int round, byte step, string kinds)
    {
        // Eight calls give at most seven monsters, as the first one sends none. The expected
        // numbers are places in robotData.woodMonsters, so reordering that array changes them.
        for (var i = 0; i < 8; i++)
        {
            decide(round, step);
        }

        Assert.Equal(kinds, string.Join(' ', table.orders.Select(name => Array.IndexOf(table.robotData.woodMonsters, name))));
    }

    [Fact]
    public void In_the_last_seconds_monsters_go_in_threes()
    {
        table.left = 3;
        var sent = new List<int>();
        // The loop counts with the table's own clock, so the five frames inside see one second.
        // Nothing goes in the first three seconds, then three monsters a second, however many
        // frames follow.
        for (table.second = 0; table.second < 5; table.second++)
        {
            var before = table.orders.Count;
            for (var frame = 0; frame < 5; frame++)
            {
                decide(6, TestBattle.BuildStep);
            }

            sent.Add(table.orders.Count - before);
        }

        Assert.Equal([0, 0, 0, 3, 3], sent);
    }

    /// <summary>
    /// Attack comes first: in round 6 "king 3" is ordered below level 17, then "king 2" until
    /// recovery reaches 10. In round 8 the step for attack lies at 20.
    /// </summary>
    [Theory]
    [InlineData(6, 16, 1, 0, 5000, "king 3")]
    [InlineData(6, 17, 9, 0, 5000, "king 2")]
    [InlineData(6, 17, 10, 0, 5000, "")]
    [InlineData(8, 19, 0, 8, 5000, "king 3")]
    [InlineData(8, 20, 0, 8, 5000, "king 2")]
    [InlineData(8, 19, 0, 8, 700, "king 3")]
    public void A_king_once_raised_comes_before_monsters(int round, byte attack, byte recovery, int kingUpRound, int lumber, string order)
    {
        (table.king.curAttackLV, table.king.curHPRecoverLV, table.kingUpRound, table.lumber) = (attack, recovery, kingUpRound, lumber);

        decide(round, TestBattle.BuildStep);

        Assert.Equal(order, string.Concat(table.orders));
    }

    /// <summary>
    /// In the fight step 80 lumber is enough, while in the build step with 12 seconds left it takes
    /// 600. Here, at Idiot, the first call already sends.
    /// </summary>
    [Theory]
    [InlineData(0, TestBattle.BuildStep, 3, false)]
    [InlineData(79, TestBattle.FightStep, 0, false)]
    [InlineData(80, TestBattle.FightStep, 0, true)]
    [InlineData(599, TestBattle.BuildStep, 12, false)]
    [InlineData(600, TestBattle.BuildStep, 12, true)]
    public void Little_lumber_waits_for_the_end_of_the_countdown(int lumber, byte step, int left, bool sends)
    {
        (table.lumber, table.left) = (lumber, left);

        decide(1, step, OstrelDef.DifficultyLevel.Idiot);

        Assert.Equal(sends ? ["7_shandianxiyi"] : [], table.orders);
    }
}
