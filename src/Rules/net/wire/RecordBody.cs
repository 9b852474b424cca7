namespace Ostrel;

/// <summary>
/// How a record's body is read, as a type argument: code that reads lists of records is then compiled for each class and calls
/// it directly, where looking up each record's method would take a tenth of the time.
/// </summary>
public interface RecordBody
{
    static abstract bool unpack(NetIPack record, ref WireReader body);
}

/// <summary>The body of a record whose class only shows when it arrives.</summary>
public readonly struct AnyBody : RecordBody
{
    public static bool unpack(NetIPack record, ref WireReader body) => record.unpack(ref body);
}
