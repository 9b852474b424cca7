using System.Diagnostics;

namespace Ostrel;

/// <summary>A command that waits to be sent, or to be sent again.</summary>
public class SendCmdAndData
{
    public const int DefaultRetryIntervalMS = 3000;

    public string? targetNode;
    public string? gameID;
    public int cmdID;
    public int sendTimes;
    public int retryTimes;
    public int retryIntervalMS;

    /// <summary>
    /// The payload. The builder shares it, but only links change it once the command is queued: two of them for a
    /// command that travels both directly and through a gateway.
    /// </summary>
    public NetBeanKVMap kvMap = null!;

    public byte[]? attachment;

    /// <summary>The packed payload.</summary>
    public byte[]? data;

    /// <summary>Runs since the last send; none makes the command due at once.</summary>
    public Stopwatch? lastSendWatch;

    public SendCmdAndData()
    {
        retryTimes = RcvCmdAndData.MaxRetryTimes;
        retryIntervalMS = DefaultRetryIntervalMS;
    }

    public SendCmdAndData(
        string target, string game, int cmd, int retry, int intervalMS, byte[] packed, NetBeanKVMap kv, byte[]? attach)
    {
        targetNode = target;
        gameID = game;
        cmdID = cmd;
        retryTimes = Math.Min(retry, RcvCmdAndData.MaxRetryTimes);
        retryIntervalMS = intervalMS;
        data = packed;
        kvMap = kv;
        attachment = attach;
    }

    public long etag => kvMap.getEtag();

    /// <summary>Whether the command was never sent, or long enough ago.</summary>
    internal bool isDue => lastSendWatch == null || lastSendWatch.ElapsedMilliseconds >= retryIntervalMS;

    /// <summary>Lets a newer command take the place of a queued one of its kind.</summary>
    public static bool overwriteIfCommandExists(SendCmdAndData item1, SendCmdAndData item2) =>
        item1.cmdID == item2.cmdID && item1.gameID == item2.gameID;

    /// <summary>Counts a send. False when it was the last: an answer is then no longer waited for.</summary>
    internal bool countSend()
    {
        if (sendTimes++ >= retryTimes)
        {
            return false;
        }

        lastSendWatch ??= new Stopwatch();
        lastSendWatch.Restart();
        return true;
    }
}
