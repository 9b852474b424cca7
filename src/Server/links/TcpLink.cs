using System.Buffers;
using System.Buffers.Binary;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Threading.Channels;
using System.Threading.Tasks;

namespace Ostrel.Server;

/// <summary>
/// A client's TCP connection: an opening request, which is answered with nothing, then frames. It ends when the
/// client says nothing for a while, doesn't take what it is sent, or sends what isn't a frame.
/// </summary>
internal sealed class TcpLink(Node node, Socket socket) : Link(node)
{
    private const int MaxOpening = 4096;

    /// <summary>For a hello and most commands. For a larger frame it grows with what has come of it: a link that only promises much gets none.</summary>
    private const int UsualRoom = 512, Growth = 4;
    internal const int MostWaiting = 1024, MostWaitingBytes = 4 << 20;

    /// <summary>Goes out at once. A larger frame goes by itself.</summary>
    private const int MostTogether = 1 << 16;
    private static ReadOnlySpan<byte> EndOfOpening => "\r\n\r\n"u8;

    private static readonly TimeSpan MaxSilence = TimeSpan.FromSeconds(30);

    private readonly Channel<ServerFrame> outgoing = Channel.CreateBounded<ServerFrame>(
        new BoundedChannelOptions(MostWaiting) { SingleReader = true });

    private static readonly TimeSpan LastWords = TimeSpan.FromMilliseconds(500);

    private readonly Allowance allowance = new();
    private int waitingBytes;
    private volatile bool isClosed;
    private volatile Task writing = Task.CompletedTask;

    public override IPEndPoint LocalAddress { get; } = (IPEndPoint)socket.LocalEndPoint!;

    public override IPAddress PeerAddress { get; } = AddressLimit.HouseOf(((IPEndPoint?)socket.RemoteEndPoint)?.Address ?? IPAddress.None);

    public override bool IsOpen => !isClosed;

    public override void Send(ServerFrame frame)
    {
        if (Interlocked.Add(ref waitingBytes, frame.Length) > MostWaitingBytes || !outgoing.Writer.TryWrite(frame))
        {
            Close();
        }
    }

