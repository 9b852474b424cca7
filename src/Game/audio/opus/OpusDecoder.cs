using Concentus;

namespace Ostrel.Game.Opus;

/// <summary>Makes sound of packets again. One thread at a time.</summary>
public sealed class OpusDecoder : IDisposable
{
    private readonly CodecArgument arguments_;
    private IOpusDecoder? decoder_;

    private OpusDecoder(CodecArgument arguments)
    {
        arguments_ = arguments;
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        decoder_ = OpusCodecFactory.CreateDecoder(arguments.SimpleRate, arguments.Channels);
    }

    [NoCaller("a codec tells how it was set up")]
    public int OutputSamplingRate => arguments_.SimpleRate;
    public int OutputChannels => arguments_.Channels;

    public static OpusDecoder Create(int outputSampleRate, int outputChannels) => new(CodecArgument.Create(outputSampleRate, outputChannels));

    /// <summary>How many moments a buffer of so many bytes holds.</summary>
    [NoCaller("a codec tells how it was set up")]
    public int FrameCount(int bufferSize) => bufferSize / (sizeof(short) * OutputChannels);

    /// <param name="frame">Room for a whole packet.</param>
    /// <returns>How many samples came out of it; 0 for a damaged packet.</returns>
    public int Decode(ReadOnlySpan<byte> inputOpusData, Span<short> frame)
    {
        try
        {
            return (decoder_?.Decode(inputOpusData, frame, arguments_.FrameCount / arguments_.Channels) ?? 0) * arguments_.Channels;
        }
        catch (Exception damage) when (damage is OpusException or ArgumentException or IndexOutOfRangeException)
        {
            return 0;
        }
    }

    public void Dispose()
    {
        decoder_?.Dispose();
        decoder_ = null;
    }
}
