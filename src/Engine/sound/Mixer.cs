namespace Ostrel.Engine;

/// <summary>
/// Adds up everything that sounds. The sound device asks for it on a thread of its own; without a device sounds pass unheard
/// in the frames' time, so that whoever waits for their end gets on.
/// </summary>
internal static class Mixer
{
    /// <summary>In samples of one channel: about five thousandths of a second, too short to be heard as a delay.</summary>
    internal const int BlockLength = 256;

    private const float Loudest = 0.98f;

    /// <summary>The part of the way back to full loudness that each sample goes: most of it within a fifth of a second.</summary>
    private const float Recovery = 10f / SoundClip.CommonRate;

    private static readonly Lock gate = new();
    private static readonly List<Voice> voices = new();
    private static float pressed = 1;
    private static double passed;

    internal static volatile bool HasDevice;

    /// <summary>How loud it was on the last device counts no more on a new one.</summary>
    internal static void Start() => pressed = 1;

    internal static void Add(Voice voice)
    {
        lock (gate)
        {
            voices.Add(voice);
        }
    }

    /// <summary>Fills a block with the next samples for both ears.</summary>
    internal static void Mix(Span<float> block)
    {
        block.Clear();
        lock (gate)
        {
            foreach (var voice in voices)
            {
                voice.Mix(block);
            }

            voices.RemoveAll(static voice => voice.Ended);
        }

        Press(block);
    }

    internal static void PassFrame()
    {
        if (HasDevice)
        {
            return;
        }

        passed += Frame.RealDelta * (double)SoundClip.CommonRate;
        var whole = (int)passed;
        passed -= whole;
        lock (gate)
        {
            foreach (var voice in voices)
            {
                voice.Pass(whole);
            }

            voices.RemoveAll(static voice => voice.Ended);
        }
    }

    /// <summary>Many sounds at once would be cut off at the device's limit, which crackles: all become quieter for a moment.</summary>
    private static void Press(Span<float> block)
    {
        for (var i = 0; i < block.Length; i += 2)
        {
            var peak = Math.Max(Math.Abs(block[i]), Math.Abs(block[i + 1]));
            pressed += (1 - pressed) * Recovery;
            if (peak * pressed > Loudest)
            {
                pressed = Loudest / peak;
            }

            block[i] *= pressed;
            block[i + 1] *= pressed;
        }
    }
}
