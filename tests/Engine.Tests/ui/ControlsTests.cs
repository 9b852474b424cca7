/*
 * Drives toggles, buttons and sliders through reported pointer input and checks their state after
 * the frames have run. Make hangs a control at a given x under the Pane's root, and taps and moves
 * then aim at that same x, since one unit is one pixel there. xUnit makes a new instance for each
 * test, so each has its own Pane, which Dispose takes down.
 */
namespace Ostrel.Engine.Tests;

public sealed class ControlsTests : IDisposable
{
    private readonly Pane pane = new();

    public void Dispose() => pane.Dispose();

    private T Make<T>(float x) where T : Component, new()
    {
        var thing = new SceneObject(typeof(T).Name);
        thing.SetParent(pane.Root, keepWorldPlacement: false);
        thing.LocalPosition = new Vector3(x, 0, 0);
        thing.Add<Image>().Size = new Vector2(100, 20);
        return thing.Add<T>();
    }

    [Fact]
    public void OfAGroupOnlyOneToggleIsOn()
    {
        var toggles = new[] { Make<Toggle>(-200), Make<Toggle>(0), Make<Toggle>(200) };
        var changes = 0;
        foreach (var toggle in toggles)
        {
            toggle.Group = 1;
            toggle.Changed.Add(() => changes++);
        }

        var page = toggles[1].Page = pane.Area("Page", 0, 300, 10, 10).Object;
        Pane.Tap(0, 0);
        Assert.True(page.Active);
        Pane.Tap(200, 0);
        Assert.False(page.Active);
        Assert.Equal([false, false, true], toggles.Select(toggle => toggle.On));
        // The first tap changes one toggle; the second switches one on and another off, so 1 + 2 =
        // 3.
        Assert.Equal(3, changes);
        Pane.Tap(200, 0);
        Assert.True(toggles[2].On);
        toggles[2].CanBeNone = true;
        Pane.Tap(200, 0);
        Assert.False(toggles[2].On);
    }

    /// <summary>It grew over its neighbour.</summary>
    [Fact]
    public void AButtonAtAnEdgeGrowsToAllSides()
    {
        var button = Make<Button>(0);
        button.Object.Add<Anchor>().Right = new Vector2(1, -20);
        Pane.Wait(0.1f);
        // The anchor has moved the button by now, to x = 752 - 20 - 50 = 682. Growing must leave
        // that place alone.
        var place = button.Object.LocalPosition;
        Pane.Move(place.X, place.Y);
        Pane.Wait(0.5f);
        Assert.True(button.Object.LocalScale.X > 1);
        Assert.Equal(place, button.Object.LocalPosition);
    }

    [Fact]
    public void AButtonGrowsBelowTheMouseAndHearsNoTapWhenItCannotBeUsed()
    {
        var button = Make<Button>(0);
        var taps = 0;
        button.Tapped.Add(() => taps++);
        Pane.Tap(0, 0);
        Pane.Wait(0.5f);
        Assert.True(button.Object.LocalScale.X > 1);
        Pane.Move(500, 0);
        Pane.Wait(0.5f);
        Assert.Equal(Vector3.One, button.Object.LocalScale);
        button.Usable = false;
        Pane.Tap(0, 0);
        Assert.Equal(1, taps);
    }

    [Fact]
    public void ASliderFollowsTheTouchInItsSteps()
    {
        var slider = Make<Slider>(0);
        var bar = pane.Area("Bar", -50, 0, 100, 10, parent: slider.Object).Object;
        // The bar must not take the touch meant for the slider it lies on.
        bar.Need<TouchArea>().ReleaseNow();
        bar.Need<Image>().Pivot = Pivot.Left;
        (slider.Bar, slider.FullLength, slider.Value) = (bar.Get<Image>(), 100, 0);
        Pane.Press(-20, 0);
        // The bar runs from -50 to 50, so -20 is 30 of 100 units.
        Assert.Equal(0.3f, slider.Value, 0.001f);
        slider.Steps = 5;
        Pane.Move(22, 0);
        // Five steps are 0, 0.25, 0.5, 0.75 and 1; the pointer at 72 of 100 snaps to the nearest.
        Assert.Equal((0.75f, 75f), (slider.Value, bar.Need<Image>().Width));
        Pane.Move(500, 0);
        Pane.Release();
        Assert.Equal(1, slider.Value);
    }
}
