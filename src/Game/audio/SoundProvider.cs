namespace Ostrel.Game;

/// <summary>The sounds of one thing, by their numbers in the list of sounds; -1 for none. Delays are seconds.</summary>
public class SoundProvider : Component
{
    public int NormalID = -1, BornID = -1, DeathID = -1;
    public float NormalDelay, BornDelay, DeathDelay;
}
