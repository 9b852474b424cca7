namespace Ostrel.Game;

/// <summary>
/// Which round it is, how long one can build, and during the fight how many creeps are left on each side. <see cref="BattleSounds"/> counts
/// the last seconds aloud.
/// </summary>
public class UI_BtlClock : Component
{
    /// <summary>The countdown before its first number.</summary>
    public const int Unknown = 9999;

    private const int LastSeconds = 3;

    public Label round, time, west, east;
    public SceneObject clock, fight;

    /// <summary>The last seconds fly up from here.</summary>
    public SceneObject digits;

    /// <summary>Seconds left to build; 0 during the fight.</summary>
    public int secondsLeft = 50;
    public int wave = 1;

    private int westLeft = -1, eastLeft = -1;

    /// <param name="isMirrored">The own side's colour stands for the east.</param>
    public void Begin(bool isMirrored)
    {
        ShowRound(1);
        west.Text = east.Text = "00";
        if (isMirrored)
        {
            (west.Colour, east.Colour) = (east.Colour, west.Colour);
        }
    }

    /// <param name="number">Below 1 for a duel.</param>
    public void ShowRound(int number)
    {
        wave = number;
        round.Text = number < 1 ? Texts.Get("PKWarningTitle") : string.Format(Texts.Get("lblWave"), number);
    }

    public void ShowSeconds(int seconds)
    {
        var fighting = seconds == 0;
        west.Object.Active = east.Object.Active = fight.Active = fighting;
        time.Object.Active = clock.Active = !fighting;
        if (!fighting && secondsLeft is 0 or Unknown)
        {
            time.Get<TweenScale>()?.Restart();
        }

        if (seconds <= LastSeconds && secondsLeft == seconds + 1)
        {
            // In a quick replay the last one still flies.
            digits.GetAllInTree<Image>().ForEach(static digit => digit.Object.ReleaseNow());
            UI_PrefabMgr.getPrefab(WND.FLY_NUMBER_TIME).Copy(parent: digits).GetInTree<Image>()!.Picture = $"tm_{seconds}";
        }

        time.Text = $"{seconds:D2}";
        time.Colour = Styles.Colour(seconds <= LastSeconds ? "bad_light" : "cream");
        secondsLeft = seconds;
    }

    public void ShowWest(int creeps) => show(west, ref westLeft, creeps);

    public void ShowEast(int creeps) => show(east, ref eastLeft, creeps);

    private void show(Label label, ref int shown, int creeps)
    {
        if (shown != creeps)
        {
            shown = creeps;
            label.Text = $"{creeps:D2}";
        }
    }
}
