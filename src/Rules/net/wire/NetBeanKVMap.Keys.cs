/*
 * Gives the transport its own entries in the map, under negative keys at which the command's
 * setters store nothing and its getters find nothing. The accessors go through saveReserved and
 * readReserved, which skip that check of the sign but take the same lock. A null value removes the
 * entry, and a missing entry, or one with another tag, reads as 0 or null. Entries are sorted by
 * signed key, so these are packed from -20 up to -2, ahead of the command's own.
 */
namespace Ostrel;

// The keys: those that commands name, and those of the transport with their accessors.
public partial class NetBeanKVMap
{
    /// <summary>
    /// The keys are signed bytes, so a command can go up to 127. Key 0 is accepted too, though no
    /// constant names it.
    /// </summary>
    public const sbyte KEY1 = 1;
    public const sbyte KEY2 = 2;
    public const sbyte KEY3 = 3;
    public const sbyte KEY4 = 4;
    public const sbyte KEY5 = 5;
    public const sbyte KEY6 = 6;
    public const sbyte KEY7 = 7;
    public const sbyte KEY8 = 8;
    public const sbyte KEY9 = 9;
    public const sbyte KEY10 = 10;
    public const sbyte KEY11 = 11;
    public const sbyte KEY12 = 12;
    public const sbyte KEY13 = 13;
    public const sbyte KEY14 = 14;
    public const sbyte KEY15 = 15;
    public const sbyte KEY16 = 16;
    public const sbyte KEY17 = 17;
    public const sbyte KEY18 = 18;
    public const sbyte KEY19 = 19;
    public const sbyte KEY20 = 20;

    /// <summary>
    /// On the wire a key is one byte: -20 is written as 236 and cast back on reading. Both ends
    /// must use the same number for a key.
    /// </summary>
    public const sbyte KEY_RPLAYER = -20;
    public const sbyte KEY_ETAG = -13;
    public const sbyte KEY_SENDTIME = -12;
    public const sbyte KEY_DEPENDENCY = -11;
    public const sbyte KEY_OPERATE = -10;
    public const sbyte KEY_IMPLID = -9;
    public const sbyte KEY_OPSEQ = -8;
    public const sbyte KEY_PEERNODE = -7;
    public const sbyte KEY_PEERIP = -6;
    public const sbyte KEY_ERRORCOMMENT = -5;
    public const sbyte KEY_ERRORCODE = -4;
    public const sbyte KEY_VIA = -3;
    public const sbyte KEY_ATTACHMENT = -2;

    /// <summary>The sending player's own record.</summary>
    public void setPlayInfoPack(NetIPack record) => saveReserved(KEY_RPLAYER, BeanValueType.BVT_OBJECT, record);

    /// <summary>The command's tag: an answer carries its request's, and equal ones are executed once.</summary>
    public void setEtag(long seq) => saveReserved(KEY_ETAG, BeanValueType.BVT_LONG, seq);

    /// <summary>
    /// 0 means that there is no tag. Compare with 0 and not for a positive value, since
    /// LinkIdentity.etag also makes negative tags.
    /// </summary>
    public long getEtag() => reservedLong(KEY_ETAG);

    [NoCaller("a message carries it for those on its way")]
    public void setSendTime(long time) => saveReserved(KEY_SENDTIME, BeanValueType.BVT_LONG, time);

    [NoCaller("a message carries it for those on its way")]
    public long getSendTime() => reservedLong(KEY_SENDTIME);

    [NoCaller("a message carries it for those on its way")]
    public void setDependency(string value) => saveReserved(KEY_DEPENDENCY, BeanValueType.BVT_STRING, value);

    [NoCaller("a message carries it for those on its way")]
    public void setOperate(byte operate) => saveReserved(KEY_OPERATE, BeanValueType.BVT_BYTE, operate);

    /// <summary>
    /// A stored 0 and a missing entry look the same to the caller.
    /// </summary>
    [NoCaller("a message carries it for those on its way")]
    public byte getOperate() => readReserved(KEY_OPERATE, BeanValueType.BVT_BYTE) is byte value ? value : (byte)0;

    [NoCaller("a message carries it for those on its way")]
    public void setImplId(long id) => saveReserved(KEY_IMPLID, BeanValueType.BVT_LONG, id);

    [NoCaller("a message carries it for those on its way")]
    public long getImplId() => reservedLong(KEY_IMPLID);

    [NoCaller("a message carries it for those on its way")]
    public void setOPSequence(long seq) => saveReserved(KEY_OPSEQ, BeanValueType.BVT_LONG, seq);

    [NoCaller("a message carries it for those on its way")]
    public long getOPSequence() => reservedLong(KEY_OPSEQ);

    /// <summary>The node whose link delivered the map.</summary>
    public void setPeerNode(string value, bool saveRef = false) => saveReserved(KEY_PEERNODE, BeanValueType.BVT_STRING, value);

    public string? getPeerNode() => reservedText(KEY_PEERNODE);

    /// <summary>
    /// Strings are immutable, so the map keeps the caller's reference whatever saveRef says.
    /// </summary>
    [NoCaller("a message carries it for those on its way")]
    public void setPeerIP(string value, bool saveRef = false) => saveReserved(KEY_PEERIP, BeanValueType.BVT_STRING, value);

    [NoCaller("a message carries it for those on its way")]
    public string? getPeerIP() => reservedText(KEY_PEERIP);

    /// <summary>
    /// Null takes an earlier comment out of the map.
    /// </summary>
    public void setErrorComment(string? value, bool saveRef = false) =>
        saveReserved(KEY_ERRORCOMMENT, BeanValueType.BVT_STRING, value);

    public string? getErrorComment() => reservedText(KEY_ERRORCOMMENT);

    /// <summary>
    /// Code 0 is stored and sent as an entry, yet it reads the same as no entry at all.
    /// </summary>
    public void setErrorCode(int code) => saveReserved(KEY_ERRORCODE, BeanValueType.BVT_INTEGER, code);

    /// <summary>0 is success.</summary>
    public int getErrorCode() => readReserved(KEY_ERRORCODE, BeanValueType.BVT_INTEGER) is int value ? value : 0;

    /// <summary>
    /// Without saveRef the map holds a clone, so the caller may go on changing its array.
    /// </summary>
    [NoCaller("a message carries it for those on its way")]
    public void setViaNode(byte[] via, bool saveRef = false) =>
        saveReserved(KEY_VIA, BeanValueType.BVT_BYTEARRAY, saveRef ? via : via?.Clone());

    [NoCaller("a message carries it for those on its way")]
    public byte[]? getViaNode() => readReserved(KEY_VIA, BeanValueType.BVT_BYTEARRAY) as byte[];

    /// <summary>
    /// Null removes the attachment. With saveRef the caller must leave the array alone, because it
    /// is read again at each packing.
    /// </summary>
    public void setAttachment(byte[]? attachment, bool saveRef = false) =>
        saveReserved(KEY_ATTACHMENT, BeanValueType.BVT_BYTEARRAY, saveRef ? attachment : attachment?.Clone());

    /// <summary>
    /// This is the stored array and not a copy: a change to it alters what the next packing sends.
    /// </summary>
    public byte[]? getAttachment() => readReserved(KEY_ATTACHMENT, BeanValueType.BVT_BYTEARRAY) as byte[];

    /// <summary>
    /// The tag must match exactly: an int stored under the key gives 0 and is not widened.
    /// </summary>
    private long reservedLong(sbyte key) => readReserved(key, BeanValueType.BVT_LONG) is long value ? value : 0;

    private string? reservedText(sbyte key) => readReserved(key, BeanValueType.BVT_STRING) as string;
}
