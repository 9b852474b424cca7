using System.Buffers;
using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Ostrel;

/// <summary>
/// Reads typed values where they lie, embedded records included. What it reads comes from other machines,
/// so the depth of records inside records and the memory that all values of one reader may take are
/// bounded; a value that leaves the data or a bound ends the reading with <see cref="InvalidDataException"/>.
/// </summary>
public ref struct WireReader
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

    private delegate K ReadKey<K>(ref WireReader reader);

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

    /// <summary>
    /// One record, or none when its header is damaged or its class unknown. A record of another class than
    /// the expected one is refused before its body is read, so no frame can nest records at will.
    /// </summary>
    public T? getObj<T>()
        where T : class, NetIPack
    {
        if (Remaining < 8)
        {
            return null;
        }

        var stubID = BinaryPrimitives.ReadInt32BigEndian(data[pos..]);
        var length = BinaryPrimitives.ReadInt32BigEndian(data[(pos + 4)..]);
        if (length <= 0 || length > Remaining - 8)
        {
            return null;
        }

        pos += 8;
        var record = expect<T>(NetBeanPack.createPackObj(stubID));
        if (record == null)
        {
            pos += length;
            return null;
        }

        return readBody(record, length) ? record : null;
    }

    /// <summary>The records of one class; empty when the class is unknown.</summary>
    public LinkedList<T> getObjList<T>(LinkedList<T>? into = null)
        where T : class, NetIPack
    {
        var list = orNew(into);
        for (var items = getItems<T>(); next(ref items) is { } record;)
        {
            list.AddLast(record);
        }

        return list;
    }

    public SortedDictionary<byte, T> getByteMap<T>(SortedDictionary<byte, T>? into = null)
        where T : class, NetIPack
    {
        var map = orNew(into);
        var values = takeRecords<T>(out var room);
        if (values.Length > 0 && has())
        {
            var keys = getBytes();
            if (keys.Length < values.Length)
            {
                throw new InvalidDataException("A record map holds fewer keys than records.");
            }

            for (var i = 0; i < values.Length; i++)
            {
                add(map, keys[i], values[i]);
            }
        }

        giveBack(room, values.Length);
        return map;
    }

    public SortedDictionary<short, T> getShortMap<T>(SortedDictionary<short, T>? into = null)
        where T : class, NetIPack =>
        getMap(into, 2, static (ref reader) => reader.getShort());

    public SortedDictionary<int, T> getIntMap<T>(SortedDictionary<int, T>? into = null)
        where T : class, NetIPack =>
        getMap(into, 4, static (ref reader) => reader.getInt());

    public SortedDictionary<long, T> getLongMap<T>(SortedDictionary<long, T>? into = null)
        where T : class, NetIPack =>
        getMap(into, 8, static (ref reader) => reader.getLong());

    public SortedDictionary<string, T> getStringMap<T>(SortedDictionary<string, T>? into = null)
        where T : class, NetIPack
    {
        var map = into is { Count: 0 } && into.Comparer == StringComparer.Ordinal ? into : new SortedDictionary<string, T>(StringComparer.Ordinal);
        var values = takeRecords<T>(out var room);
        if (values.Length > 0 && has())
        {
            var key = getStringList().First;
            for (var i = 0; i < values.Length && key != null; i++, key = key.Next)
            {
                add(map, key.Value, values[i]);
            }
        }

        giveBack(room, values.Length);
        return map;
    }

    /// <summary>Counts an entry that the caller makes of what it reads.</summary>
    public void chargeEntry() => charge(EntryCost);

    // What already holds something may also be held by somebody else.
    private static LinkedList<T> orNew<T>(LinkedList<T>? list) => list is { Count: 0 } ? list : new();

    private static SortedDictionary<K, T> orNew<K, T>(SortedDictionary<K, T>? map)
        where K : notnull => map is { Count: 0 } ? map : new();

    // The keys stand behind the records. A pair needs both.
    private SortedDictionary<K, T> getMap<K, T>(SortedDictionary<K, T>? into, int width, ReadKey<K> readKey)
        where K : notnull
        where T : class, NetIPack
    {
        var map = orNew(into);
        var values = takeRecords<T>(out var room);
        if (values.Length > 0 && has())
        {
            var count = getCount(width);
            var end = pos + (count * width);
            foreach (var value in values)
            {
                if (count-- <= 0)
                {
                    break;
                }

                add(map, readKey(ref this), value);
            }

            pos = end;
        }

        giveBack(room, values.Length);
        return map;
    }

    // Where they go to is only known when all are read. The room is lent, and whoever asked gives it back.
    private Span<T> takeRecords<T>(out T[] room)
        where T : class, NetIPack
    {
        var items = getItems<T>();
        room = items.Left == 0 ? [] : ArrayPool<T>.Shared.Rent(Math.Min(items.Left, (Remaining / 4) + 1));
        var read = 0;
        while (next(ref items) is { } record)
        {
            room[read++] = record;
        }

        return room.AsSpan(0, read);
    }

    private Items<T> getItems<T>()
        where T : class, NetIPack
    {
        int count = getShort();
        return count != 0 && NetBeanPack.findCreator(getInt()) is { } create && count > 0
            ? new Items<T> { Left = count, Create = create }
            : default;
    }

    // The next usable record, or none behind the last one.
    private T? next<T>(ref Items<T> items)
        where T : class, NetIPack
    {
        while (items.Left > 0)
        {
            // The data may end between two items: what came before is good.
            if (Remaining < 4)
            {
                pos = data.Length;
                break;
            }

            // All are of one class, so the first tells whether it is the right one.
            var made = items.Create();
            var record = items.Checked ? Unsafe.As<T>(made) : expect<T>(made)!;
            items.Checked = true;
            items.Left--;
            var start = pos;
            var length = getLength(getInt());
            if (length > Remaining)
            {
                // An item that is cut short counts as empty, and nothing readable can follow it.
                pos = start;
                items.Left = 0;
                return record;
            }

            if (readBody(record, length))
            {
                return record;
            }
        }

        return null;
    }

    private static void giveBack<T>(T[] room, int used)
    {
        if (room.Length > 0)
        {
            Array.Clear(room, 0, used);
            ArrayPool<T>.Shared.Return(room);
        }
    }

    private static void add<K, T>(SortedDictionary<K, T> map, K key, T value)
        where K : notnull
    {
        // Asking first would look for the place twice.
        try
        {
            map.Add(key, value);
        }
        catch (ArgumentException)
        {
            throw new InvalidDataException($"A record map holds the key {key} twice.");
        }
    }

    private readonly T? expect<T>(NetIPack? record)
        where T : class, NetIPack
    {
        if (record is not (null or T))
        {
            throw new InvalidDataException($"Expected a {typeof(T).Name}, not a {record.GetType().Name}.");
        }

        return (T?)record;
    }

    private bool readBody(NetIPack record, int length)
    {
        charge(RecordCost);
        if (++depth > MaxDepth)
        {
            throw new InvalidDataException($"More than {MaxDepth} records lie inside each other.");
        }

        var outer = data;
        var end = pos + length;
        data = outer[..end];
        var usable = record.unpack(ref this);
        data = outer;
        pos = end;
        depth--;
        return usable;
    }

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

    /// <summary>Records of one class that still lie ahead.</summary>
    private struct Items<T>
    {
        internal int Left;
        internal NetBeanPack.CreateIPack Create;
        internal bool Checked;
    }

    // Apart from the checks, which are then small enough to stand where they are needed.
    [DoesNotReturn]
    private static void throwNegative(int length) => throw new InvalidDataException($"A value has the length {length}.");

    [DoesNotReturn]
    private static void throwTooLarge() => throw new InvalidDataException($"The values take more than {MaxMemory} bytes of memory.");

    [DoesNotReturn]
    private static void throwPastEnd() => throw new InvalidDataException("A value lies beyond the end of the data.");
}
