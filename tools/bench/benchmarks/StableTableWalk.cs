/*
 * Times a walk over whole tables that gives back the last value met. The type of the table picks
 * the overload of Last: dictionaries are copied to an array first, while a StableIKeyHash is
 * walked directly.
 */
namespace Ostrel.Bench;

/// <summary>Units die and appear while a battle walks over them. The runtime's tables forbid that, so they are copied first.</summary>
public sealed class StableTableWalk : StableTableBenchmark
{
    public override string Title => "Walk over a unit, others may come and go";

    public override IEnumerable<Way> Ways()
    {
        var sorted = Sorted();
        yield return new Way("SortedDictionary, copied", Units, () => Last(sorted));
        var table = StableTable();
        yield return new Way("StableIKeyHash", Units, () => Last(table));
        // Shares its table with the way above. The id goes out and comes back in each run, so the
        // number of units stays the same.
        yield return new Way("StableIKeyHash after a change", Units, () =>
        {
            table.Remove(Ids[0]);
            table.Add(Ids[0], "");
            return Last(table);
        });
        var dictionary = Dictionary();
        yield return new Way("Dictionary, copied, in no order", Units, () => Last(dictionary));
    }

    private static string? Last(IDictionary<int, string> table)
    {
        string? last = null;
        // The copy counts as part of the measured time.
        foreach (var pair in table.ToArray())
        {
            last = pair.Value;
        }

        return last;
    }

    private static string? Last(StableIKeyHash<string> table)
    {
        string? last = null;
        foreach (var pair in table)
        {
            last = pair.Value;
        }

        return last;
    }
}
