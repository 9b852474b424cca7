namespace Ostrel.Game.Opus;

/// <summary>How long a packet is: always 20 milliseconds.</summary>
public sealed record CodecArgument(int SimpleRate, int Channels)
{
    private const int PacketsPerSecond = 50;

    private static readonly int[] rates = [8000, 12000, 16000, 24000, 48000];

    /// <summary>Samples of all channels in a packet.</summary>
    public int FrameCount => Channels * (SimpleRate / PacketsPerSecond);

    /// <summary>Bytes of them as 16-bit samples.</summary>
    public int PacketLength => FrameCount * sizeof(short);

    /// <summary>Refuses what the codec has no form for.</summary>
    public static CodecArgument Create(int simpleRate, int channels)
    {
        if (!rates.Contains(simpleRate))
        {
            throw new ArgumentOutOfRangeException("inputSamplingRate", simpleRate, "not a rate of the codec");
        }

        return channels is 1 or 2 ? new CodecArgument(simpleRate, channels) : throw new ArgumentOutOfRangeException("inputChannels", channels, "one or two");
    }
}
