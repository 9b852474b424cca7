/*
 * Resamples a clip to the mixer's rate and adds it to blocks of left and right samples. Mix ramps
 * from the loudness last reached to the one now wanted, reads each moment through Sample and moves
 * on through Advance, while Pass only moves on. Mixer calls both under its lock and drops the
 * voice once either has set ended.
 */
namespace Ostrel.Engine;

/// <summary>
/// One clip that sounds. The main thread sets what is wanted of it, the mixer's thread plays it and reaches each new loudness
/// over a block, since a jump is heard as a click.
/// </summary>
internal sealed class Voice(SoundClip clip, bool loops, bool folded)
{
    /// <summary>
    /// Clip samples per mixed sample: a clip of 24000 a second moves by 0.5, so every other moment
    /// falls between two samples.
    /// </summary>
    private readonly double step = (double)clip.Rate / SoundClip.CommonRate;
    private double position;
    private float left;
    private float right;
    private bool begun;
    private volatile bool ended;

    internal volatile bool Loops = loops;
    internal volatile bool Held;

    /// <summary>Fades out quickly and ends.</summary>
    internal volatile bool Leaving;

    internal float Left;
    internal float Right;

    internal bool Ended => ended;

    /// <summary>Adds the next samples for both ears.</summary>
    internal void Mix(Span<float> block)
    {
        var silent = Held || Leaving;
        var (nextLeft, nextRight) = silent ? (0, 0) : (Left, Right);
        // The first block starts at the wanted loudness, since a ramp up from 0 would blunt the
        // clip's beginning.
        if (!begun)
            (left, right, begun) = (nextLeft, nextRight, true);
        // Reached only after an earlier block has ramped down to 0, or if the voice began silent.
        // A held one keeps its position here.
        if (silent && left == 0 && right == 0)
        {
            ended = Leaving;
            return;
        }

        var moments = block.Length / 2;
        if (left == 0 && right == 0 && nextLeft == 0 && nextRight == 0)
        {
            Advance(moments);
            return;
        }
        var (growLeft, growRight) = ((nextLeft - left) / moments, (nextRight - right) / moments);
        for (var i = 0; i < moments && !ended; i++)
        {
            left += growLeft;
            right += growRight;
            var (forLeft, forRight) = Sample();
            block[i * 2] += forLeft * left;
            block[i * 2 + 1] += forRight * right;
            Advance(1);
        }
        (left, right) = (nextLeft, nextRight);
    }

    /// <summary>Lets time pass where no device asks for samples.</summary>
    internal void Pass(int moments)
    {
        if (Leaving)
            ended = true;
        else if (!Held)
            Advance(moments);
    }

    internal void AddPlayed(Span<float> latest, float volume)
    {
        // Counted in the clip's own samples: at position 100 with 256 wanted, first is -156, so
        // filling starts at index 156.
        var first = (int)position - latest.Length;
        for (var i = Math.Max(0, -first); i < latest.Length && first + i < clip.Length; i++)
            latest[i] += clip.Samples[(first + i) * clip.Channels] * volume;
    }

    private void Advance(int moments)
    {
        position += moments * step;
        if (position < clip.Length)
            return;
        // The remainder keeps the fraction, so a loop of 1000 goes from 1000.5 to 0.5 without
        // drifting.
        if (Loops)
            position %= clip.Length;
        else
            ended = true;
    }

    private (float Left, float Right) Sample()
    {
        var samples = clip.Samples;
        var first = (int)position;
        // The last sample has no neighbour: a loop blends into its beginning, anything else into
        // itself.
        var next = first + 1 < clip.Length ? first + 1 : Loops ? 0 : first;
        var between = (float)(position - first);
        if (clip.Channels == 1)
        {
            var level = samples[first] + (samples[next] - samples[first]) * between;
            return (level, level);
        }

        var forLeft = samples[first * 2] + (samples[next * 2] - samples[first * 2]) * between;
        var forRight = samples[first * 2 + 1] + (samples[next * 2 + 1] - samples[first * 2 + 1]) * between;
        return folded ? ((forLeft + forRight) / 2, (forLeft + forRight) / 2) : (forLeft, forRight);
    }
}
