namespace Ostrel.Server;

/// <summary>A way to one client. What can't be sent is dropped: the client asks again.</summary>
internal abstract class Link(Node node)
{
    public abstract void Send(byte[] frame);

    /// <summary>Takes the body of one frame, without its length. False when it isn't one of ours.</summary>
    protected bool Receive(byte[] body)
    {
        long received = NetNtp.currentTimeMillis();
        if (!ClientFrame.TryOpen(body, out ReadOnlySpan<byte> content))
        {
            return false;
        }
        if (ClientFrame.TryReadHello(content, out long clientTime, out _))
        {
            Send(ServerFrame.Hello(node.IsCompute, clientTime, received));
            return true;
        }
        if (ClientFrame.Read(content) is not { } command)
        {
            return false;
        }
        node.Server.Receive(command, this);
        return true;
    }
}
