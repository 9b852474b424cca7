namespace Ostrel.Game;

public enum AudioPlayMode
{
    /// <summary>Heard from its place on the field.</summary>
    k3DAudio = 0,

    k2DAudio = 1,

    /// <summary>Music: one at a time, from the beginning again at its end.</summary>
    kBackground = 2,
}
