/*
 * Measures StableIKeyHash beside Dictionary on 600 equal entries: finding, walking, and removing
 * and adding again. The base class supplies the ids and filled tables, and each derived class
 * yields delegates that handle Units entries a call, the count handed to Way. A table is built
 * once and then reused by all runs of its delegate, so a run must leave the same keys behind.
 */
namespace Ostrel.Bench;

/// <summary>The battle's tables beside the runtime's, with as many entries as a busy battle has units.</summary>
public abstract class StableTableBenchmark : Benchmark
{
    /// <summary>
    /// Ids stay distinct while the running number fits below bit 24. Here i = 10 gives seat 1 and
    /// number 7, so 16777223, and i = 599 gives seat 5 and number 462.
    /// </summary>
    protected const int Units = 600;

    /// <summary>Unit ids as they occur: a seat in the high bits, a running number in the low ones.</summary>
    protected static readonly int[] Ids = Enumerable.Range(0, Units).Select(i => (i % 9 << 24) | (i / 9 * 7)).ToArray();

    /// <summary>
    /// ToDictionary throws on a repeated key, so this relies on distinct ids.
    /// </summary>
    protected static Dictionary<int, string> Dictionary() => Ids.ToDictionary(id => id, id => "");

    protected static StableIKeyHash<string> StableTable()
    {
        var table = new StableIKeyHash<string>();
        foreach (var id in Ids)
            table.Add(id, "");
        return table;
    }
}

public sealed class StableTableLookUp : StableTableBenchmark
{
    public override string Title => "Find a unit by its id";

    public override IEnumerable<Way> Ways()
    {
        var dictionary = Dictionary();
        yield return new Way("Dictionary", Units, () =>
        {
            string? last = null;
            foreach (var id in Ids)
                dictionary.TryGetValue(id, out last);
            return last;
        });
        var table = StableTable();
        yield return new Way("StableIKeyHash", Units, () =>
        {
            string? last = null;
            foreach (var id in Ids)
                table.TryGetValue(id, out last);
            return last;
        });
    }
}

public sealed class StableTableWalk : StableTableBenchmark
{
    public override string Title => "Walk over a unit";

    public override IEnumerable<Way> Ways()
    {
        var dictionary = Dictionary();
        yield return new Way("Dictionary", Units, () =>
        {
            string? last = null;
            foreach (var pair in dictionary)
                last = pair.Value;
            return last;
        });
        // Shared by both ways below; the plain walk comes first, before any run has written to the
        // table.
        var table = StableTable();
        yield return new Way("StableIKeyHash", Units, () =>
        {
            string? last = null;
            foreach (var pair in table)
                last = pair.Value;
            return last;
        });
        yield return new Way("StableIKeyHash after a change", Units, () =>
        {
            string? last = null;
            // Writes an equal value under a key that exists, so the table keeps its 600 entries
            // but has just been written to before each walk.
            table[Ids[0]] = "";
            foreach (var pair in table)
                last = pair.Value;
            return last;
        });
    }
}

public sealed class StableTableChange : StableTableBenchmark
{
    public override string Title => "Remove a unit and add it again";

    public override IEnumerable<Way> Ways()
    {
        var dictionary = Dictionary();
        yield return new Way("Dictionary", Units, () =>
        {
            foreach (var id in Ids)
            {
                // Only one entry is missing at a time, and the table is full again when the run
                // ends.
                dictionary.Remove(id);
                dictionary.Add(id, "");
            }
            return dictionary;
        });
        var table = StableTable();
        yield return new Way("StableIKeyHash", Units, () =>
        {
            foreach (var id in Ids)
            {
                table.Remove(id);
                table.Add(id, "");
            }
            return table;
        });
    }
}