    public void Close()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        socket.Dispose();
    }

    /// <summary>Closes when the client has heard what was said, or doesn't listen.</summary>
    public async Task End()
    {
        outgoing.Writer.TryComplete();
        await Task.WhenAny(writing, Task.Delay(LastWords));
        Close();
    }

    public async Task Run()
    {
        try
        {
            using var silence = new CancellationTokenSource();
            silence.CancelAfter(MaxSilence);
            var link = await Open(silence.Token);
            writing = Write(link);
            await Read(link, silence);
        }
        catch (Exception e) when (IsLoss(e))
        {
            // The client is gone; it connects again if it wants to.
        }

        Close();
        await writing;

        // The client is remembered for minutes, and with it his link: not what he never took.
        while (outgoing.Reader.TryRead(out _))
        {
        }
    }

    /// <summary>
    /// One wait for all that comes. Thousands of links wait most of the time: whatever each wait made anew would have to be looked at by every
    /// collection of memory, and keep everybody waiting.
    /// </summary>
    private async Task Read(Stream link, CancellationTokenSource silence)
    {
        var room = new byte[UsualRoom];
        var count = 0;
        while (await link.ReadAsync(room.AsMemory(count), silence.Token) is var read and > 0)
        {
            if (Node.Hear(PeerAddress, allowance, read) is var pause && pause > TimeSpan.Zero)
            {
                await Task.Delay(pause, silence.Token);
            }

            count += read;
            if (!Take(room.AsSpan(0, count), out var taken))
            {
                return;
            }

            if (taken > 0)
            {
                silence.CancelAfter(MaxSilence);
                room.AsSpan(taken, count - taken).CopyTo(room);
                count -= taken;
            }

            if (count == room.Length)
            {
                Array.Resize(ref room, Math.Min(NeededFor(room), Growth * room.Length));
            }
            else if (count == 0 && room.Length > UsualRoom)
            {
                room = new byte[UsualRoom];
            }
        }
    }

    /// <summary>Takes the opening request and then frames, as many as are whole. False when it is neither.</summary>
    private bool Take(ReadOnlySpan<byte> received, out int taken)
    {
        taken = 0;
        if (ClientID == null)
        {
            var end = received.IndexOf(EndOfOpening);
            if (end < 0)
            {
                return received.Length < MaxOpening;
            }

            taken = end + EndOfOpening.Length;
            if (!TakeOpening(received[..taken]))
            {
                return false;
            }
        }

        while (received.Length - taken >= sizeof(int))
        {
            var size = BinaryPrimitives.ReadInt32BigEndian(received[taken..]);
            if (size is < 1 or > ClientFrame.MaxLength)
            {
                return false;
            }

            var end = taken + sizeof(int) + size;
            if (end > received.Length)
            {
                break;
            }

            if (!Receive(received[(taken + sizeof(int))..end]))
            {
                return false;
            }

            taken = end;
        }

        return true;
    }

    /// <summary>For all of the frame that has begun, or of the opening.</summary>
    private int NeededFor(ReadOnlySpan<byte> begun) =>
        ClientID == null ? MaxOpening : begun.Length < sizeof(int) ? 0 : sizeof(int) + BinaryPrimitives.ReadInt32BigEndian(begun);

    /// <summary>Only this machine speaks plainly; clients keep to the same rule.</summary>
    private async Task<Stream> Open(CancellationToken silence)
    {
        // Frames are written together; none waits for the next.
        socket.NoDelay = true;
        var plain = new NetworkStream(socket);
        if (SecureLink.isLocal(((IPEndPoint)socket.RemoteEndPoint!).Address))
        {
            return plain;
        }

        var secure = new SslStream(plain);
        await secure.AuthenticateAsServerAsync(new SslServerAuthenticationOptions { ServerCertificate = Node.Certificate }, silence);
        return secure;
    }

    /// <summary>Text up to the first empty line. Its first line names the client.</summary>
    private bool TakeOpening(ReadOnlySpan<byte> text)
    {
        var opening = new NetHttpRequest(text.ToArray());
        opening.unpack();
        var client = opening.getIdentifier();
        if (!opening.isValid() || client.Length is 0 or > byte.MaxValue)
        {
            return false;
        }

        ClientID = client;
        Node.Server.Greet(client, this);
        return true;
    }

    private async Task Write(Stream link)
    {
        try
        {
            while (await outgoing.Reader.WaitToReadAsync())
            {
                await WriteWaiting(link);
            }
        }
        catch (Exception e) when (IsLoss(e))
        {
            Close();
        }
    }

    /// <summary>Frames go out together. The room for them is only taken while there are any: most links are silent.</summary>
    private async Task WriteWaiting(Stream link)
    {
        var together = ArrayPool<byte>.Shared.Rent(MostTogether);
        try
        {
            var length = 0;
            while (outgoing.Reader.TryPeek(out var next))
            {
                if (length > 0 && length + next.Length > together.Length)
                {
                    break;
                }

                if (next.Length > together.Length)
                {
                    ArrayPool<byte>.Shared.Return(together);
                    together = ArrayPool<byte>.Shared.Rent(next.Length);
                }

                outgoing.Reader.TryRead(out _);
                next.Write(together.AsSpan(length));
                length += next.Length;
            }

            await link.WriteAsync(together.AsMemory(0, length));
            Interlocked.Add(ref waitingBytes, -length);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(together);
        }
    }

    /// <summary>A closed stream is one that supports nothing any more.</summary>
    private static bool IsLoss(Exception e) =>
        e is IOException or SocketException or ObjectDisposedException or NotSupportedException or OperationCanceledException or AuthenticationException;
}
