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

    private readonly Lock gate_ = new();
    private readonly MsgHandler?[] handler_ = new MsgHandler[MaxSize];
    private (MsgId id, object? para)[] posted_ = new (MsgId, object?)[MaxSize];
    private (MsgId id, object? para)[] forUpdate_ = new (MsgId, object?)[MaxSize];
    private int i_;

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

        lock (gate_)
        {
            if (i_ == MaxSize)
            {
                Logger.LogError($"message queue full id:{id}");
                i_ = 0;
            }

            posted_[i_++] = (id, para);
        }
    }

    /// <summary>What handlers post meanwhile waits for the next call.</summary>
    public void update()
    {
        lock (gate_)
        {
            (posted_, forUpdate_) = (forUpdate_, posted_);
            i_ = 0;
            Array.Clear(posted_);
        }

        foreach (var (id, para) in forUpdate_)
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
