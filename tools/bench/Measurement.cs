using System.Diagnostics;

namespace Ostrel.Bench;

/// <summary>What one way costs each time.</summary>
internal sealed record Measurement(string Name, double Median, double Slowest, double Bytes)
{
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(0.3);
    private static readonly TimeSpan Length = TimeSpan.FromSeconds(0.7);
    private const int FewestRuns = 20;

    internal static Measurement Of(Way way)
    {
        // Long enough for the runtime to settle on its fastest code.
        var times = new List<double>(1 << 20);
        Repeat(way, WarmUp, times);
        times.Clear();
        GC.Collect();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        Repeat(way, Length, times);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        times.Sort();
        return new Measurement(way.Name,
            times[times.Count / 2] / way.Times,
            times[times.Count * 99 / 100] / way.Times,
            (double)bytes / times.Count / way.Times);
    }

    private static void Repeat(Way way, TimeSpan length, List<double> times)
    {
        var start = Stopwatch.GetTimestamp();
        while (times.Count < FewestRuns || (Stopwatch.GetElapsedTime(start) < length && times.Count < times.Capacity))
        {
            var before = Stopwatch.GetTimestamp();
            GC.KeepAlive(way.Run());
            times.Add(Stopwatch.GetElapsedTime(before).TotalNanoseconds);
        }
    }
}
