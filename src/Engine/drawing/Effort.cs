namespace Ostrel.Engine;

/// <summary>
/// How much a picture may take: where a machine can't draw it in time, smooth edges are left out first, then shadows, then sharpness. How much
/// they cost differs by as much as machines do, so it is measured when they go. Each comes back once at most: nobody wants to see them
/// come and go.
/// </summary>
internal sealed class Effort
{
    /// <summary>A picture may take as long as <see cref="LongestMS"/>, and one to which something comes back has to stay well below.</summary>
    private const double LongestMS = 15, ComfortableMS = 12;

    /// <summary>Meanwhile more may have come into view, and nothing seems to be gained.</summary>
    private const double LeastFactor = 2;

    /// <summary>A single slow picture may have had other reasons.</summary>
    private const int Judged = 5;

    private readonly double[] times = new double[Judged];
    private readonly (double Factor, bool CameBack)[] extras = new (double, bool)[3];
    private double before;
    private int count;
    private int leftOut;

    /// <summary>Of what the player chose.</summary>
    internal int Samples => leftOut > 0 ? 1 : Screen.Samples;
    internal bool Shadows => leftOut < 2;
    internal bool Sharp => leftOut < 3;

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
        var time = times[Judged / 2];
        if (before > 0)
        {
            extras[leftOut - 1].Factor = Math.Max(LeastFactor, before / time);
            before = 0;
        }

        if (time > LongestMS && leftOut < extras.Length)
        {
            before = time;
            leftOut++;
        }
        else if (leftOut > 0 && extras[leftOut - 1] is { CameBack: false } latest && time * latest.Factor < ComfortableMS)
        {
            leftOut--;
            extras[leftOut].CameBack = true;
        }
    }
}
