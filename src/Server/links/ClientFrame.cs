using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Ostrel.Server;

/// <summary>What a client sends: a hello, or a command with its way and its values. All of it ends with a CRC-32.</summary>
internal sealed record ClientFrame(string Target, string Source, string Gateway, string GameID, int CommandID, NetBeanKVMap Values)
{
    public const int MaxLength = 1 << 20;

    /// <summary>Of its content, in bytes.</summary>
    public int Length { get; private init; }

    private static ReadOnlySpan<byte> HelloMark => "@Hello"u8;

    private static ReadOnlySpan<byte> ClockMark => "ntp"u8;

    /// <summary>The frame's content without its trailer, or false when it arrived damaged.</summary>
    public static bool TryOpen(ReadOnlySpan<byte> body, out ReadOnlySpan<byte> content)
    {
        content = default;
        var length = body.Length - 4;
        if (length < 1 || CRC32.Compute(body[..length]) != BinaryPrimitives.ReadInt32BigEndian(body[length..]))
        {
            return false;
        }

        content = body[..length];
        return true;
    }

    /// <summary>A hello. One to a compute node carries the client's clock and id.</summary>
    public static bool TryReadHello(ReadOnlySpan<byte> content, out long clientTime, out string source)
    {
        clientTime = 0;
        source = "";
        if (!content.StartsWith(HelloMark))
        {
            return false;
        }

        content = content[HelloMark.Length..];
        if (content.StartsWith(ClockMark) && content.Length >= ClockMark.Length + 8)
        {
            clientTime = BinaryPrimitives.ReadInt64BigEndian(content[ClockMark.Length..]);
            source = Encoding.Latin1.GetString(content[(ClockMark.Length + 8)..]);
        }

        return true;
    }

    /// <summary>A command, or null when the bytes are none.</summary>
    public static ClientFrame? Read(ReadOnlySpan<byte> content)
    {
        // Kind, error code, route up to the separator, game id, command id, payload.
        var separator = content.IndexOf((byte)'|');
        if (separator < 5 || content[0] != '?' || content.Length < separator + 1 + 8 + 1)
        {
            return null;
        }

        var route = content[5..separator];
        if (!TryTake(ref route, out var target) || !TryTake(ref route, out var source)
            || !TryTake(ref route, out var gateway) || target.Length == 0 || source.Length == 0)
        {
            return null;
        }

        var command = content[(separator + 1)..];
        try
        {
            var values = NetBeanKVMap.unpack(NetBuf.wrap(command[8..].ToArray()));
            if (values == null)
            {
                return null;
            }

            // No honest command packs more into a frame, and unpacking keeps the others waiting.
            values.longestUnpacked = MaxLength;
            return new ClientFrame(
                target, source, gateway, Encoding.Latin1.GetString(command[..4]), BinaryPrimitives.ReadInt32BigEndian(command[4..]), values) { Length = content.Length };
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private static bool TryTake(ref ReadOnlySpan<byte> route, [NotNullWhen(true)] out string? field)
    {
        field = null;
        if (route.IsEmpty || route[0] >= route.Length)
        {
            return false;
        }

        var end = 1 + route[0];
        field = Encoding.Latin1.GetString(route[1..end]);
        route = route[end..];
        return true;
    }
}
