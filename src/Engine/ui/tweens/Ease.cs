namespace Ostrel.Engine;

/// <summary>How a tween gets from start to end.</summary>
public enum Ease
{
    Linear,

    /// <summary>Slow at its start, its end, or both.</summary>
    In, Out, InOut,

    /// <summary>A little too far, and back.</summary>
    Over,

    /// <summary>Falls and springs up again.</summary>
    Bounce,
}

public static class Eases
{
    public static float At(this Ease ease, float share) => ease switch
    {
        Ease.In => share * share * share,
        Ease.Out => 1 - Cube(1 - share),
        Ease.InOut => share < 0.5f ? 4 * Cube(share) : 1 - 4 * Cube(1 - share),
        Ease.Over => 1 + 2.7f * Cube(share - 1) + 1.7f * (share - 1) * (share - 1),
        Ease.Bounce => Bounced(share),
        _ => share,
    };

    private static float Cube(float value) => value * value * value;

    private static float Bounced(float share)
    {
        const float strength = 7.5625f;
        if (share < 1 / 2.75f)
        {
            return strength * share * share;
        }

        var (middle, height) = share < 2 / 2.75f ? (1.5f, 0.75f) : share < 2.5f / 2.75f ? (2.25f, 0.9375f) : (2.625f, 0.984375f);
        share -= middle / 2.75f;
        return strength * share * share + height;
    }
}
