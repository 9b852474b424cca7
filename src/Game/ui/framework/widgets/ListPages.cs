namespace Ostrel.Game;

/// <summary>What has come so far of a list that the server sends page by page.</summary>
/// <param name="keyOf">Tells whose entry it is: places can change between two pages, and then somebody comes twice.</param>
public sealed class ListPages<T>(Func<T, object> keyOf)
{
    /// <summary>The next page is asked for when so little is left below what is in sight.</summary>
    private const float Ahead = 270;

    private readonly HashSet<object> known_ = [];
    private int page_;

    public List<T> entries { get; } = [];

    public bool isLast { get; private set; }

    public int next => page_ + 1;

    /// <summary>Asks for the next page whenever the player nears the end of the list.</summary>
    public void Follow(RecordList list, Action<int> ask)
    {
        var view = list.Get<ScrollView>();
        view.Moved.Add(goOn);
        view.Dragged.Add(goOn);

        void goOn()
        {
            // When an answer never comes, the hub gives up waiting, and the next move asks again.
            if (!isLast && page_ > 0 && !UI_PrefabMgr.getWndVisable(WND.CACHEROTATE) && view.Panel.Area.Bottom - view.Content.Bottom < Ahead)
            {
                ask(next);
            }
        }
    }

    public void Clear()
    {
        entries.Clear();
        known_.Clear();
        (page_, isLast) = (0, false);
    }

    /// <summary>The first page begins anew; one that is out of turn changes nothing. Page 0 is a list that comes whole.</summary>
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

        var (count, came) = (entries.Count, more.ToArray());
        entries.AddRange(came.Where(entry => known_.Add(keyOf(entry))));
        page_++;
        isLast = page.curpage_ == 0 || entries.Count == count || page.pagesize_ < 1 || came.Length < page.pagesize_ || (long)page_ * page.pagesize_ >= page.totalcount_;
    }
}
