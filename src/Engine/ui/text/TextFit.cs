namespace Ostrel.Engine;

/// <summary>What happens to a text that is larger than its label.</summary>
public enum TextFit
{
    /// <summary>The letters get smaller.</summary>
    Shrink,

    /// <summary>It is cut, with three dots at its end.</summary>
    Clamp,

    /// <summary>The label takes the text's size.</summary>
    Grow,

    /// <summary>The label keeps its width and takes the text's height.</summary>
    GrowDown,
}
