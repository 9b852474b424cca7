namespace Ostrel;

/// <summary>A command that has arrived and waits to be claimed by its id.</summary>
public class RcvCmdAndData(string source, string game, int cmd, NetBeanKVMap kv, long curMS)
{
    public const int MaxRetryTimes = 100;

    public string sourceNode = source;
    public string gameID = game;
    public int cmdID = cmd;
    public NetBeanKVMap kvMap = kv;

    /// <summary>Arrival by the link's clock.</summary>
    public long rcvMS = curMS;

    /// <summary>The bytes that it took on the wire.</summary>
    internal int length;
}
