namespace Ostrel.Game.Opus;

/// <summary>What an encoder is good at.</summary>
public enum Mode
{
    Voip = 2048,
    Audio = 2049,
    Restricted_LowLatency = 2051,
}
