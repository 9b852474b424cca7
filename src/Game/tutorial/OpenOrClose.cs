namespace Ostrel.Game;

/// <summary>Shown or usable, or not.</summary>
public enum OpenOrClose
{
    Open = 0,
    Close = 1,
}
