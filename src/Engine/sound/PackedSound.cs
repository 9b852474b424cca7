namespace Ostrel.Engine;

/// <summary>A clip's Opus packets. Of the levels in them the first <paramref name="skipped"/> of each channel don't belong to it.</summary>
internal sealed class PackedSound(byte[][] packets, int channels, int skipped, int length)
{
    /// <summary>What is in one packet, in samples of one channel.</summary>
    internal const int FrameLength = SoundClip.CommonRate / 50;

    internal byte[][] Packets => packets;
    internal int Channels => channels;
    internal int Skipped => skipped;
    internal int Length => length;

    internal float[] Unpack()
    {
        var reader = new PackedSoundReader(this);
        var samples = new float[length * channels];
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = reader.At(i);
        }

        return samples;
    }
}
