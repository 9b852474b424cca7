namespace Ostrel.Engine;

/// <summary>
/// How much a picture may take: where a machine can't draw it in time, smooth edges are left out first, then shadows. They come
/// back when there is time again.
/// </summary>
internal sealed class Effort
{
    /// <summary>With both a picture takes up to 2.1 times as long, so between these lies more than that.</summary>
    private const double LongestMS = 15, ShortMS = 5;

    /// <summary>A single slow picture may have had other reasons.</summary>
    private const int Judged = 5;

    private readonly double[] times = new double[Judged];
    private int count;
    private int leftOut;

    /// <summary>Of what the player chose.</summary>
    internal int Samples => leftOut > 0 ? 1 : Screen.Samples;
    internal bool Shadows => leftOut < 2;

    /// <summary>Takes the time of one picture, on the processor and the graphics card together.</summary>
    internal void Judge(double milliseconds)
    {
        times[count++] = milliseconds;
        if (count < Judged)
        {
            return;
        }

        count = 0;
        Array.Sort(times);
        leftOut = times[Judged / 2] switch
        {
            > LongestMS => Math.Min(leftOut + 1, 2),
            < ShortMS => Math.Max(leftOut - 1, 0),
            _ => leftOut,
        };
    }
}
