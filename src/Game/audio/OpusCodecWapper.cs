using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using Ostrel.Game.Opus;

namespace Ostrel.Game;

/// <summary>
/// Speech as it travels through the chat and stays in its records: one packet for each 20 milliseconds, its length before it as
/// four bytes, the lowest first. One thread at a time.
/// </summary>
public static class OpusCodecWapper
{
    private const int BitsPerSecond = 8192, LengthBytes = sizeof(int);

    /// <summary>Eleven seconds, the longest that anybody can say. Empty packets cost a sender next to nothing, and would mute the game for minutes.</summary>
    private const int MostPackets = 550;

    private static Codec? codec;

    private sealed record Codec(OpusEncoder encoder, OpusDecoder decoder, CodecArgument arguments);

    /// <summary>For another form of sound. Whoever only speaks needs not ask: the first message brings what the chat has agreed on.</summary>
    /// <param name="bitrate">Bits a second.</param>
    /// <param name="correctsErrors">For lines that lose packets.</param>
    [MemberNotNull(nameof(codec))]
    public static void initCodec(int simpleRate, int channels, Mode mode, int bitrate = BitsPerSecond, bool correctsErrors = false)
    {
        cleanupCodec();
        codec = new Codec(OpusEncoder.Create(simpleRate, channels, mode), OpusDecoder.Create(simpleRate, channels), CodecArgument.Create(simpleRate, channels));
        (codec.encoder.Bitrate, codec.encoder.ForwardErrorCorrection) = (bitrate, correctsErrors);
    }

    public static void cleanupCodec()
    {
        codec?.encoder.Dispose();
        codec?.decoder.Dispose();
        codec = null;
    }

    /// <summary>Speech from -1 to 1. What is missing in the last packet is silence.</summary>
    public static byte[] encode(ReadOnlySpan<float> samples)
    {
        var (encoder, _, arguments) = begin();
        MemoryStream message = new();
        var (length, frame) = (arguments.FrameCount, new short[arguments.FrameCount]);
        var packet = new byte[LengthBytes + arguments.PacketLength];
        for (; samples.Length > 0; samples = samples[Math.Min(length, samples.Length)..])
        {
            Array.Clear(frame);
            DataTypeHelper.encodePCM(samples[..Math.Min(length, samples.Length)], frame);
            var bytes = encoder.Encode(frame, packet.AsSpan(LengthBytes));
            if (bytes > 0)
            {
                BinaryPrimitives.WriteInt32LittleEndian(packet, bytes);
                message.Write(packet, 0, LengthBytes + bytes);
            }
        }

        return message.ToArray();
    }

    /// <summary>None when the message is damaged. A single packet that can't be read is left out.</summary>
    public static float[]? decode(ReadOnlySpan<byte> message)
    {
        var (_, decoder, arguments) = begin();
        List<float> speech = [];
        var frame = new short[arguments.FrameCount];
        for (var packets = 0; message.Length >= LengthBytes && packets < MostPackets; packets++)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(message);
            message = message[LengthBytes..];
            if (length < 0 || length > message.Length)
            {
                return null;
            }

            DataTypeHelper.decodePCM(frame.AsSpan(0, decoder.Decode(message[..length], frame)), speech);
            message = message[length..];
        }

        return [.. speech];
    }

    private static Codec begin()
    {
        if (codec == null)
        {
            initCodec(SoundClip.CommonRate, 1, Mode.Voip);
        }

        return codec;
    }
}
