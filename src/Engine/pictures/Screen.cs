namespace Ostrel.Engine;

/// <summary>The part of the window that the game draws to, in pixels, and how it is shown.</summary>
public static class Screen
{
    /// <summary>Wider windows get bars at their sides.</summary>
    public const float WidestShape = 21f / 9;

    public static int Width { get; set; } = 1280;
    public static int Height { get; set; } = 720;

    /// <summary>Shows as many frames as the display does. Without it they follow each other as fast as the machine can.</summary>
    public static bool VerticalSync { get; set; } = true;

    /// <summary>Points of a pixel that are tested for edges: 1 for hard edges, else 2, 4 or 8. A machine that is too slow for them gets hard ones.</summary>
    public static int Samples { get; set; } = 4;

    public static bool FullScreen { get; set; }

    /// <summary>Off, the system may darken the screen of a user who touches nothing.</summary>
    public static bool StaysAwake { get; set; } = true;

    /// <summary>How large a machine that is too slow draws what cameras see, for a picture of some size. The interface stays sharp.</summary>
    public static Func<int, int, (int Width, int Height)> Less { get; set; } = static (width, height) => (width, height);

    /// <summary>In which size cameras see now.</summary>
    public static (int Width, int Height) Seen { get; internal set; } = (1280, 720);
}
