namespace Ostrel.Game;

/// <summary>
/// A list that comes in pages: rows are made some in each frame, and whoever draws it far enough gets the next page from the server.
/// </summary>
public class ScrollViewDragHandler : ScrollView
{
    /// <summary>Smaller steps don't tell where the player wants to go.</summary>
    private const float LeastStep = 1;

    /// <summary>Of each row so much counts less than its width.</summary>
    private const float Slack = 50;

    public GridLayout grid;
    public float itemWidth = 100;

    /// <summary>Rows of a page of the server.</summary>
    public int OffsetCount = 10;

    public int currPage = 1;

    /// <summary>The next page was asked for.</summary>
    public bool isScollDragLoadNextPage;

    /// <summary>Rows are being made, so many in a frame and for so many frames.</summary>
    public bool isDragPowerLoadUIPerFrame;
    public int PageUI = 10;
    public int pageCount;

    /// <summary>Asks for the next page; asks for more rows; the list was moved.</summary>
    public Action onLoadItem, onLoadUIPerFixedPageCount, onDragUpAndDownOverOne;

    private float drawn_;

    public void ResetPositionSelf()
    {
        Reset();
        drawn_ = 0;
    }

    /// <summary>Back to the first page; the rows that were still to come are dropped.</summary>
    public void FirstPageReset<T>(List<T> list)
    {
        (currPage, isScollDragLoadNextPage, isDragPowerLoadUIPerFrame, PageUI, pageCount) = (1, false, false, 1000, 0);
        list.Clear();
    }

    /// <summary>Once a frame: makes the next rows out of what waits for them.</summary>
    /// <param name="wnd">A row's template.</param>
    public void UpdateShowUIPerFrame<T, TRow>(List<T> listInfo, WND wnd, Action<TRow, T> setInfo) where TRow : Component
    {
        if (!isDragPowerLoadUIPerFrame || pageCount < 1)
        {
            return;
        }

        var count = Math.Min(PageUI, listInfo.Count);
        for (var i = 0; i < count; i++)
        {
            var row = UI_PrefabMgr.getPrefab(wnd)?.Copy(parent: grid.Object).Get<TRow>();
            if (row != null)
            {
                setInfo?.Invoke(row, listInfo[i]);
            }
        }

        pageCount--;
        listInfo.RemoveRange(0, count);
    }

    /// <summary>Hands all rows to another object, which disposes of them.</summary>
    public void ClearGrid(SceneObject willDestroyRoot, Action OnCompleted)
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
        drawn_ += delta.Y;
        Get<ScrollViewDragTotalDelta>()?.TotalDelta = Math.Abs(drawn_);
        if (Math.Abs(delta.Y) <= LeastStep)
        {
            return;
        }

        onDragUpAndDownOverOne?.Invoke();
        if (delta.Y < 0)
        {
            KeepsWithin = true;
            drawn_ = 0;
            return;
        }

        var distance = Math.Abs(drawn_);
        if (onLoadUIPerFixedPageCount != null)
        {
            onLoadUIPerFixedPageCount();
            isDragPowerLoadUIPerFrame = true;
        }

        if (distance <= (itemWidth - Slack) * OffsetCount)
        {
            return;
        }

        drawn_ = 0;
        if (onLoadItem != null)
        {
            currPage++;
            onLoadItem();
            isScollDragLoadNextPage = true;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Dragged.Add(() => OnDragToDirection(Touches.Step));
    }
}
