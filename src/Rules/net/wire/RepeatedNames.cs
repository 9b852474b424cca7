using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Ostrel;

/// <summary>
/// The texts that records inside others hold are mostly names of kinds, the same few a hundred times over: what has
/// come lately is handed out again instead of being made anew. Threads share it without a lock, as each place is
/// written whole and a name that was displaced is only made once more.
/// </summary>
internal static class RepeatedNames
{
    private const int Shortest = sizeof(uint);
    private const int Longest = 2 * sizeof(ulong);
    private const int PlaceBits = 8;

    private static readonly Name[] places = new Name[1 << PlaceBits];

    internal static string read(ReadOnlySpan<byte> text)
    {
        if (text.Length is < Shortest or > Longest)
        {
            return decode(text);
        }

        // Both ends together hold every letter, so nothing else has to be compared.
        var (first, last) = text.Length >= sizeof(ulong)
            ? (BinaryPrimitives.ReadUInt64LittleEndian(text), BinaryPrimitives.ReadUInt64LittleEndian(text[^sizeof(ulong)..]))
            : (BinaryPrimitives.ReadUInt32LittleEndian(text), BinaryPrimitives.ReadUInt32LittleEndian(text[^sizeof(uint)..]));
        ref var place = ref places[((first ^ BitOperations.RotateLeft(last, 29)) * 0x9E3779B97F4A7C15) >> (64 - PlaceBits)];
        var known = place;
        if (known == null || known.First != first || known.Last != last || known.Length != text.Length)
        {
            place = known = new Name(first, last, text.Length, decode(text));
        }

        return known.Text;
    }

    /// <summary>Most are plain letters, and these need no second look at each byte.</summary>
    internal static string decode(ReadOnlySpan<byte> text) =>
        Ascii.IsValid(text) ? Encoding.Latin1.GetString(text) : Encoding.UTF8.GetString(text);

    private sealed class Name(ulong first, ulong last, int length, string text)
    {
        internal readonly ulong First = first, Last = last;
        internal readonly int Length = length;
        internal readonly string Text = text;
    }
}
