using System.Diagnostics;
using System.Globalization;

namespace Ostrel.Engine;

/// <summary>Writes how long each phase of the frames took into a table that any spreadsheet reads.</summary>
public static class FrameTimings
{
    private const string Header = "frame\tinput\tupdates\troutines\tlate\tanimations\treleases\tdrawing\tbytes";

    private static readonly List<long> laps = new();
    private static StreamWriter? file;
    private static long lapStart;
    private static long bytesBefore;

    public static bool Recording => file != null;

    /// <summary>
    /// Starts a file with the next frame and ends the one before. Times are in microseconds, bytes are what the frame allocated.
    /// </summary>
    public static void Record(string path)
    {
        Stop();
        file = new StreamWriter(path) { NewLine = "\n" };
        file.WriteLine(Header);
        lapStart = 0;
    }

    public static void Stop()
    {
        var ended = file;
        file = null;
        try
        {
            ended?.Dispose();
        }
        catch (IOException failure)
        {
            EngineLog.Exception(failure);
        }
    }

    internal static void Begin()
    {
        if (file == null)
        {
            return;
        }

        laps.Clear();
        bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        lapStart = Stopwatch.GetTimestamp();
    }

    internal static void Lap()
    {
        if (file == null || lapStart == 0)
        {
            return;
        }

        var now = Stopwatch.GetTimestamp();
        laps.Add((now - lapStart) * 1_000_000 / Stopwatch.Frequency);
        lapStart = now;
    }

    internal static void End()
    {
        if (file == null || lapStart == 0)
        {
            return;
        }

        Lap();
        var bytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        try
        {
            file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Frame.Number}\t{string.Join('\t', laps)}\t{bytes}"));
        }
        catch (IOException failure)
        {
            // The frames matter more than how long they took.
            file = null;
            EngineLog.Exception(failure);
        }
    }
}
