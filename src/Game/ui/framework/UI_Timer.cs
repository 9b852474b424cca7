namespace Ostrel.Game;

/// <summary>A text in the middle of the screen that goes after a while, but not before it has been spoken.</summary>
public class UI_Timer : Component
{
    private const float ShownSeconds = 8;

    /// <summary>With the picture of who speaks, and some room.</summary>
    private const int HalfWidth = 310;

    public Label lbl;

    /// <summary>The number of the guide's note that it shows; below 0 for any other text.</summary>
    public int nKey = -1;

    /// <param name="audioHashId">The sound that speaks the text; 0 for none.</param>
    public void Setup(int audioHashId) => StartRoutine(live(audioHashId));

    public void SetAutoClose() => Setup(0);

    /// <summary>The open chat takes the left of the screen, and what is said there is read.</summary>
    protected override void OnUpdate()
    {
        var place = Need<Anchor>();
        (place.Target, place.Left) = UI_Chat_Manager.isOpen ? (UI_Chat_Manager.instance!.ChatUnFoldRoot, new Vector2(1, HalfWidth)) : (null, new Vector2(0.5f, 0));
    }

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
