namespace Ostrel.Engine;

/// <summary>Automatic follows the label's pivot.</summary>
public enum TextAlign
{
    Automatic, Left, Centre, Right,
}
