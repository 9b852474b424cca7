/*
 * Checks how RewardInfo.of splits a chest's id into picture, number and level.
 */
namespace Ostrel.Game.Tests;

/// <summary>What a chest promises stands in its id.</summary>
public sealed class ChestRewardTests
{
    /// <summary>
    /// In 1 &lt;&lt; 25 | 15 &lt;&lt; 21 | 7 the number 15 fills the four bits below the grade, and
    /// the lowest bits change nothing. An unknown grade or a number of 0 gives the plain chest.
    /// </summary>
    [Theory]
    [InlineData(3 << 25 | 2 << 21, "AnyAu", 2, 3)]
    [InlineData(1 << 25 | 15 << 21 | 7, "AnyBrone", 15, 1)]
    [InlineData(2 << 29, "AnySolider", 2, 0)]
    [InlineData(5 << 25 | 2 << 21, "TaskBaoXiang0", 0, 0)]
    [InlineData(3 << 25, "TaskBaoXiang0", 0, 0)]
    [InlineData(7, "TaskBaoXiang0", 0, 0)]
    public void Grade_number_and_fighters_are_read_from_it(int id, string picture, int count, int level)
    {
        var reward = RewardInfo.of(new GoodsPack { type_ = (byte)Goods.GoodsType.Chest, id_ = id, addedquantity_ = 1 });
        Assert.Equal((picture, count, level), (reward.Found().spriteString, reward.count, reward.level));
    }
}
