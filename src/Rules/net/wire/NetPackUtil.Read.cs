/*
 * Decodes values at a NetBuf's position by handing its bytes to a WireReader; the methods here
 * look after the tag and the position. The plain getters expect the tag to be consumed already, so
 * a caller runs checkNullType first and calls the getter only when that returned false. Records,
 * record lists and maps can consume the tag themselves when toCheckType is set. The position
 * belongs to the buffer and nothing here locks it, so a buffer must not be read by two threads at
 * once.
 */
namespace Ostrel;

// Reading from a buffer: each operation leaves the position behind what it read.
public static partial class NetPackUtil
{
    /// <summary>
    /// The reader goes by reference, so that what the delegate consumes shows in the Position that
    /// read stores afterwards.
    /// </summary>
    private delegate T Read<T>(ref WireReader reader);

    /// <summary>
    /// Takes the next value's tag and tells whether the value is null, as it is at the end of the data. A
    /// tag of another type counts as present: the caller reads the type that it expects.
    /// </summary>
    public static bool checkNullType(BeanValueType myType, NetBuf buf) =>
        buf.pos >= buf.bytes.Length || buf.bytes[buf.pos++] == 0;

    /// <summary>
    /// Reads from behind the tag: if checkNullType found a tag at 10, the position is now 11 and
    /// the value starts there. Called while still on the tag, it would take the tag for data.
    /// </summary>
    public static byte getByteValue(NetBuf buf) => read(buf, static (ref r) => r.getByte());

    public static short getShortValue(NetBuf buf) => read(buf, static (ref r) => r.getShort());

    public static int getIntValue(NetBuf buf) => read(buf, static (ref r) => r.getInt());

    public static long getLongValue(NetBuf buf) => read(buf, static (ref r) => r.getLong());

    public static string getStringValue(NetBuf buf) => read(buf, static (ref r) => r.getString());

    [NoCaller("a buffer reads and writes every kind of value")]
    public static byte[] getBytesValue(NetBuf buf) => read(buf, static (ref r) => r.getBytes());

    [NoCaller("a buffer reads and writes every kind of value")]
    public static LinkedList<short> getShortListValue(NetBuf buf) => read(buf, static (ref r) => r.getShortList());

    public static LinkedList<int> getIntListValue(NetBuf buf) => read(buf, static (ref r) => r.getIntList());

    [NoCaller("a buffer reads and writes every kind of value")]
    public static LinkedList<long> getLongListValue(NetBuf buf) => read(buf, static (ref r) => r.getLongList());

    [NoCaller("a buffer reads and writes every kind of value")]
    public static LinkedList<string> getStringListValue(NetBuf buf) => read(buf, static (ref r) => r.getStringList());

    /// <summary>One record. With <paramref name="toCheckType"/> its tag is read first and must be a record's.</summary>
    [NoCaller("a buffer reads and writes every kind of value")]
    public static NetIPack? unpackObj(NetBuf buf, bool toCheckType) => unpackObj<NetIPack>(buf, toCheckType);

    /// <summary>
    /// With toCheckType, another tag or the end of the data gives null. A tag that doesn't match
    /// has still been stepped over, so the position is then one byte further.
    /// </summary>
    public static T? unpackObj<T>(NetBuf buf, bool toCheckType)
        where T : class, NetIPack =>
        toCheckType && !takeTag(BeanValueType.BVT_OBJECT, buf) ? null : read(buf, static (ref r) => r.getObj<T, AnyBody>());

    /// <summary>
    /// Another tag, the null tag included, gives an empty list instead of null, so a list packed as
    /// null comes back empty when toCheckType is set.
    /// </summary>
    public static LinkedList<T> unpackObjList<T>(NetBuf buf, bool toCheckType)
        where T : class, NetIPack =>
        toCheckType && !takeTag(BeanValueType.BVT_OBJECTLIST, buf)
            ? new LinkedList<T>()
            : read(buf, static (ref r) => r.getObjList<T, AnyBody>());

    /// <summary>
    /// Here toCheckType only steps over the tag without comparing it; at the end of the data the
    /// map is empty. Pass false when checkNullType has consumed the tag.
    /// </summary>
    [NoCaller("a buffer reads and writes every kind of value")]
    public static SortedDictionary<byte, T> unpackByteMap<T>(NetBuf buf, bool toCheckType)
        where T : class, NetIPack =>
        skipTag(buf, toCheckType) ? read(buf, static (ref r) => r.getByteMap<T, AnyBody>()) : [];

    [NoCaller("a buffer reads and writes every kind of value")]
    public static SortedDictionary<short, T> unpackShortMap<T>(NetBuf buf, bool toCheckType)
        where T : class, NetIPack =>
        skipTag(buf, toCheckType) ? read(buf, static (ref r) => r.getShortMap<T, AnyBody>()) : [];

    [NoCaller("a buffer reads and writes every kind of value")]
    public static SortedDictionary<int, T> unpackIntMap<T>(NetBuf buf, bool toCheckType)
        where T : class, NetIPack =>
        skipTag(buf, toCheckType) ? read(buf, static (ref r) => r.getIntMap<T, AnyBody>()) : [];

    [NoCaller("a buffer reads and writes every kind of value")]
    public static SortedDictionary<long, T> unpackLongMap<T>(NetBuf buf, bool toCheckType)
        where T : class, NetIPack =>
        skipTag(buf, toCheckType) ? read(buf, static (ref r) => r.getLongMap<T, AnyBody>()) : [];

    [NoCaller("a buffer reads and writes every kind of value")]
    public static SortedDictionary<string, T> unpackStringMap<T>(NetBuf buf, bool toCheckType)
        where T : class, NetIPack =>
        skipTag(buf, toCheckType) ? read(buf, static (ref r) => r.getStringMap<T, AnyBody>()) : [];

    /// <summary>Both missing, or both there with equal bytes.</summary>
    [NoCaller("a buffer reads and writes every kind of value")]
    public static bool checkBytesEquals(byte[] b1, byte[] b2) =>
        b1 == null || b2 == null ? b1 == b2 : b1.AsSpan().SequenceEqual(b2);

    private static T read<T>(NetBuf buf, Read<T> take)
    {
        var reader = new WireReader(buf.bytes, buf.pos);
        var value = take(ref reader);
        // Stored only after the delegate has returned, so a read that throws leaves the buffer's
        // position where it was.
        buf.pos = reader.Position;
        return value;
    }

    /// <summary>
    /// The bounds test comes first, so at the end of the data no byte is read and the position
    /// stays.
    /// </summary>
    private static bool takeTag(BeanValueType type, NetBuf buf) =>
        buf.pos < buf.bytes.Length && buf.bytes[buf.pos++] == (byte)type;

    // A map is read whatever its tag says.
    private static bool skipTag(NetBuf buf, bool toCheckType) => !toCheckType || buf.pos++ < buf.bytes.Length;
}
