namespace Ostrel.Game;

/// <summary>Recorded battles.</summary>
public partial class NetComponent
{
    private const int LargestRecord = 102400;

    /// <summary>An upload is tried once; a battle that became too long to keep is not uploaded at all.</summary>
    public void saveRecord(long playerID, RecordPack recordPack, byte[]? context)
    {
        var request = new SaveRecord(playerID, recordPack, context);
        var length = ZipHelper.gzipBytes(context, 1)?.Length ?? 0;
        Logger.Log($"Record gzip's length:gzipLen={length} srcLen={context?.Length}");
        if (length <= LargestRecord)
        {
            CommandSender.toService(request);
        }
    }
}
