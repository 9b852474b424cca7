/*
 * Runs a link over a UDP socket that the read loop itself opens. While connState_ isn't ConnectOK,
 * readThreadRun tries the peer's addresses in turn and installs the first socket that works, and
 * writeThreadRun waits for that. Then the writer sends hellos and commands, while the reader
 * checks the length of what comes in and hands it to saveReadResult. A socket error in either loop
 * costs a short pause and leaves the state alone; after closeSocket, the reader opens a new socket
 * unless the link is stopping.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Ostrel;

/// <summary>
/// A link over UDP, one frame a datagram. It has nothing to open or to lose: it counts as connected while it
/// has a socket, and a silent peer gets hellos for as long as the link runs.
/// </summary>
public class NetUdpConn : NetConnBasic
{
    private const int MaxLen = 32768;
    private const int SocketBuffer = 0x50000;
    private const int RetryPauseMS = 500;
    private const int FailedSendPauseMS = 15;
    /// <summary>
    /// A tenth of a second, since Poll counts in microseconds: this is how often the reader looks
    /// at toStop_ while nothing arrives.
    /// </summary>
    private const int WaitMicroseconds = 100_000;

    /// <summary>
    /// 65,536 bytes, more than a UDP datagram can carry, so Receive doesn't cut one short.
    /// </summary>
    private readonly byte[] readBuf_ = new byte[1 << 16];
    private volatile Socket? udp_;

    /// <summary>Another thread may have closed it.</summary>
    private Socket socket => udp_ ?? throw new ObjectDisposedException(name_);

    public NetUdpConn(string clientNodeID, string peerNodeID, string addr, int port)
        : base(clientNodeID, peerNodeID, addr, port) =>
        name_ = "udp|" + name_;

    public override void checkLinkHealth()
    {
    }

    public override bool cmdRcvedAfterConnOK() => false;

    protected override void emptySocket()
    {
        udp_?.Dispose();
        udp_ = null;
    }

    protected override void closeSocket(string closeReason)
    {
        Logger.Log($"UDP close socket {name_} {closeReason}");
        lock (statelock_)
        {
            // udp_ keeps the disposed socket; a loop that still uses it gets an
            // ObjectDisposedException, which both catch.
            udp_?.Dispose();
            connState_ = ConnState.ConnectClosed;
        }
    }

    protected override void readThreadRun()
    {
        while (!toStop_)
        {
            if (connState_ != ConnState.ConnectOK && !open())
            {
                Thread.Sleep(RetryPauseMS);
                continue;
            }

            try
            {
                if (socket.Poll(WaitMicroseconds, SelectMode.SelectRead))
                {
                    take(readBuf_.AsSpan(0, socket.Receive(readBuf_)));
                }
            }
            catch (Exception e)
            {
                // A socket closed by the stop fails too, and that is no error to report.
                if (!toStop_)
                {
                    // Such as the notice that nobody listened to our last datagram.
                    Logger.LogError($"receiving from {name_}: {e.Message}");
                    Thread.Sleep(FailedSendPauseMS);
                }
            }
        }

        Logger.Log("readThreadRun, end");
        isReading_ = false;
    }

    protected override void writeThreadRun()
    {
        var packet = new NetPacket();
        long lastHelloMS = 0;
        while (!toStop_)
        {
            if (connState_ != ConnState.ConnectOK)
            {
                Thread.Sleep(FailedSendPauseMS);
                continue;
            }

            try
            {
                if (isHelloDue(lastHelloMS))
                {
                    var hello = wrapHello();
                    socket.Send(hello.getBuf().AsSpan(0, hello.getWritePos()));
                    // Set after the send, so a hello that failed isn't counted as sent.
                    lastHelloMS = clockMS;
                }

                if (prepareRequest(packet))
                {
                    send(packet);
                }
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // The command goes out again when it is due.
                Thread.Sleep(FailedSendPauseMS);
            }
        }

        isWriting_ = false;
    }

    // Without a socket the link stays as it is and tries again.
    private bool open()
    {
        var failure = "";
        foreach (var ip in NetAddress.all(addr_))
        {
            if (open(ip, ref failure))
            {
                return true;
            }
        }

        // Holds the error of the last address that failed, and stays empty when there was no
        // address to try.
        if (failure.Length > 0)
        {
            Logger.LogError($"can't open {name_}: {failure}");
        }

        return false;
    }

    // The socket is connected to the peer, so that nobody else's datagrams are taken.
    private bool open(IPAddress ip, ref string failure)
    {
        Socket? socket = null;
        try
        {
            socket = new Socket(ip.AddressFamily, SocketType.Dgram, ProtocolType.Udp)
            {
                ReceiveBufferSize = SocketBuffer,
                SendBufferSize = SocketBuffer,
            };
            // Sends nothing: success means that the address can be used, not that the peer is
            // there.
            socket.Connect(ip, port_);
            lock (statelock_)
            {
                // The stop may have come while the socket was being made; installed now, it could
                // stay open after the link's end.
                if (toStop_)
                {
                    socket.Dispose();
                    return false;
                }

                udp_ = socket;
                connState_ = ConnState.ConnectOK;
            }

            return true;
        }
        catch (Exception e) when (e is SocketException or ArgumentException)
        {
            failure = e.Message;
            socket?.Dispose();
            return false;
        }
    }

    private void take(ReadOnlySpan<byte> datagram)
    {
        var length = datagram.Length < 4 ? datagram.Length : BinaryPrimitives.ReadInt32BigEndian(datagram);
        // The body may be empty, but nothing may be missing or left over: 14 bytes must announce
        // 10. Below 4 bytes there is no length to read, and the datagram's own size goes to the
        // log.
        if (datagram.Length < 4 || length != datagram.Length - 4)
        {
            Logger.LogError($"Invalid len:{length}");
            return;
        }

        // A copy, because the span lies on readBuf_, which the next Receive overwrites.
        saveReadResult(datagram.ToArray(), "UDP");
    }

    private void send(NetPacket packet)
    {
        var length = packet.length();
        if (length > MaxLen)
        {
            Logger.LogError($"requestData is too long, cmd:{packet.getCommandID()}");
        }

        var sent = socket.Send(packet.data().AsSpan(0, length));
        Logger.Log($"UDP Send command:{packet.getCommandID()} re:{sent} len:{length} to {packet.getTargetID()} peer {name_} etag:{packet.etag}");
    }
}
