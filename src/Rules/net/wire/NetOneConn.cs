namespace Ostrel;

/// <summary>A link to one peer node.</summary>
public interface NetOneConn
{
    /// <summary>Begins a run of the link's threads; a running link ignores it.</summary>
    void start();

    /// <summary>Ends the run. What is queued stays for the next one.</summary>
    void stop(bool join);

    /// <summary>Forgets what is queued in both directions.</summary>
    /// <param name="ofTables">Only what is said to battles' tables and by them.</param>
    void resetCache(bool ofTables = false);

    /// <summary>Called once each logic frame: it closes a silent link and connects again.</summary>
    void checkLinkHealth();

    bool isWorking();

    /// <summary>Whether the peer listens there, as far as this link knows.</summary>
    bool leadsTo(string addr, int port);

    ConnState getConnState();

    int getConnectOKSeconds();

    /// <summary>Milliseconds since the peer last answered, -1 when it never did.</summary>
    long getIdleMS();

    bool cmdRcvedAfterConnOK();

    /// <summary>Queues a command, which goes out again until it is answered or out of retries.</summary>
    bool sendCmdRequest(
        string? targetNode,
        string? gameID,
        int commandID,
        byte[]? packedData,
        NetBeanKVMap kvMap,
        Func<SendCmdAndData, SendCmdAndData, bool>? overwriteIfExists,
        byte[]? attachment,
        int retryTimes,
        int intervalMS);

    /// <summary>Moves the received commands with these ids to the end of the list.</summary>
    void getCmdResponse(IReadOnlySet<int> myCmdIDs, List<RcvCmdAndData> res);

    void cancelCmdResend(string gameID, int commandID);

    void cancelAllCmdResend();
}
