namespace Ostrel.Game;

/// <summary>Says when the fighters' shop has new goods, by the player's own clock.</summary>
public class LabelMonsterRefresh : Component
{
    private static readonly TimeSpan refreshed = TimeSpan.FromHours(5);

    /// <summary>The time zone can move the day by one to either side.</summary>
    private static readonly string[] days_ = ["Saturday", "Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"];

    protected override void OnStarted()
    {
        var (time, day) = (refreshed, UI_TolvManager._instance.changeMonsterDayofweek);
        BJTimeAsStandardHelper.GetTimeAsBJTime(ref time, ref day);
        if (day < days_.Length)
        {
            Need<Label>().Text = Texts.Get("ToastMonsterRefresh").Replace("{0}", $"{time:hh\\:mm\\:ss}").Replace("{1}", Texts.Get(days_[day]));
        }
    }
}
