using System.Buffers.Binary;
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel;

/// <summary>The standard CRC-32 that ends every outgoing frame.</summary>
public class CRC32 : HashAlgorithm
{
    public const uint DefaultPolynomial = 0xEDB88320;

    private readonly Crc32 sum = new();

    public CRC32() => HashSizeValue = 32;

    /// <summary>Of the text's ASCII bytes; every other character counts as a question mark.</summary>
    public static int Compute(string text) => (int)Crc32.HashToUInt32(Encoding.ASCII.GetBytes(text));

    public static int Compute(byte[] bytes, int offset, int count) => (int)Crc32.HashToUInt32(bytes.AsSpan(offset, count));

    public static int ToInt32(byte[] bytes) => BinaryPrimitives.ReadInt32LittleEndian(bytes);

    public override void Initialize() => sum.Reset();

    // Unlike the base class's, these keep the register, so that a sum can go on over several arrays.
    public new byte[] ComputeHash(byte[] bytes) => ComputeHash(bytes, 0, bytes.Length);
    public byte[] ComputeHash(string text) => ComputeHash(Encoding.ASCII.GetBytes(text));
    public new byte[] ComputeHash(byte[] bytes, int offset, int count)
    {
        HashCore(bytes, offset, count);
        return HashFinal();
    }

    protected override void HashCore(byte[] bytes, int offset, int count) => sum.Append(bytes.AsSpan(offset, count));

    protected override byte[] HashFinal() => sum.GetCurrentHash();
}
