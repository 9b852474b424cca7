namespace Ostrel.Game;

/// <summary>A tip that comes again and again until the player has done what it says.</summary>
public sealed class NoteToRepeat
{
    /// <summary>Tips, 0 for none.</summary>
    public int txt, audio;

    /// <summary>In seconds.</summary>
    public int period;
    public float lastRepeatSec;
    public bool showed;
}
