namespace Ostrel.Game;

/// <summary>Says when the guild's day begins, by the player's own clock: then everybody can give again, and the chests are closed.</summary>
public class LabelOstrelActivityRefresh : Component
{
    /// <summary>The server counts days by UTC.</summary>
    private static readonly TimeSpan begins = TimeSpan.FromHours(8);

    protected override void OnStarted()
    {
        var time = begins;
        BJTimeAsStandardHelper.GetTimeAsBJTime(ref time);
        Need<Label>().Text = string.Format(Texts.Get("ToastDailayOstrelActivity"), $"{time:hh\\:mm}");
    }
}
