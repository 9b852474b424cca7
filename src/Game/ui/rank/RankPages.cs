namespace Ostrel.Game;

/// <summary>The pages of a ranking that have come so far.</summary>
/// <param name="keyOf">Tells whose entry it is: places can change between two pages, and then somebody comes twice.</param>
public sealed class RankPages<T>(Func<T, long> keyOf)
{
    private readonly HashSet<long> known_ = [];
    private int page_;

    public List<T> entries { get; } = [];

    public bool isLast { get; private set; }

    public int next => page_ + 1;

    public void Clear()
    {
        entries.Clear();
        known_.Clear();
        (page_, isLast) = (0, false);
    }

    /// <summary>The first page begins anew; one that is out of turn changes nothing.</summary>
    public void Take(PagePack page, IEnumerable<T> more)
    {
        if (page.curpage_ <= 1)
        {
            Clear();
        }
        else if (page.curpage_ != next)
        {
            return;
        }

        var count = entries.Count;
        entries.AddRange(more.Where(entry => known_.Add(keyOf(entry))));
        page_++;
        isLast = entries.Count == count || (long)page_ * page.pagesize_ >= page.totalcount_ || page.pagesize_ < 1;
    }
}
