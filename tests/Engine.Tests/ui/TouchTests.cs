/*
 * Checks which TouchArea gets a press, tap or drag, in which order its events come, and what
 * becomes of carried items. Areas are placed in a Pane by centre and size, and Listen makes each
 * write its events into one shared list. Pane moves the pointer and lets time pass, then Heard
 * returns what was written and empties the list, so that each check sees what came since the last
 * one. Tests that ask Touches.At use screen coordinates, where (752, 423) lies over the pane's (0,
 * 0).
 */
namespace Ostrel.Engine.Tests;

public sealed class TouchTests : IDisposable
{
    private readonly Pane pane = new();
    private readonly List<string> heard = new();

    public void Dispose() => pane.Dispose();

    private string Heard()
    {
        var all = string.Join(' ', heard);
        heard.Clear();
        return all;
    }

    private TouchArea Listen(TouchArea area)
    {
        var name = area.Name;
        area.Pressed.Add(() => heard.Add(name + ":press"));
        area.Released.Add(() => heard.Add(name + ":release"));
        area.Tapped.Add(() => heard.Add(name + ":tap"));
        area.DoubleTapped.Add(() => heard.Add(name + ":double"));
        area.DragStarted.Add(() => heard.Add(name + ":drag"));
        area.DragEnded.Add(() => heard.Add(name + ":end"));
        area.DragEntered.Add(() => heard.Add(name + ":over"));
        area.DragLeft.Add(() => heard.Add(name + ":out"));
        // Carried is read while the drop is being told, so the line shows what was dropped and not
        // just where.
        area.Dropped.Add(() => heard.Add($"{name}:drop {Touches.Carried}"));
        return area;
    }

    [Fact]
    public void WhoPressesAndMovesOnBeforeTheNextPictureDragsWhatHePressed()
    {
        Listen(pane.Area("ground", 0, 0, 800, 600));
        Listen(pane.Area("card", 0, 0, 100, 100, depth: 1));
        Pane.Point(0, 40);
        Input.ReportKey(Key.MouseLeft, true);
        // The card reaches 50 from its centre, so 40 is on it and 90 is over the ground alone. The
        // press still belongs to the card, and the ground is what the drag enters.
        Pane.Move(0, 90);
        Assert.Equal("card:press card:drag ground:over", Heard());
        Pane.Release();
    }

    [Fact]
    public void TheHighestIsTouchedAndAmongEqualsTheLaterInTheTree()
    {
        var (a, b) = (pane.Area("a", 0, 0, 100, 100, depth: 1), pane.Area("b", 0, 0, 100, 100, depth: 1));
        Assert.Equal(b, Touches.At(new Vector2(752, 423)));
        // Both have depth 1, so order in the tree decides. Moving b to the front of its siblings
        // makes a the later one.
        b.Object.Order = 0;
        Assert.Equal(a, Touches.At(new Vector2(752, 423)));

        // A panel raises what is below it, and hides where it clips.
        var panel = new SceneObject("panel", pane.Root).Add<Panel>();
        panel.Object.LocalScale = Vector3.One;
        var c = pane.Area("c", 0, 0, 100, 100, depth: -5, parent: panel.Object);
        Assert.Equal(a, Touches.At(new Vector2(752, 423)));
        panel.Depth = 10;
        // The area's own -5 has not changed. It wins over depth 1 because its panel now stands at
        // 10.
        Assert.Equal(c, Touches.At(new Vector2(752, 423)));
        (panel.Clips, panel.Size) = (true, new Vector2(20, 20));
        // The panel clips at 10 from its centre, so at 15 c is hidden, while a still reaches to
        // 50.
        Assert.Equal(a, Touches.At(new Vector2(752 + 15, 423)));
        b.Enabled = a.Enabled = c.Enabled = false;
        Assert.Null(Touches.At(new Vector2(752, 423)));
    }

