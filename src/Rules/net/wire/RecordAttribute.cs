namespace Ostrel;

/// <summary>
/// Marks a wire record: a partial class whose public fields, in the order of their declaration, are its
/// values on the wire. Packing, unpacking and registration are generated, so a new field is one line.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RecordAttribute(uint stubID) : Attribute
{
    /// <summary>Names the class on the wire.</summary>
    public uint StubID { get; } = stubID;

    /// <summary>Whether a reader may make the record when it meets one inside another value.</summary>
    public bool Registered { get; set; } = true;
}

/// <summary>A field of a record that only this process uses.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotOnWireAttribute : Attribute;
