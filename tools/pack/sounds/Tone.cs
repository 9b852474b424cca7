namespace Ostrel.Pack;

/// <summary>Renders a layer for one moment or note.</summary>
internal sealed class Tone
{
    private const int Rate = SoundClip.CommonRate;

    /// <summary>Pitch and filters move in steps of so many samples.</summary>
    private const int ControlStep = 16;

    private readonly Layer layer;
    private readonly float pitch;
    private readonly float detune;
    private readonly Random random;
    private readonly float length;
    private readonly float[] plucked = [];
    private float tuning;
    private float phase;
    private float ringPhase;
    private float step;
    private float ring;
    private Filter below;
    private Filter above;
    private int pluckedAt;
    private float before;
    private float duller;
    private float back;

    /// <summary>A length of 0 lasts as long as the layer's shape. The detuning is in cents.</summary>
    internal Tone(Layer layer, float pitch, float length, float detune, Random random)
    {
        (this.layer, this.pitch, this.random) = (layer, pitch, random);
        this.length = length > 0 ? length : layer.Shape.End;
        this.detune = MathF.Pow(2, detune / 1200);
        phase = detune == 0 ? 0 : random.NextSingle();
        if (layer.Wave == Wave.String)
            plucked = Pluck();
    }

    internal float[] Render()
    {
        var end = length + layer.Release;
        if (layer.Shape.Last == 0)
            end = Math.Min(end, layer.Shape.End);
        var samples = new float[(int)(end * Rate)];
        var strength = 1 + layer.Grit * 12;
        for (var i = 0; i < samples.Length; i++)
        {
            var time = (float)i / Rate;
            if (i % ControlStep == 0)
                Steer(time);
            var level = Next();
            if (layer.Below != null)
                level = below.Below(level);
            if (layer.Above != null)
                level = above.Above(level);
            if (layer.Grit > 0)
                level = MathF.Tanh(level * strength) / MathF.Sqrt(strength);
            var heard = layer.Volume * layer.Shape.At(time) * Math.Clamp((end - time) / layer.Release, 0, 1);
            samples[i] = level * heard * heard;
        }
        return samples;
    }

    private void Steer(float time)
    {
        var bend = layer.Bend.At(time) + layer.TrembleDepth * MathF.Sin(2 * MathF.PI * layer.TrembleSpeed * time);
        step = (pitch > 0 ? pitch : layer.Pitch.At(time)) * detune * MathF.Pow(2, bend / 12) / Rate;
        ring = layer.Ring?.At(time) ?? 0;
        if (layer.Below != null)
            below.Set(layer.Below.At(time));
        if (layer.Above != null)
            above.Set(layer.Above.At(time));
    }

    private float Next()
    {
        if (layer.Wave == Wave.Noise)
            return random.NextSingle() * 2 - 1;
        if (layer.Wave == Wave.String)
            return NextOfString();

        phase += step;
        phase -= MathF.Floor(phase);
        switch (layer.Wave)
        {
            case Wave.Triangle:
                return 1 - 4 * MathF.Abs(phase - 0.5f);
            case Wave.Saw:
                return 2 * phase - 1 - Corner(phase);
            case Wave.Square:
                var half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
                return (phase < 0.5f ? 1 : -1) + Corner(phase) - Corner(half);
            default:
                ringPhase += step * layer.RingRatio;
                ringPhase -= MathF.Floor(ringPhase);
                var turn = 2 * MathF.PI * phase + ring * MathF.Sin(2 * MathF.PI * ringPhase);
                var level = 0f;
                for (var i = 0; i < layer.Overtones.Length; i++)
                    level += layer.Overtones[i] * MathF.Sin(turn * (i + 1));
                return level;
        }
    }

    /// <summary>Rounds off the jump of a saw or square, which would sound like a false note far below.</summary>
    private float Corner(float at)
    {
        if (at < step)
            return 2 * at / step - at / step * (at / step) - 1;
        if (at > 1 - step)
            return (at - 1) / step * ((at - 1) / step) + 2 * (at - 1) / step + 1;
        return 0;
    }

    /// <summary>The string as the finger leaves it: as long as one vibration.</summary>
    private float[] Pluck()
    {
        // The dulling takes half a sample, and what is left of the length is the tuning's.
        var length = Rate / ((pitch > 0 ? pitch : layer.Pitch.At(0)) * detune) - 0.5f;
        var whole = Math.Max(2, (int)(length - 0.1f));
        tuning = (1 - (length - whole)) / (1 + (length - whole));

        // A pulse is what a string does to the bridge when it is plucked at a fifth of its length; the finger adds some noise.
        var vibration = new float[whole];
        var soft = 0f;
        for (var i = 0; i < whole; i++)
            vibration[i] = soft += ((i * 5 < whole ? 1 : 0) + random.NextSingle() * 0.5f - soft) * 0.4f;
        var middle = vibration.Average();
        var peak = vibration.Max(level => Math.Abs(level - middle));
        for (var i = 0; i < whole; i++)
            vibration[i] = (vibration[i] - middle) / peak;
        return vibration;
    }

    /// <summary>Each vibration is a little duller than the one before.</summary>
    private float NextOfString()
    {
        var level = plucked[pluckedAt];
        var dull = 0.998f * (level + before) / 2;
        back = tuning * (dull - back) + duller;
        (before, duller) = (level, dull);
        plucked[pluckedAt] = back;
        pluckedAt = pluckedAt + 1 < plucked.Length ? pluckedAt + 1 : 0;
        return level;
    }
}
