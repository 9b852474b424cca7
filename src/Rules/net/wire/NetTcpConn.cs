/*
 * Keeps a link alive over TCP while connections come and go. checkLinkHealth asks NetInitConn for
 * a connection, and connectResult installs the finished one under statelock_ and then sets
 * ConnectOK. The write and read loops poll for that state and start afresh when they meet a
 * different Connection: the writer with the HTTP header and a hello, the reader with an empty
 * buffer. An error in either loop goes through fail, which ends the ConnectOK state, so that a
 * later health check asks again.
 */
using System.Net.Sockets;

namespace Ostrel;

/// <summary>
/// A link over one TCP connection at a time. The health check connects it and, when the peer has been silent
/// for 5 seconds, closes it; whatever fails, it connects again, and all queued commands go out anew.
/// </summary>
public class NetTcpConn : NetConnBasic
{
    private const string Path = "PembrikGame";
    private const int MaxIdleMS = 5000;
    private const int ConnectPeriodMS = 3000;
    private const int IdlePauseMS = 20;
    /// <summary>
    /// Counts the body without its 4-byte length prefix: 1,048,576 bytes still pass, one more
    /// closes the connection.
    /// </summary>
    private const uint MaxFrameLength = 1 << 20;

    private readonly NetByteBuffer readBuf_ = new();

    // Set under the state's lock, before the state becomes ConnectOK.
    private volatile Connection? conn;
    private int initConnID_;
    private long connStartMS_;
    private long cmdRcvedLen_;
    /// <summary>
    /// The running total cmdRcvedLen_ as it stood when the connection was installed. With 700 here,
    /// a total of 700 counts as silence and 712 as an answer.
    /// </summary>
    private long rcvedLenWhenConnOK_;

    /// <summary>When anything came. On a slow line a long answer takes its time, and what the hellos bring waits behind it.</summary>
    private long heardMS;

    public NetTcpConn(string clientNodeID, string peerNodeID, string addr, int port)
        : base(clientNodeID, peerNodeID, addr, port) =>
        name_ = "tcp|" + name_;

    /// <summary>Whether the peer has sent anything on the current connection: only then is it known to be one of ours.</summary>
    public override bool cmdRcvedAfterConnOK() =>
        Interlocked.Read(ref cmdRcvedLen_) > Interlocked.Read(ref rcvedLenWhenConnOK_);

    public override void checkLinkHealth()
    {
        if (toStop_)
        {
            return;
        }

        if (LinkIdentity.networkNotReachable)
        {
            if (connState_ == ConnState.ConnectOK)
            {
                closeSocket("networkNotReachable");
            }
        }
        else if (!isWorking() || connState_ != ConnState.ConnectOK)
        {
            initConn();
        }
        else if (getIdleMS() > MaxIdleMS && clockMS - Interlocked.Read(ref heardMS) > MaxIdleMS)
        {
            // Both clocks must have run out, so an answer that trickles in for 8 seconds keeps the
            // link, as each read renews heardMS. Closing changes the state, and a later check then
            // reaches initConn.
            closeSocket("timeout");
            lastEchoMS_ = 0;
        }
    }

    protected override void emptySocket()
    {
        conn = null;
        initConnID_ = 0;
        connStartMS_ = 0;
    }

    protected override void cancelConnecting() => NetInitConn.Instance.stop(initConnID_);

    protected override void closeSocket(string closeReason)
    {
        lock (statelock_)
        {
            // conn keeps its value, so the loops stop on connState_ and not on null. A thread
            // blocked in Read or Write gets an exception from this; its call of fail waits for the
            // lock, finds ConnectClosed and returns.
            conn?.Close();
            connState_ = ConnState.ConnectClosed;
        }

        Logger.Log($"closeSocket peerNode:{peerNodeID_}, addr {addr_}:{port_}, closeReason:{closeReason}");
    }

    /// <summary>The stream that frames travel on. Runs on a connect thread and may take its time.</summary>
    protected virtual Stream openStream(Socket socket) => SecureLink.open(socket, addr_);

    protected override void writeThreadRun()
    {
        var packet = new NetPacket();
        Connection? opened = null;
        long lastHelloMS = 0;
        while (!toStop_)
        {
            if (connState_ != ConnState.ConnectOK || this.conn is not { } conn)
            {
                Thread.Sleep(IdlePauseMS);
                continue;
            }

            try
            {
                if (conn != opened)
                {
                    opened = conn;
                    var header = new NetHttpRequest(Path, clientNodeID_);
                    conn.Stream.Write(header.data(), 0, header.length());
                    sendHello(conn);
                    lastHelloMS = clockMS;
                }
                else if (isHelloDue(lastHelloMS))
                {
                    sendHello(conn);
                    lastHelloMS = clockMS;
                }

                if (prepareRequest(packet))
                {
                    conn.Stream.Write(packet.data(), 0, packet.length());
                    Logger.Log($"TCP Send command:{packet.getCommandID()} len:{packet.length()} to {packet.getTargetID()} peer {name_} etag:{packet.etag}");
                }
            }
            catch (Exception e)
            {
                fail(conn, "write to", e);
            }
        }

        isWriting_ = false;
    }