    [Fact]
    public void WhatFadesInCoversWhatLiesBehindItFromTheFirstFrameOn()
    {
        var behind = pane.Area("behind", 0, 0, 100, 100);
        var window = new SceneObject("window", pane.Root);
        window.LocalScale = Vector3.One;
        window.Add<Panel>().Depth = 10;
        var front = pane.Area("front", 0, 0, 100, 100, parent: window);
        var fade = window.Add<TweenAlpha>();
        fade.Restart();
        Assert.Equal(0, window.Need<Panel>().Alpha);
        // An alpha of 0 doesn't make the window let touches through while it is fading in. Once it
        // has faded out again, they reach what lies behind.
        Assert.Equal(front, Touches.At(new Vector2(752, 423)));

        Frame.Step(1);
        fade.PlayReverse();
        Frame.Step(1);
        Assert.Equal(behind, Touches.At(new Vector2(752, 423)));
    }

    [Fact]
    public void AQuickTapDoesNotGoThroughToWhatTheLastOneUncovered()
    {
        Listen(pane.Area("behind", 0, 0, 100, 100));
        Listen(pane.Area("beside", 200, 0, 100, 100));
        var window = Listen(pane.Area("window", 0, 0, 500, 100, depth: 1));
        window.Tapped.Add(() => window.Object.Active = false);
        Pane.Tap(0, 0);
        Pane.Wait(0.25f);
        Pane.Tap(0, 0);
        Pane.Wait(0.25f);
        Pane.Tap(0, 0);
        // The first tap hides the window, and the next two would hit what it uncovered. The third
        // comes at least 0.5 s after the first, longer than the 0.4 s that is enough further down,
        // but 0.25 s after the second. So a swallowed tap starts the wait anew.
        Assert.Equal("window:press window:release window:tap", Heard());

        // Another place is aimed at, and so is the same one a moment later.
        Pane.Tap(200, 0);
        Pane.Tap(0, 0);
        Assert.Equal("beside:press beside:release beside:tap behind:press behind:release behind:tap", Heard());
        window.Object.Active = true;
        Pane.Tap(0, 0);
        Pane.Wait(0.4f);
        Pane.Tap(0, 0);
        Assert.Equal("window:press window:release window:tap behind:press behind:release behind:tap", Heard());
    }

    [Fact]
    public void EventsComeInTheirOrder()
    {
        Listen(pane.Area("a", 0, 0, 100, 100));
        Listen(pane.Area("b", 200, 0, 100, 100));
        Pane.Tap(0, 0);
        Assert.Equal("a:press a:release a:tap", Heard());
        Pane.Tap(0, 0);
        // A second tap soon after the first is told as a tap and then also as a double tap. After
        // 0.5 s it is a plain tap again.
        Assert.Equal("a:press a:release a:tap a:double", Heard());
        Pane.Wait(0.5f);
        Pane.Tap(0, 0);
        Assert.Equal("a:press a:release a:tap", Heard());

        // The release goes to what was pressed, wherever the pointer is by then.
        Pane.Drag(0, 0, 200, 0);
        // The drag first enters the area it began on. At the end b is left before it hears of the
        // drop, and a hears the end of the drag before its release. No tap follows a drag.
        Assert.Equal("a:press a:drag a:over a:out b:over b:out b:drop a a:end a:release", Heard());
    }

    [Fact]
    public void ALongPressWithAListenerIsNoTap()
    {
        var area = Listen(pane.Area("a", 0, 0, 100, 100));
        Pane.Press(0, 0);
        Pane.Wait(0.7f);
        Pane.Release();
        // Nobody listens for a long press yet, so holding for 0.7 s still ends as a tap.
        Assert.Equal("a:press a:release a:tap", Heard());
        area.LongPressed.Add(() => heard.Add("long"));
        area.LongPressEnded.Add(() => heard.Add("over"));
        Pane.Press(0, 0);
        Pane.Wait(0.7f);
        Pane.Release();
        // With a listener the long press is told while the pointer is down, and its end takes the
        // place of the tap.
        Assert.Equal("a:press long a:release over", Heard());
    }

