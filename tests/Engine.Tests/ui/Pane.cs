/*
 * Sets up an interface of 1504 x 846 pixels and plays the pointer for tests. Press, Move and
 * Release report input and step a frame of 0.02 seconds so that it takes effect; Tap and Drag are
 * built from these. Screen, Input and Frame are static, so the helpers act on whichever interface
 * is alive, and Dispose must run to give the screen its former size.
 */
namespace Ostrel.Engine.Tests;

/// <summary>An interface to touch, without a window. One unit is one pixel, and the origin is the screen's middle.</summary>
internal sealed class Pane : IDisposable
{
    /// <summary>
    /// Read before the constructor's body changes the size, as field initialisers run first.
    /// </summary>
    private readonly (int, int) before = (Screen.Width, Screen.Height);
    private readonly SceneObject root;

    internal Pane()
    {
        (Screen.Width, Screen.Height) = (1504, 846);
        root = new SceneObject("Interface");
        root.Add<InterfaceRoot>();
        Frame.Step(1);
    }

    internal SceneObject Root => root;

    /// <summary>An object with something of that size to touch.</summary>
    internal TouchArea Area(string name, float x, float y, float width, float height, int depth = 0, SceneObject? parent = null)
    {
        var thing = new SceneObject(name);
        thing.SetParent(parent ?? root, keepWorldPlacement: false);
        thing.LocalPosition = new Vector3(x, y, 0);
        var image = thing.Add<Image>();
        (image.Size, image.Depth) = (new Vector2(width, height), depth);
        return TouchArea.Of(thing);
    }

    /// <summary>
    /// Input counts from the lower left corner, so half the screen is added. No frame is stepped
    /// here.
    /// </summary>
    internal static void Point(float x, float y) => Input.ReportPointer(new Vector2(752 + x, 423 + y));

    internal static void Press(float x, float y)
    {
        Point(x, y);
        Input.ReportKey(Key.MouseLeft, true);
        Frame.Step(0.02f);
    }

    internal static void Move(float x, float y)
    {
        Point(x, y);
        Frame.Step(0.02f);
    }

    internal static void Release()
    {
        Input.ReportKey(Key.MouseLeft, false);
        Frame.Step(0.02f);
    }

    /// <summary>
    /// The pointer stays there afterwards, so a tapped button still has it above itself.
    /// </summary>
    internal static void Tap(float x, float y)
    {
        Press(x, y);
        Release();
    }

    internal static void Drag(float fromX, float fromY, float toX, float toY)
    {
        Press(fromX, fromY);
        for (var i = 1; i <= 5; i++)
        {
            // From -100 to 50 the stops are -70, -40, -10, 20 and 50.
            Move(fromX + (toX - fromX) * i / 5, fromY + (toY - fromY) * i / 5);
        }

        Release();
    }

    internal static void Wait(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            Frame.Step(0.02f);
        }
    }

    public void Dispose()
    {
        root.ReleaseNow();
        (Screen.Width, Screen.Height) = before;
        Frame.Step(1);
    }
}
