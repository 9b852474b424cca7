namespace Ostrel.Game;

/// <summary>Speaks the hints of a battle, one at a time.</summary>
public partial class TipsAudioPlayer
{
    public static bool isPlaying => false;

    public static void stop()
    {
    }
}
