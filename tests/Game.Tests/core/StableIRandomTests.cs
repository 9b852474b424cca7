/*
 * Fixes the number sequence of StableIRandom, so that equal seeds give equal draws everywhere, and
 * the ranges AgentHelper draws from. A change to the generator that alters a single number fails
 * here.
 */
namespace Ostrel.Game.Tests;

public class StableIRandomTests
{
    private static int[] Draw(StableIRandom random, int count) => Enumerable.Range(0, count).Select(_ => random.Next()).ToArray();

    [Theory]
    [InlineData(2016, 2009350359, 750026748, 1992460007, 1844923069, 861751947)]
    [InlineData(-2016, 2009350359, 750026748, 1992460007, 1844923069, 861751947)]
    [InlineData(0, 1559595546, 1755192844, 1649316166, 1198642031, 442452829)]
    public void EveryMachineDrawsTheSame(int seed, params int[] expected) => Assert.Equal(expected, Draw(new StableIRandom(seed), 5));

    [Fact]
    public void TheSmallestSeedCountsAsTheLargest()
    {
        // int.MinValue has no positive counterpart in an int, so int.MaxValue takes its place.
        var smallest = Draw(new StableIRandom(int.MinValue), 3);
        Assert.Equal(Draw(new StableIRandom(int.MaxValue), 3), smallest);
        Assert.Equal(1649316172, smallest[2]);
    }

    [Fact]
    public void BoundedDrawsTakeOneDrawEach()
    {
        var random = new StableIRandom(2016);
        // Each is the remainder of a plain draw: 2009350359 gives 59 and 750026748 gives 48.
        Assert.Equal([59, 48, 7, 69, 47, 27, 16, 51, 15, 58], Enumerable.Range(0, 10).Select(_ => random.Next(100)));
        random.init(2016);
        Assert.Equal(0, random.Next(0));
        Assert.Equal(0, random.Next(-5));
        Assert.Equal(0, random.Next(1));
        // This is the second number of the sequence, so the three calls above used up one draw
        // between them.
        Assert.Equal(750026748, random.Next());
    }

    [Fact]
    public void RangesOfHundredths()
    {
        for (var i = 0; i < 200; i++)
        {
            Assert.InRange(AgentHelper.RandomRange(0.53f, 1f), 0.52f, 0.99f);
            // The upper bound is left out.
            Assert.InRange(AgentHelper.RandomRange(-3, 4), -3, 3);
        }

        Assert.Equal(7, AgentHelper.RandomRange(7, 3));
    }
}
