using System.Buffers.Binary;
using System.Text;

namespace Ostrel.Server;

/// <summary>
/// What clients understand from a server: frames without a trailer. The name of who it is for is put in when it is sent, so that many can
/// hear the same content.
/// </summary>
/// <param name="Client">None for the links' own talk, which names nobody.</param>
internal readonly record struct ServerFrame(byte[] Content, string? Client = null)
{
    private const string GameName = "QVRN", HelloMark = "@ResHello";

    /// <summary>The client's name stands behind the kind and the error code.</summary>
    private const int Start = 5;

    /// <summary>Kind, error code, two lengths, the separator and the command's id.</summary>
    private const int FixedLength = 12;
    private const int MostKept = 1 << 16;

    /// <summary>Thousands of answers a second are packed in the same place.</summary>
    [ThreadStatic]
    private static NetBuf? packed;

    /// <summary>Before each frame stands how long it is.</summary>
    public int Length => sizeof(int) + Content.Length + (Client == null ? 0 : 1 + Client.Length);

    public void Write(Span<byte> frame)
    {
        BinaryPrimitives.WriteInt32BigEndian(frame, Length - sizeof(int));
        frame = frame[sizeof(int)..];
        if (Client == null)
        {
            Content.CopyTo(frame);
            return;
        }

        Content.AsSpan(0, Start).CopyTo(frame);
        frame[Start] = (byte)Client.Length;
        Encoding.Latin1.GetBytes(Client, frame[(Start + 1)..]);
        Content.AsSpan(Start).CopyTo(frame[(Start + 1 + Client.Length)..]);
    }

    public byte[] ToArray()
    {
        var frame = new byte[Length];
        Write(frame);
        return frame;
    }

    /// <summary>The answer to a hello.</summary>
    public static ServerFrame Hello { get; } = new(Encoding.Latin1.GetBytes(HelloMark));

    /// <summary>A compute node's answer carries the clocks, by which the client estimates ours.</summary>
    public static ServerFrame HelloWithClock(long clientTime, long received)
    {
        var frame = new NetByteBuffer(64);
        frame.putString(HelloMark);
        frame.putString("ntp");
        frame.putLong(clientTime);
        frame.putLong(received);
        frame.putLong(NetNtp.currentTimeMillis());
        return new ServerFrame(Finish(frame));
    }

    /// <summary>The content of an answer.</summary>
    public static byte[] Answer(ClientFrame request, NetBeanKVMap values) =>
        Pack('!', values.getErrorCode(), request.Target, request.GameID, request.CommandID, values);

    /// <summary>The content of what a client is told unasked.</summary>
    public static byte[] Request(string source, int commandID, NetBeanKVMap values) => Pack('?', 0, source, GameName, commandID, values);

    /// <summary>What is left of a whole frame without the name of who it was for.</summary>
    public static byte[] ContentOf(ReadOnlySpan<byte> frame)
    {
        frame = frame[sizeof(int)..];
        return [.. frame[..Start], .. frame[(Start + 1 + frame[Start])..]];
    }

    private static byte[] Pack(char kind, int errorCode, string source, string gameID, int commandID, NetBeanKVMap values)
    {
        var payload = packed?.bytes.Length <= MostKept ? packed : packed = new NetBuf();
        payload.flip();
        values.pack(payload);
        var frame = new NetByteBuffer(payload.pos + source.Length + gameID.Length + FixedLength);
        frame.put((byte)kind);
        frame.putInt(errorCode);
        foreach (var field in (string[])[source, ""])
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

    private static byte[] Finish(NetByteBuffer frame) =>
        frame.getWritePos() == frame.getBuf().Length ? frame.getBuf() : frame.getBuf().AsSpan(0, frame.getWritePos()).ToArray();
}
