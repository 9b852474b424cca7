/*
 * Checks how a ScrollView places its content inside a panel 200 wide and 300 high, whose top and
 * bottom lie at 150 and -150. The constructor builds the list in a Pane. The tests then add rows
 * of height 50 and drive pointer, wheel and time through Pane and Input. Handlers count taps and
 * drags in two fields, so that a test can tell one from the other.
 */
namespace Ostrel.Engine.Tests;

public sealed class ScrollTests : IDisposable
{
    private readonly Pane pane = new();
    private readonly ScrollView list;
    private int tapped, dragged;

    public ScrollTests()
    {
        var thing = new SceneObject("List");
        thing.SetParent(pane.Root, keepWorldPlacement: false);
        thing.Add<Panel>().Size = new Vector2(200, 300);
        list = thing.Add<ScrollView>();
        list.DragStarted.Add(() => dragged++);
    }

    public void Dispose() => pane.Dispose();

    private SceneObject AddRow(float y)
    {
        var row = pane.Area("Row", 0, y, 200, 50, parent: list.Object);
        row.Tapped.Add(() => tapped++);
        return row.Object;
    }

    [Fact]
    public void ContentStartsAtItsSideAndComesBackWhenDrawnAway()
    {
        for (var i = 0; i < 20; i++)
        {
            AddRow(-i * 50);
        }

        Pane.Wait(2);
        Assert.Equal(150, list.Content.Top + list.Object.LocalPosition.Y, 0.6f);
        Pane.Drag(0, 0, 0, -200);
        Assert.NotEqual(150, list.Content.Top + list.Object.LocalPosition.Y, 1f);
        Pane.Wait(2);
        Assert.Equal(150, list.Content.Top + list.Object.LocalPosition.Y, 0.6f);

        // The panel stays where it is while its object moves.
        list.Position = new Vector2(0, 1);
        Assert.Equal(-150, list.Content.Bottom + list.Object.LocalPosition.Y, 0.6f);
        Assert.Equal(0, list.Panel.ClipOffset.Y + list.Object.LocalPosition.Y, 0.01f);
        Assert.Equal(1, list.Position.Y, 0.01f);

        // Rows that come above and below don't move what is in view.
        var place = list.Object.Position;
        AddRow(-1000);
        AddRow(50);
        Pane.Wait(0.3f);
        Assert.Equal(place, list.Object.Position);
        Pane.Tap(0, 0);
        // The long drag counts as a drag and not also as a tap on the row beneath it.
        Assert.Equal((1, 1), (tapped, dragged));
    }

    [Fact]
    public void AShortListClingsToItsStartAndStillHearsDragsAndTheWheel()
    {
        AddRow(0);
        Pane.Wait(1);
        // The row reaches from -25 to 25, so its top meets the panel's at 125 + 25 = 150. With the
        // start at the bottom it rests at -125.
        Assert.Equal(125, list.Object.LocalPosition.Y, 0.6f);
        list.Start = Pivot.BottomLeft;
        Pane.Wait(2);
        Assert.Equal(-125, list.Object.LocalPosition.Y, 0.6f);

        Pane.Drag(0, -125, 0, 60);
        Pane.Point(0, 0);
        Input.ReportWheel(1);
        Pane.Wait(2);
        // One comes from the drag, the other from the wheel.
        Assert.Equal(2, dragged);
        Assert.Equal(-125, list.Object.LocalPosition.Y, 0.6f);
    }
}
