using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

// What happened in the guild, day by day.
public partial class UI_OstrelMain_Manager
{
    public RecordList TableOstrelLog;
    public SceneObject NoLog;

    private readonly ListPages<OstrelLogPack> logs = new(static entry => (entry.optime_, entry.optype_, entry.operator_, entry.operated_));
    private int ostrelLogCurrentPage;

    private void listenToLogs()
    {
        logs.Follow(TableOstrelLog, askLogs);
        Listen(() => ref OstrelDelegate.Instance.getOstrelLogsResponse, OstrelLogsRes);
    }

    private void askLogs(int page)
    {
        ostrelLogCurrentPage = page;
        hub.Await(CmdId.OstrelMainLogCmdId, ref hub.isOstrelMainLogRes);
        OstrelAction.Instance.getOstrelLogs(page);
    }

    private void OstrelLogsRes(LinkedList<OstrelLogPack> logList)
    {
        if (!hub.Answered(CmdId.OstrelMainLogCmdId, ref hub.isOstrelMainLogRes))
        {
            return;
        }

        // The answer doesn't tell how many there are: a page that isn't full is the last.
        logList ??= [];
        var isLast = logList.Count < hub.RankPageSize;
        logs.Take(new PagePack { curpage_ = ostrelLogCurrentPage, pagesize_ = 1, totalcount_ = isLast ? 0 : int.MaxValue }, logList);
        NoLog.Active = logs.entries.Count == 0;
        TableOstrelLog.Fill(
            logs.entries.GroupBy(static entry => ItemOstrelLogController.DayOf(entry)),
            static (ItemOstrelLogController day, IGrouping<string, OstrelLogPack> entries) => day.ShowUI(entries.Key, entries),
            static entries => entries.Key);
    }
}
