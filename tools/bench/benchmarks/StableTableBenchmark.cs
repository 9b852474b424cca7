namespace Ostrel.Bench;

/// <summary>
/// The battle's tables beside the runtime's, with as many entries as a busy battle has units. Every client must walk
/// equal tables in the same order, whatever came and went before. A Dictionary promises no order, so who adds, removes or
/// walks is measured against the runtime's table that has one; a Dictionary stands below for what the order costs.
/// </summary>
public abstract class StableTableBenchmark : Benchmark
{
    protected const int Units = 600;

    /// <summary>Unit ids as they occur: a seat in the high bits, a running number in the low ones.</summary>
    protected static readonly int[] Ids = Enumerable.Range(0, Units).Select(i => (i % 9 << 24) | (i / 9 * 7)).ToArray();

    protected static Dictionary<int, string> Dictionary() => Ids.ToDictionary(id => id, id => "");

    protected static SortedDictionary<int, string> Sorted() => new(Dictionary());

    protected static StableIKeyHash<string> StableTable()
    {
        var table = new StableIKeyHash<string>();
        foreach (var id in Ids)
        {
            table.Add(id, "");
        }

        return table;
    }
}
