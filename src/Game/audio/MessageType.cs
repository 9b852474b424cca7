namespace Ostrel.Game.Voice;

/// <summary>What a chat line of a battle holds.</summary>
public enum MessageType : byte
{
    /// <summary>UTF-8.</summary>
    kText = 1,
    kAudio = 2,

    /// <summary>The number of a prepared phrase, which everybody reads in his own language.</summary>
    kPhrase = 3,
}
