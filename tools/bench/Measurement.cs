using System.Diagnostics;

namespace Ostrel.Bench;

/// <summary>What one way costs each time, in nanoseconds and bytes.</summary>
/// <param name="Processor">On all cores together: what a clock shows also depends on who else is at work.</param>
internal sealed record Measurement(string Name, double Median, double Slowest, double Processor, double Bytes)
{
    /// <summary>Until the runtime has settled on its fastest code. With less the first row is measured in a slower one than the others.</summary>
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan Length = TimeSpan.FromSeconds(0.7);
    private const int FewestRuns = 20;

    internal static Measurement Of(Way way)
    {
        var times = new List<double>(1 << 20);
        Repeat(way, WarmUp, times);
        times.Clear();
        GC.Collect();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var processor = Environment.CpuUsage.TotalTime;
        Repeat(way, Length, times);
        processor = Environment.CpuUsage.TotalTime - processor;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        times.Sort();
        return new Measurement(way.Name,
            times[times.Count / 2] / way.Times,
            times[times.Count * 99 / 100] / way.Times,
            processor.TotalNanoseconds / times.Count / way.Times,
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
