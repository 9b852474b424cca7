namespace Ostrel;

/// <summary>
/// A growing buffer with a read and a write position, for frames and everything received. Integers are
/// big-endian, texts hold one byte a character. A read that asks for more than there is gives an empty
/// value and consumes nothing.
/// </summary>
public class NetByteBuffer
{
    private const int Step = 1024;

    private int rpos;
    private int wpos;
    private byte[] buf;

    public NetByteBuffer()
        : this(Step)
    {
    }

    public NetByteBuffer(int size) => buf = new byte[size];

    /// <summary>Shares the array; nothing is readable until the write position is set.</summary>
    public NetByteBuffer(byte[] bufPara) => buf = bufPara;

    public NetByteBuffer(NetByteBuffer old)
    {
        rpos = old.rpos;
        wpos = old.wpos;
        buf = (byte[])old.buf.Clone();
    }

    public void clear() => rpos = wpos = 0;

    public int bytesRemaining() => wpos - rpos;

    public int writeSpace() => buf.Length - wpos;

    public int size() => buf.Length;

    public void setReadPos(int r) => rpos = r;

    public int getReadPos() => rpos;

    public void setWritePos(int w) => wpos = w;

    public int getWritePos() => wpos;

    /// <summary>Counts bytes that were written straight into the array.</summary>
    public void moveWritePos(int w) => wpos += w;

    public byte[] getBuf() => buf;

    /// <summary>Grows the array, or drops what was written beyond the new size.</summary>
    public void resize(int newSize)
    {
        if (newSize < rpos)
        {
            return;
        }

        if (buf.Length < newSize)
        {
            Array.Resize(ref buf, newSize);
        }
        else if (newSize < wpos)
        {
            wpos = newSize;
        }
    }

    public void moveToFront()
    {
        var unread = bytesRemaining();
        if (unread > 0)
        {
            Buffer.BlockCopy(buf, rpos, buf, 0, unread);
        }

        rpos = 0;
        wpos = unread;
    }

    /// <summary>Index of the first such byte, or -1. It looks at the whole array, not only at what is written.</summary>
    public int find(byte b, int fromPos) => fromPos >= buf.Length ? -1 : Array.IndexOf(buf, b, fromPos);

    [NoCaller("a buffer reads and writes every kind of value")]
    public void replace(byte key, byte rep, int start, bool firstOccuranceOnly)
    {
        for (var i = find(key, start); i >= 0; i = find(key, i + 1))
        {
            buf[i] = rep;
            if (firstOccuranceOnly)
            {
                return;
            }
        }
    }

    public byte get() => rpos < wpos ? buf[rpos++] : (byte)0;

    public byte get(int index) => index < buf.Length ? buf[index] : (byte)0;

    public void getBytes(int len, out byte[] dst)
    {
        dst = new byte[len];
        if (len <= bytesRemaining())
        {
            Buffer.BlockCopy(buf, rpos, dst, 0, len);
            rpos += len;
        }
    }

    [NoCaller("a buffer reads and writes every kind of value")]
    public void getBytes(int len, NetByteBuffer b)
    {
        b.clear();
        b.resize(len);
        if (len > 0 && len <= bytesRemaining())
        {
            Buffer.BlockCopy(buf, rpos, b.buf, 0, len);
            rpos += len;
            b.wpos = len;
        }
    }

    public void getString(int len, out string? str)
    {
        str = null;
        if (len > 0 && len <= bytesRemaining())
        {
            str = System.Text.Encoding.Latin1.GetString(buf, rpos, len);
            rpos += len;
        }
    }

    public long get_(int len)
    {
        if (len > bytesRemaining())
        {
            return 0;
        }

        long value = 0;
        for (var i = 0; i < len; i++)
        {
            value = (value << 8) + buf[rpos++];
        }

        return value;
    }

    [NoCaller("a buffer reads and writes every kind of value")]
    public short getShort() => (short)get_(2);

    public int getInt() => (int)get_(4);

    [NoCaller("a buffer reads and writes every kind of value")]
    public long getLong() => get_(8);

    /// <summary>Reads at an index; a field that ends exactly at the array's end is refused.</summary>
    public long get_(int index, int len)
    {
        if ((long)index + len >= buf.Length)
        {
            return 0;
        }

        long value = 0;
        for (var i = 0; i < len; i++)
        {
            value = (value << 8) + buf[index + i];
        }

        return value;
    }

    [NoCaller("a buffer reads and writes every kind of value")]
    public short getShort(int index) => (short)get_(index, 2);

    [NoCaller("a buffer reads and writes every kind of value")]
    public int getInt(int index) => (int)get_(index, 4);

    [NoCaller("a buffer reads and writes every kind of value")]
    public long getLong(int index) => get_(index, 8);

    public void put(byte b)
    {
        if (wpos >= buf.Length)
        {
            Array.Resize(ref buf, buf.Length + Step);
        }

        buf[wpos++] = b;
    }

    public void put(byte b, int index)
    {
        if (index < buf.Length)
        {
            buf[index] = b;
            wpos = index + 1;
        }
    }

    public void putBytes(byte[] b) => putBytes(b.AsSpan());

    /// <summary>Appends what the other buffer has unread; its positions stay.</summary>
    public void putBytes(NetByteBuffer b) => putBytes(b.buf.AsSpan(b.rpos, b.bytesRemaining()));

    [NoCaller("a buffer reads and writes every kind of value")]
    public void putBytes(byte[] b, int index)
    {
        wpos = index;
        putBytes(b);
    }

    public void putBytes(ReadOnlySpan<byte> b)
    {
        makeRoom(b.Length);
        b.CopyTo(buf.AsSpan(wpos));
        wpos += b.Length;
    }

    public void putString(string str)
    {
        makeRoom(str.Length);
        foreach (var c in str)
        {
            buf[wpos++] = (byte)c;
        }
    }

    public void put_(long value, int len)
    {
        if (wpos + len > buf.Length)
        {
            Array.Resize(ref buf, buf.Length + Step);
        }

        for (var shift = 8 * (len - 1); shift >= 0; shift -= 8)
        {
            buf[wpos++] = (byte)(value >> shift);
        }
    }

    public void putShort(short value) => put_(value, 2);

    public void putInt(int value) => put_(value, 4);

    public void putLong(long value) => put_(value, 8);

    // The index forms leave the write position behind what they wrote, not at the former end of the data.
    [NoCaller("a buffer reads and writes every kind of value")]
    public void putShort(short value, int index)
    {
        wpos = index;
        putShort(value);
    }

    public void putInt(int value, int index)
    {
        wpos = index;
        putInt(value);
    }

    [NoCaller("a buffer reads and writes every kind of value")]
    public void putLong(long value, int index)
    {
        wpos = index;
        putLong(value);
    }

    private void makeRoom(int count)
    {
        var end = wpos + count;
        if (end > buf.Length)
        {
            Array.Resize(ref buf, (end + Step) & ~(Step - 1));
        }
    }
}
