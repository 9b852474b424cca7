namespace Ostrel;

/// <summary>
/// One frame of the transport, reused for everything that a link's thread sends or receives. A frame is a
/// length, a kind ('?' request, '!' response), the route, game and command id, and the payload; what we
/// send ends with a CRC-32, what we receive has none. Frames that begin with '@' are the links' own talk.
/// </summary>
public class NetPacket
{
    public const int kMinPacketLength = 5;
    public const int kCommonProjectLength = 4;

    private const int MaxLength = 1 << 20;
    private const byte Request = (byte)'?';
    private const byte Response = (byte)'!';
    private const byte Separator = (byte)'|';

    private readonly NetByteBuffer data_container_ = new();
    private readonly NetByteBuffer command_container_ = new();
    private string source_ = "";
    private string target_ = "";
    private string game_ = "";
    private string gateway_ = "";
    private string requestID_ = "";
    private int command_;
    private bool is_request_ = true;
    private int error_code_;
    private bool is_monomark_;
    private bool is_hello_response_;

    /// <summary>Tag of the command last packed, for the log.</summary>
    public long etag;

    /// <summary>Fills the frame for writing. The game id has exactly four characters.</summary>
    public void set(string target, string game, string source, string gateway, int command, byte[] commandData)
    {
        command_ = command;
        source_ = source;
        target_ = target;
        game_ = game;
        gateway_ = gateway;
        is_request_ = true;
        command_container_.clear();
        command_container_.putBytes(commandData);
    }

    /// <summary>Takes the bytes of one received frame.</summary>
    public void set(byte[] data)
    {
        data_container_.clear();
        data_container_.putBytes(data);
    }

    public void set(NetByteBuffer data)
    {
        data_container_.clear();
        data_container_.putBytes(data);
    }

    /// <summary>The frame's array, of which the first <see cref="length"/> bytes count.</summary>
    public byte[] data() => data_container_.getBuf();

    public int length() => data_container_.getWritePos();

    public int getCommandID() => command_;

    public string getGameID() => game_;

    public string getSourceID() => source_;

    public string getTargetID() => target_;

    [NoCaller("for tools that read what was sent")]
    public string getGatewayID() => gateway_;

    public bool isRequest() => is_request_;

    public bool isMonomark() => is_monomark_;

    public bool isHelloResponse() => is_hello_response_;

    public byte[] getCommandData()
    {
        var size = command_container_.getWritePos();
        var bytes = command_container_.getBuf();
        return size == bytes.Length ? bytes : bytes.AsSpan(0, size).ToArray();
    }

    /// <summary>Writes the frame.</summary>
    public void pack()
    {
        data_container_.clear();
        data_container_.putInt(0);
        data_container_.put(is_request_ ? Request : Response);
        data_container_.putInt(is_request_ ? 0 : error_code_);

        putField(target_);
        putField(source_);
        putField(gateway_);
        var zone = LinkIdentity.zone;
        if (!string.IsNullOrEmpty(zone))
        {
            putField("t" + zone);
        }

        if (requestID_.Length > 0)
        {
            putField(requestID_);
        }

        data_container_.put(Separator);
        data_container_.putString(game_);
        data_container_.putInt(command_);
        data_container_.putBytes(command_container_);

        var end = length();
        data_container_.putInt(CRC32.Compute(data(), 4, end - 4));
        data_container_.putInt(end, 0);
        data_container_.setWritePos(end + 4);
    }

    /// <summary>Reads the frame that was set; false when it isn't one.</summary>
    public bool unpack()
    {
        source_ = target_ = game_ = gateway_ = requestID_ = "";
        command_ = 0;
        is_request_ = true;
        error_code_ = 0;
        is_monomark_ = is_hello_response_ = false;
        command_container_.clear();

        data_container_.setReadPos(0);
        if (data_container_.bytesRemaining() <= kMinPacketLength)
        {
            return false;
        }

        var size = data_container_.getInt();
        if (size is <= kMinPacketLength or >= MaxLength)
        {
            return false;
        }

        var kind = data_container_.get();
        return kind == '@' ? unpackMonomark(size) : unpackMessage(kind);
    }

    private void putField(string text)
    {
        data_container_.put((byte)text.Length);
        data_container_.putString(text);
    }

    private bool unpackMessage(byte kind)
    {
        if (kind is not (Request or Response) || data_container_.bytesRemaining() < 4)
        {
            return false;
        }

        is_request_ = kind == Request;
        error_code_ = data_container_.getInt();
        return unpackRoute() && unpackCommand();
    }

    private bool unpackRoute()
    {
        var start = data_container_.getReadPos();
        ReadOnlySpan<byte> rest = data().AsSpan(start, data_container_.bytesRemaining());
        var size = rest.IndexOf(Separator);
        if (size < 0)
        {
            return false;
        }

        data_container_.setReadPos(start + size + 1);

        var route = rest[..size];
        if (!takeField(ref route, out target_) || !takeField(ref route, out source_))
        {
            return false;
        }
        // The other fields are told by their first character; unknown ones may come with newer servers.
        while (takeField(ref route, out var field))
        {
            switch (field[0])
            {
                case 't': LinkIdentity.zone = field[1..]; break;
                case 'r': requestID_ = field; break;
                case 'G': gateway_ = field; break;
            }
        }

        return true;
    }

    private static bool takeField(ref ReadOnlySpan<byte> route, out string field)
    {
        field = "";
        if (route.IsEmpty || route[0] == 0 || route[0] >= route.Length)
        {
            return false;
        }

        var end = 1 + route[0];
        field = System.Text.Encoding.Latin1.GetString(route[1..end]);
        route = route[end..];
        return true;
    }

    private bool unpackCommand()
    {
        // Game id, command id and at least one byte of payload.
        if (data_container_.bytesRemaining() < kCommonProjectLength + 4 + 1)
        {
            return false;
        }

        data_container_.getString(kCommonProjectLength, out var game);
        game_ = game ?? "";
        command_ = data_container_.getInt();
        command_container_.putBytes(data_container_);
        return true;
    }

    private bool unpackMonomark(int size)
    {
        is_monomark_ = true;
        data_container_.setReadPos(4);
        data_container_.getString(size, out var text);
        if (text == null)
        {
            return false;
        }

        if (text.StartsWith("@ID", StringComparison.Ordinal))
        {
            gateway_ = text[3..];
            return true;
        }

        if (text.StartsWith("@ResHello", StringComparison.Ordinal))
        {
            is_hello_response_ = true;
            NetNtp.unpack(data_container_);
            return true;
        }

        return false;
    }
}
