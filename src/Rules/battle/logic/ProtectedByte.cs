/*
 * Keeps a byte XORed with a fixed key and undoes that in the conversion back: 5 is stored as 0xB3,
 * and a holder left at default reads as 182.
 */
namespace Ostrel;

/// <summary>A byte kept like the number of a <see cref="ProtectedInt"/>.</summary>
public readonly struct ProtectedByte : IEquatable<ProtectedByte>
{
    private const byte key_ = 0xB6;

    private readonly byte orig_;

    private ProtectedByte(byte value) => orig_ = (byte)(value ^ key_);

    public static implicit operator ProtectedByte(byte value) => new(value);

    public static implicit operator byte(ProtectedByte holder) => (byte)(holder.orig_ ^ key_);

    /// <summary>
    /// Both holders use one key, so equal stored bytes mean equal plain values.
    /// </summary>
    public bool Equals(ProtectedByte other) => orig_ == other.orig_;

    public override bool Equals(object? obj) => obj is ProtectedByte other && Equals(other);

    public override int GetHashCode() => orig_;

    public override string ToString() => ((byte)this).ToString();
}
