namespace Ostrel.Game;

/// <summary>Sounds of the interface, for whoever has no window at hand.</summary>
public static class SoundHelper
{
    public static void PlaySoundClick()
    {
        if (UISoundManager._instance is { } sounds)
        {
            sounds.PlaySoundEffect(sounds.ClickSound);
        }
    }
}
