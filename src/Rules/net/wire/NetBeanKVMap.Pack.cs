/*
 * Turns the map into bytes and back. Packing runs the prepare callback, then writes the entries
 * under the lock in ascending key order, each as a key byte, a tag and a value. Unpacking checks
 * the prefix and reads entries until fewer than two bytes remain; there is no count or end mark,
 * so the array must end where the map does.
 */
namespace Ostrel;

// The packed form: "KVM", then each key with its value, up to the end of the bytes.
public partial class NetBeanKVMap
{
    /// <summary>Writes the map at the buffer's position, which callers set to 0 for a payload.</summary>
    public void pack(NetBuf buf)
    {
        // The callback has to finish before the loop below starts, since changing the list while
        // it is enumerated throws. It also runs outside the lock, so it does not hold up other
        // threads.
        _prepareCallback?.Invoke(this);
        lock (kvMap_)
        {
            packEntries(buf);
        }
    }

    private void packEntries(NetBuf buf)
    {
        foreach (var c in KVMAP_TAG)
        {
            NetPackUtil.putNoTypeByte(buf, (byte)c);
        }

        foreach ((var key, var info) in kvMap_)
        {
            NetPackUtil.putNoTypeByte(buf, (byte)key);
            // The value's class picks the case, not its stored tag. A new kind of value needs a
            // case here and in readValue; without one only its key is written, and the reader
            // takes the next key for a tag.
            switch (info.value)
            {
                // The setters remove an entry when given null, so this is a received record that
                // could not be made.
                case null: NetPackUtil.putNull(buf); break;
                case byte value: NetPackUtil.putByte(buf, value); break;
                case short value: NetPackUtil.putShort(buf, value); break;
                case int value: NetPackUtil.putInt(buf, value); break;
                case long value: NetPackUtil.putLong(buf, value); break;
                case string value: NetPackUtil.putString(buf, value); break;
                case byte[] value: NetPackUtil.putBytes(buf, value); break;
                case LinkedList<short> value: NetPackUtil.putShortList(buf, value); break;
                case LinkedList<int> value: NetPackUtil.putIntList(buf, value); break;
                case LinkedList<long> value: NetPackUtil.putLongList(buf, value); break;
                case LinkedList<string> value: NetPackUtil.putStringList(buf, value); break;
                case NetIPack value: NetPackUtil.packObj(value, buf); break;
                // Only this exact list class matches, which is why setObjectList copies its
                // records into one.
                case LinkedList<NetIPack> value: NetPackUtil.packObjList(value, buf); break;
            }
        }
    }

    /// <summary>Reads a map up to the end of the buffer's array; null when the bytes are none.</summary>
    public static NetBeanKVMap? unpack(NetBuf buf)
    {
        var reader = new WireReader(buf.bytes, buf.pos);
        var map = unpack(ref reader);
        // The position moves to where the reader stopped, also when the result is null.
        buf.pos = reader.Position;
        return map;
    }

    private static NetBeanKVMap? unpack(ref WireReader reader)
    {
        if (reader.Remaining < KVMAP_TAG.Length || !reader.Rest.StartsWith("KVM"u8))
        {
            return null;
        }

        reader.skip(KVMAP_TAG.Length);
        var map = new NetBeanKVMap();
        // A bare prefix gives an empty map, not null. After it, the bytes 5, 1, 7 give the byte 7
        // under key 5; a single byte left over is ignored.
        while (reader.Remaining >= 2)
        {
            var key = (sbyte)reader.getByte();
            var type = (BeanValueType)reader.getByte();
            // The length of a value with an unknown tag cannot be told, so nothing after it can be
            // found and the entries already read are dropped.
            if (type > BeanValueType.BVT_OBJECTLIST)
            {
                return null;
            }

            // A null has no value bytes and leaves no entry, so its key reads as absent.
            if (type != BeanValueType.BVT_NULL)
            {
                reader.chargeEntry();
                // A repeated key keeps its last value. Negative keys are accepted here, and no
                // lock is needed while no other thread can see the new map.
                map.kvMap_[key] = new BeanValueInfo(type, readValue(ref reader, type));
            }
        }

        return map;
    }

    /// <summary>
    /// The last arm only ever gets object lists: the caller has already dealt with nulls and higher
    /// tags.
    /// </summary>
    private static object? readValue(ref WireReader reader, BeanValueType type) => type switch
    {
        BeanValueType.BVT_BYTE => reader.getByte(),
        BeanValueType.BVT_SHORT => reader.getShort(),
        BeanValueType.BVT_INTEGER => reader.getInt(),
        BeanValueType.BVT_LONG => reader.getLong(),
        BeanValueType.BVT_STRING => reader.getString(),
        BeanValueType.BVT_BYTEARRAY => reader.getBytes(),
        BeanValueType.BVT_SHORTLIST => reader.getShortList(),
        BeanValueType.BVT_INTEGERLIST => reader.getIntList(),
        BeanValueType.BVT_LONGLIST => reader.getLongList(),
        BeanValueType.BVT_STRINGLIST => reader.getStringList(),
        BeanValueType.BVT_OBJECT => reader.getObj<NetIPack, AnyBody>(),
        _ => reader.getObjList<NetIPack, AnyBody>(),
    };
}
