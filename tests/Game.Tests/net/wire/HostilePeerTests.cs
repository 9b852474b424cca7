/*
 * Throws damaged, oversized and senseless input at the frame reader, the record reader, the
 * unzipper and a running server. Frames are built by frame and its two frameOf variants and handed
 * by receive to a link that is never started, as if a socket had read them; claimed then takes out
 * what the link accepted. Memory is measured as bytes allocated on the calling thread, so the
 * measured work has to run on that thread. Random generators have fixed seeds, so a failure comes
 * back on the next run.
 */
using System.Buffers.Binary;
using System.Net.Sockets;
using System.Reflection;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Whatever arrives, nothing is thrown and no frame takes more than 64 MiB.</summary>
public class HostilePeerTests
{
    /// <summary>
    /// The limit is for what one call allocates in total, including what the collector has already
    /// freed again.
    /// </summary>
    private const long MostMemory = 64 << 20;
    private static readonly HashSet<int> ids = [321];

    /// <summary>It gives the client its id, without which a server doesn't listen.</summary>
    static HostilePeerTests() => _ = NetConnAdmin.Instance;

    [Fact]
    public void Mutated_frames_do_no_harm()
    {
        var link = new NetTcpConn("cTEST", "C00001", "127.0.0.1", 1);
        var random = new Random(11);
        Type[] records = [.. typeof(NetIPack).Assembly.GetTypes().Where(type => type.GetCustomAttribute<RecordAttribute>() != null)];
        for (var i = 0; i < 20000; i++)
        {
            var map = new NetBeanKVMap();
            map.setEtag(random.NextInt64());
            map.setObject(1, TypedValuesTests.fill(records[random.Next(records.Length)], random, 1));
            map.setObjectList(2, new LinkedList<GoodsPack>([new GoodsPack(), new GoodsPack()]));
            map.setIntegerList(3, new LinkedList<int>([1, 2, 3]));
            var frame = frameOf(map);
            // Zero to five bytes change, anywhere in the frame, so the length in front and the
            // route are hit as well as the values. With none changed the frame stays good.
            for (var changes = random.Next(6); changes > 0; changes--)
            {
                // Lengths and counts hurt most at their limits.
                frame[random.Next(frame.Length)] = (byte)(random.Next(3) switch { 0 => 0xFF, 1 => 0x7F, _ => random.Next(256) });
            }

            // One frame in four is also cut off at a random place, possibly down to nothing.
            receive(link, random.Next(4) == 0 ? frame[..random.Next(frame.Length)] : frame);
        }

        // Some frames must get through, or the loop would prove only that the link refuses
        // everything.
        Assert.NotEmpty(claimed(link));
    }

