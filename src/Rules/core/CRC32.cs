using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel;

/// <summary>The CRC-32 that ends every outgoing frame, and its relatives with other polynomials.</summary>
public class CRC32 : HashAlgorithm
{
    /// <summary>The standard one, with its lowest bit first.</summary>
    public const uint DefaultPolynomial = 0xEDB88320;

    private const uint _allOnes = uint.MaxValue;

    private static readonly ConcurrentDictionary<uint, uint[]> _crc32TablesCache = [];

    private readonly uint[] _crc32Table;
    private uint _crc = _allOnes;

    public CRC32() : this(DefaultPolynomial) { }

    public CRC32(uint polynomial)
    {
        HashSizeValue = 32;
        _crc32Table = _crc32TablesCache.GetOrAdd(polynomial, static polynomial => [.. Enumerable.Range(0, 256).Select(entry => entryOf((uint)entry, polynomial))]);
    }

    /// <summary>Of the text's ASCII bytes; every other character counts as a question mark.</summary>
    public static int Compute(string text) => (int)Crc32.HashToUInt32(Encoding.ASCII.GetBytes(text));

    public static int Compute(byte[] bytes, int offset, int count) => Compute(bytes.AsSpan(offset, count));

    public static int Compute(ReadOnlySpan<byte> bytes) => (int)Crc32.HashToUInt32(bytes);

    [NoCaller("a sum of bytes that lie together")]
    public static int ToInt32(byte[] bytes) => BinaryPrimitives.ReadInt32LittleEndian(bytes);

    public override void Initialize() => _crc = _allOnes;

    // Unlike the base class's, these keep the register, so that a sum can go on over several arrays.
    public new byte[] ComputeHash(byte[] bytes) => ComputeHash(bytes, 0, bytes.Length);
    [NoCaller("a sum of bytes that lie together")]
    public byte[] ComputeHash(string text) => ComputeHash(Encoding.ASCII.GetBytes(text));
    public new byte[] ComputeHash(byte[] bytes, int offset, int count)
    {
        HashCore(bytes, offset, count);
        return HashFinal();
    }

    protected override void HashCore(byte[] bytes, int offset, int count)
    {
        foreach (var value in bytes.AsSpan(offset, count))
        {
            _crc = (_crc >> 8) ^ _crc32Table[(byte)(_crc ^ value)];
        }
    }

    protected override byte[] HashFinal() => BitConverter.GetBytes(_crc ^ _allOnes);

    private static uint entryOf(uint entry, uint polynomial)
    {
        for (var bit = 0; bit < 8; bit++)
        {
            entry = (entry & 1) == 0 ? entry >> 1 : (entry >> 1) ^ polynomial;
        }

        return entry;
    }
}
