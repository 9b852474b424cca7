/*
 * Encodes values into a NetBuf whose array grows on demand. Writes go through reserve, which makes
 * room, moves the position and returns a reference that is then filled without bounds checks, so
 * the reserved count must cover the bytes written. Growing replaces the array and leaves older
 * references pointing into the old one: fill a reservation before making the next. Records nest,
 * as putBody lets a record pack itself and puts in the length afterwards. Texts and plain lists
 * that are too long throw, while refused record lists and maps are logged and go out as null or
 * empty.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Ostrel;

/// <summary>
/// The typed values of the wire: a tag, then the value's bytes, big-endian. Texts are UTF-8 behind a 16-bit
/// length, lists stand behind a 16-bit count, and whatever is missing is the null tag alone.
/// </summary>
public static partial class NetPackUtil
{
    /// <summary>
    /// 204800 bytes, the largest array that allocateWriteSpace makes.
    /// </summary>
    private const int MaxCapacity = 100 << 11;

    /// <summary>
    /// Makes the buffer larger than <paramref name="endPos"/>. Beyond the largest size it stays as it is, so
    /// the write that follows fails and ends the whole packing.
    /// </summary>
    public static void allocateWriteSpace(NetBuf buf, int endPos)
    {
        // Rounds up to a multiple of 1 << BITS that lies above endPos, even when endPos is such a
        // multiple itself. Were BITS 10, 1500 would give 2048 and 2048 would give 3072.
        var capacity = ((endPos >> NetBuf.BITS) + 1) << NetBuf.BITS;
        // The second test keeps a request for less than there is from shrinking the array.
        if (capacity > MaxCapacity || capacity < buf.bytes.Length)
        {
            return;
        }

        var larger = new byte[capacity];
        // Copies only what lies before the position. reserve calls this before it moves the
        // position, so all that was written so far is kept.
        Buffer.BlockCopy(buf.bytes, 0, larger, 0, buf.pos);
        buf.bytes = larger;
    }

    public static void putNull(NetBuf buf) => reserve(buf, 1) = 0;

    /// <summary>
    /// Without a tag the reader must know the type from elsewhere, as with a map's keys, whose list
    /// header names it once.
    /// </summary>
    public static void putNoTypeByte(NetBuf buf, byte b) => reserve(buf, 1) = b;

    public static void putNoTypeShort(NetBuf buf, short v) => write(ref reserve(buf, 2), v);

    public static void putNoTypeInt(NetBuf buf, int v) => write(ref reserve(buf, 4), v);

    public static void putNoTypeLong(NetBuf buf, long v) => write(ref reserve(buf, 8), v);

    /// <summary>
    /// One byte of tag and one of value. The sizes below add up the same way, up to 1 + 8 = 9 for a
    /// long, and must match what tagged writes.
    /// </summary>
    public static void putByte(NetBuf buf, byte v) => tagged(ref reserve(buf, 2), v);

    public static void putShort(NetBuf buf, short v) => tagged(ref reserve(buf, 3), v);

    public static void putInt(NetBuf buf, int v) => tagged(ref reserve(buf, 5), v);

    public static void putLong(NetBuf buf, long v) => tagged(ref reserve(buf, 9), v);

    public static void putString(NetBuf buf, string? V)
    {
        if (V == null)
        {
            putNull(buf);
            return;
        }

        reserve(buf, 1) = (byte)BeanValueType.BVT_STRING;
        putText(buf, V);
    }

    public static void putBytes(NetBuf buf, byte[]? v)
    {
        if (v == null)
        {
            putNull(buf);
            return;
        }

        // Tag, 32-bit length, then the content, so three bytes of content take 8. Unlike a list's
        // count, this length is not held to 16 bits.
        ref var at = ref reserve(buf, 5 + v.Length);
        at = (byte)BeanValueType.BVT_BYTEARRAY;
        write(ref Unsafe.Add(ref at, 1), v.Length);
        v.CopyTo(MemoryMarshal.CreateSpan(ref Unsafe.Add(ref at, 5), v.Length));
    }

    public static void putShortList(NetBuf buf, LinkedList<short> V)
    {
        // False means that the list was null and its null tag is already written.
        if (putListHeader(buf, BeanValueType.BVT_SHORTLIST, V))
        {
            // One reservation for all values keeps the reference valid through the loop; three
            // shorts take 6 bytes behind the 3-byte header. An empty list reserves nothing and the
            // loop never writes.
            ref var at = ref reserve(buf, 2 * V.Count);
            for (var node = V.First; node != null; node = node.Next)
            {
                write(ref at, node.Value);
                at = ref Unsafe.Add(ref at, 2);
            }
        }
    }

    public static void putIntList(NetBuf buf, LinkedList<int> V)
    {
        if (putListHeader(buf, BeanValueType.BVT_INTEGERLIST, V))
        {
            ref var at = ref reserve(buf, 4 * V.Count);
            for (var node = V.First; node != null; node = node.Next)
            {
                write(ref at, node.Value);
                at = ref Unsafe.Add(ref at, 4);
            }
        }
    }

    public static void putLongList(NetBuf buf, LinkedList<long> V)
    {
        if (putListHeader(buf, BeanValueType.BVT_LONGLIST, V))
        {
            ref var at = ref reserve(buf, 8 * V.Count);
            for (var node = V.First; node != null; node = node.Next)
            {
                write(ref at, node.Value);
                at = ref Unsafe.Add(ref at, 8);
            }
        }
    }

    public static void putStringList(NetBuf buf, LinkedList<string> V)
    {
        if (putListHeader(buf, BeanValueType.BVT_STRINGLIST, V))
        {
            // Texts differ in size, so each one makes its own reservation.
            foreach (var text in V)
            {
                putText(buf, text);
            }
        }
    }

    /// <summary>Writes a record's length and body, with <paramref name="stubID"/> its tag and stub id before them.</summary>
    [NoCaller("a buffer reads and writes every kind of value")]
    public static void putObj(StubIDPtr stubID, NetIPack o, NetBuf buf)
    {
        if (o == null)
        {
            putNull(buf);
        }
        else if (stubID == null)
        {
            putBody(o, buf);
        }
        else
        {
            putObj(stubID.v, o, buf);
        }
    }

    public static void packObj(NetIPack? o, NetBuf buf)
    {
        if (o == null)
        {
            putNull(buf);
        }
        else
        {
            putObj(o.getStubID(), o, buf);
        }
    }

    public static void putObjListHeader(NetBuf buf, byte type, int stubID, short objNum)
    {
        // Plain lists and maps use this header too. A stub id of 0 is left out, not written as a
        // zero, which makes 3 bytes instead of 7.
        ref var at = ref reserve(buf, stubID == 0 ? 3 : 7);
        at = type;
        write(ref Unsafe.Add(ref at, 1), objNum);
        if (stubID != 0)
        {
            write(ref Unsafe.Add(ref at, 3), stubID);
        }
    }

    /// <summary>Writes the records that are there under the first one's class; none at all is a null.</summary>
    public static void packObjList<T>(LinkedList<T>? olist, NetBuf buf)
        where T : class, NetIPack
    {
        var stubID = 0;
        var count = olist == null ? 0 : countRecords(olist, out stubID);
        if (olist == null || count == 0)
        {
            putNull(buf);
            return;
        }

        // The cast loses nothing, as countRecords returns at most 32767.
        putObjListHeader(buf, (byte)BeanValueType.BVT_OBJECTLIST, stubID, (short)count);
        for (var node = olist.First; node != null; node = node.Next)
        {
            // Must skip just what countRecords skips, or the count in the header would not match
            // the bodies. A list of a, null, b goes out as a count of 2 and two bodies.
            if (node.Value != null)
            {
                putBody(node.Value, buf);
            }
        }
    }

    /// <summary>
    /// Byte keys travel as a byte array, so their header has a 32-bit count; putKeysHeader handles
    /// that case.
    /// </summary>
    public static void packMap<T>(SortedDictionary<byte, T> packmap, NetBuf buf)
        where T : class, NetIPack => packMap(packmap, buf, BeanValueType.BVT_BYTEMAP, BeanValueType.BVT_BYTEARRAY, putNoTypeByte);

    public static void packMap<T>(SortedDictionary<short, T> packmap, NetBuf buf)
        where T : class, NetIPack => packMap(packmap, buf, BeanValueType.BVT_SHORTMAP, BeanValueType.BVT_SHORTLIST, putNoTypeShort);

    public static void packMap<T>(SortedDictionary<int, T> packmap, NetBuf buf)
        where T : class, NetIPack => packMap(packmap, buf, BeanValueType.BVT_INTMAP, BeanValueType.BVT_INTEGERLIST, putNoTypeInt);

    public static void packMap<T>(SortedDictionary<long, T> packmap, NetBuf buf)
        where T : class, NetIPack => packMap(packmap, buf, BeanValueType.BVT_LONGMAP, BeanValueType.BVT_LONGLIST, putNoTypeLong);

    public static void packMap<T>(SortedDictionary<string, T> packmap, NetBuf buf)
        where T : class, NetIPack => packMap(packmap, buf, BeanValueType.BVT_STRINGMAP, BeanValueType.BVT_STRINGLIST, putText);

    // The keys follow the records, as one list in the same order. Each walk through a sorted map takes memory, so there is one, and none
    // through an empty map.
    private static void packMap<K, T>(SortedDictionary<K, T>? map, NetBuf buf, BeanValueType mapType, BeanValueType keysType, Action<NetBuf, K> putKey)
        where K : notnull
        where T : class, NetIPack
    {
        if (map == null)
        {
            putNull(buf);
            return;
        }

        // An empty map keeps its own tag with a count of 0, which tells it from a missing one. No
        // list of keys follows.
        if (map.Count == 0)
        {
            putObjListHeader(buf, (byte)mapType, 0, 0);
            return;
        }

        // The pool may return a longer array than asked for, so only the first count entries are
        // used.
        var room = ArrayPool<KeyValuePair<K, T>>.Shared.Rent(map.Count);
        var count = 0;
        foreach (var pair in map)
        {
            if (pair.Value != null)
            {
                room[count++] = pair;
            }
        }

        var entries = room.AsSpan(0, count);
        var stubID = count > 0 ? entries[0].Value.getStubID() : 0;
        // A refused map goes out as an empty one, whereas packObjList writes a null.
        if (count > 0 && !canWrite<T>(count, stubID))
        {
            (count, stubID) = (0, 0);
        }

        putObjListHeader(buf, (byte)mapType, stubID, (short)count);
        if (count > 0)
        {
            foreach (var (_, value) in entries)
            {
                putBody(value, buf);
            }

            // Key number n belongs to body number n. For keys 1 and 7 the two bodies come first,
            // then an integer list of 1 and 7.
            putKeysHeader(buf, keysType, count);
            foreach (var (key, _) in entries)
            {
                putKey(buf, key);
            }
        }

        // The span still covers all copied pairs, even when a refusal has set count to 0, so the
        // pooled array doesn't keep the records alive.
        entries.Clear();
        ArrayPool<KeyValuePair<K, T>>.Shared.Return(room);
    }

    /// <summary>Room for this many bytes; the position moves behind them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static ref byte reserve(NetBuf buf, int count)
    {
        var start = buf.pos;
        var end = start + count;
        if (buf.bytes.Length < end)
        {
            allocateWriteSpace(buf, end);
        }

        // Throws when the array could not grow enough. The position moves only afterwards, so a
        // failed reservation leaves it unchanged.
        var room = buf.bytes.AsSpan(start, count);
        buf.pos = end;
        return ref MemoryMarshal.GetReference(room);
    }

    // Generated code writes runs of numbers into one reservation.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static void tagged(ref byte at, byte v)
    {
        at = (byte)BeanValueType.BVT_BYTE;
        Unsafe.Add(ref at, 1) = v;
    }

    /// <summary>
    /// Needs 3 reserved bytes at the reference. In a run the sizes add up: an int and a long
    /// together need 5 + 9 = 14.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static void tagged(ref byte at, short v)
    {
        at = (byte)BeanValueType.BVT_SHORT;
        write(ref Unsafe.Add(ref at, 1), v);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static void tagged(ref byte at, int v)
    {
        at = (byte)BeanValueType.BVT_INTEGER;
        write(ref Unsafe.Add(ref at, 1), v);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static void tagged(ref byte at, long v)
    {
        at = (byte)BeanValueType.BVT_LONG;
        write(ref Unsafe.Add(ref at, 1), v);
    }

    internal static void putObj(int stubID, NetIPack o, NetBuf buf)
    {
        ref var at = ref reserve(buf, 5);
        at = (byte)BeanValueType.BVT_OBJECT;
        write(ref Unsafe.Add(ref at, 1), stubID);
        putBody(o, buf);
    }

    private static void putBody(NetIPack o, NetBuf buf)
    {
        // Holds the place of the length, which is known only once the record has packed itself.
        reserve(buf, 4);
        var start = buf.pos;
        o.pack(buf);
        // Goes through buf.bytes again, because pack may have replaced the array. The length
        // leaves out its own 4 bytes: if start is 14 and packing ends at 34, 20 is written at 10.
        write(ref buf.bytes[start - 4], buf.pos - start);
    }

    private static void putText(NetBuf buf, string text)
    {
        // Three bytes a character are always enough; measure only when that can't be spared.
        var most = text.Length * 3;
        // Up to 42 characters take the estimate, at most 126 bytes; from 43 on the exact size is
        // counted.
        var room = most <= 128 ? most : Encoding.UTF8.GetByteCount(text);
        if (room > short.MaxValue)
        {
            throw new ArgumentException($"A text of {room} bytes is too long for the wire.", nameof(text));
        }

        var start = buf.pos;
        ref var at = ref reserve(buf, 2 + room);
        var length = Encoding.UTF8.GetBytes(text, MemoryMarshal.CreateSpan(ref Unsafe.Add(ref at, 2), room));
        write(ref at, (short)length);
        // Gives back what the estimate reserved too much. A single "é" reserves 2 + 3 bytes but
        // encodes to 2, so the position ends 4 behind start.
        buf.pos = start + 2 + length;
    }

    private static bool putListHeader<T>(NetBuf buf, BeanValueType type, LinkedList<T> list)
    {
        if (list == null)
        {
            putNull(buf);
            return false;
        }

        putListHeader(buf, type, list.Count);
        return true;
    }

    private static void putListHeader(NetBuf buf, BeanValueType type, int count)
    {
        // The count is a signed 16-bit number on the wire, so 32767 values are the most.
        if (count > short.MaxValue)
        {
            throw new ArgumentException($"A list of {count} values is too long for the wire.", nameof(count));
        }

        putObjListHeader(buf, (byte)type, 0, (short)count);
    }

    // None when the list can't be written: its class is not registered, so no reader could make the
    // records, or there are too many.
    private static int countRecords<T>(LinkedList<T> records, out int stubID)
        where T : class, NetIPack
    {
        var count = 0;
        stubID = 0;
        foreach (var record in records)
        {
            // The increment runs for each record that isn't null, but only the first one sets the
            // stub id.
            if (record != null && count++ == 0)
            {
                stubID = record.getStubID();
            }
        }

        return count > 0 && canWrite<T>(count, stubID) ? count : 0;
    }

    private static bool canWrite<T>(int count, int stubID)
    {
        if (count <= short.MaxValue && NetBeanPack.findCreator(stubID) != null)
        {
            return true;
        }

        Logger.LogError($"refused to write {count} records of {typeof(T).Name}");
        return false;
    }

    private static void putKeysHeader(NetBuf buf, BeanValueType type, int count)
    {
        if (type != BeanValueType.BVT_BYTEARRAY)
        {
            putListHeader(buf, type, count);
            return;
        }

        ref var at = ref reserve(buf, 5);
        at = (byte)type;
        write(ref Unsafe.Add(ref at, 1), count);
    }

    /// <summary>
    /// Swapping the bytes gives big-endian order on a little-endian processor: 258 is stored as 1,
    /// 2. Values follow tags and texts at odd positions too, hence the unaligned write.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void write(ref byte at, short v) => Unsafe.WriteUnaligned(ref at, BinaryPrimitives.ReverseEndianness(v));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void write(ref byte at, int v) => Unsafe.WriteUnaligned(ref at, BinaryPrimitives.ReverseEndianness(v));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void write(ref byte at, long v) => Unsafe.WriteUnaligned(ref at, BinaryPrimitives.ReverseEndianness(v));
}
