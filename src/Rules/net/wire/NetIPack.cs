namespace Ostrel;

/// <summary>A structured value on the wire. Its classes are declared in <c>records/</c>.</summary>
public interface NetIPack
{
    /// <summary>Writes the body: the fields in order, without count or end mark.</summary>
    void pack(NetBuf buf);

    /// <summary>Reads a whole body. Fields that it doesn't hold keep their values.</summary>
    bool unpack(byte[] b);

    int getStubID();

    /// <summary>Reads the body that <paramref name="body"/> stands on, in place.</summary>
    bool unpack(ref WireReader body) => unpack(body.Rest.ToArray());
}
