namespace Ostrel.Engine;

/// <summary>Where the pointer is and what is held, as of this frame's start. Without a window nothing moves.</summary>
public static class Input
{
    /// <summary>In pixels from the lower left corner of the game's picture.</summary>
    public static Vector2 Pointer { get; internal set; }
}
