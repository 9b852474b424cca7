/*
 * Checks the helpers that pack, sum up and encipher bytes. ZipHelper is tested by round trips,
 * damaged input and files, while CRC32 and RC4Engine are held against known results.
 */
using System.IO.Compression;
using System.Text;

namespace Ostrel.Game.Tests;

public class CodecTests
{
    private static byte[] Sample(int length) => Enumerable.Range(0, length).Select(i => (byte)(i * i >> 4)).ToArray();

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(511)]
    [InlineData(512)]
    [InlineData(300_000)]
    public void BlocksComeBack(int length)
    {
        var raw = Sample(length);
        var block = ZipHelper.gzipBytes(raw, 1);
        Assert.Equal(raw, ZipHelper.ungzipBytes(block));
        // A block starts with four bytes of length. Below 512 bytes the data follows as it is, so
        // 511 give 515; from 512 on a gzip stream follows, known by its first three bytes.
        if (length < 512)
        {
            Assert.Equal(length + 4, block.Length);
        }
        else
        {
            Assert.Equal([0x1F, 0x8B, 8], block[4..7]);
        }
    }

    [Fact]
    public void DamagedBlocksAreRefused()
    {
        Assert.Null(ZipHelper.gzipBytes(null, 1));
        Assert.Null(ZipHelper.ungzipBytes([0, 0, 0]));
        // The header announces 5 bytes but only 2 follow; the rest is filled with zeros. Three
        // bytes, as above, are too few even for a header.
        Assert.Equal([0x61, 0x62, 0, 0, 0], ZipHelper.ungzipBytes([0, 0, 0, 5, 0x61, 0x62]));

        var block = ZipHelper.gzipBytes(Sample(5000), 1);
        Assert.Null(ZipHelper.ungzipBytes(block[..^200]));
        // These places hit the gzip signature, the packed data and the checksum in the last eight
        // bytes. Each round damages a fresh copy.
        foreach (var place in new[] { 4, 200, block.Length - 8 })
        {
            var damaged = (byte[])block.Clone();
            damaged[place] ^= 0xFF;
            Assert.Null(ZipHelper.ungzipBytes(damaged));
        }
    }

    [Theory]
    [InlineData(0x7F)]
    [InlineData(0xFF)]
    [InlineData(0x03)]
    public void AnAnnouncedLengthCostsNoMemory(byte top)
    {
        var block = ZipHelper.gzipBytes(Sample(5000), 1);
        (block[0], block[1]) = (top, 0xFF);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(ZipHelper.ungzipBytes(block));
        // Refusing the block may cost at most 1 MB.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    [Fact]
    public void AFileIsCompressedWholeOrNotAtAll()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var path = Path.Combine(folder, "old.log");
        File.WriteAllBytes(path, Sample(5000));

        // A process died while it compressed this file.
        File.WriteAllBytes(path + ".gz.part", Sample(9000));
        Assert.True(ZipHelper.gzipFile(path, ".gz"));
        // The source and the finished archive remain; the leftover part file must be gone.
        Assert.Equal(2, Directory.GetFiles(folder).Length);
        using (var gzip = new GZipStream(File.OpenRead(path + ".gz"), CompressionMode.Decompress))
        {
            var raw = new MemoryStream();
            gzip.CopyTo(raw);
            Assert.Equal(Sample(5000), raw.ToArray());
        }

        // An archive that already exists is not overwritten.
        Assert.Throws<IOException>(() => ZipHelper.gzipFile(path, ".gz"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Checksums()
    {
        Assert.Equal(-873187034, CRC32.Compute("123456789"));
        // A character outside ASCII counts as a question mark.
        Assert.Equal(CRC32.Compute("a?c"), CRC32.Compute("a中c"));
        // Starts at index 2 and takes 3 bytes, thus "abc".
        Assert.Equal(891568578, CRC32.Compute(Encoding.ASCII.GetBytes("xxabcx"), 2, 3));
        using var sum = new CRC32();
        sum.ComputeHash("1234");
        // The sum carries on from one call to the next, so both pieces give the value of the whole
        // "123456789".
        Assert.Equal(-873187034, CRC32.ToInt32(sum.ComputeHash("56789")));

        // The one of storage devices and its check value.
        using var other = new CRC32(0x82F63B78);
        Assert.Equal(unchecked((int)0xE3069283), CRC32.ToInt32(other.ComputeHash("123456789")));
    }

    [Theory]
    [InlineData("Key", "Plaintext", "BBF316E8D940AF0AD3")]
    [InlineData("Wiki", "pedia", "1021BF0420")]
    [InlineData("Secret", "Attack at dawn", "459448701A190F4FA514250A38D4")]
    public void TheCipherKeepsToThePublishedVectors(string key, string plain, string enciphered)
    {
        var data = Encoding.ASCII.GetBytes(plain);
        // The result comes back through the same variable.
        RC4Engine.RC4(ref data, Encoding.ASCII.GetBytes(key));
        Assert.Equal(enciphered, ConvertHelper.ToHEXString(data));
    }

    [Fact]
    public void TheConfigurationKeyIsASetting() => Assert.Equal(22, RC4Engine.kJosnKey?.Length);
}
