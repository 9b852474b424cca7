namespace Ostrel.Engine;

/// <summary>The part of the window that the game draws to, in pixels.</summary>
public static class Screen
{
    public static int Width { get; set; } = 1280;
    public static int Height { get; set; } = 720;
}
