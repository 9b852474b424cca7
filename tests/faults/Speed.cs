using System.Diagnostics;

namespace Ostrel.Tests;

/// <summary>For what must not take long. On a busy machine anything does at times; what is slow by itself always is.</summary>
public static class Speed
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    /// <summary>Does it again and again until it was quick enough once.</summary>
    /// <param name="measure">Does it, and says how many milliseconds that took.</param>
    public static void Reaches(double mostMS, Func<double> measure, string what = "it")
    {
        var (began, best) = (Stopwatch.GetTimestamp(), double.MaxValue);
        while (best > mostMS)
        {
            Assert.True(Stopwatch.GetElapsedTime(began) < patience, $"{what} takes at least {best:0.0} ms, not {mostMS}");
            best = Math.Min(best, measure());
        }
    }

    public static void Reaches(double mostMS, Action work, string what = "it") => Reaches(mostMS,
        () =>
        {
            var began = Stopwatch.GetTimestamp();
            work();
            return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        },
        what);
}
