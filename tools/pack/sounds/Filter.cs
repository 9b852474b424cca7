namespace Ostrel.Pack;

/// <summary>Lets through what lies below or above a pitch; twelve decibels less for each octave beyond it.</summary>
internal struct Filter
{
    private float first;
    private float second;
    private float slope;

    /// <summary>Sines are dear, and no one hears a filter move in smaller steps than its caller sets.</summary>
    internal void Set(float pitch) => slope = MathF.Tan(MathF.PI * Math.Clamp(pitch, 10, SoundClip.CommonRate * 0.45f) / SoundClip.CommonRate);

    internal float Below(float level) => Step(level).Low;
    internal float Above(float level) => Step(level).High;

    private (float Low, float High) Step(float level)
    {
        const float damping = 1.414f;
        var high = (level - (damping + slope) * first - second) / (1 + slope * (slope + damping));
        var band = slope * high + first;
        var low = slope * band + second;
        first = slope * high + band;
        second = slope * band + low;
        return (low, high);
    }
}
