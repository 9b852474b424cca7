using System.Runtime.CompilerServices;

namespace Ostrel;

/// <summary>
/// Writes the fields of a battle record, or reads them back: whoever is recorded names them once, in the order of the bytes.
/// The values carry no tags, so a single wrong width makes every later field unreadable.
/// </summary>
public sealed class RecordStream(NetBuf buf, bool reading)
{
    public bool isReading => reading;
    public NetBuf buffer => buf;

    public void exchange(ref byte value)
    {
        if (reading)
        {
            value = NetPackUtil.getByteValue(buf);
        }
        else
        {
            NetPackUtil.putNoTypeByte(buf, value);
        }
    }

    public void exchange(ref short value)
    {
        if (reading)
        {
            value = NetPackUtil.getShortValue(buf);
        }
        else
        {
            NetPackUtil.putNoTypeShort(buf, value);
        }
    }

    public void exchange(ref int value)
    {
        if (reading)
        {
            value = NetPackUtil.getIntValue(buf);
        }
        else
        {
            NetPackUtil.putNoTypeInt(buf, value);
        }
    }

    public void exchange(ref long value)
    {
        if (reading)
        {
            value = NetPackUtil.getLongValue(buf);
        }
        else
        {
            NetPackUtil.putNoTypeLong(buf, value);
        }
    }

    /// <summary>A missing text stays missing.</summary>
    public void exchange(ref string? value)
    {
        if (!reading)
        {
            NetPackUtil.putString(buf, value);
        }
        else
        {
            value = NetPackUtil.checkNullType(BeanValueType.BVT_STRING, buf) ? null : NetPackUtil.getStringValue(buf);
        }
    }

    public void exchange<T>(T record)
        where T : IRecorded => record.exchange(this);

    /// <summary>A 16-bit count, then the entries; what is read is added behind what is there. The log tells where each list ends.</summary>
    public void exchange<T>(List<T> list, [CallerArgumentExpression(nameof(list))] string name = "")
        where T : IRecorded, new()
    {
        var count = (short)list.Count;
        exchange(ref count);
        for (var i = 0; i < count; i++)
        {
            if (reading)
            {
                list.Add(new T());
            }

            list[reading ? ^1 : i].exchange(this);
        }

        Logger.Log($"{name}:{count}, {buf.pos}");
    }
}