    [Fact]
    public void Small_frames_can_not_ask_for_much_memory()
    {
        var link = new NetTcpConn("cTEST", "C00001", "127.0.0.1", 1);
        // The 64 bytes leave room for the length, the route and the KVM head, 35 together, so the
        // frame stays below 1 MiB.
        var room = (1 << 20) - 64;

        // Records inside their own kind, each around the next.
        byte[] nested = [0, 0, 0];
        // Each level puts 11 bytes in front: two zeros, the type 11, the record's id and the
        // length of what is inside. That makes about 3600 bare levels up to 40000 bytes, then
        // about 160 more with 1000 zeros behind each, which the next level counts as its content.
        while (nested.Length < 200000)
        {
            var outer = new byte[nested.Length + 11];
            outer[2] = 11;
            BinaryPrimitives.WriteInt32BigEndian(outer.AsSpan(3), RedPackageDtlPack.stubID);
            BinaryPrimitives.WriteInt32BigEndian(outer.AsSpan(7), nested.Length);
            nested.CopyTo(outer, 11);
            nested = outer.Length < 40000 ? outer : [.. outer, .. new byte[1000]];
        }

        // The two leading zeros give way to the key 1, so the outermost record becomes an entry of
        // the map.
        receive(link, frameOf([1, .. nested[2..]]));

        // As many empty values as fit: records, numbers, texts, entries.
        byte[] list = [1, 12, 0x7F, 0xFF, .. bytesOf(QVRNPlayerPack.stubID), .. new byte[4 * 0x7FFF]];
        // One list announces 0x7FFF = 32767 records and gives each a length of zero in 4 bytes. It
        // takes 131076 bytes, so 7 lists fit, with 229369 records.
        receive(link, frameOf(repeat(list, room)));
        // Here the count is as high, but the first record claims 0x7F000000 bytes, far more than
        // the frame holds.
        receive(link, frameOf(repeat([1, 12, 0x7F, 0xFF, .. bytesOf(QVRNPlayerPack.stubID), 0x7F, 0, 0, 0], room)));
        receive(link, frameOf(repeat([1, 7, 0x7F, 0xFF, .. new byte[2 * 0x7FFF]], room)));
        receive(link, frameOf(repeat([1, 10, 0x7F, 0xFF, .. repeat([0, 1, 65], 3 * 0x7FFF)], room)));
        // Three bytes an entry make 349504 entries, all under the key 1.
        receive(link, frameOf(repeat([1, 1, 1], room)));
        receive(link, frameOf(repeat([1, 5, 0, 1, 65], room)));
    }

    [Fact]
    public void What_nobody_claims_does_not_pile_up()
    {
        Faults.Expect("nobody takes what");
        var link = new NetTcpConn("cTEST", "C00001", "127.0.0.1", 1);
        var map = new NetBeanKVMap();
        map.setByteArray(1, new byte[200000]);
        void flood()
        {
            for (var i = 0; i < 50; i++)
            {
                // A new etag each time makes the 50 frames different commands.
                map.setEtag(NetPerference.Instance.etag(false));
                receive(link, frameOf(map));
            }
        }

        flood();
        // Of 50 commands with 200000 bytes each, the link keeps 41, about 8.2 million bytes, and
        // logs the refusal that Faults.Expect announces. The second flood must end at the same
        // number, neither growing with the first nor blocked by it.
        Assert.Equal(41, claimed(link).Count);
        flood();
        Assert.Equal(41, claimed(link).Count);
    }

