using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.IO.Compression;

namespace Ostrel;

/// <summary>
/// The compressed block of payloads, records and configuration files: the raw length as four bytes, most significant
/// first, then the raw bytes when they are few, else a gzip stream.
/// </summary>
public static class ZipHelper
{
    private const int DO_GZIP_LENGTH = 512;

    /// <summary>Blocks come from other machines: a length beyond this is refused.</summary>
    public const int MaxRawLength = 64 << 20;

    [return: NotNullIfNotNull(nameof(raw))]
    public static byte[]? gzipBytes(byte[]? raw, int level)
    {
        if (raw == null)
        {
            return null;
        }

        var length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, raw.Length);
        if (raw.Length < DO_GZIP_LENGTH)
        {
            return [.. length, .. raw];
        }

        using var block = new MemoryStream(raw.Length / 2);
        block.Write(length);
        using (var gzip = new GZipStream(block, new ZLibCompressionOptions { CompressionLevel = level }, leaveOpen: true))
        {
            gzip.Write(raw);
        }

        return block.ToArray();
    }

    /// <summary>None when the block is damaged or too long. A short block of raw bytes is filled up with zeros.</summary>
    public static byte[]? ungzipBytes(byte[]? block, int longest = MaxRawLength)
    {
        if (block == null || block.Length < 4)
        {
            return null;
        }

        var rawLength = BinaryPrimitives.ReadUInt32BigEndian(block);
        if (rawLength > longest)
        {
            return null;
        }

        if (rawLength >= DO_GZIP_LENGTH)
        {
            return inflate(block, (int)rawLength);
        }

        var raw = new byte[rawLength];
        block.AsSpan(4, Math.Min(raw.Length, block.Length - 4)).CopyTo(raw);
        return raw;
    }

    /// <summary>
    /// Compresses a file to its name with the extension behind it. The result gets that name when it is complete, so a
    /// process that dies on the way leaves no fragment that looks like a finished file. It keeps the time at which the file was last written.
    /// </summary>
    public static bool gzipFile(string path, string extension)
    {
        var target = path + extension;
        var partial = target + ".part";
        using var input = File.OpenRead(path);
        if (File.Exists(target))
        {
            throw new IOException($"{target} exists already");
        }

        var output = File.Create(partial);
        try
        {
            using (output)
            using (var gzip = new GZipStream(output, CompressionLevel.Fastest))
            {
                input.CopyTo(gzip);
            }

            File.SetLastWriteTimeUtc(partial, File.GetLastWriteTimeUtc(path));
            File.Move(partial, target);
            return true;
        }
        catch (Exception failure)
        {
            Logger.Log($"gzip failed:{failure.Message}");
            File.Delete(partial);
            return false;
        }
    }

    private static byte[]? inflate(byte[] block, int rawLength)
    {
        // The announced length is only a claim: the buffer grows with what really arrives.
        var raw = new byte[Math.Min(rawLength, Math.Max(4096, 8L * block.Length))];
        var filled = 0;
        try
        {
            using var gzip = new GZipStream(new MemoryStream(block, 4, block.Length - 4), CompressionMode.Decompress);
            while (true)
            {
                filled += gzip.ReadAtLeast(raw.AsSpan(filled), raw.Length - filled, throwOnEndOfStream: false);
                if (filled < raw.Length)
                {
                    return null;
                }

                if (filled == rawLength)
                {
                    break;
                }

                Array.Resize(ref raw, (int)Math.Min(rawLength, 2L * raw.Length));
            }
            // Only at its end does the stream prove its checksum.
            gzip.ReadByte();
            return raw;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
