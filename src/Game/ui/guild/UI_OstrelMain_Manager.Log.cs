/*
 * Collects the guild's log page by page in logs and fills the table from that whole list, one row
 * per day.
 */
namespace Ostrel.Game;

// What happened in the guild, day by day.
public partial class UI_OstrelMain_Manager
{
    public RecordList TableOstrelLog;
    public SceneObject NoLog;

    private readonly List<OstrelLogPack> logs = [];

    private ScrollViewDragHandler logPages => TableOstrelLog.Need<ScrollViewDragHandler>();

    private void askLogs(int page) => this.Ask(new GetGuildLog(Lobby.Me, guildID, page), answer => OstrelLogsRes(page, answer.entries));

    private void OstrelLogsRes(int page, LinkedList<OstrelLogPack>? logList)
    {
        // These four values together are an entry's key; a null answer counts as an empty page.
        logPages.TakePage(logs, page, logList ?? [], static entry => (entry.optime_, entry.optype_, entry.operator_, entry.operated_));
        NoLog.Active = logs.Count == 0;
        // Grouping the whole list keeps a day that spans two pages in one row.
        TableOstrelLog.Fill(
            logs.GroupBy(static entry => ItemOstrelLogController.DayOf(entry)),
            static (ItemOstrelLogController day, IGrouping<string, OstrelLogPack> entries) => day.ShowUI(entries.Key, entries),
            static entries => entries.Key);
    }
}
