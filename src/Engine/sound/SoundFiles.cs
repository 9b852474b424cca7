using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>Clips from WAV files with 16 bits a sample, and back to them.</summary>
public static class SoundFiles
{
    private const int HeaderLength = 44;
    private const int PlainSamples = 1;
    private const int BytesPerSample = 2;

    public static SoundClip Read(string name, ReadOnlySpan<byte> content)
    {
        if (content.Length < 12 || !content.StartsWith("RIFF"u8) || !content[8..].StartsWith("WAVE"u8))
        {
            throw Damaged(name);
        }

        ReadOnlySpan<byte> format = default;
        for (var rest = content[12..]; rest.Length >= 8;)
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            if (length > rest.Length - 8)
            {
                break;
            }

            var part = rest.Slice(8, (int)length);
            if (rest.StartsWith("fmt "u8))
            {
                format = part;
            }
            else if (rest.StartsWith("data"u8))
            {
                return ReadSamples(name, format, part);
            }

            rest = rest[Math.Min(rest.Length, 8 + part.Length + part.Length % 2)..];
        }

        throw Damaged(name);
    }

    public static byte[] Write(SoundClip clip)
    {
        var length = clip.Samples.Length * BytesPerSample;
        var content = new byte[HeaderLength + length];
        var header = content.AsSpan();
        "RIFF"u8.CopyTo(header);
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], content.Length - 8);
        "WAVEfmt "u8.CopyTo(header[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(header[20..], PlainSamples);
        BinaryPrimitives.WriteInt16LittleEndian(header[22..], (short)clip.Channels);
        BinaryPrimitives.WriteInt32LittleEndian(header[24..], clip.Rate);
        BinaryPrimitives.WriteInt32LittleEndian(header[28..], clip.Rate * clip.Channels * BytesPerSample);
        BinaryPrimitives.WriteInt16LittleEndian(header[32..], (short)(clip.Channels * BytesPerSample));
        BinaryPrimitives.WriteInt16LittleEndian(header[34..], 8 * BytesPerSample);
        "data"u8.CopyTo(header[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[40..], length);
        for (var i = 0; i < clip.Samples.Length; i++)
        {
            var level = (short)MathF.Round(Math.Clamp(clip.Samples[i], -1, 1) * short.MaxValue);
            BinaryPrimitives.WriteInt16LittleEndian(header[(HeaderLength + i * BytesPerSample)..], level);
        }

        return content;
    }

    private static SoundClip ReadSamples(string name, ReadOnlySpan<byte> format, ReadOnlySpan<byte> data)
    {
        if (format.Length < 16 || BinaryPrimitives.ReadInt16LittleEndian(format) != PlainSamples
            || BinaryPrimitives.ReadInt16LittleEndian(format[14..]) != 8 * BytesPerSample)
        {
            throw Damaged(name);
        }

        var channels = BinaryPrimitives.ReadInt16LittleEndian(format[2..]);
        var rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        if (channels is not (1 or 2) || rate <= 0)
        {
            throw Damaged(name);
        }

        var levels = MemoryMarshal.Cast<byte, short>(data);
        var samples = new float[levels.Length / channels * channels];
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = levels[i] / (float)short.MaxValue;
        }

        return new SoundClip(samples, channels, rate) { Name = name };
    }

    private static InvalidDataException Damaged(string name) => new($"{name} is no WAV file with one or two channels of 16 bits a sample");
}
