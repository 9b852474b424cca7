/*
 * Times finding the units' values by id in a plain dictionary and in a StableIKeyHash that stay
 * unchanged between the runs.
 */
namespace Ostrel.Bench;

public sealed class StableTableLookUp : StableTableBenchmark
{
    public override string Title => "Find a unit by its id";

    public override IEnumerable<Way> Ways()
    {
        var dictionary = Dictionary();
        yield return new Way("Dictionary", Units, () =>
        {
            // Each lookup overwrites it, so a run returns what the last id gave, or null when
            // there are no ids.
            string? last = null;
            foreach (var id in Ids)
            {
                dictionary.TryGetValue(id, out last);
            }

            return last;
        });
        var table = StableTable();
        yield return new Way("StableIKeyHash", Units, () =>
        {
            string? last = null;
            foreach (var id in Ids)
            {
                table.TryGetValue(id, out last);
            }

            return last;
        });
    }
}
