namespace Ostrel.Engine;

public enum TweenLoop
{
    Once,

    /// <summary>From the start again.</summary>
    Again,

    /// <summary>Back and forth.</summary>
    Back,
}
