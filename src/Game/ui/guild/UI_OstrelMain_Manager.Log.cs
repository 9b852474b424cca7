namespace Ostrel.Game;

// What happened in the guild, day by day.
public partial class UI_OstrelMain_Manager
{
    public RecordList TableOstrelLog;
    public SceneObject NoLog;

    private readonly ListPages<OstrelLogPack> logs = new(static entry => (entry.optime_, entry.optype_, entry.operator_, entry.operated_));

    private void askLogs(int page) => this.Ask(new GetGuildLog(Lobby.Me, guildID, page), answer => showLogs(page, answer.entries));

    private void showLogs(int page, LinkedList<OstrelLogPack> logList)
    {
        // The answer doesn't tell how many there are: a page that isn't full is the last.
        logList ??= [];
        var isLast = logList.Count < hub.RankPageSize;
        logs.Take(new PagePack { curpage_ = page, pagesize_ = 1, totalcount_ = isLast ? 0 : int.MaxValue }, logList);
        NoLog.Active = logs.entries.Count == 0;
        TableOstrelLog.Fill(
            logs.entries.GroupBy(static entry => ItemOstrelLogController.DayOf(entry)),
            static (ItemOstrelLogController day, IGrouping<string, OstrelLogPack> entries) => day.ShowUI(entries.Key, entries),
            static entries => entries.Key);
    }
}
