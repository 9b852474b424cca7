namespace Ostrel.Game;

/// <summary>Asks for the battles that the servers keep. Lists come as an event of <see cref="RecordDelegate"/>.</summary>
public class RecordAction
{
    private static RecordAction? ins_;

    public static RecordAction Instance => ins_ ??= new RecordAction();

    /// <param name="recName">Only records of players with this name; none for all.</param>
    public void getRecords(int ruleID, string? recName, int page) =>
        CommandLayer.Instance.getRequestListener()?.getRecords(PlayerManager.myPlayer.playerID, ruleID, recName, page);

    /// <summary>Plays a record, after its download unless it is kept on the device.</summary>
    public void downloadRecord(long recID)
    {
        if (ReplayFile.readReplay(recID) is { } kept)
        {
            if (!Record.replay(kept))
            {
                ReplayFile.remove(recID);
            }
        }
        else if (OwnRecords.isOwn(recID))
        {
            Record.refuse("it isn't on the device any more");
        }
        else
        {
            CommandLayer.Instance.getRequestListener()?.downloadRecord(PlayerManager.myPlayer.playerID, recID);
        }
    }
}
