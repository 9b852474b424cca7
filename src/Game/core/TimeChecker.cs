using System.Diagnostics;

namespace Ostrel.Game;

/// <summary>A scope around a loop of tests; logs the time of the whole and of one test when it ends.</summary>
public sealed class TimeChecker : IDisposable
{
    private const string kFileName = "TimeChecker";
    private readonly int total_;
    private readonly string name_;
    private readonly Stopwatch stop_watch_ = Stopwatch.StartNew();

    private TimeChecker(string name, int total)
    {
        name_ = name;
        total_ = total;
    }

    public static TimeChecker createChecker(string name, int total) => new(name, total);

    public void Dispose()
    {
        var elapsed = stop_watch_.ElapsedMilliseconds;
        stop_watch_.Stop();
        Logger.LogFormat(kFileName, 34, "{0} finished:{1:0.00}(ms) total, {2:0.0000000}(ms) per test for {3} tests.",
            name_, elapsed, (float)elapsed / total_, total_);
    }
}
