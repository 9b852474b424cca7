using System.Buffers;
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ostrel;

/// <summary>Records, and lists and maps of them.</summary>
public ref partial struct WireReader
{
    private delegate K ReadKey<K>(ref WireReader reader);

    /// <summary>
    /// One record, or none when its header is damaged or its class unknown. A record of another class than
    /// the expected one is refused before its body is read, so no frame can nest records at will.
    /// </summary>
    public T? getObj<T, TBody>()
        where T : class, NetIPack
        where TBody : struct, RecordBody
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

        return readBody<TBody>(record, length) ? record : null;
    }

    /// <summary>The records of one class; empty when the class is unknown.</summary>
    public LinkedList<T> getObjList<T, TBody>(LinkedList<T>? into = null)
        where T : class, NetIPack
        where TBody : struct, RecordBody
    {
        var list = orNew(into);
        for (var items = getItems<T>(); next<T, TBody>(ref items) is { } record;)
        {
            list.AddLast(record);
        }

        return list;
    }

    public SortedDictionary<byte, T> getByteMap<T, TBody>(SortedDictionary<byte, T>? into = null)
        where T : class, NetIPack
        where TBody : struct, RecordBody
    {
        var map = orNew(into);
        var values = takeRecords<T, TBody>(out var room);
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

    public SortedDictionary<short, T> getShortMap<T, TBody>(SortedDictionary<short, T>? into = null)
        where T : class, NetIPack
        where TBody : struct, RecordBody =>
        getMap<short, T, TBody>(into, 2, static (ref reader) => reader.getShort());

    public SortedDictionary<int, T> getIntMap<T, TBody>(SortedDictionary<int, T>? into = null)
        where T : class, NetIPack
        where TBody : struct, RecordBody =>
        getMap<int, T, TBody>(into, 4, static (ref reader) => reader.getInt());

    public SortedDictionary<long, T> getLongMap<T, TBody>(SortedDictionary<long, T>? into = null)
        where T : class, NetIPack
        where TBody : struct, RecordBody =>
        getMap<long, T, TBody>(into, 8, static (ref reader) => reader.getLong());

    public SortedDictionary<string, T> getStringMap<T, TBody>(SortedDictionary<string, T>? into = null)
        where T : class, NetIPack
        where TBody : struct, RecordBody
    {
        var map = into is { Count: 0 } && into.Comparer == StringComparer.Ordinal ? into : new SortedDictionary<string, T>(StringComparer.Ordinal);
        var values = takeRecords<T, TBody>(out var room);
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

    // What already holds something may also be held by somebody else.
    private static LinkedList<T> orNew<T>(LinkedList<T>? list) => list is { Count: 0 } ? list : new();

    private static SortedDictionary<K, T> orNew<K, T>(SortedDictionary<K, T>? map)
        where K : notnull => map is { Count: 0 } ? map : new();

    // The keys stand behind the records. A pair needs both.
    private SortedDictionary<K, T> getMap<K, T, TBody>(SortedDictionary<K, T>? into, int width, ReadKey<K> readKey)
        where K : notnull
        where T : class, NetIPack
        where TBody : struct, RecordBody
    {
        var map = orNew(into);
        var values = takeRecords<T, TBody>(out var room);
        if (values.Length > 0 && has())
        {
            var keys = getCount(width);
            var start = pos;
            var end = start + (keys * width);
            var count = Math.Min(keys, values.Length);

            // They mostly come in the order of their keys. Beginning in the middle, and then in the middles of what is left, keeps the tree low.
            for (var step = (int)BitOperations.RoundUpToPowerOf2((uint)count + 1) / 2; step > 0; step /= 2)
            {
                for (var i = step - 1; i < count; i += 2 * step)
                {
                    pos = start + (i * width);
                    add(map, readKey(ref this), values[i]);
                }
            }

            pos = end;
        }

        giveBack(room, values.Length);
        return map;
    }

    // Where they go to is only known when all are read. The room is lent, and whoever asked gives it back.
    private Span<T> takeRecords<T, TBody>(out T[] room)
        where T : class, NetIPack
        where TBody : struct, RecordBody
    {
        var items = getItems<T>();
        room = items.Left == 0 ? [] : ArrayPool<T>.Shared.Rent(Math.Min(items.Left, (Remaining / 4) + 1));
        var read = 0;
        while (next<T, TBody>(ref items) is { } record)
        {
            room[read++] = record;
        }

        return room.AsSpan(0, read);
    }

    private Items<T> getItems<T>()
        where T : class, NetIPack
    {
        int count = getShort();
        if (count == 0)
        {
            return default;
        }

        if (NetBeanPack.findCreator(getInt()) is { } create)
        {
            return count > 0 ? new Items<T> { Left = count, Create = create } : default;
        }

        // Newer servers know more classes. What stands behind such a list is read all the same.
        for (; count > 0 && Remaining >= 4; count--)
        {
            var length = getLength(getInt());
            skip(Math.Min(length, Remaining));
        }

        return default;
    }

    // The next usable record, or none behind the last one.
    private T? next<T, TBody>(ref Items<T> items)
        where T : class, NetIPack
        where TBody : struct, RecordBody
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

            if (readBody<TBody>(record, length))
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

    private bool readBody<TBody>(NetIPack record, int length)
        where TBody : struct, RecordBody
    {
        charge(RecordCost);
        if (++depth > MaxDepth)
        {
            throw new InvalidDataException($"More than {MaxDepth} records lie inside each other.");
        }

        var outer = data;
        var end = pos + length;
        data = outer[..end];
        var usable = TBody.unpack(record, ref this);
        data = outer;
        pos = end;
        depth--;
        return usable;
    }

    /// <summary>Records of one class that still lie ahead.</summary>
    private struct Items<T>
    {
        internal int Left;
        internal NetBeanPack.CreateIPack Create;
        internal bool Checked;
    }
}