    [Fact]
    public void Mutated_blocks_and_records_do_no_harm()
    {
        var random = new Random(12);
        var table = (QVRNTablePack)TypedValuesTests.fill(typeof(QVRNTablePack), random, 1);
        var buf = new NetBuf();
        NetPackUtil.packObj(table, buf);
        var block = ZipHelper.gzipBytes(buf.copy(), 1);
        for (var i = 0; i < 5000; i++)
        {
            // Even rounds damage the zipped block, odd ones the bare record. The clone keeps the
            // block whole for later rounds.
            var damaged = (byte[])(i % 2 == 0 ? block : buf.copy()).Clone();
            for (var changes = random.Next(5); changes > 0; changes--)
            {
                // Half of the changes go to the first 16 bytes, where the headers are and a change
                // does most.
                damaged[random.Next(random.Next(2) == 0 ? 16 : damaged.Length)] = (byte)random.Next(256);
            }

            var before = GC.GetAllocatedBytesForCurrentThread();
            // A block that can't be unzipped comes back as null, not as an exception. Outside the
            // try, a throw here fails the test.
            var bytes = i % 2 == 0 ? ZipHelper.ungzipBytes(damaged) : damaged;
            try
            {
                _ = bytes == null ? null : NetPackUtil.unpackObj<QVRNTablePack>(NetBuf.wrap(bytes), true);
            }
            catch (InvalidDataException)
            {
                // The one exception that readers of records expect.
            }

            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, MostMemory);
        }
    }

    [Fact]
    public void The_server_outlives_clients_that_talk_nonsense()
    {
        using var server = new GameServer();
        var runs = 0;
        server.Commands.Answer(321, _ =>
        {
            runs++;
            return new NetBeanKVMap();
        });
        var node = server.Open("C00001");
        var random = new Random(13);
        for (var i = 0; i < 50; i++)
        {
            using var client = new TcpClient("127.0.0.1", node.Port);
            var noise = new byte[random.Next(5000)];
            random.NextBytes(noise);
            try
            {
                // Every second client opens properly first. The two zeros then become the upper
                // half of a frame length, which keeps it below 65536, so that the noise is read as
                // a frame instead of being only a huge length.
                client.Client.Send(i % 2 == 0 ? noise : [.. "POST /PembrikGame?cX HTTP/1.1\r\n\r\n\0\0"u8, .. noise]);
            }
            catch (SocketException)
            {
                // It has hung up already.
            }

            using var datagrams = new UdpClient("127.0.0.1", node.Port);
            datagrams.Send(noise);
        }

        // One client speaks for another.
        using (var liar = new TcpClient("127.0.0.1", node.Port))
        {
            // The link is opened as cLIAR, but the command names cTEST as its sender.
            var opening = new NetHttpRequest("PembrikGame", "cLIAR");
            var command = new NetPacket();
            command.set(node.ID, "QVRN", "cTEST", "", 321, "KVM"u8.ToArray());
            command.pack();
            liar.Client.Send(opening.data(), opening.length(), SocketFlags.None);
            liar.Client.Send(command.data(), command.length(), SocketFlags.None);
            // Receiving 0 bytes means that the server has closed the connection without a word.
            Assert.Equal(0, liar.Client.Receive(new byte[64]));
        }

        Assert.Equal(0, runs);

        // After all that, an honest client must still get its answer from the same node.
        var link = new NetTcpConn("cTEST", node.ID, "127.0.0.1", node.Port);
        link.start();
        var map = new NetBeanKVMap();
        map.setEtag(NetPerference.Instance.etag(false));
        link.sendCmdRequest(node.ID, "QVRN", 321, payloadOf(map), map, null, null, 3, 1000);
        Patience.Until(() =>
        {
            link.checkLinkHealth();
            return claimed(link).Count > 0;
        });
        link.stop(true);
    }

    /// <summary>
    /// Feeds bytes to the link past any socket and checks what reading them allocated.
    /// </summary>
    private static void receive(NetConnBasic link, byte[] frame)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        link.saveReadResult(frame, "test");
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, MostMemory);
    }

    private static List<RcvCmdAndData> claimed(NetOneConn link)
    {
        var received = new List<RcvCmdAndData>();
        link.getCmdResponse(ids, received);
        return received;
    }

    private static byte[] bytesOf(int number) => [(byte)(number >> 24), (byte)(number >> 16), (byte)(number >> 8), (byte)number];

    /// <summary>
    /// Fills size with whole copies only, so the result may be shorter and no entry is cut at the
    /// end.
    /// </summary>
    private static byte[] repeat(byte[] part, int size)
    {
        var all = new byte[size / part.Length * part.Length];
        for (var i = 0; i < all.Length; i += part.Length)
        {
            part.CopyTo(all, i);
        }

        return all;
    }

    private static byte[] payloadOf(NetBeanKVMap map)
    {
        var buf = new NetBuf();
        map.pack(buf);
        return buf.copy();
    }

    private static byte[] frameOf(NetBeanKVMap map) => frame(payloadOf(map));

    /// <summary>
    /// Takes bare entries and adds the KVM head, which a map writes itself when it is packed.
    /// </summary>
    private static byte[] frameOf(byte[] entries) => frame([.. "KVM"u8, .. entries]);

    private static byte[] frame(byte[] payload)
    {
        // The frame goes from C00001 to cTEST, the two ends the links here are made with, and
        // 0x0141 is the command 321 that claimed asks for.
        byte[] body = [.. "!\0\0\0\0\u0005cTEST\u0006C00001\0|QVRN\0\0\u0001\u0041"u8, .. payload];
        return [.. bytesOf(body.Length), .. body];
    }
}
