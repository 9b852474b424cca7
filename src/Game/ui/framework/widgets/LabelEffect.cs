namespace Ostrel.Game;

/// <summary>What stands behind the letters of a label.</summary>
public enum LabelEffect
{
    None = 0,
    Shadow = 1,
    Outline = 2,

    /// <summary>An outline without gaps at its corners.</summary>
    Outline8 = 3,
}
