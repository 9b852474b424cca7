namespace Ostrel;

/// <summary>
/// A whole number that never lies in memory as itself, so that a memory scanner doesn't find it. Code only ever sees
/// the plain value. A holder that was never written (a fresh array, <c>default</c>) reads as a large negative number:
/// a parameter that a table forgot then fails its range check.
/// </summary>
public readonly struct ProtectedInt : IEquatable<ProtectedInt>
{
    private const int key_ = unchecked((int)0xB5A3_1C69);

    private readonly int orig_;

    private ProtectedInt(int value) => orig_ = value ^ key_;

    public static implicit operator ProtectedInt(int value) => new(value);

    public static implicit operator int(ProtectedInt holder) => holder.orig_ ^ key_;

    public bool Equals(ProtectedInt other) => orig_ == other.orig_;

    public override bool Equals(object? obj) => obj is ProtectedInt other && Equals(other);

    public override int GetHashCode() => orig_;

    public override string ToString() => ((int)this).ToString();
}
