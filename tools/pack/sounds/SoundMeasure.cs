using System.Globalization;

namespace Ostrel.Pack;

/// <summary>What one can tell of a clip without hearing it.</summary>
internal sealed class SoundMeasure
{
    private readonly SoundClip clip;

    internal float Peak { get; }

    /// <summary>Of the loudest fifth of a second, in decibels below the loudest tone that there can be.</summary>
    internal float Loudness { get; }

    /// <summary>The middle of its pitches, by strength: thuds lie at hundreds, hisses at thousands.</summary>
    internal float Centre { get; }

    /// <summary>The jump from the last sample to the first: a loop clicks there if it is larger than jumps within.</summary>
    internal float Seam { get; }

    internal SoundMeasure(SoundClip clip)
    {
        this.clip = clip;
        var samples = clip.Samples;
        var loudest = 0.0;
        var (power, change) = (0.0, 0.0);
        var window = SoundClip.CommonRate / 5 * clip.Channels;
        for (var start = 0; start < samples.Length; start += window)
        {
            var sum = 0.0;
            for (var i = start; i < Math.Min(samples.Length, start + window); i++)
            {
                Peak = Math.Max(Peak, Math.Abs(samples[i]));
                sum += samples[i] * samples[i];
                if (i >= clip.Channels)
                    change += Math.Pow(samples[i] - samples[i - clip.Channels], 2);
            }
            loudest = Math.Max(loudest, sum / window);
            power += sum;
        }
        Loudness = (float)(10 * Math.Log10(2 * loudest + 1e-9));
        Centre = (float)(Math.Asin(Math.Min(1, Math.Sqrt(change / power) / 2)) * clip.Rate / Math.PI);
        Seam = Math.Abs(samples[0] - samples[^clip.Channels]);
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{clip.Seconds,7:0.00}{Peak,7:0.00}{Loudness,10:0.0}{Centre,8:0}{Seam,11:0.0000}");
}
