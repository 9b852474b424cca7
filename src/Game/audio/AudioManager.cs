namespace Ostrel.Game;

public partial class AudioManager
{
    public static void playAudioAt(int idx, Vector3 position, float delayTime) => throw new NotImplementedException();
}
