using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Ostrel.Battles;

/// <summary>A client of few lines, of which a process can have many. It says what it is told to, true or not.</summary>
public sealed class Peer : IDisposable
{
    private const int WaitMS = 20000;
    private const string ServiceNode = "A00000", GameName = "QVRN";

    private readonly TcpClient link;
    private readonly NetworkStream stream;
    private long lastTag = Random.Shared.NextInt64(1L << 60);

    /// <param name="from">Which of this machine's own addresses it comes from.</param>
    public Peer(int port, string? id = null, string from = "127.0.0.1")
    {
        ID = id ?? $"c{Random.Shared.NextInt64():X}";
        link = new TcpClient(new IPEndPoint(IPAddress.Parse(from), 0)) { ReceiveTimeout = WaitMS, NoDelay = true };
        link.Connect(IPAddress.Loopback, port);
        stream = link.GetStream();
        var opening = new NetHttpRequest("PembrikGame", ID);
        stream.Write(opening.data(), 0, opening.length());
    }

    public string ID { get; }

    public long PlayerID { get; private set; }

    /// <summary>Notices and broadcasts that came between the answers.</summary>
    public List<NetPacket> Heard { get; } = [];

    /// <summary>Something has come that nobody has read.</summary>
    public bool HasNews => stream.DataAvailable;

    public void Dispose() => link.Dispose();

    public Login.Answer LogIn(string device, LoginPack.LoginType type = LoginPack.LoginType.GUEST, string? password = null)
    {
        var answer = Login.Answer.read(Ask(new Login(new LoginPack
        {
            logintype_ = (byte)type,
            playername_ = device,
            serialnumber_ = device,
            password_ = password ?? "",
        })));
        PlayerID = answer.player?.playerid_ ?? 0;
        return answer;
    }

    public long NextTag() => ++lastTag;

    /// <summary>The answer's values. A tag that was used before makes it a repeated command.</summary>
    public NetBeanKVMap Ask(Message request, long tag = 0) => Ask(request.frameID, request.toMap(), ServiceNode, tag);

    public NetBeanKVMap Ask(int command, NetBeanKVMap values, string target, long tag = 0)
    {
        Send(command, values, target, tag == 0 ? tag = NextTag() : tag);
        while (true)
        {
            var packet = Read();
            if (!packet.isRequest() && ValuesOf(packet) is { } answer && answer.getEtag() == tag)
            {
                return answer;
            }

            Heard.Add(packet);
        }
    }

    /// <summary>The first push that fits, which may have come already.</summary>
    public NetBeanKVMap Hear(Predicate<NetBeanKVMap> fits)
    {
        for (var i = 0; ; i++)
        {
            if (i == Heard.Count)
            {
                Heard.Add(Read());
            }

            if (Heard[i].isRequest() && ValuesOf(Heard[i]) is { } values && fits(values))
            {
                Heard.RemoveAt(i);
                return values;
            }
        }
    }

    private static NetBeanKVMap ValuesOf(NetPacket packet) => NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData()))!;

    /// <summary>Doesn't wait for an answer.</summary>
    public void Send(int command, NetBeanKVMap values, string target, long tag) => Send(Pack(command, values, target, tag, ID));

    public void Send(byte[] frame) => stream.Write(frame);

    /// <summary>A whole frame: its length, its content and its checksum.</summary>
    public static byte[] Pack(int command, NetBeanKVMap values, string target, long tag, string client)
    {
        values.setEtag(tag);
        var content = new NetBuf();
        values.pack(content);
        var packet = new NetPacket();
        packet.set(target, GameName, client, "", command, content.copy());
        packet.pack();
        return packet.data().AsSpan(0, packet.length()).ToArray();
    }

    private NetPacket Read()
    {
        var frame = new byte[4];
        stream.ReadExactly(frame);
        Array.Resize(ref frame, 4 + BinaryPrimitives.ReadInt32BigEndian(frame));
        stream.ReadExactly(frame, 4, frame.Length - 4);
        var packet = new NetPacket();
        packet.set(frame);
        return packet.unpack() ? packet : throw new InvalidDataException("the server sent what is no frame");
    }
}
