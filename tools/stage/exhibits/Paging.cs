/*
 * Plays both sides of a paged list. Begin starts over at the first page, and Answer, also called
 * when the list asks for more, adds a page of numbers to known and to waiting. MakeRows runs
 * beside them and makes rows from waiting, frame by frame. The Clear button empties the grid and
 * has Begin called again.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>For rows that don't fit a <see cref="RecordList"/>, of which only those in sight exist.</summary>
public sealed class Paging : Exhibit
{
    private const int PageSize = 20, Players = 90, RowsAFrame = 1;

    /// <summary>
    /// known holds the numbers received since the last start, waiting those handed on to be made
    /// into rows.
    /// </summary>
    private readonly List<int> known = [], waiting = [];
    private ScrollViewDragHandler list = null!;

    public override string About => "a list that comes page by page: a row in each frame, and more when it is drawn; it can be cleared";

    public override float BestMoment => 0.25f;

    public override void Show()
    {
        Ground.Prepare("");
        var window = Templates.Load("ui/samples/pages").Copy("Pages", InterfaceRoot.Main.Object);
        list = window.GetInTree<ScrollViewDragHandler>(hiddenToo: true)!;
        list.onLoadItem += Answer;
        list.StartRoutine(MakeRows());
        var bin = window.GetInTree<GridDestroyUpdate>(hiddenToo: true)!;
        window.Below("Clear")!.Get<Button>()!.Tapped.Add(() => list.ClearGrid(bin.whoTrans!, Begin));
        Begin();
    }

    private void Begin()
    {
        // Whatever still waits belongs to the old list and would otherwise turn up among the new
        // rows.
        waiting.Clear();
        list.FirstPageReset(known);
        list.ResetPositionSelf();
        Answer();
    }

    /// <summary>As a server would.</summary>
    private void Answer()
    {
        var page = new PagePack { curpage_ = list.currPage, pagesize_ = PageSize, totalcount_ = Players };
        // Pages count from 1. Page 5 starts after 80 players, and Math.Min leaves the last 10 for
        // it. A page after that would make the count negative, which Range refuses.
        var first = (list.currPage - 1) * PageSize;
        // Noted before TakePage adds to known, so that Skip below passes on just the new numbers
        // and no row is made twice.
        var count = known.Count;
        list.TakePage(known, page, Enumerable.Range(first + 1, Math.Min(PageSize, Players - first)), static number => number);
        waiting.AddRange(known.Skip(count));
        (list.PageUI, list.pageCount, list.isDragPowerLoadUIPerFrame) = (RowsAFrame, waiting.Count, true);
    }

    /// <summary>
    /// Never ends: with nothing waiting it still comes back each frame, so pages that arrive later,
    /// or after a clear, need no new routine.
    /// </summary>
    private IEnumerator MakeRows()
    {
        while (true)
        {
            list.UpdateShowUIPerFrame(waiting, UI_PrefabMgr.WND.ITEMFRIENDADDCARD, static (ItemFriendCard row, int number) => row.ShowUI("", $"Player {number}", number % 11, $"{number}"));
            list.grid?.LayOutSoon();
            yield return null;
        }
    }
}
