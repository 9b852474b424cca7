namespace Ostrel.Game;

/// <summary>Speaks the guide's tips also where no guide runs.</summary>
public static class TutorialIDHelper
{
    /// <param name="stop">Ends what is being said. Otherwise the tip isn't heard while another one is.</param>
    public static void playAudio(int guideID, bool stop)
    {
        if (!UITutorialEffect.getAudioIDWithTutorialID(guideID, out var sound))
        {
            return;
        }

        if (stop)
        {
            TipsAudioPlayer.stop();
        }

        TipsAudioPlayer.play(sound);
    }

    public static void playAudio2d(int guideID)
    {
        if (UITutorialEffect.getAudioIDWithTutorialID(guideID, out var sound))
        {
            AudioManager.playAudio2d(sound, 0);
        }
    }
}
