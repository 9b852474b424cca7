using System.Buffers.Binary;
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

    private static OpusEncoder encoder_;
    private static OpusDecoder decoder_;
    private static CodecArgument arguments_;

    /// <summary>For another form of sound. Whoever only speaks needs not ask: the first message brings what the chat has agreed on.</summary>
    /// <param name="bitrate">Bits a second.</param>
    /// <param name="correctsErrors">For lines that lose packets.</param>
    public static void initCodec(int simpleRate, int channels, Mode mode, int bitrate = BitsPerSecond, bool correctsErrors = false)
    {
        cleanupCodec();
        arguments_ = CodecArgument.Create(simpleRate, channels);
        encoder_ = OpusEncoder.Create(simpleRate, channels, mode);
        (encoder_.Bitrate, encoder_.ForwardErrorCorrection) = (bitrate, correctsErrors);
        decoder_ = OpusDecoder.Create(simpleRate, channels);
    }

    public static void cleanupCodec()
    {
        encoder_?.Dispose();
        decoder_?.Dispose();
        (encoder_, decoder_, arguments_) = (null, null, null);
    }

    /// <summary>Speech from -1 to 1. What is missing in the last packet is silence.</summary>
    public static byte[] encode(ReadOnlySpan<float> samples)
    {
        begin();
        MemoryStream message = new();
        var (length, frame) = (arguments_.FrameCount, new short[arguments_.FrameCount]);
        var packet = new byte[LengthBytes + arguments_.PacketLength];
        for (; samples.Length > 0; samples = samples[Math.Min(length, samples.Length)..])
        {
            Array.Clear(frame);
            DataTypeHelper.encodePCM(samples[..Math.Min(length, samples.Length)], frame);
            var bytes = encoder_.Encode(frame, packet.AsSpan(LengthBytes));
            if (bytes > 0)
            {
                BinaryPrimitives.WriteInt32LittleEndian(packet, bytes);
                message.Write(packet, 0, LengthBytes + bytes);
            }
        }

        return message.ToArray();
    }

    /// <summary>None when the message is damaged. A single packet that can't be read is left out.</summary>
    public static float[] decode(ReadOnlySpan<byte> message)
    {
        begin();
        List<float> speech = [];
        var frame = new short[arguments_.FrameCount];
        for (var packets = 0; message.Length >= LengthBytes && packets < MostPackets; packets++)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(message);
            message = message[LengthBytes..];
            if (length < 0 || length > message.Length)
            {
                return null;
            }

            DataTypeHelper.decodePCM(frame.AsSpan(0, decoder_.Decode(message[..length], frame)), speech);
            message = message[length..];
        }

        return [.. speech];
    }

    private static void begin()
    {
        if (arguments_ == null)
        {
            initCodec(SoundClip.CommonRate, 1, Mode.Voip);
        }
    }
}
