/*
 * Checks the game's own tuple types: equality by elements, also through the operators and with
 * null, fixed hash codes and texts, and arithmetic on the number tuples.
 */
namespace Ostrel.Game.Tests;

public class TupleTests
{
    [Fact]
    public void EqualElementsMakeEqualTuples()
    {
        Tuple<int, int>? nothing = null;
        var pair = new Tuple<int, int>(1, 2);
        Assert.True(pair == new Tuple<int, int>(1, 2));
        Assert.True(pair.Equals(new TupleI(1, 2)) && new TupleI(1, 2).Equals(pair));
        // Equal numbers of different element types don't make equal tuples.
        Assert.False(pair.Equals(new Tuple<int, long>(1, 2)));
        Assert.True(nothing == null && pair != null && nothing != pair);
        Assert.True(new Tuple<string?, int>(null, 1) == new Tuple<string?, int>(null, 1));
        Assert.True(new Tuple6<int, int, int, int, int, int>(1, 2, 3, 4, 5, 6) != new Tuple6<int, int, int, int, int, int>(1, 2, 3, 4, 5, 7));
    }

    [Fact]
    public void HashCodesAndTexts()
    {
        Assert.Equal(8993, new Tuple<int, int>(0, 0).GetHashCode());
        // Starts at 17 and for each element multiplies by 23 and adds its hash: (17 * 23 + 1) * 23
        // + 2 = 9018. With six elements this overflows and wraps to a negative number.
        Assert.Equal(9018, new Tuple<int, int>(1, 2).GetHashCode());
        Assert.Equal(207417, new Tuple3<int, int, int>(1, 2, 3).GetHashCode());
        Assert.Equal(-1778357183, new Tuple6<int, int, int, int, int, int>(0, 0, 0, 0, 0, 0).GetHashCode());
        Assert.Equal("<3, >", new Tuple<int, string?>(3, null).ToString());
        Assert.Equal("Tuple3<1, 2, 3>", new Tuple3<int, int, int>(new Tuple<int, int>(1, 2), 3).ToString());
    }

    [Fact]
    public void NumberTuplesCalculate()
    {
        // Integer division cuts towards zero, so -7 / 2 is -3.
        Assert.Equal(new TupleI(3, -3), new TupleI(7, -7) / new TupleI(2, 2));
        Assert.Equal(Tuple3I.one, Tuple3I.zero + Tuple3I.one);
        Assert.Equal(new TupleI(1, -1), (TupleI)new Vector2(1.9f, -1.9f));
    }
}
