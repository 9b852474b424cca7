namespace Ostrel.Game;

/// <summary>A phone plays through its earpiece while it records. Other machines have one way out.</summary>
public static class iPhoneSpeaker
{
    [NoCaller("for phones")]
    public static void ForceToSpeaker() { }
}
