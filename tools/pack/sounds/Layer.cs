namespace Ostrel.Pack;

internal enum Wave { Sine, Triangle, Saw, Square, Noise, String }

/// <summary>One of the instruments or noises that a sound is made of. Lines of a recipe set its fields; the README tells what they mean.</summary>
internal sealed class Layer
{
    internal string Name = "";
    internal Wave Wave;
    internal float[] Overtones = [1];
    internal Curve Pitch = new("440", Curve.Number, byRatio: true);
    internal Curve Bend = new("0", Curve.Number);
    internal Curve Shape = new("1 0@0.3", Curve.Number);
    internal float Volume = 1;
    internal float Release = 0.05f;
    internal Curve? Below;
    internal Curve? Above;
    internal float RingRatio;
    internal Curve? Ring;
    internal float TrembleSpeed;
    internal float TrembleDepth;
    internal float Spread;
    internal float Grit;
    internal float Side;

    /// <summary>When it sounds, in seconds, and how loud.</summary>
    internal (float Time, float Loudness)[] Moments = [(0, 1)];

    /// <summary>What it plays instead, where the recipe has notes for it.</summary>
    internal readonly Tune Tune = new();
}
