namespace Ostrel;

/// <summary>
/// The units that one hook call hit, for its notice to the view. A hit without delay can kill a unit whose own
/// skills answer its death with hits of theirs, so every running call holds a list of its own.
/// </summary>
public readonly struct HitList : IDisposable
{
    private static readonly List<List<Monster>> lists = [];
    private static int taken;

    public readonly List<Monster> units;

    private HitList(List<Monster> units) => this.units = units;

    /// <summary>An empty list, to be given back at the end of the call.</summary>
    public static HitList take()
    {
        if (taken == lists.Count)
        {
            lists.Add([]);
        }

        return new HitList(lists[taken++]);
    }

    public void Dispose()
    {
        units.Clear();
        taken--;
    }
}
