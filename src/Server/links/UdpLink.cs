using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Ostrel.Server;

/// <summary>One client's address on a node's UDP port. A datagram is a frame.</summary>
internal sealed class UdpLink(Node node, Socket socket, EndPoint address) : Link(node)
{
    public override IPEndPoint LocalAddress => (IPEndPoint)socket.LocalEndPoint!;

    public override IPAddress PeerAddress => ((IPEndPoint)address).Address;

    public override void Send(ServerFrame frame)
    {
        try
        {
            socket.SendTo(frame.ToArray(), address);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // As lost as any datagram may be.
        }
    }

    public void Take(ReadOnlySpan<byte> datagram)
    {
        if (datagram.Length > 4 && BinaryPrimitives.ReadInt32BigEndian(datagram) == datagram.Length - 4)
        {
            Receive(datagram[4..]);
        }
    }
}
