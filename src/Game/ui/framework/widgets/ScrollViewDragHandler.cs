namespace Ostrel.Game;

/// <summary>
/// A list that the server sends page by page: whoever draws it far, or nears its end, gets the next one. Rows that don't come from a
/// <see cref="RecordList"/> are made some in each frame.
/// </summary>
public class ScrollViewDragHandler : ScrollView
{
    /// <summary>The end is near when so little is left below what is in sight.</summary>
    private const float Ahead = 270;

    /// <summary>Smaller steps don't tell where the player wants to go.</summary>
    private const float LeastStep = 1;

    /// <summary>Of each row so much counts less than its width.</summary>
    private const float Slack = 50;

    /// <summary>When the server has named no size of its pages.</summary>
    private const int UsualPage = 20;

    public GridLayout? grid;
    public float itemWidth = 100;

    /// <summary>Rows of a page of the server.</summary>
    public int OffsetCount = 10;

    /// <summary>The page that was asked for last.</summary>
    public int currPage = 1;

    /// <summary>It hasn't come yet.</summary>
    public bool isScollDragLoadNextPage;

    /// <summary>Rows are being made, so many in a frame and for so many frames.</summary>
    public bool isDragPowerLoadUIPerFrame;
    public int PageUI = 10;
    public int pageCount;

    /// <summary>Asks for the next page; asks for more rows; the list was moved.</summary>
    public Action? onLoadItem, onLoadUIPerFixedPageCount, onDragUpAndDownOverOne;

    private float drawn;

    /// <summary>The server has more. Nothing is known of that before the first page.</summary>
    public bool hasMore { get; private set; }

    public void ResetPositionSelf()
    {
        Reset();
        drawn = 0;
    }

    /// <summary>Back to the first page; the records that came so far, or wait for their rows, are dropped.</summary>
    public void FirstPageReset<T>(List<T> list)
    {
        (currPage, isScollDragLoadNextPage, hasMore, isDragPowerLoadUIPerFrame, PageUI, pageCount) = (1, false, false, false, 1000, 0);
        list.Clear();
    }

    /// <summary>Adds what a page brought. The first one begins anew, and fades in where the rows have a tween; one that wasn't asked for changes nothing.</summary>
    /// <param name="list">What has come so far.</param>
    /// <param name="page">Page 0 is a list that comes whole.</param>
    /// <param name="more">What it brought.</param>
    /// <param name="keyOf">Tells whose record it is: places can change between two pages, and then somebody comes twice.</param>
    public void TakePage<T>(List<T> list, PagePack page, IEnumerable<T> more, Func<T, object> keyOf)
    {
        if (page.curpage_ <= 1)
        {
            FirstPageReset(list);
            Get<TweenAlpha>()?.Restart();
        }
        else if (!isScollDragLoadNextPage || page.curpage_ != currPage)
        {
            return;
        }

        var (count, came, known) = (list.Count, more.ToArray(), list.Select(keyOf).ToHashSet());
        list.AddRange(came.Where(record => known.Add(keyOf(record))));
        isScollDragLoadNextPage = false;
        OffsetCount = Math.Max((int)page.pagesize_, 1);

        // The server may have counted records that it doesn't send: a page that isn't full is the last one, too.
        hasMore = page.curpage_ > 0 && list.Count > count && page.pagesize_ > 0 && came.Length >= page.pagesize_
            && (long)page.curpage_ * page.pagesize_ < page.totalcount_;
    }

    /// <summary>The same for an answer that doesn't tell how many records there are: only a page that isn't full is the last one.</summary>
    public void TakePage<T>(List<T> list, int page, IEnumerable<T> more, Func<T, object> keyOf)
    {
        var size = UI_TolvManager._instance.RankPageSize;
        TakePage(list, new PagePack { curpage_ = page, pagesize_ = size > 0 ? size : UsualPage, totalcount_ = int.MaxValue }, more, keyOf);
    }

    /// <summary>Once a frame: makes the next rows out of what waits for them.</summary>
    /// <param name="wnd">A row's template.</param>
    public void UpdateShowUIPerFrame<T, TRow>(List<T> listInfo, WND wnd, Action<TRow, T> setInfo) where TRow : Component
    {
        if (grid == null || !isDragPowerLoadUIPerFrame || pageCount < 1)
        {
            return;
        }

        var count = Math.Min(PageUI, listInfo.Count);
        for (var i = 0; i < count; i++)
        {
            setInfo(UI_PrefabMgr.getPrefab(wnd).Copy(parent: grid.Object).Need<TRow>(), listInfo[i]);
        }

        pageCount--;
        listInfo.RemoveRange(0, count);
    }

    /// <summary>Hands all rows to another object, which disposes of them.</summary>
    public void ClearGrid(SceneObject willDestroyRoot, Action? OnCompleted)
    {
        if (!grid.Alive())
        {
            return;
        }

        while (grid.Object.Children is [var row, ..])
        {
            row.Parent = willDestroyRoot;
        }

        OnCompleted?.Invoke();
    }

    /// <param name="delta">Up, the list goes on; down, it goes back.</param>
    public void OnDragToDirection(Vector2 delta)
    {
        drawn += delta.Y;
        Get<ScrollViewDragTotalDelta>()?.TotalDelta = Math.Abs(drawn);
        if (Math.Abs(delta.Y) <= LeastStep)
        {
            return;
        }

        onDragUpAndDownOverOne?.Invoke();
        if (delta.Y < 0)
        {
            KeepsWithin = true;
            drawn = 0;
            return;
        }

        var distance = Math.Abs(drawn);
        if (onLoadUIPerFixedPageCount != null)
        {
            onLoadUIPerFixedPageCount();
            isDragPowerLoadUIPerFrame = true;
        }

        if (distance > (itemWidth - Slack) * OffsetCount)
        {
            drawn = 0;
            loadNextPage();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Dragged.Add(() => OnDragToDirection(Touches.Step));
        Dragged.Add(nearEnd);
        Moved.Add(nearEnd);

        void nearEnd()
        {
            if (Panel.Area.Bottom - Content.Bottom < Ahead)
            {
                loadNextPage();
            }
        }
    }

    /// <summary>When an answer never comes, the hub gives up waiting, and the next move asks for the same page again.</summary>
    private void loadNextPage()
    {
        if (!hasMore || onLoadItem == null || UI_PrefabMgr.getWndVisable(WND.CACHEROTATE))
        {
            return;
        }

        currPage += isScollDragLoadNextPage ? 0 : 1;
        isScollDragLoadNextPage = true;
        onLoadItem();
    }
}
