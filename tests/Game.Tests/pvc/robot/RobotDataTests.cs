/*
 * Checks how often a computer plays below its level, by asking levelToday for each table number
 * from 1 to Table.MostLuck.
 */
using Level = Ostrel.OstrelDef.DifficultyLevel;

namespace Ostrel.Game.Tests;

public sealed class RobotDataTests
{
    private readonly RobotData data = new FakeTable().robotData;

    /// <summary>Equals ask for the same battle, and so are equals on that day, too.</summary>
    [Theory]
    [InlineData(Level.Hard, OstrelTable.OneAgainstOne, 40)]
    [InlineData(Level.Normal, OstrelTable.OneAgainstOne, 40)]
    [InlineData(Level.Idiot, OstrelTable.OneAgainstOne, 0)]
    [InlineData(Level.Hard, OstrelTable.FourAgainstFour, 0)]
    public void Some_duels_are_played_like_the_next_weaker_one(Level level, int rule, int percent)
    {
        data.badDays = 40;
        var days = Enumerable.Range(1, Table.MostLuck).Select(table => data.levelToday(level, table, rule)).ToArray();

        // A bad day may only make a player weaker. An Idiot has nothing below him, so his share
        // stays at 0 despite badDays; five points of tolerance allow for uneven spreading.
        Assert.All(days, today => Assert.InRange(today, Level.Idiot, level));
        Assert.InRange(days.Count(today => today != level) * 100 / days.Length, percent - 5, percent + 5);
    }
}