    protected override void readThreadRun()
    {
        Connection? reading = null;
        while (!toStop_)
        {
            if (connState_ != ConnState.ConnectOK || this.conn is not { } conn)
            {
                Thread.Sleep(IdlePauseMS);
                continue;
            }

            if (conn != reading)
            {
                reading = conn;
                // Half a frame from the old connection would otherwise be joined to the new one's
                // first bytes, and lengths would be misread.
                readBuf_.clear();
            }

            try
            {
                receive(conn);
                cutFrames();
            }
            catch (Exception e)
            {
                fail(conn, "read from", e);
            }
        }

        closeSocket("readFini");
        isReading_ = false;
    }

    // Asks for a connection, at most every 3 seconds. One under way for the same address is never doubled.
    private void initConn()
    {
        lock (statelock_)
        {
            var now = Math.Max(1, clockMS);
            // After a start at 10000, 13000 is still too early and 13001 goes ahead; a start of 0
            // holds nothing back.
            if (connStartMS_ > 0 && now - connStartMS_ <= ConnectPeriodMS)
            {
                return;
            }

            connStartMS_ = now;
            if (!NetInitConn.Instance.addConnectRequest(addr_, port_, connectResult, out var connID))
            {
                return;
            }

            // Stored under the lock that connectResult compares it under, so a quick result can't
            // be checked against the old id.
            initConnID_ = connID;
        }

        NetInitConn.Instance.initConnection();
    }

    private bool connectResult(NetInitConn.ConnInfo result)
    {
        if (!result.connected || result.getSock is not { } socket)
        {
            Logger.Log($"connectResult {result}, not connected");
            return false;
        }

        // Outside the lock, because an encrypted handshake may take up to 15 seconds and
        // closeSocket needs the lock. The state is therefore checked afterwards: a stop, a newer
        // request or another connection may have come meanwhile.
        var conn = new Connection(socket, openStream(socket));
        lock (statelock_)
        {
            if (toStop_ || result.connID != initConnID_ || connState_ == ConnState.ConnectOK)
            {
                Logger.Log($"connectResult {result} connState_:{connState_}, initConnID_:{initConnID_}, refused");
                return false;
            }

            this.conn?.Close();
            this.conn = conn;
            resendAll();
            Interlocked.Exchange(ref rcvedLenWhenConnOK_, Interlocked.Read(ref cmdRcvedLen_));
            echoed();
            connOKMS_ = lastEchoMS_;
            clientNodeID_ = LinkIdentity.clientNodeID;
            // Last, because the loops begin to use the connection as soon as they see this;
            // resending and the byte mark must be settled by then.
            connState_ = ConnState.ConnectOK;
        }

        Logger.Log($"connect OK {result}");
        return true;
    }

    private void sendHello(Connection conn)
    {
        var hello = wrapHello();
        conn.Stream.Write(hello.getBuf(), 0, hello.getWritePos());
        Logger.Log($"sendHello() write Hello to {name_}");
    }

    private void receive(Connection conn)
    {
        var length = peekLength();
        if (readBuf_.writeSpace() <= length)
        {
            // cutFrames checked the length before it left the partial frame here, which bounds the
            // growth. With a size of 4096, a length of 5000 and 3000 bytes free, 9100 is asked
            // for.
            readBuf_.resize(readBuf_.size() + length + 4);
        }

        var count = conn.Stream.Read(readBuf_.getBuf(), readBuf_.getWritePos(), readBuf_.writeSpace());
        if (count < 1)
        {
            throw new EndOfStreamException("closed by the peer");
        }

        readBuf_.moveWritePos(count);
        Interlocked.Add(ref cmdRcvedLen_, count);
        Interlocked.Exchange(ref heardMS, clockMS);
    }

    private void cutFrames()
    {
        while (!toStop_ && connState_ == ConnState.ConnectOK && readBuf_.bytesRemaining() >= 4)
        {
            var length = peekLength();
            // The cast folds negative lengths into the same test: -1 becomes 4294967295.
            if ((uint)length > MaxFrameLength)
            {
                Logger.LogError($"peekLength(), invalid len:{length}");
                closeSocket("Len Error");
                return;
            }

            if (readBuf_.bytesRemaining() < length + 4)
            {
                // With 30 bytes and a first length of 10, 14 are cut off; a second length of 20
                // needs 24, but 16 remain and wait for receive.
                break;
            }

            readBuf_.getBytes(length + 4, out var frame);
            saveReadResult(frame, "TCP");
        }

        readBuf_.moveToFront();
    }

    // Length of the frame that begins at the read position, 0 while it isn't known.
    private int peekLength()
    {
        var start = readBuf_.getReadPos();
        var length = readBuf_.getInt();
        readBuf_.setReadPos(start);
        return length;
    }

    // An error on a connection that has been replaced or closed on purpose says nothing about the link.
    private void fail(Connection conn, string what, Exception e)
    {
        lock (statelock_)
        {
            if (toStop_ || conn != this.conn || connState_ != ConnState.ConnectOK)
            {
                return;
            }

            connState_ = ConnState.ConnectFailed;
            conn.Close();
        }

        Logger.Log($"Failed to {what} {name_}: {e.Message}");
    }

    /// <summary>
    /// As a record it compares by its Socket and Stream; a new connection brings new objects, which
    /// is how the loops notice it.
    /// </summary>
    private sealed record Connection(Socket Socket, Stream Stream)
    {
        public void Close()
        {
            try
            {
                Socket.Shutdown(SocketShutdown.Both);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // The peer was faster.
            }

            // SecureLink opens the stream without ownership of the socket, so each needs its own
            // Dispose. Both bear being called again, as when connectResult closes a connection
            // that closeSocket closed before.
            Stream.Dispose();
            Socket.Dispose();
        }
    }
}
