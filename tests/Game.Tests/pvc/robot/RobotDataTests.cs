using Level = Ostrel.OstrelDef.DifficultyLevel;

namespace Ostrel.Game.Tests;

public sealed class RobotDataTests
{
    private readonly RobotData data = new FakeTable().robotData;

    /// <summary>Equals ask for the same battle, and so are equals on that day, too.</summary>
    [Theory]
    [InlineData(Level.Hard, OstrelTable.OneAgainstOne, 40)]
    [InlineData(Level.Normal, OstrelTable.OneAgainstOne, 40)]
    [InlineData(Level.Easy, OstrelTable.OneAgainstOne, 0)]
    [InlineData(Level.Hard, OstrelTable.FourAgainstFour, 0)]
    public void The_strong_play_some_duels_like_the_next_weaker_one(Level level, int rule, int percent)
    {
        data.badDays = 40;
        var days = Enumerable.Range(1, Table.MostLuck).Select(table => data.levelToday(level, table, rule)).ToArray();

        Assert.All(days, today => Assert.InRange(today, level - 1, level));
        Assert.InRange(days.Count(today => today != level) * 100 / days.Length, percent - 5, percent + 5);
    }
}
