namespace Ostrel.Game;

/// <summary>The guide's texts have numbers; many are spoken.</summary>
public static partial class TutorialIDHelper
{
    /// <param name="stop">Ends what is being said.</param>
    public static void playAudio(int guideID, bool stop)
    {
    }

    public static void playAudio2d(int guideID)
    {
    }
}
