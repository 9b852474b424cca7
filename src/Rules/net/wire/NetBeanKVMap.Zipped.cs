/*
 * Stores bytes, records and lists as gzip blocks under the command's keys, and one record
 * uncompressed as the attachment. A value is packed into a new buffer, compressed and saved as a
 * byte array; reading reverses these steps. The entry's tag says only that it holds bytes, so both
 * ends must agree on which keys are zipped and what they contain.
 */
namespace Ostrel;

// Values that travel as compressed blocks, and records as attachments. A missing or damaged block reads as none.
public partial class NetBeanKVMap
{
    private const int FastestLevel = 1;

    /// <summary>What would become longer when it is unpacked counts as damaged.</summary>
    public int longestUnpacked { get; set; } = ZipHelper.MaxRawLength;

    public void setZippedBytes(sbyte key, byte[]? value) => setByteArray(key, ZipHelper.gzipBytes(value, FastestLevel), true);

    public void setZippedObject(sbyte key, NetIPack? value) => setZipped<NetIPack>(key, value, NetPackUtil.packObj);

    public void setZippedObjectList<T>(sbyte key, LinkedList<T>? value)
        where T : class, NetIPack => setZipped<LinkedList<T>>(key, value, NetPackUtil.packObjList);

    public void setZippedIntegerList(sbyte key, LinkedList<int>? value) => setZipped<LinkedList<int>>(key, value, (list, buf) => NetPackUtil.putIntList(buf, list));

    /// <summary>
    /// The limit applies at this call and not when the map arrives, so longestUnpacked must be set
    /// before the getter runs.
    /// </summary>
    public byte[]? getZippedBytes(sbyte key) => ZipHelper.ungzipBytes(getByteArray(key), longestUnpacked);

    public T? getZippedObject<T>(sbyte key)
        where T : class, NetIPack => getZipped<T>(key, buf => NetPackUtil.unpackObj<T>(buf, true));

    public LinkedList<T>? getZippedObjectList<T>(sbyte key)
        where T : class, NetIPack => getZipped<LinkedList<T>>(key, buf => NetPackUtil.unpackObjList<T>(buf, true));

    public LinkedList<int>? getZippedIntegerList(sbyte key) =>
        getZipped<LinkedList<int>>(key, buf => NetPackUtil.checkNullType(BeanValueType.BVT_INTEGERLIST, buf) ? null : NetPackUtil.getIntListValue(buf));

    /// <summary>
    /// The packed array belongs to nobody else, so the map keeps it without a clone.
    /// </summary>
    public void setAttachedObject(NetIPack? value) => setAttachment(value == null ? null : packed(value, NetPackUtil.packObj), true);

    public T? getAttachedObject<T>()
        where T : class, NetIPack => getAttachment() is { } bytes ? NetPackUtil.unpackObj<T>(NetBuf.wrap(bytes), true) : null;

    private static byte[] packed<T>(T value, Action<T, NetBuf> pack)
    {
        // A new buffer has 2048 bytes and a reader takes the whole array as data, so the result is
        // cut to the bytes written.
        var buf = new NetBuf();
        pack(value, buf);
        return buf.copy();
    }

    private void setZipped<T>(sbyte key, T? value, Action<T, NetBuf> pack)
        where T : class => setZippedBytes(key, value == null ? null : packed(value, pack));

    /// <summary>
    /// A missing or empty block gives null here, without calling the unpack function.
    /// </summary>
    private T? getZipped<T>(sbyte key, Func<NetBuf, T?> unpack)
        where T : class => getZippedBytes(key) is { Length: > 0 } bytes ? unpack(NetBuf.wrap(bytes)) : null;
}
