/*
 * Shows a day's heading above one line for each log entry. ShowUI takes the day as given and
 * doesn't check that the entries belong to it.
 */
namespace Ostrel.Game;

/// <summary>A day in a guild's log.</summary>
public class ItemOstrelLogController : Component
{
    public Label LabelMD;
    public RecordList Table;

    /// <summary>As the player's calendar has it.</summary>
    public static string DayOf(OstrelLogPack entry)
    {
        // Converted before month and day are read, since local time can fall on another date.
        var time = UI_TolvManager.UTCToLocalTimeAndShow(entry.optime_);
        return string.Format(Texts.Get("MonthAndDayFormat"), time.Month, time.Day);
    }

    public void ShowUI(string day, IEnumerable<OstrelLogPack> entries)
    {
        LabelMD.Text = day;
        Table.Fill(entries, static (ItemOstrelLogEachDayController line, OstrelLogPack entry) => line.ShowUI(entry));
    }
}
