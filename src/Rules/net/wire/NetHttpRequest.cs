namespace Ostrel;

/// <summary>
/// The header that opens a TCP link. It looks like the start of an endless HTTP upload, so that proxies let
/// the frames behind it pass, and names the client in its first line.
/// </summary>
public class NetHttpRequest
{
    private const string PathMark = "POST /PembrikGame?";
    private const string VersionMark = " HTTP/";

    private readonly NetByteBuffer request_;
    private bool is_valid_;
    private string identifier_ = "";

    public NetHttpRequest(string path, string id)
    {
        request_ = new NetByteBuffer();
        request_.putString(
            $"POST /{path}?{id} HTTP/1.1\r\n" +
            "Accept: */*\r\n" +
            "Accept-Language: zh-tw, zh-cn, en\r\n" +
            "Content-Type: application/x-www-form-urlencoded\r\n" +
            "Accept-Encoding: gzip, deflate\r\n" +
            "User-Agent: Mozilla/4.0 (compatible; MSIE 6.0; Windows NT 5.2; SV1; Maxthon; .NET CLR 1.1.4322)\r\n" +
            "Content-Length: 9223372036854775807\r\n" +
            "Connection: Keep-Alive\r\n" +
            "Cache-Control: no-cache\r\n" +
            "\r\n");
        identifier_ = id;
        is_valid_ = true;
    }

    /// <summary>A received header, to be parsed with <see cref="unpack"/>.</summary>
    public NetHttpRequest(byte[] received)
    {
        request_ = new NetByteBuffer();
        if (received != null)
        {
            request_.putBytes(received);
        }
    }

    public NetHttpRequest(string received)
    {
        request_ = new NetByteBuffer();
        if (received != null)
        {
            request_.putString(received);
        }
    }

    public NetHttpRequest(NetHttpRequest other)
    {
        request_ = new NetByteBuffer(other.request_);
        is_valid_ = other.is_valid_;
        identifier_ = other.identifier_;
    }

    [NoCaller("for requests that are sent again")]
    public NetHttpRequest clone() => new(this);

    /// <summary>The header's array, of which the first <see cref="length"/> bytes count.</summary>
    public byte[] data() => request_.getBuf();

    public int length() => request_.getWritePos();

    public bool isValid() => is_valid_;

    [NoCaller("for requests that are sent again")]
    public void setValid(bool valid) => is_valid_ = valid;

    public string getIdentifier() => identifier_;

    /// <summary>Finds the client's id in the first line.</summary>
    public void unpack()
    {
        var index = 0;
        if (!getline(data().AsSpan(0, length()), ref index, out var line))
        {
            return;
        }

        var start = line.IndexOf(PathMark, StringComparison.Ordinal) + PathMark.Length;
        var end = line.IndexOf(VersionMark, StringComparison.Ordinal);
        is_valid_ = start >= PathMark.Length && end >= start;
        if (is_valid_)
        {
            identifier_ = line[start..end];
        }
    }

    /// <summary>Reads up to the next carriage return, where the index stays; false for an empty line.</summary>
    public static bool getline(ReadOnlySpan<byte> bytes, ref int index, out string line)
    {
        var rest = bytes[index..];
        var size = rest.IndexOf((byte)'\r');
        if (size < 0)
        {
            size = rest.Length;
        }

        line = System.Text.Encoding.Latin1.GetString(rest[..size]);
        index += size;
        return size > 0;
    }
}
