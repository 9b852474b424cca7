using System.Diagnostics;

namespace Ostrel;

/// <summary>Nested time measurements that go to the log.</summary>
public class TimeAmount
{
    private record struct WatchTimer(Stopwatch stop_watch_, string call_msg_);

    private static readonly Stack<WatchTimer> watchs_ = new();

    public static void start(string message) => watchs_.Push(new WatchTimer(Stopwatch.StartNew(), message));

    /// <summary>Ends and logs the newest measurement.</summary>
    public static void stop()
    {
        if (watchs_.TryPop(out var timer))
        {
            Logger.Log($"{timer.call_msg_} consume {timer.stop_watch_.ElapsedMilliseconds} ms");
        }
    }
}
