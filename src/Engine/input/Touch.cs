namespace Ostrel.Engine;

/// <summary>A finger on the screen, or the mouse while its left button is held.</summary>
/// <param name="Start">Where it went down: by the next picture it may already be somewhere else.</param>
public readonly record struct Touch(long Id, Vector2 Start, Vector2 Position, bool WentDown, bool WentUp);
