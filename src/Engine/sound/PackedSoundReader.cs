using Concentus;

namespace Ostrel.Engine;

/// <summary>Unpacks a sound from its beginning on, a little ahead of whoever listens. For one thread at a time.</summary>
internal sealed class PackedSoundReader
{
    private readonly PackedSound sound;
    private readonly IOpusDecoder decoder;

    /// <summary>The latest two packets' levels: between two neighbouring samples one packet may end.</summary>
    private readonly float[][] frames;
    private readonly int[] held = [-1, -1];
    private int next;

    internal PackedSoundReader(PackedSound sound)
    {
        this.sound = sound;
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        decoder = OpusCodecFactory.CreateDecoder(SoundClip.CommonRate, sound.Channels);
        var size = PackedSound.FrameLength * sound.Channels;
        frames = [new float[size], new float[size]];
    }

    /// <summary>The sample at that place of the clip, counted in samples of all channels.</summary>
    internal float At(int place)
    {
        var size = frames[0].Length;
        var (frame, rest) = Math.DivRem(place + sound.Skipped * sound.Channels, size);
        if (held[frame & 1] != frame)
        {
            Reach(frame);
        }

        return frames[frame & 1][rest];
    }

    private void Reach(int frame)
    {
        if (frame < next)
        {
            decoder.ResetState();
            next = 0;
        }

        for (; next <= frame; next++)
        {
            var levels = frames[next & 1];
            try
            {
                decoder.Decode(sound.Packets[next], levels, PackedSound.FrameLength);
            }
            catch (Exception damage) when (damage is OpusException or ArgumentException or IndexOutOfRangeException)
            {
                // The sound device's thread waits for nobody who could be told.
                Array.Clear(levels);
            }

            held[next & 1] = next;
        }
    }
}
