/*
 * Pins down the bytes that client and server exchange: command frames, hellos, clock samples and
 * the opening HTTP request. Expected frames are written out by hand, so a change of the layout
 * shows here even if packing and unpacking still agree with each other. The zone and the clock
 * offset are static, so the tests that touch them reset them.
 */
using System.Buffers.Binary;
using System.Text;

namespace Ostrel.Game.Tests;

public class FrameTests : IDisposable
{
    /// <summary>
    /// Besides the first test, unpacking a frame with a t part also writes the zone.
    /// </summary>
    public void Dispose() => NetPerference.Instance.zone = null!;

    [Fact]
    public void A_command_is_framed_with_its_route_and_a_checksum()
    {
        NetPerference.Instance.zone = "12";
        var packet = new NetPacket();
        packet.set("A00000", "QVRN", "cX", "", 5, [1, 2, 3]);
        packet.pack();

        // The leading length counts what follows it, checksum included: 0x24 is 36, made of 32
        // bytes of route, command and payload and 4 of checksum. The zone 12 travels as t12.
        byte[] expected = [.. "\0\0\0\u0024?\0\0\0\0\u0006A00000\u0002cX\0\u0003t12|QVRN\0\0\0\u0005\u0001\u0002\u0003"u8];
        var frame = packet.data().AsSpan(0, packet.length()).ToArray();
        Assert.Equal(expected, frame[..^4]);
        // The checksum covers neither the length in front nor itself, hence the start at 4 and the
        // 8 bytes less.
        Assert.Equal(CRC32.Compute(frame, 4, frame.Length - 8), BinaryPrimitives.ReadInt32BigEndian(frame.AsSpan(frame.Length - 4)));
    }

    [Theory]
    [InlineData("!\0\0\0\u0001\u0002cX\u0006A00000\0|QVRN\0\0\0\u0005KVM", true)]
    [InlineData("?\0\0\0\0\u0002cX\u0006A00000\u0002x1\u0006G00001\u0003t77|QVRN\0\0\0\u0005K", true)]
    [InlineData("?\0\0\0\0\u0002cX\0\0|QVRN\0\0\0\u0005K", false)]
    [InlineData("?\0\0\0\0\u0002cX\u0006A00000\0|QVRN\0\0\0\u0005", false)]
    [InlineData("?\0\0\0\0\u0002cX\u0006A00000\0", false)]
    [InlineData("*\0\0\0\0\u0002cX\u0006A00000\0|QVRN\0\0\0\u0005K", false)]
    [InlineData("@IDG00001", true)]
    [InlineData("@ResHello", true)]
    [InlineData("@Hello", false)]
    [InlineData("@ID", false)]
    public void Received_frames_are_told_from_others(string text, bool understood)
    {
        var body = Encoding.Latin1.GetBytes(text);
        var packet = new NetPacket();
        // Only the lowest length byte is filled, so a case may hold at most 255 characters.
        packet.set([0, 0, 0, (byte)body.Length, .. body]);
        Assert.Equal(understood, packet.unpack());
        Assert.Equal(text == "@ResHello", packet.isHelloResponse());
        if (text.Contains("G00001"))
        {
            Assert.Equal("G00001", packet.getGatewayID());
        }

        if (text.Contains("t77"))
        {
            Assert.Equal("77", NetPerference.Instance.zone);
        }

        if (text[0] == '!')
        {
            Assert.Equal(("A00000", "QVRN", 5, false), (packet.getSourceID(), packet.getGameID(), packet.getCommandID(), packet.isRequest()));
        }
    }

    [Fact]
    public void Hellos_tell_compute_nodes_the_clock()
    {
        // For both hellos the length is 4 less than the whole: 10 of 14 bytes here, 31 of 35 for
        // the compute node, whose hello also holds the client's id from byte 21.
        var hello = bytesOf(new NetTcpConn("c234567890", "A00000", "127.0.0.1", 1).wrapHello());
        Assert.Equal("\0\0\0\u000A@Hello"u8.ToArray(), hello[..10]);
        Assert.Equal(14, hello.Length);

        hello = bytesOf(new NetTcpConn("c234567890", "C00001", "127.0.0.1", 1).wrapHello());
        Assert.Equal((35, 31), (hello.Length, hello[3]));
        Assert.Equal("c234567890", Encoding.Latin1.GetString(hello, 21, 10));
    }

    /// <summary>
    /// The samples build on each other, so their order counts. The offset is ((T1 - T0) + (T2 -
    /// T3)) / 2: the third gives (600 + 400) / 2 = 500 at a round trip of 300 - 100 = 200. The
    /// fifth takes 100 and wins with 550. The sixth would give 30150, 29600 away from 550, and is
    /// ignored for its longer trip; the last gives 30600, 30050 away, and is taken in spite of it.
    /// </summary>
    [Fact]
    public void The_clock_follows_the_shortest_round_trip_until_a_clock_is_set()
    {
        NetNtp.reset();
        Assert.Equal((0L, false), (NetNtp.timeOffset(), NetNtp.check(1)));
        (long T0, long T1, long T2, long T3, long Offset)[] samples =
        [
            (1000, 1700, 1600, 1300, 0), // answered before it was received
            (1, long.MaxValue, long.MaxValue, 0, 0), // answered before it was asked
            (1000, 1600, 1700, 1300, 500),
            (1000, 1610, 1710, 1300, 500), // no shorter
            (1000, 1600, 1700, 1200, 550),
            (1000, 31600, 31700, 2000, 550), // far off, but less than 30 seconds
            (1000, 32000, 32200, 2000, 30600),
        ];
        foreach ((var t0, var t1, var t2, var t3, var offset) in samples)
        {
            NetNtp.consider(new NetNtp.TimeStamp(t0, t1, t2, t3));
            Assert.Equal(offset, NetNtp.timeOffset());
        }

        NetNtp.reset();
    }

    [Fact]
    public void The_opening_request_names_the_client()
    {
        var request = new NetHttpRequest("PembrikGame", "ABC");
        var text = Encoding.Latin1.GetString(request.data(), 0, request.length());
        Assert.StartsWith("POST /PembrikGame?ABC HTTP/1.1\r\nAccept: */*\r\n", text);
        Assert.EndsWith("Cache-Control: no-cache\r\n\r\n", text);

        // A received request is not valid before unpack has parsed it, and the identifier is what
        // follows the question mark. Without one it stays invalid.
        var received = new NetHttpRequest(text);
        Assert.False(received.isValid());
        received.unpack();
        Assert.Equal((true, "ABC"), (received.isValid(), received.getIdentifier()));
        received = new NetHttpRequest("GET / HTTP/1.1\r\n");
        received.unpack();
        Assert.False(received.isValid());
    }

    private static byte[] bytesOf(NetByteBuffer buffer) => buffer.getBuf().AsSpan(0, buffer.getWritePos()).ToArray();
}
