namespace Ostrel;

/// <summary>
/// The buffer that typed values are written into and read from. When it is read, its whole array counts
/// as data, so never wrap one that is longer than what was received.
/// </summary>
public class NetBuf
{
    public static readonly int BITS = 11;

    public byte[] bytes;

    /// <summary>Where the next byte is written or read.</summary>
    public int pos;

    public NetBuf() => bytes = new byte[1 << BITS];

    public NetBuf(byte[] b) => bytes = b;

    /// <summary>Reads the array; none reads as an empty one.</summary>
    public static NetBuf wrap(byte[]? bytes) => new(bytes ?? []);

    public void flip() => pos = 0;

    /// <summary>
    /// The bytes written so far. This is the buffer's own array when it is exactly full: whoever keeps the
    /// result and goes on using the buffer takes <see cref="copy"/> instead.
    /// </summary>
    public byte[]? cut()
    {
        if (pos > bytes.Length)
        {
            return null;
        }

        return pos == bytes.Length ? bytes : copy();
    }

    /// <summary>The bytes written so far, in an array of their own.</summary>
    public byte[] copy() => bytes.AsSpan(0, pos).ToArray();
}
