namespace Ostrel;

/// <summary>
/// The payload of a command: typed values under one-byte keys. Keys from 0 belong to the command; the
/// negative ones carry the transport's own facts and come first on the wire. Getters hand out the stored
/// object; a value of another type than asked for counts as absent. A command that travels both ways is stamped
/// and packed by two links at once, so the entries are guarded.
/// </summary>
public partial class NetBeanKVMap
{
    private const string KVMAP_TAG = "KVM";

    /// <summary>Runs before every packing, so that a command sent again carries fresh values.</summary>
    public Action<NetBeanKVMap>? _prepareCallback;

    /// <summary>Asked before a queued command is sent again: true drops it. Runs on the link's write thread.</summary>
    public Func<bool>? _cancelCommand;

    private readonly SortedList<sbyte, BeanValueInfo> kvMap_ = [];

    [NoCaller("a message carries it for those on its way")]
    public bool isEmpty => kvMap_.Count == 0;

    [NoCaller("a message carries it for those on its way")]
    public bool removeKV(sbyte key)
    {
        lock (kvMap_)
        {
            return kvMap_.Remove(key);
        }
    }

    public void setByte(sbyte key, byte value) => saveValue_(key, BeanValueType.BVT_BYTE, value);

    public void setShort(sbyte key, short value) => saveValue_(key, BeanValueType.BVT_SHORT, value);

    public void setInt(sbyte key, int value) => saveValue_(key, BeanValueType.BVT_INTEGER, value);

    public void setLong(sbyte key, long value) => saveValue_(key, BeanValueType.BVT_LONG, value);

    public void setString(sbyte key, string? value, bool saveRef = false) =>
        saveValue_(key, BeanValueType.BVT_STRING, value);

    // With saveRef the map keeps the caller's object, which must then stay unchanged.
    public void setByteArray(sbyte key, byte[]? value, bool saveRef = false) =>
        saveValue_(key, BeanValueType.BVT_BYTEARRAY, saveRef ? value : value?.Clone());

    public void setShortList(sbyte key, LinkedList<short> value, bool saveRef = false) =>
        saveValue_(key, BeanValueType.BVT_SHORTLIST, saveRef ? value : copy(value));

    public void setIntegerList(sbyte key, LinkedList<int> value, bool saveRef = false) =>
        saveValue_(key, BeanValueType.BVT_INTEGERLIST, saveRef ? value : copy(value));

    public void setLongList(sbyte key, LinkedList<long> value, bool saveRef = false) =>
        saveValue_(key, BeanValueType.BVT_LONGLIST, saveRef ? value : copy(value));

    public void setStringList(sbyte key, LinkedList<string> value, bool saveRef = false) =>
        saveValue_(key, BeanValueType.BVT_STRINGLIST, saveRef ? value : copy(value));

    public void setObject(sbyte key, NetIPack? value) => saveValue_(key, BeanValueType.BVT_OBJECT, value);

    public void setObjectList<T>(sbyte key, LinkedList<T> value)
        where T : class, NetIPack =>
        saveValue_(key, BeanValueType.BVT_OBJECTLIST, value == null ? null : new LinkedList<NetIPack>(value));

    public byte getByte(sbyte key) => readValue_(key, BeanValueType.BVT_BYTE) is byte value ? value : (byte)0;

    public short getShort(sbyte key) => readValue_(key, BeanValueType.BVT_SHORT) is short value ? value : (short)0;

    public int getInt(sbyte key) => readValue_(key, BeanValueType.BVT_INTEGER) is int value ? value : 0;

    public long getLong(sbyte key) => readValue_(key, BeanValueType.BVT_LONG) is long value ? value : 0;

    public string getString(sbyte key) => readValue_(key, BeanValueType.BVT_STRING) as string ?? string.Empty;

    public byte[]? getByteArray(sbyte key) => readValue_(key, BeanValueType.BVT_BYTEARRAY) as byte[];

    public LinkedList<short> getShortList(sbyte key) =>
        readValue_(key, BeanValueType.BVT_SHORTLIST) as LinkedList<short> ?? new LinkedList<short>();

    public LinkedList<int> getIntegerList(sbyte key) =>
        readValue_(key, BeanValueType.BVT_INTEGERLIST) as LinkedList<int> ?? new LinkedList<int>();

    public LinkedList<long> getLongList(sbyte key) =>
        readValue_(key, BeanValueType.BVT_LONGLIST) as LinkedList<long> ?? new LinkedList<long>();

    public LinkedList<string> getStringList(sbyte key) =>
        readValue_(key, BeanValueType.BVT_STRINGLIST) as LinkedList<string> ?? new LinkedList<string>();

    public T? getObject<T>(sbyte key, int stubID)
        where T : class, NetIPack =>
        NetBeanPack.kb_pack_cast<T>(readValue_(key, BeanValueType.BVT_OBJECT) as NetIPack, stubID);

    /// <summary>A new list of the records; empty when they are of another class.</summary>
    public LinkedList<T> getObjectList<T>(sbyte key, int stubID)
        where T : class, NetIPack
    {
        var records = readValue_(key, BeanValueType.BVT_OBJECTLIST) as LinkedList<NetIPack>;
        return records?.First?.Value?.getStubID() == stubID
            ? new LinkedList<T>(records.Cast<T>())
            : new LinkedList<T>();
    }

    /// <summary>A new map with copies of the values; records are shared, the callbacks stay behind.</summary>
    [NoCaller("a message carries it for those on its way")]
    public NetBeanKVMap clone()
    {
        var result = new NetBeanKVMap();
        foreach ((var key, var info) in entries())
        {
            var value = info.value switch
            {
                byte[] bytes => bytes.Clone(),
                LinkedList<short> list => copy(list),
                LinkedList<int> list => copy(list),
                LinkedList<long> list => copy(list),
                LinkedList<string> list => copy(list),
                LinkedList<NetIPack> list => copy(list),
                var other => other,
            };
            result.saveReserved(key, info.type, value);
        }

        return result;
    }

    /// <summary>Takes over every entry of the other map; the values are shared afterwards.</summary>
    [NoCaller("a message carries it for those on its way")]
    public void merge(NetBeanKVMap newKV)
    {
        var added = newKV.entries();
        lock (kvMap_)
        {
            foreach ((var key, var info) in added)
            {
                kvMap_[key] = info;
            }
        }
    }

    private KeyValuePair<sbyte, BeanValueInfo>[] entries()
    {
        lock (kvMap_)
        {
            return [.. kvMap_];
        }
    }

    private static LinkedList<T>? copy<T>(LinkedList<T> list) => list == null ? null : new LinkedList<T>(list);

    private void saveValue_(sbyte key, BeanValueType type, object? value)
    {
        if (value == null || key >= 0)
        {
            saveReserved(key, type, value);
        }
    }

    private void saveReserved(sbyte key, BeanValueType type, object? value)
    {
        lock (kvMap_)
        {
            if (value == null)
            {
                kvMap_.Remove(key);
            }
            else
            {
                kvMap_[key] = new BeanValueInfo(type, value);
            }
        }
    }

    private object? readValue_(sbyte key, BeanValueType type) => key < 0 ? null : readReserved(key, type);

    private object? readReserved(sbyte key, BeanValueType type)
    {
        lock (kvMap_)
        {
            return kvMap_.TryGetValue(key, out var info) && info.type == type ? info.value : null;
        }
    }
}
