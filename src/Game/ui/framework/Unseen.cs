namespace Ostrel.Game;

/// <summary>What calls for the player in the lobby, until he has been there.</summary>
internal sealed class Unseen
{
    /// <summary>Won fighters.</summary>
    public readonly List<UI_TolvManager.RewardMonster> Fighters = [];

    /// <summary>A hero for whom better equipment lies in the backpack; empty for none.</summary>
    public string Hero { get; set; } = "";

    /// <summary>The day's gift: taken, waiting, and worth a word.</summary>
    public bool IsTodaySign { get; set; }
    public bool IsRedDotSign { get; set; }
    public bool IsToastSign { get; set; }

    /// <summary>The day of the month whose gift that is; 0 before the calendar has come.</summary>
    public int GiftDay { get; set; }
    public float AskForGiftAt { get; set; }

    /// <summary>The way into the lobby waits for the calendar.</summary>
    public bool IsGiftAwaited { get; set; }

    /// <summary>Recorded battles: whether one waits, whether the player has watched any, and the kind that he watched last.</summary>
    public bool HasRecord { get; set; }
    public int Watched { get; set; }
    public int LastWatched { get; set; }
}
