using Concentus;
using Concentus.Enums;

namespace Ostrel.Game.Opus;

/// <summary>Makes packets of 20 milliseconds each. One thread at a time.</summary>
public sealed class OpusEncoder : IDisposable
{
    private readonly CodecArgument arguments_;
    private IOpusEncoder? encoder_;

    private OpusEncoder(CodecArgument arguments, Mode application)
    {
        (arguments_, OpusMode) = (arguments, application);
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        encoder_ = OpusCodecFactory.CreateEncoder(arguments.SimpleRate, arguments.Channels, (OpusApplication)application);
    }

    [NoCaller("a codec tells how it was set up")]
    public int InputSamplingRate => arguments_.SimpleRate;
    [NoCaller("a codec tells how it was set up")]
    public int InputChannels => arguments_.Channels;
    [NoCaller("a codec tells how it was set up")]
    public Mode OpusMode { get; }

    /// <summary>Bits a second: more sound better and take longer.</summary>
    [NoCaller("a codec tells how it was set up")]
    public int Bitrate
    {
        get => live.Bitrate;
        set => set(() => live.Bitrate = value);
    }

    /// <summary>Each packet also carries something of the one before it, for lines that lose some.</summary>
    [NoCaller("a codec tells how it was set up")]
    public bool ForwardErrorCorrection
    {
        get => live.UseInbandFEC;
        set => set(() => live.UseInbandFEC = value);
    }

    private IOpusEncoder live => encoder_ ?? throw new ObjectDisposedException(nameof(OpusEncoder));

    public static OpusEncoder Create(int inputSamplingRate, int inputChannels, Mode application) =>
        new(CodecArgument.Create(inputSamplingRate, inputChannels), application);

    /// <param name="inputPcmSamples">A whole packet's, those of all channels for one moment next to each other.</param>
    /// <returns>How many bytes of the packet are in use; 0 when it could not be made.</returns>
    public int Encode(ReadOnlySpan<short> inputPcmSamples, Span<byte> packet)
    {
        try
        {
            return encoder_?.Encode(inputPcmSamples, arguments_.FrameCount / arguments_.Channels, packet, packet.Length) ?? 0;
        }
        catch (OpusException)
        {
            return 0;
        }
    }

    public void Dispose()
    {
        encoder_?.Dispose();
        encoder_ = null;
    }

    private static void set(Action change)
    {
        try
        {
            change();
        }
        catch (Exception refusal) when (refusal is OpusException or ArgumentException)
        {
            throw new ArgumentException($"Encoder error - {Errors.BadArg}", refusal);
        }
    }
}
