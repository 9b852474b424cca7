namespace Ostrel.Game;

public partial class AudioManager
{
    public static bool isPlaying(int idx) => false;

    public static void playAudioAt(int idx, Vector3 position, float delayTime)
    {
    }
}
