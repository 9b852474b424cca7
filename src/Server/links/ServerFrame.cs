namespace Ostrel.Server;

/// <summary>What clients understand from a server: frames without a trailer.</summary>
internal static class ServerFrame
{
    private const string GameName = "QVRN";

    /// <summary>The answer to a hello; a compute node's carries the clocks, by which the client estimates ours.</summary>
    public static byte[] Hello(bool withClock, long clientTime, long received)
    {
        var frame = new NetByteBuffer(64);
        frame.putInt(0);
        frame.putString("@ResHello");
        if (withClock)
        {
            frame.putString("ntp");
            frame.putLong(clientTime);
            frame.putLong(received);
            frame.putLong(NetNtp.currentTimeMillis());
        }

        return Finish(frame);
    }

    public static byte[] Answer(string client, ClientFrame request, NetBeanKVMap values) =>
        Write('!', values.getErrorCode(), client, request.Target, request.GameID, request.CommandID, values);

    public static byte[] Request(string client, string source, int commandID, NetBeanKVMap values) =>
        Write('?', 0, client, source, GameName, commandID, values);

    private static byte[] Write(
        char kind, int errorCode, string target, string source, string gameID, int commandID, NetBeanKVMap values)
    {
        var payload = new NetBuf();
        values.pack(payload);
        var frame = new NetByteBuffer(payload.pos + 64);
        frame.putInt(0);
        frame.put((byte)kind);
        frame.putInt(errorCode);
        foreach (var field in (string[])[target, source, ""])
        {
            frame.put((byte)field.Length);
            frame.putString(field);
        }

        frame.put((byte)'|');
        frame.putString(gameID);
        frame.putInt(commandID);
        frame.putBytes(payload.bytes.AsSpan(0, payload.pos));
        return Finish(frame);
    }

    private static byte[] Finish(NetByteBuffer frame)
    {
        var end = frame.getWritePos();
        frame.putInt(end - 4, 0);
        return frame.getBuf().AsSpan(0, end).ToArray();
    }
}
