/*
 * Opens a raw socket to a running TestServer, writes an opening and four requests as one run of
 * bytes cut into pieces, and checks that each request gets its answer. pack builds a request frame
 * with a tag, and tagOfNext reads one answer frame and returns its tag, so answers are matched to
 * requests whatever their order.
 */
using System.Buffers.Binary;
using System.Net.Sockets;

namespace Ostrel.Game.Tests;

/// <summary>A link's bytes come in pieces of any size.</summary>
public sealed class TcpLinkTests : IDisposable
{
    private const string Client = "pieces";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(700)]
    [InlineData(int.MaxValue)]
    public void Frames_are_understood_however_they_are_cut(int piece)
    {
        using var link = new TcpClient("127.0.0.1", server.Host.Gateway.Port) { NoDelay = true, ReceiveTimeout = 20_000 };
        var opening = new NetHttpRequest("PembrikGame", Client);
        Message short_ = new GetBackpack(0), long_ = new Login(new LoginPack { serialnumber_ = "ann", playername_ = new string('n', 3000) });
        byte[] all =
        [
            .. opening.data().AsSpan(0, opening.length()), .. pack(long_, 1), .. pack(short_, 2), .. pack(long_, 3), .. pack(short_, 4),
        ];
        // Math.Min turns int.MaxValue into the whole length, so that case is a single write.
        foreach (var part in all.Chunk(Math.Min(piece, all.Length)))
        {
            link.GetStream().Write(part);
        }

        // What a login needs a processor for is answered when that is done, and the next one may come first.
        Assert.Equal([1, 2, 3, 4], Enumerable.Range(0, 4).Select(_ => tagOfNext(link.GetStream())).Order());
    }

    private static byte[] pack(Message request, long tag) => Peer.Pack(request.frameID, request.toMap(), "A00000", tag, Client);

    private static long tagOfNext(NetworkStream stream)
    {
        var frame = new byte[4];
        stream.ReadExactly(frame);
        // The first four bytes say, high byte first, how many follow them: a prefix of 20 makes a
        // frame of 24. The prefix stays in front, since set is given the frame with it.
        Array.Resize(ref frame, 4 + BinaryPrimitives.ReadInt32BigEndian(frame));
        stream.ReadExactly(frame, 4, frame.Length - 4);
        var packet = new NetPacket();
        packet.set(frame);
        Assert.True(packet.unpack());
        return NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())).Found().getEtag();
    }
}
