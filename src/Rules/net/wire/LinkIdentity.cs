namespace Ostrel;

/// <summary>What every link of this client says of it, and the tags of its commands.</summary>
public static class LinkIdentity
{
    private static int high32_;

    /// <summary>The player's zone, which every frame carries once it is known.</summary>
    public static volatile string zone = null!;

    /// <summary>This client's node id. Each link presents itself under it from its next connection on.</summary>
    public static volatile string clientNodeID = null!;

    /// <summary>No network is up but this machine's own.</summary>
    public static volatile bool networkNotReachable;

    /// <summary>
    /// A tag for the next command: a counter above the time in seconds. It is negative for a command that
    /// travels both directly and through a gateway.
    /// </summary>
    public static long etag(bool toMultiDir)
    {
        var high = Interlocked.Increment(ref high32_) & int.MaxValue;
        var seconds = NetNtp.currentTimeMillis() / 1000;
        var tag = ((long)high << 32) + (seconds > uint.MaxValue ? seconds - uint.MaxValue : seconds);
        return toMultiDir ? -tag : tag;
    }
}
