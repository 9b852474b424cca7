namespace Ostrel.Game;

/// <summary>What a line of a talk holds.</summary>
public static class ChatContent
{
    /// <summary>UTF-8.</summary>
    public const byte kText = 1;
    public const byte kAudio = 2;

    /// <summary>The number of a prepared phrase, which everybody reads in his own language.</summary>
    public const byte kPhrase = 3;
}
