using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Ostrel.Engine;

/// <summary>
/// Packaged clips: the number of channels, how many moments an encoder needed before the first one, how many follow, then Opus packets
/// of 20 milliseconds, each behind its length. They take a twelfth of the plain levels.
/// </summary>
public static class SoundFiles
{
    public const string Ending = ".clip";

    private const int HeaderLength = 7;
    private const int BitsPerChannel = 64000;
    private const int LargestPacket = 1275 + 1;

    /// <summary>What plays longer is unpacked while it plays, or a few tunes would take as much memory as all pictures.</summary>
    private const float LongestWhole = 12;

    public static SoundClip Read(string name, ReadOnlySpan<byte> content)
    {
        if (content.Length < HeaderLength)
        {
            throw Damaged(name);
        }

        var (channels, skipped, length) = (content[0], BinaryPrimitives.ReadUInt16LittleEndian(content[1..]), BinaryPrimitives.ReadInt32LittleEndian(content[3..]));
        var packets = new List<byte[]>();
        for (var rest = content[HeaderLength..]; rest.Length > 0;)
        {
            var size = rest.Length < 2 ? 0 : BinaryPrimitives.ReadUInt16LittleEndian(rest);
            if (size == 0 || size > rest.Length - 2)
            {
                throw Damaged(name);
            }

            packets.Add(rest.Slice(2, size).ToArray());
            rest = rest[(2 + size)..];
        }

        if (channels is not (1 or 2) || length < 0 || skipped + (long)length > (long)packets.Count * PackedSound.FrameLength)
        {
            throw Damaged(name);
        }

        var packed = new PackedSound([.. packets], channels, skipped, length);
        var clip = (float)length / SoundClip.CommonRate > LongestWhole ? new SoundClip(packed) : new SoundClip(packed.Unpack(), channels);
        clip.Name = name;
        return clip;
    }

    /// <param name="loops">Then its end is heard before its beginning, and nothing tells where it starts again.</param>
    public static byte[] Write(SoundClip clip, bool loops = false)
    {
        if (clip.Rate != SoundClip.CommonRate)
        {
            throw new ArgumentException($"Clips are packed at {SoundClip.CommonRate} samples a second, not {clip.Rate}");
        }

        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        using var encoder = OpusCodecFactory.CreateEncoder(SoundClip.CommonRate, clip.Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = BitsPerChannel * clip.Channels;
        encoder.UseVBR = true;

        // The first packet of any stream is rough, so it holds what comes before the clip.
        var content = new MemoryStream();
        Span<byte> header = stackalloc byte[HeaderLength];
        header[0] = (byte)clip.Channels;
        BinaryPrimitives.WriteUInt16LittleEndian(header[1..], (ushort)(PackedSound.FrameLength + encoder.Lookahead));
        BinaryPrimitives.WriteInt32LittleEndian(header[3..], clip.Length);
        content.Write(header);
        var samples = clip.Samples;
        var frame = new float[PackedSound.FrameLength * clip.Channels];
        var packet = new byte[LargestPacket];
        Span<byte> size = stackalloc byte[2];
        for (var first = -PackedSound.FrameLength; first < clip.Length + encoder.Lookahead; first += PackedSound.FrameLength)
        {
            for (var i = 0; i < frame.Length; i++)
            {
                var place = first * clip.Channels + i;
                frame[i] = loops ? samples[(place % samples.Length + samples.Length) % samples.Length]
                    : place >= 0 && place < samples.Length ? samples[place]
                    : 0;
            }

            var length = encoder.Encode(frame, PackedSound.FrameLength, packet, packet.Length);
            BinaryPrimitives.WriteUInt16LittleEndian(size, (ushort)length);
            content.Write(size);
            content.Write(packet, 0, length);
        }

        return content.ToArray();
    }

    private static InvalidDataException Damaged(string name) => new($"{name} is no packed sound");
}
