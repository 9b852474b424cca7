using System.Buffers.Binary;
using System.Net;

namespace Ostrel.Server;

/// <summary>A way to one client. What can't be sent is dropped: the client asks again.</summary>
internal abstract class Link(Node node)
{
    /// <summary>The id that the client gave when it opened the link; null where links aren't opened.</summary>
    protected string? ClientID { get; set; }

    public Node Node { get; } = node;

    /// <summary>Who speaks here, once he has said a word.</summary>
    public volatile Client? Client;

    /// <summary>Where the client reached this server.</summary>
    public abstract IPEndPoint LocalAddress { get; }

    /// <summary>
    /// The same as clients are told it. There is no room for the new, long addresses: their last bytes stand for them, and from the list of
    /// gateways clients learn for which.
    /// </summary>
    public IPAddress ShortAddress => LocalAddress.Address.MapToIPv4();

    public abstract IPAddress PeerAddress { get; }

    /// <summary>Whether the client may still hear.</summary>
    public virtual bool IsOpen => true;

    public abstract void Send(ServerFrame frame);

    /// <summary>Where the client finds a node of this server.</summary>
    public NodeInfoPack PlaceOf(Node other) =>
        new() { nodeid_ = other.ID, ip_ = BinaryPrimitives.ReadInt32BigEndian(ShortAddress.GetAddressBytes()), port_ = other.Port };

    /// <summary>Takes the body of one frame, without its length. False when it isn't one, or speaks for another client.</summary>
    protected bool Receive(ReadOnlySpan<byte> body)
    {
        var received = NetNtp.currentTimeMillis();
        if (!ClientFrame.TryOpen(body, out var content))
        {
            return false;
        }

        if (ClientFrame.TryReadHello(content, out var clientTime, out _))
        {
            Send(Node.IsCompute ? ServerFrame.HelloWithClock(clientTime, received) : ServerFrame.Hello);
            return true;
        }

        if (ClientFrame.Read(content) is not { } command || command.Source != (ClientID ?? command.Source))
        {
            return false;
        }

        Node.Server.Receive(command, this);
        return true;
    }
}
