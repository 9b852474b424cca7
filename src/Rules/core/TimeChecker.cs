using System.Diagnostics;

namespace Ostrel;

/// <summary>A scope around a loop of tests; logs the time of the whole and of one test when it ends.</summary>
public sealed class TimeChecker : IDisposable
{
    private readonly int total_;
    private readonly string name_;
    private readonly Stopwatch stop_watch_ = Stopwatch.StartNew();

    private TimeChecker(string name, int total)
    {
        name_ = name;
        total_ = total;
    }

    [NoCaller("for whoever measures one thing again and again")]
    public static TimeChecker createChecker(string name, int total) => new(name, total);

    public void Dispose()
    {
        var elapsed = stop_watch_.ElapsedMilliseconds;
        stop_watch_.Stop();
        Logger.Log($"{name_} finished:{elapsed:0.00}(ms) total, {(float)elapsed / total_:0.0000000}(ms) per test for {total_} tests.");
    }
}
