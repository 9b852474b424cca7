namespace Ostrel.Bench;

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
            {
                last = pair.Value;
            }

            return last;
        });
        var table = StableTable();
        yield return new Way("StableIKeyHash", Units, () =>
        {
            string? last = null;
            foreach (var pair in table)
            {
                last = pair.Value;
            }

            return last;
        });
        yield return new Way("StableIKeyHash after a change", Units, () =>
        {
            string? last = null;
            table[Ids[0]] = "";
            foreach (var pair in table)
            {
                last = pair.Value;
            }

            return last;
        });
    }
}
