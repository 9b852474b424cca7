/*
 * Computes CRC-32 a byte at a time from a table of 256 entries. The static Compute methods start
 * from a fresh register, while an instance carries its register from call to call until Initialize
 * sets it back. Both go through fold and invert the register for the result. Tables are cached by
 * polynomial and shared, so nothing may write to one once it is built.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel.Game;

/// <summary>The standard CRC-32 that ends every outgoing frame.</summary>
public class CRC32 : HashAlgorithm
{
    public const uint DefaultPolynomial = 0xEDB88320;
    private const uint _allOnes = 0xFFFFFFFF;

    private static readonly ConcurrentDictionary<uint, uint[]> _crc32TablesCache = new();
    /// <summary>
    /// Must stay below the cache: static fields are initialised in textual order, and tableOf needs
    /// the cache.
    /// </summary>
    private static readonly uint[] defaultTable = tableOf(DefaultPolynomial);

    private readonly uint[] _crc32Table;
    private uint _crc = _allOnes;

    public CRC32() : this(DefaultPolynomial) { }

    public CRC32(uint polynomial)
    {
        HashSizeValue = 32;
        _crc32Table = tableOf(polynomial);
    }

    /// <summary>Of the text's ASCII bytes; every other character counts as a question mark.</summary>
    public static int Compute(string text) => (int)~fold(defaultTable, _allOnes, Encoding.ASCII.GetBytes(text));

    public static int Compute(byte[] bytes, int offset, int count) =>
        (int)~fold(defaultTable, _allOnes, bytes.AsSpan(offset, count));

    /// <summary>
    /// Reads the byte order that HashFinal writes, so a fresh instance's hash gives the same number
    /// as Compute. Needs at least four bytes.
    /// </summary>
    public static int ToInt32(byte[] bytes) => BinaryPrimitives.ReadInt32LittleEndian(bytes);

    public override void Initialize() => _crc = _allOnes;

    // Unlike the base class's, these keep the register, so that a sum can go on over several arrays.
    public new byte[] ComputeHash(byte[] bytes) => ComputeHash(bytes, 0, bytes.Length);
    public byte[] ComputeHash(string text) => ComputeHash(Encoding.ASCII.GetBytes(text));
    public new byte[] ComputeHash(byte[] bytes, int offset, int count)
    {
        HashCore(bytes, offset, count);
        return HashFinal();
    }

    protected override void HashCore(byte[] bytes, int offset, int count) =>
        _crc = fold(_crc32Table, _crc, bytes.AsSpan(offset, count));

    protected override byte[] HashFinal()
    {
        var hash = new byte[4];
        // Inverts a copy only; the register stays as it was, ready for more bytes.
        BinaryPrimitives.WriteUInt32LittleEndian(hash, ~_crc);
        return hash;
    }

    private static uint fold(uint[] table, uint register, ReadOnlySpan<byte> bytes)
    {
        foreach (var next in bytes)
        {
            register = (register >> 8) ^ table[(register & 0xFF) ^ next];
        }

        return register;
    }

    private static uint[] tableOf(uint polynomial) => _crc32TablesCache.GetOrAdd(polynomial, static polynomial =>
    {
        var table = new uint[256];
        for (uint i = 0; i < 256; i++)
        {
            var entry = i;
            for (var step = 0; step < 8; step++)
            {
                // For 128, seven shifts leave 1 and the eighth step gives the polynomial itself,
                // so table[128] is 0xEDB88320 by default.
                entry = (entry & 1) != 0 ? (entry >> 1) ^ polynomial : entry >> 1;
            }

            table[i] = entry;
        }

        return table;
    });
}
