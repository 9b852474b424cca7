namespace Ostrel.Engine;

/// <summary>
/// What all widgets hang below. It scales the design's units so that the screen is 2 world units high, with the origin in the
/// middle. Wider screens than 16:9 get more width, taller ones more height.
/// </summary>
public sealed class InterfaceRoot : Component
{
    public const float DesignWidth = 1504;
    public const float DesignHeight = 846;

    private static readonly List<InterfaceRoot> working = new();
    private static readonly InterfaceDrawer drawer = new();
    private static (int Width, int Height, Window? Window) drawnFor;

    static InterfaceRoot()
    {
        Frame.Interface += static () =>
        {
            FollowScreen();
            TouchDriver.Step();
        };
        Frame.Animating += LayoutQueue.Run;
        Drawing.Interface += Draw;
    }

    /// <summary>The screen in units.</summary>
    public static Vector2 ScreenSize
    {
        get
        {
            var height = Math.Max(DesignHeight, DesignWidth * Screen.Height / Screen.Width);
            return new Vector2(height * Screen.Width / Screen.Height, height);
        }
    }

    public static float PixelsPerUnit => Screen.Height / ScreenSize.Y;

    /// <summary>Changes when everything must be drawn anew: other pixels, other letters.</summary>
    internal static int Version { get; private set; }

    /// <summary>Everything that shows, from the back to the front, as of the last picture.</summary>
    public static int Shown => drawer.Shown;

    /// <summary>The first one on an active object; made when there is none.</summary>
    public static InterfaceRoot Main => working.Count > 0 ? working[0] : new SceneObject("Interface").Add<InterfaceRoot>();

    /// <summary>From pixels of the screen to the world in which the widgets stand.</summary>
    public static Vector3 ToWorld(Vector2 pixel) =>
        new((pixel.X * 2 - Screen.Width) / Screen.Height, pixel.Y * 2 / Screen.Height - 1, 0);

    public static Vector2 ToPixel(Vector3 world) =>
        new((world.X * Screen.Height + Screen.Width) / 2, (world.Y + 1) * Screen.Height / 2);

    /// <summary>Draws everything as it stands; happens in each frame.</summary>
    public static void Draw(IQuadCanvas canvas)
    {
        FollowScreen();
        drawer.Draw(canvas, working);
    }

    /// <summary>Has every widget make its quads again. No hook runs.</summary>
    public static void DrawAnew() => Version++;

    protected internal override void OnEnabled()
    {
        working.Add(this);
        Scale();
    }

    protected internal override void OnDisabled() => working.Remove(this);

    private static void FollowScreen()
    {
        var now = (Screen.Width, Screen.Height, Window.Current);
        if (now == drawnFor)
        {
            return;
        }

        if (now.Current != drawnFor.Window)
        {
            Letters.Follow(now.Current != null);
        }

        drawnFor = now;
        DrawAnew();
        foreach (var root in working)
        {
            root.Scale();
        }
    }

    private void Scale() => Object.LocalScale = new Vector3(2 / ScreenSize.Y);
}