    [Fact]
    public void OneAreaCanTakeEveryTouchBelowADepth()
    {
        Listen(pane.Area("low", 0, 0, 100, 100, depth: 3));
        Listen(pane.Area("high", 200, 0, 100, 100, depth: 9));
        Listen(pane.Area("taker", 0, 300, 10, 10, depth: 5)).TakesAllBelow = 5;
        Pane.Tap(0, 0);
        Pane.Tap(-300, -300);
        Pane.Tap(200, 0);
        // The taker is 10 wide and lies elsewhere, yet gets the tap over the area of depth 3 and
        // the one over empty ground. These two count as a double tap although their places differ.
        // Depth 9 is above its limit of 5 and keeps its own touch.
        Assert.Equal("taker:press taker:release taker:tap taker:press taker:release taker:tap taker:double high:press high:release high:tap", Heard());
    }

    [Fact]
    public void WhatAHandlerDestroysOrBreaksEndsNothingElse()
    {
        // The fault has to be announced before the handler throws it.
        Faults.Expect("broken");
        var area = pane.Area("a", 0, 0, 100, 100);
        area.Tapped.Add(() => throw new InvalidOperationException("broken"));
        area.Tapped.Add(() => area.Object.ReleaseNow());
        area.Tapped.Add(() => heard.Add("last"));
        Pane.Tap(0, 0);
        Pane.Tap(0, 0);
        // The handlers after the throwing one still run, even the one that comes after the area's
        // release. The second tap finds no area, so the word is there once.
        Assert.Equal("last", Heard());
        Assert.False(area.Alive());
    }

    [Theory]
    [InlineData(false, "Home", "Place")]
    [InlineData(true, "Home", "Home")]
    public void CarriedItemsLandWhereTheyMay(bool copies, string before, string after)
    {
        var home = pane.Area("Home", 0, 0, 100, 100).Object;
        var place = pane.Area("Place", 300, 0, 100, 100).Object;
        place.Add<DropPlace>();
        var item = pane.Area("Item", 0, 0, 50, 50, depth: 1, parent: home);
        item.Object.Add<DragItem>().Copies = copies;
        var seen = "";
        place.Need<TouchArea>().DragEntered.Add(() => seen = Touches.Carried.Found().Name);

        Pane.Drag(0, 0, 0, 300);
        // Nothing takes the item at (0, 300), so it needs time to go back to its old parent.
        Pane.Wait(1);
        Assert.Equal(before, item.Object.Parent.Found().Name);
        Assert.Equal(Vector3.Zero, item.Object.LocalPosition);
        Pane.Drag(0, 0, 310, 0);
        Pane.Wait(1);
        // It was let go 10 beside the middle of the place, which reaches from 250 to 350. Wherever
        // it lands, it settles at its parent's origin.
        Assert.Equal(Vector3.Zero, item.Object.LocalPosition);
        Assert.Equal(after, item.Object.Parent.Found().Name);
        Assert.Equal("Item", seen);
        Assert.True(item.Working);
        // Home and Place are left. A copy still hanging under the root would make it three.
        Assert.Equal(2, pane.Root.Children.Count);
    }

    [Fact]
    public void ACarriedCopyGoesWithItsOriginal()
    {
        var item = pane.Area("Item", 0, 0, 50, 50).Object;
        item.Add<DragItem>().Copies = true;
        Pane.Press(0, 0);
        Pane.Move(100, 0);
        // The item and the copy being carried, which hangs directly under the root.
        Assert.Equal(2, pane.Root.Children.Count);
        item.ReleaseNow();
        Assert.Empty(pane.Root.Children);
        Pane.Release();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsCarriedLooksAsAtHomeAndGoesWithIt(bool copies)
    {
        var home = pane.Area("Home", 0, 0, 100, 100).Object;
        home.LocalScale = new Vector3(0.5f);
        var item = pane.Area("Item", 0, 0, 80, 80, depth: 1, parent: home).Object.Add<DragItem>();
        item.Copies = copies;
        Pane.Press(0, 0);
        Pane.Move(100, 0);
        // Home is scaled by 0.5, so what leaves it for another parent must make up for that to
        // keep its size on the screen.
        Assert.Equal(item.Object.WorldScale, item.Moving.Found().WorldScale);
        Assert.NotSame(home, item.Moving.Parent);
        home.ReleaseNow();
        // What is carried no longer hangs under home and isn't released along with it, so it gets
        // a moment to notice.
        Pane.Wait(0.1f);
        Assert.Empty(pane.Root.Children);
        Pane.Release();
    }
}
