using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Ostrel.Game;

/// <summary>
/// Speech as it travels through the chat and stays in its records: one packet for each 20 milliseconds, its length before it as
/// four bytes, the lowest first. One thread at a time.
/// </summary>
public static class OpusCodecWapper
{
    private const int Rate = SoundClip.CommonRate, FrameLength = Rate / 50, BitsPerSecond = 8192;
    private const int LengthBytes = sizeof(int), LargestPacket = FrameLength * sizeof(short);

    /// <summary>Eleven seconds, the longest that anybody can say. Empty packets cost a sender next to nothing, and would mute the game for minutes.</summary>
    private const int MostPackets = 550;

    private static IOpusEncoder encoder_;
    private static IOpusDecoder decoder_;

    /// <summary>Speech from -1 to 1. What is missing in the last packet is silence.</summary>
    public static byte[] encode(ReadOnlySpan<float> samples)
    {
        encoder_ ??= createEncoder();
        MemoryStream message = new();
        Span<short> frame = stackalloc short[FrameLength];
        var packet = new byte[LengthBytes + LargestPacket];
        for (; samples.Length > 0; samples = samples[Math.Min(FrameLength, samples.Length)..])
        {
            frame.Clear();
            for (var i = 0; i < frame.Length && i < samples.Length; i++)
            {
                frame[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
            }

            var length = encoder_.Encode(frame, FrameLength, packet.AsSpan(LengthBytes), LargestPacket);
            BinaryPrimitives.WriteInt32LittleEndian(packet, length);
            message.Write(packet, 0, LengthBytes + length);
        }

        return message.ToArray();
    }

    /// <summary>None when the message is damaged. A single packet that can't be read is left out.</summary>
    public static float[] decode(ReadOnlySpan<byte> message)
    {
        decoder_ ??= createDecoder();
        List<float> speech = [];
        Span<short> frame = stackalloc short[FrameLength];
        for (var packets = 0; message.Length >= LengthBytes && packets < MostPackets; packets++)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(message);
            message = message[LengthBytes..];
            if (length < 0 || length > message.Length)
            {
                return null;
            }

            foreach (var sample in frame[..read(message[..length], frame)])
            {
                speech.Add(sample / (float)short.MaxValue);
            }

            message = message[length..];
        }

        return [.. speech];
    }

    private static int read(ReadOnlySpan<byte> packet, Span<short> frame)
    {
        try
        {
            return decoder_.Decode(packet, frame, FrameLength);
        }
        catch (Exception damage) when (damage is OpusException or ArgumentException or IndexOutOfRangeException)
        {
            return 0;
        }
    }

    private static IOpusEncoder createEncoder()
    {
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        var encoder = OpusCodecFactory.CreateEncoder(Rate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        encoder.Bitrate = BitsPerSecond;
        return encoder;
    }

    private static IOpusDecoder createDecoder()
    {
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        return OpusCodecFactory.CreateDecoder(Rate, 1);
    }
}
