/*
 * Times taking out each id and putting it straight back, on three kinds of table. Ways is an
 * iterator, so a table is built only when the caller asks for its way, and the runs of that way
 * then share it.
 */
namespace Ostrel.Bench;

public sealed class StableTableChange : StableTableBenchmark
{
    public override string Title => "Remove a unit and add it again";

    public override IEnumerable<Way> Ways()
    {
        var sorted = Sorted();
        yield return new Way("SortedDictionary", Units, () =>
        {
            foreach (var id in Ids)
            {
                // Add throws on a key that is present, so the removal comes first. The ids are all
                // back when a run ends.
                sorted.Remove(id);
                sorted.Add(id, "");
            }

            return sorted;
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
        var dictionary = Dictionary();
        yield return new Way("Dictionary, in no order", Units, () =>
        {
            foreach (var id in Ids)
            {
                dictionary.Remove(id);
                dictionary.Add(id, "");
            }

            return dictionary;
        });
    }
}
