/*
 * Checks how the interface and the view of the camp adapt to the shape of the screen. The first
 * test sets a screen size, builds the root anew and copies a small template below it; the second
 * asks UI_Tool_Login3DCam for its angle directly.
 */
namespace Ostrel.Game.Tests;

public sealed class WideScreenTests : IDisposable
{
    private readonly TestInterface screen = new();

    public void Dispose() => screen.Dispose();

    private static SceneObject parse(string text) => Templates.Parse(text, "test").Copy(parent: UI_Root.Instance.go);

    /// <summary>The design is 1504 units wide. Others are as high, so that a phone of 2340 to 1080 has 1833 units.</summary>
    [Theory]
    [InlineData(1920, 1080, 10, 100)]
    [InlineData(2340, 1080, 926, 264)]
    public void What_belongs_to_an_edge_moves_with_it(int width, int height, float place, float from)
    {
        (Screen.Width, Screen.Height) = (width, height);
        // The old root must go after the size is set, so that the next use of Instance builds one
        // for the new width.
        UI_Root.End();
        _ = UI_Root.Instance;
        var thing = parse("""
            object Thing
                object Still
                    position 10 0 0
                    UI_ToolAnchor
                        padding 10
                object Moving
                    TweenPosition
                        From 100 0 0
                        PlaysAtOnce no
                    UI_ToolTweenPos
            """);
        // Half of 1833 is 916, and 10 more make 926. The start of the tween moves by half of the
        // 329 extra units, from 100 to 264.
        Assert.Equal(place, thing.Below("Still").Found().LocalPosition.X);
        Assert.Equal(from, thing.Below("Moving").Found().Need<TweenPosition>().From.X, 0.001f);
    }

    [Theory]
    [InlineData(4f / 3, 30)]
    [InlineData(16f / 9, 30)]
    [InlineData(2, 26.5f)]
    [InlineData(3, 23)]
    public void Wide_screens_see_the_camp_from_closer_by(float shape, float degrees) =>
        Assert.Equal(degrees, new UI_Tool_Login3DCam().fieldOfView(shape), 0.001f);
}
