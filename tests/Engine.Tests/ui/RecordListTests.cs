/*
 * Checks that a scrolling list keeps its rows steady while its records change, and that it makes
 * few rows in a grid. The constructor sets up a view 320 high, room for five rows of 64, and an
 * inactive row outside the list as the pattern. Fill hands over numbers as records and writes each
 * into its row's Picture, from which Shown reads the visible order; PlaceOf gives a row's height
 * above the screen's middle. Tests wait some frames after Fill before they measure.
 */
namespace Ostrel.Engine.Tests;

public sealed class RecordListTests : IDisposable
{
    private const float RowHeight = 64;

    private readonly Pane pane = new();
    private readonly SceneObject list;
    private readonly ScrollView scroll;
    private readonly RecordList records;
    private int made;

    public RecordListTests()
    {
        list = new SceneObject("List");
        list.SetParent(pane.Root, keepWorldPlacement: false);
        list.Add<Panel>().Size = new Vector2(200, 320);
        scroll = list.Add<ScrollView>();
        records = list.Add<RecordList>();
        records.Row = new SceneObject("Row", pane.Root) { Active = false };
        records.Row.Add<Image>().Size = new Vector2(200, RowHeight);
    }

    public void Dispose() => pane.Dispose();

    private void Fill(IEnumerable<int> numbers) => records.Fill(numbers, (row, number) =>
    {
        // Counted whenever a row is filled, so this holds the largest number of children seen at
        // such a moment.
        made = Math.Max(made, list.Children.Count);
        row.Need<Image>().Size = new Vector2(200, RowHeight);
        row.Need<Image>().Picture = number.ToString();
    });

    /// <summary>Where the record's row stands on the screen.</summary>
    private float PlaceOf(int number) => InterfaceRoot.ToPixel(records.RowOf(number).Found().Position).Y - 423;

    /// <summary>
    /// Children without an image are no rows and are left out; the rest are read from top to
    /// bottom.
    /// </summary>
    private string Shown() => string.Join(' ', list.Children.Where(row => row.Active && row.Get<Image>() != null)
        .OrderByDescending(row => row.LocalPosition.Y).Select(row => row.Need<Image>().Picture));

    [Theory]
    [InlineData(typeof(GridLayout))]
    [InlineData(typeof(TableLayout))]
    public void WhatIsInViewStaysWhereItIsWhenRecordsComeOrGoElsewhere(Type order)
    {
        if (list.Add(order) is GridLayout grid)
        {
            (grid.Cell, grid.Columns) = (new Vector2(200, RowHeight), 1);
        }

        Fill(Enumerable.Range(100, 50));
        Pane.Wait(0.5f);
        // The view's upper edge is at 160, so the first row's middle is at 128.
        Assert.Equal(160 - RowHeight / 2, PlaceOf(100), 1f);

        // At its start a list shows what is new there.
        Fill(Enumerable.Range(99, 51));
        Pane.Wait(0.1f);
        Assert.Equal(160 - RowHeight / 2, PlaceOf(99), 1f);

        scroll.Position = new Vector2(0, 0.5f);
        Pane.Wait(0.1f);
        // Half way down, 1472 of 2944 units are scrolled away and 125 is in view. Nine records are
        // then added above it and later twenty taken away, which moves its index but not its
        // place.
        var place = PlaceOf(125);
        Fill(Enumerable.Range(90, 60));
        Pane.Wait(0.1f);
        Assert.Equal(place, PlaceOf(125), 1f);
        Fill(Enumerable.Range(110, 200));
        Pane.Wait(0.1f);
        Assert.Equal(place, PlaceOf(125), 1f);

        // Quite another list begins at its start.
        Fill(Enumerable.Range(1000, 50));
        Pane.Wait(0.1f);
        Assert.Equal(160 - RowHeight / 2, PlaceOf(1000), 1f);
    }

    [Fact]
    public void AChatShowsItsNewestLineUnlessSomebodyReadsOlderOnes()
    {
        list.Add<TableLayout>();
        scroll.Start = Pivot.BottomLeft;
        Fill(Enumerable.Range(0, 20));
        Pane.Wait(0.1f);
        Assert.Equal(RowHeight / 2 - 160, PlaceOf(19), 1f);
        Fill(Enumerable.Range(0, 21));
        Pane.Wait(0.1f);
        Assert.Equal(RowHeight / 2 - 160, PlaceOf(20), 1f);

        // This brings older lines into view; the middle of 15 then stands 52 above the lower edge.
        scroll.MoveBy(new Vector2(0, -300));
        Pane.Wait(0.1f);
        var place = PlaceOf(15);
        Fill(Enumerable.Range(2, 30));
        Pane.Wait(0.1f);
        Assert.Equal(place, PlaceOf(15), 1f);
    }

    [Fact]
    public void OnlyRowsInSightExistInAGridThatScrolls()
    {
        var grid = list.Add<GridLayout>();
        (grid.Cell, grid.Columns) = (new Vector2(200, RowHeight), 1);
        Fill(Enumerable.Range(0, 10_000));
        Pane.Wait(0.1f);
        // Five rows fill the view and a sixth is ready beyond it.
        Assert.Equal("0 1 2 3 4 5", Shown()[..11]);
        for (var way = 0f; way <= 1; way += 0.13f)
        {
            scroll.Position = new Vector2(0, way);
            Pane.Wait(0.1f);
        }

        scroll.Position = Vector2.One;
        Pane.Wait(0.1f);
        Assert.EndsWith("9998 9999", Shown());
        Assert.InRange(made, 5, 10);
        // The height counts the records, though only a few of them have rows.
        Assert.Equal(10_000 * RowHeight, scroll.Content.Height, 2f);

        Fill([]);
        Pane.Wait(0.1f);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void AListThatCantMoveStillTellsHowFarItIsDragged()
    {
        list.Add<GridLayout>().Cell = new Vector2(200, RowHeight);
        Fill([1]);
        var way = 0f;
        scroll.Dragged.Add(() => way += Touches.Step.Y);
        Pane.Wait(0.1f);
        Pane.Drag(0, -100, 0, 50);
        Assert.Equal(150, way, 0.5f);
        Pane.Point(0, 0);
        Input.ReportWheel(-1);
        Pane.Wait(0.1f);
        // The drag gave 150, so one notch of the wheel adds 90.
        Assert.Equal(240, way, 0.5f);
    }
}
