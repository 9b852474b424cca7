using System.Diagnostics;

namespace Ostrel;

/// <summary>
/// What links have in common, whatever their transport: two threads, a clock, the queue of commands to send
/// (again) and the queue of commands received. Gateways ('G') and compute nodes ('C') are told by the first
/// character of the peer's node id. Of the locks, the state's is taken before the queue's.
/// </summary>
public abstract partial class NetConnBasic : NetOneConn
{
    public const int DefaultRetryIntervalMS = 3000;
    public const int RcvTimeoutMS = 120000;

    /// <summary>The characters of a game id.</summary>
    public static readonly int TASK_PRJ_LEN = 4;

    public static readonly string HelloCmd_ = "@Hello";

    protected readonly Lock statelock_ = new();
    protected string clientNodeID_;
    protected readonly string peerNodeID_;
    protected readonly string addr_;
    protected readonly int port_;
    protected string name_;
    protected int HelloIntervalMS = 2000;

    protected volatile ConnState connState_ = ConnState.ConnectIni;
    protected volatile bool toStop_;
    protected volatile bool isReading_;
    protected volatile bool isWriting_;

    protected Stopwatch? connWatch_;

    private readonly AutoResetEvent event_ = new(false);
    private Thread? read_;
    private Thread? write_;
    private NetByteBuffer? helloBuf_;
    private long connOK, lastEcho;

    protected NetConnBasic(string clientNodeID, string peerNodeID, string addr, int port)
    {
        ArgumentNullException.ThrowIfNull(clientNodeID);
        ArgumentNullException.ThrowIfNull(peerNodeID);
        ArgumentNullException.ThrowIfNull(addr);
        ArgumentOutOfRangeException.ThrowIfLessThan(port, 1);
        clientNodeID_ = clientNodeID;
        peerNodeID_ = peerNodeID;
        addr_ = addr;
        port_ = port;
        name_ = $"{peerNodeID} {addr}:{port}";
    }

    protected bool toGateway => peerNodeID_.StartsWith('G');

    protected bool toCompute => peerNodeID_.StartsWith('C');

    /// <summary>Runs while the link is started, and is never reset.</summary>
    protected virtual long clockMS => connWatch_?.ElapsedMilliseconds ?? 0;

    // By that clock; 0 is never.
    protected long connOKMS_ { get => Volatile.Read(ref connOK); set => Volatile.Write(ref connOK, value); }

    protected long lastEchoMS_ { get => Volatile.Read(ref lastEcho); set => Volatile.Write(ref lastEcho, value); }

    public void start()
    {
        if (isWorking() && !toStop_)
        {
            return;
        }

        // Threads of the run before may still be on their way out.
        if (read_ != null || write_ != null)
        {
            stop(true);
        }

        lock (statelock_)
        {
            isReading_ = isWriting_ = true;
            emptySocket();
            connState_ = ConnState.ConnectIni;
            connOKMS_ = lastEchoMS_ = 0;
            toStop_ = false;
            connWatch_ ??= new Stopwatch();
            connWatch_.Start();
            read_ = new Thread(readThreadRun) { IsBackground = true, Name = "read " + name_ };
            write_ = new Thread(writeThreadRun) { IsBackground = true, Name = "write " + name_ };
        }

        read_.Start();
        write_.Start();
        Logger.Log($"start Network, peer:{name_}...");
    }

    public void stop(bool join)
    {
        Logger.Log($"Try to stop Network, peer:{name_} toStop_:{toStop_}...");
        if (!toStop_)
        {
            toStop_ = true;
            event_.Set();
            closeSocket("stop request1");
            cancelConnecting();
        }

        Logger.Log($"close Network, peer:{name_}...");
        if (join)
        {
            read_?.Join();
            read_ = null;
            Logger.Log($"close read, peer:{name_}...");
            write_?.Join();
            write_ = null;
            closeSocket("stop request2");
        }

        connWatch_?.Stop();
        Logger.Log($"Stopped Network, peer:{name_}...");
    }

    public bool isWorking() => isReading_ || isWriting_;

    public bool leadsTo(string addr, int port) => addr_ == addr && port_ == port;

    public ConnState getConnState() => connState_;

    public int getConnectOKSeconds() => connOKMS_ == 0 ? 0 : (int)Math.Max(0, (clockMS - connOKMS_) / 1000);

    public long getIdleMS() => lastEchoMS_ == 0 ? -1 : clockMS - lastEchoMS_;

    public abstract void checkLinkHealth();

    public abstract bool cmdRcvedAfterConnOK();

    /// <summary>
    /// Runs until a stop is asked for, gives every whole frame to <see cref="saveReadResult"/> and clears
    /// <see cref="isReading_"/> last.
    /// </summary>
    protected abstract void readThreadRun();

    /// <summary>
    /// Runs until a stop is asked for, sends hellos and what <see cref="prepareRequest"/> gives, and clears
    /// <see cref="isWriting_"/> last.
    /// </summary>
    protected abstract void writeThreadRun();

    protected abstract void closeSocket(string closeReason);

    /// <summary>Forgets the transport of an earlier run.</summary>
    protected abstract void emptySocket();

    protected virtual void cancelConnecting()
    {
    }

    /// <summary>
    /// Whether the peer is due a hello: it has been silent, and had no hello, for the hello interval.
    /// </summary>
    protected bool isHelloDue(long lastHelloMS)
    {
        var now = clockMS;
        return now - lastEchoMS_ > HelloIntervalMS && now - lastHelloMS > HelloIntervalMS;
    }

    /// <summary>
    /// The hello frame for this peer, in a buffer that the next call uses again. A compute node is also told
    /// the client's clock and id.
    /// </summary>
    protected internal NetByteBuffer wrapHello()
    {
        helloBuf_ ??= new NetByteBuffer();
        helloBuf_.clear();
        helloBuf_.putInt(0);
        helloBuf_.putString(HelloCmd_);
        if (toCompute)
        {
            NetNtp.packNtpInfo(helloBuf_, peerNodeID_);
            helloBuf_.putString(clientNodeID_);
        }

        var end = helloBuf_.getWritePos();
        helloBuf_.putInt(CRC32.Compute(helloBuf_.getBuf(), 4, end - 4));
        helloBuf_.putInt(end, 0);
        helloBuf_.setWritePos(end + 4);
        return helloBuf_;
    }
}
