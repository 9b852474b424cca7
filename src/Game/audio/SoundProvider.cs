namespace Ostrel.Game;

/// <summary>The sounds of one thing, by their numbers in the list of sounds; -1 for none. Delays are seconds.</summary>
public class SoundProvider : Component
{
    public int NormalID = -1, BornID = -1, DeathID = -1;
    public float NormalDelay, BornDelay, DeathDelay;

    /// <summary>Files name sounds as "assets/sounds/uses.json" does, and get their numbers.</summary>
    [Authored]
    public SoundName? Normal { get => null; set => NormalID = value?.ID ?? NormalID; }

    [Authored]
    public SoundName? Born { get => null; set => BornID = value?.ID ?? BornID; }

    [Authored]
    public SoundName? Death { get => null; set => DeathID = value?.ID ?? DeathID; }
}
