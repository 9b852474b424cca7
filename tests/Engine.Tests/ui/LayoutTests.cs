/*
 * Checks where grids, tables and anchors place things, with expected numbers that follow from
 * sizes and gaps. Objects are built under the Pane's root, layouts run at once through LayOut or
 * in the next Frame.Step, and positions are compared afterwards. An anchor's side is a pair: a
 * fraction of the target's extent and an offset in units added to it.
 */
namespace Ostrel.Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly Pane pane = new();

    public void Dispose() => pane.Dispose();

    private SceneObject Make(string name, SceneObject? parent = null)
    {
        var made = new SceneObject(name);
        made.SetParent(parent ?? pane.Root, keepWorldPlacement: false);
        return made;
    }

    [Fact]
    public void GridsCountOnlyWhatShows()
    {
        var grid = Make("Grid").Add<GridLayout>();
        (grid.Cell, grid.Columns) = (new Vector2(10, 20), 2);
        var children = Enumerable.Range(0, 5).Select(i => Make($"{i}", grid.Object)).ToArray();
        children[1].Active = false;
        children[2].Release();
        grid.LayOut();
        // Children 0, 3 and 4 remain, as one is inactive and one released, so 3 takes the second
        // column and 4 the second row.
        Assert.Equal(new Vector3(10, 0, 0), children[3].LocalPosition);
        Assert.Equal(new Vector3(0, -20, 0), children[4].LocalPosition);

        grid.ByName = true;
        children[4].Name = "*";
        grid.LayOutSoon();
        // "*" sorts before the digits, but LayOutSoon leaves the move to the next frame.
        Assert.NotEqual(Vector3.Zero, children[4].LocalPosition);
        Frame.Step(0.02f);
        Assert.Equal(Vector3.Zero, children[4].LocalPosition);
    }

    [Fact]
    public void ATableInsideATableIsLaidOutFirst()
    {
        var outer = Make("Outer").Add<TableLayout>();
        outer.Gap = new Vector2(0, 5);
        var inner = Make("Inner", outer.Object).Add<TableLayout>();
        for (var i = 0; i < 3; i++)
        {
            pane.Area("Row", 0, 0, 40, 10, parent: inner.Object);
        }

        var last = pane.Area("Last", 0, 0, 40, 10, parent: outer.Object).Object;
        outer.LayOut();
        Assert.Equal(-25, inner.Object.Children[2].LocalPosition.Y, 0.01f);
        // The inner rows reach down to 30; 5 of gap and half of the last row's 10 make 40. Laid
        // out too late, the inner table would still measure 10 and give 20.
        Assert.Equal(-40, last.LocalPosition.Y, 0.01f);
        Assert.Equal(20, last.LocalPosition.X, 0.01f);
    }

    [Fact]
    public void PiecesOfAWidgetFollowItsSizeAlsoWhatScrolls()
    {
        var frame = pane.Area("Frame", 50, 0, 200, 100).Object;
        var rows = Make("Rows", frame);
        var anchor = rows.Add<Anchor>();
        (anchor.Left, anchor.Right, anchor.Bottom, anchor.Top) = (new Vector2(0, 10), new Vector2(1, -10), new Vector2(0, 0), new Vector2(1, 0));
        var list = rows.Add<ScrollView>();
        // Otherwise the list could pull back the shift of 30, which must outlive the new width.
        list.KeepsWithin = false;
        list.MoveBy(new Vector2(0, 30));
        var grid = rows.Add<GridLayout>();
        (grid.FillsPanel, grid.Cell) = (true, new Vector2(60, 20));
        var cells = Enumerable.Range(0, 4).Select(i => pane.Area("Cell", 0, 0, 60, 20, parent: rows).Object).ToArray();
        Frame.Step(0.02f);
        // 200 less 10 on both sides holds three cells of 60, so the fourth begins a second row; at
        // 280 four fit and it joins the first.
        Assert.Equal(cells[0].LocalPosition.X, cells[3].LocalPosition.X, 0.01f);

        frame.Need<Image>().Size = new Vector2(300, 100);
        Frame.Step(0.02f);
        Assert.Equal(new Vector2(280, 100), list.Panel.Size);
        Assert.Equal(30, rows.LocalPosition.Y, 0.01f);
        Assert.Equal(cells[0].LocalPosition.Y, cells[3].LocalPosition.Y, 0.01f);
    }

    [Fact]
    public void WhatStandsInAnAnchoredPanelHoldsOnToIt()
    {
        var frame = pane.Area("Frame", 0, 0, 200, 100).Object;
        var content = Make("Content", frame);
        content.Add<Panel>();
        var sides = content.Add<Anchor>();
        (sides.Left, sides.Right) = (new Vector2(0, 20), new Vector2(1, -40));
        var piece = pane.Area("Piece", 0, 0, 30, 10, parent: content).Object;
        piece.Add<Anchor>().Left = Vector2.Zero;

        Frame.Step(0.02f);

        // The panel runs from -80 to 60 in the frame. Seen from its middle the left edge is at
        // -70, and half the piece's 30 gives -55.
        Assert.Equal(-55, piece.LocalPosition.X, 0.01f);
    }

    [Fact]
    public void AnchorsFollowTheirTargets()
    {
        var target = pane.Area("Target", 100, 50, 200, 100).Object;
        var side = pane.Area("Side", 0, 0, 30, 30).Object;
        var anchor = side.Add<Anchor>();
        (anchor.Target, anchor.Left, anchor.Bottom, anchor.Top) = (target, new Vector2(1, 5), new Vector2(0, 0), new Vector2(1, 0));
        Frame.Step(0.02f);
        // The target's right edge is at 200; 5 of offset and half of 30 give 220.
        Assert.Equal(220, side.LocalPosition.X, 0.01f);
        Assert.Equal((30, 100), (side.Need<Image>().Width, MathF.Round(side.Need<Image>().Height)));

        // Without a target the anchor holds on to the screen here, and NaN lets the left side go,
        // so the width stays 30 instead of being stretched.
        anchor.Target = null;
        (anchor.Left, anchor.Right) = (new Vector2(float.NaN, 0), new Vector2(1, -10));
        Screen.Width = 1692;
        Frame.Step(0.02f);
        Assert.Equal(846 - 25, side.LocalPosition.X, 0.01f);
    }
}
