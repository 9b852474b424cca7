namespace Ostrel;

/// <summary>
/// Remembers the last 1024 commands received, by node, tag and command id. Links drop repeated frames by it,
/// and senders learn from it that a command has been answered.
/// </summary>
public static class RcvedEtag
{
    public const int MaxSize = 1024;

    /// <summary>The node under which answers to this client's own commands are remembered.</summary>
    public const string StrMe = "me";

    private static readonly HashSet<(string Node, long Etag, int CommandID)> etagMap_ = new(MaxSize + 1);
    private static readonly Queue<(string Node, long Etag, int CommandID)> etagOrder_ = new(MaxSize + 1);

    /// <summary>Whether the command is remembered; if not, <paramref name="rcved"/> remembers it. 0 is no tag.</summary>
    public static bool isEtagRcved(string node, long etag, int commandID, bool rcved)
    {
        if (etag == 0)
        {
            return false;
        }

        lock (etagMap_)
        {
            if (!rcved)
            {
                return etagMap_.Contains((node, etag, commandID));
            }

            if (!etagMap_.Add((node, etag, commandID)))
            {
                return true;
            }

            etagOrder_.Enqueue((node, etag, commandID));
            if (etagOrder_.Count > MaxSize)
            {
                etagMap_.Remove(etagOrder_.Dequeue());
            }

            return false;
        }
    }
}
