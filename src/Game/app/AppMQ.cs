namespace Ostrel.Game;

/// <summary>Brings messages of any thread to the main thread, which hears them once a frame in the order in which they were posted.</summary>
public sealed class AppMQ
{
    public enum MsgId
    {
        None = 0,

        /// <summary>A download tells how long it is, brings a piece, is complete or has failed.</summary>
        DownloadLength,
        DownloadReceived,
        DownloadCompleted,
        DownloadError,
    }

    public delegate void MsgHandler(object? para);

    public const int MaxSize = 1024;

    private readonly Lock gate = new();
    private readonly MsgHandler?[] handler_ = new MsgHandler[MaxSize];
    private (MsgId id, object? para)[] posted = new (MsgId, object?)[MaxSize];
    private (MsgId id, object? para)[] forUpdate = new (MsgId, object?)[MaxSize];
    private int i;

    /// <summary>Before the first message of that kind is posted.</summary>
    public void registerHandler(MsgId id, MsgHandler h) => handler_[(int)id] = h;

    /// <summary>When nobody has listened for too long, new messages take the place of the oldest.</summary>
    public void postMessage(MsgId id, object? para)
    {
        if (id == MsgId.None)
        {
            Logger.Assert(false, "Invalid msg id");
            return;
        }

        lock (gate)
        {
            if (i == MaxSize)
            {
                Logger.LogError($"message queue full id:{id}");
                i = 0;
            }

            posted[i++] = (id, para);
        }
    }

    /// <summary>What handlers post meanwhile waits for the next call.</summary>
    public void update()
    {
        lock (gate)
        {
            (posted, forUpdate) = (forUpdate, posted);
            i = 0;
            Array.Clear(posted);
        }

        foreach (var (id, para) in forUpdate)
        {
            if (id == MsgId.None)
            {
                return;
            }

            if (handler_[(int)id] is { } handle)
            {
                handle(para);
            }
            else
            {
                Logger.LogError($"message:{id} no handler");
            }
        }
    }
}
