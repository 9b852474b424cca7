using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Ostrel;

/// <summary>
/// Reads typed values where they lie, embedded records included. What it reads comes from other machines,
/// so the depth of records inside records and the memory that all values of one reader may take are
/// bounded; a value that leaves the data or a bound ends the reading with <see cref="InvalidDataException"/>.
/// </summary>
public ref partial struct WireReader
{
    /// <summary>Most records that may lie inside each other.</summary>
    public const int MaxDepth = 32;

    /// <summary>Most memory, roughly counted, that the values of one reader may take.</summary>
    public const int MaxMemory = 32 << 20;

    private const int RecordCost = 512;
    private const int NodeCost = 48;
    private const int EntryCost = 64;

    private ReadOnlySpan<byte> data;
    private int pos;
    private int depth;
    private int memory;

    public WireReader(byte[] bytes, int pos = 0)
    {
        data = bytes;
        this.pos = pos;
    }

    public readonly int Position => pos;

    public readonly int Remaining => data.Length - pos;

    public readonly ReadOnlySpan<byte> Rest => data[pos..];

    public void skip(int count) => take(count);

    /// <summary>
    /// Takes the tag of the next value and tells whether a value follows: none does after the null tag or
    /// at the end of the data, so that a shorter body leaves its last fields alone. A tag of another type
    /// is no error: the caller reads what it expects.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool has() => (uint)pos < (uint)data.Length && data[pos++] != 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public byte getByte()
    {
        if ((uint)pos >= (uint)data.Length)
        {
            throwPastEnd();
        }

        return data[pos++];
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public short getShort() => BinaryPrimitives.ReadInt16BigEndian(take(2));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int getInt() => BinaryPrimitives.ReadInt32BigEndian(take(4));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public long getLong() => BinaryPrimitives.ReadInt64BigEndian(take(8));

    // For generated code, which looks at several numbers at a time.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static byte getByte(ReadOnlySpan<byte> from, int at) => from[at];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static short getShort(ReadOnlySpan<byte> from, int at) => BinaryPrimitives.ReadInt16BigEndian(from[at..]);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static int getInt(ReadOnlySpan<byte> from, int at) => BinaryPrimitives.ReadInt32BigEndian(from[at..]);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static long getLong(ReadOnlySpan<byte> from, int at) => BinaryPrimitives.ReadInt64BigEndian(from[at..]);

    /// <summary>A text that is cut short reads as empty and leaves the position at its length.</summary>
    public string getString()
    {
        var start = pos;
        var count = getLength(getShort());
        if (count > Remaining)
        {
            pos = start;
            return string.Empty;
        }

        if (count == 0)
        {
            return string.Empty;
        }

        charge(2 * count + 32);
        var text = take(count);
        return depth > 0 ? RepeatedNames.read(text) : RepeatedNames.decode(text);
    }

    /// <summary>An array that is cut short reads as empty and leaves the position at its length.</summary>
    public byte[] getBytes()
    {
        var start = pos;
        var count = getLength(getInt());
        if (count > Remaining)
        {
            pos = start;
            return [];
        }

        return take(count).ToArray();
    }

    public LinkedList<short> getShortList(LinkedList<short>? into = null)
    {
        var list = orNew(into);
        for (var left = take(getCount(2) * 2); left.Length > 0; left = left[2..])
        {
            list.AddLast(BinaryPrimitives.ReadInt16BigEndian(left));
        }

        return list;
    }

    public LinkedList<int> getIntList(LinkedList<int>? into = null)
    {
        var list = orNew(into);
        for (var left = take(getCount(4) * 4); left.Length > 0; left = left[4..])
        {
            list.AddLast(BinaryPrimitives.ReadInt32BigEndian(left));
        }

        return list;
    }

    public LinkedList<long> getLongList(LinkedList<long>? into = null)
    {
        var list = orNew(into);
        for (var left = take(getCount(8) * 8); left.Length > 0; left = left[8..])
        {
            list.AddLast(BinaryPrimitives.ReadInt64BigEndian(left));
        }

        return list;
    }

    public LinkedList<string> getStringList(LinkedList<string>? into = null)
    {
        var list = orNew(into);
        for (int count = getShort(); count > 0; count--)
        {
            var start = pos;
            var text = getString();
            if (pos == start)
            {
                return new LinkedList<string>();
            }

            charge(NodeCost);
            list.AddLast(text);
        }

        return list;
    }

    /// <summary>Counts an entry that the caller makes of what it reads.</summary>
    public void chargeEntry() => charge(EntryCost);

    // A list that is cut short reads as empty and leaves the position at its count; only one of longs is
    // refused. After a negative count nothing behind it can be made out, so the rest of the data is given up.
    private int getCount(int width)
    {
        var start = pos;
        int count = getShort();
        if (count < 0)
        {
            pos = data.Length;
            return 0;
        }

        if (count * width > Remaining)
        {
            if (width == 8)
            {
                throwPastEnd();
            }

            pos = start;
            return 0;
        }

        charge(NodeCost * count);
        return count;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static int getLength(int length)
    {
        if (length < 0)
        {
            throwNegative(length);
        }

        return length;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ReadOnlySpan<byte> take(int count)
    {
        if (count > data.Length - pos)
        {
            throwPastEnd();
        }

        var bytes = data.Slice(pos, count);
        pos += count;
        return bytes;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void charge(int bytes)
    {
        memory += bytes;
        if (memory > MaxMemory)
        {
            throwTooLarge();
        }
    }

    // Apart from the checks, which are then small enough to stand where they are needed.
    [DoesNotReturn]
    private static void throwNegative(int length) => throw new InvalidDataException($"A value has the length {length}.");

    [DoesNotReturn]
    private static void throwTooLarge() => throw new InvalidDataException($"The values take more than {MaxMemory} bytes of memory.");

    [DoesNotReturn]
    private static void throwPastEnd() => throw new InvalidDataException("A value lies beyond the end of the data.");
}
