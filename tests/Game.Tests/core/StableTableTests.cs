/*
 * Tests the hash tables whose enumeration order depends on the keys alone and not on the order of
 * insertion. Keys are grouped into buckets by their low bits and ascend inside a bucket. The tests
 * compare orders, run a long random comparison with Dictionary, and pin what an enumeration shows
 * when the table changes under it.
 */
namespace Ostrel.Game.Tests;

public class StableTableTests
{
    private static string Keys<T>(StableIKeyHash<T> table)
    {
        var keys = new List<int>();
        foreach (var pair in table)
        {
            keys.Add(pair.Key);
        }

        return string.Join(' ', keys);
    }

    [Fact]
    public void TheOrderDependsOnTheKeysAlone()
    {
        int[] keys = [2000, 3, 1027, 976, -1021, 57];
        var random = new StableIRandom(1);
        for (var round = 0; round < 20; round++)
        {
            var table = new StableIKeyHash<string>();
            foreach (var key in keys.OrderBy(_ => random.Next()))
            {
                table[key] = "x";
            }

            table.Remove(57);
            // -1021, 3 and 1027 all have 3 in their low ten bits, 976 and 2000 both have 976. So
            // the order goes by bucket first and by key second.
            Assert.Equal("-1021 3 1027 976 2000", Keys(table));
            Assert.Equal(5, table.Count);
        }

        var small = new StableIKeyHash<int>(0) { [57] = 1, [0] = 1, [121] = 1, [-7] = 1 };
        // -7, 57 and 121 share the low six bits, 57, and so follow one another.
        Assert.Equal("0 -7 57 121", Keys(small));
    }

    [Fact]
    public void WhateverComesAndGoesIsFoundLikeInADictionary()
    {
        var random = new StableIRandom(5);
        var table = new StableIKeyHash<string>(0);
        var known = new Dictionary<int, string>();
        for (var step = 0; step < 4000; step++)
        {
            // Eight high parts and 32 low parts make just 256 keys. Keys that differ only in the
            // high part collide, and 4000 steps overwrite and remove many of them.
            var key = ((random.Next() & 7) << 24) | (random.Next() & 31);
            if ((random.Next() & 1) == 0)
            {
                table[key] = known[key] = step.ToString();
            }
            else
            {
                Assert.Equal(known.Remove(key), table.Remove(key));
            }

            if (step == 2000)
            {
                // Clearing halfway shows that the table still works afterwards.
                table.Clear();
                known.Clear();
            }

            var asked = ((random.Next() & 7) << 24) | (random.Next() & 31);
            Assert.Equal(known.GetValueOrDefault(asked), table[asked]);
            Assert.Equal(known.Count, table.Count);
        }
    }

    [Fact]
    public void LongKeysShareBucketsByTheirLowHalf()
    {
        const long high = 1L << 32;
        // Three keys have the low half 5 and are ordered by the whole key, negative first. Key 4
        // lies in the bucket before.
        var table = new StableLKeyHash<int> { [high + 5] = 3, [5] = 2, [5 - high] = 1, [4] = 0 };
        var order = new List<int>();
        foreach (var pair in table)
        {
            order.Add(pair.Value);
        }

        Assert.Equal([0, 1, 2, 3], order);

        table[1, -1] = 9;
        // The two halves are added with their signs: 1 * 2^32 - 1 = 4294967295. Joining the bits
        // instead would give -1.
        Assert.Equal(9, table[4294967295]);
        Assert.Equal(2, table[0, 5]);
    }

    [Fact]
    public void MissingAndEmptyValues()
    {
        var table = new StableIKeyHash<string?> { [9] = null, [1] = "a" };
        Assert.Equal(2, table.Count);
        Assert.True(table.ContainsKey(9));
        Assert.True(table.TryGetValue(9, out var value) && value == null);
        // An entry whose value is null counts and can be found, but enumeration passes over it.
        Assert.Equal("1", Keys(table));
        Assert.False(table.TryGetValue(2, out _));
        Assert.Null(table[2]);
        Assert.False(table.Remove(2));
        table[1] = "b";
        Assert.Equal(2, table.Count);
        table.Clear();
        Assert.Equal((0, ""), (table.Count, Keys(table)));
    }

    [Fact]
    public void AnEnumerationPassesOverWhatWasRemovedAndMissesWhatWasAdded()
    {
        var names = new StableIKeyHash<string> { [1] = "a", [2] = "b", [3] = "c" };
        var numbers = new StableIKeyHash<int> { [1] = 1, [2] = 2, [3] = 3 };
        var seen = new List<object>();
        foreach (var pair in names)
        {
            names.Remove(3);
            names[4] = "d";
            seen.Add(pair.Value);
        }

        foreach (var pair in numbers)
        {
            numbers.Remove(3);
            seen.Add(pair.Value);
        }

        // A removed entry keeps its place with the default value. For strings that is null, which
        // is passed over; for ints it is 0, which is still shown. The added key 4 doesn't appear.
        Assert.Equal(["a", "b", 1, 2, 0], seen);

        // A plain enumerator shares its list with the next one, a safe one doesn't.
        var plain = names.GetEnumerator();
        var safe = names.GetSafeEnumerator();
        names[5] = "e";
        names.GetEnumerator();
        // The third GetEnumerator call refills the shared list with keys 1, 2, 4 and 5, so the
        // plain one now counts four; the safe one still has the three from its own start.
        Assert.Equal((4, 3), (Count(plain), Count(safe)));

        static int Count(StableIKeyHash<string>.Enumerator enumerator)
        {
            var count = 0;
            while (enumerator.MoveNext())
            {
                count++;
            }

            return count;
        }
    }
}
