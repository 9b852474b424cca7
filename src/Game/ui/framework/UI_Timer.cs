namespace Ostrel.Game;

/// <summary>A text in the middle of the screen that goes after a while, but not before it has been spoken.</summary>
public class UI_Timer : Component
{
    private const float ShownSeconds = 8;

    public Label lbl;

    /// <summary>The number of the guide's note that it shows; below 0 for any other text.</summary>
    public int nKey = -1;

    /// <param name="audioHashId">The sound that speaks the text; 0 for none.</param>
    public void Setup(int audioHashId) => StartRoutine(live(audioHashId));

    public void SetAutoClose() => Setup(0);

    private IEnumerator live(int sound)
    {
        yield return Wait.Seconds(ShownSeconds);
        while (sound != 0 && AudioManager.isPlaying(sound))
        {
            yield return Wait.Seconds(0.1f);
        }

        Object.ReleaseNow();
    }
}
