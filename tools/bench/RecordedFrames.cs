/*
 * Reads the tab-separated lines of a recording, keeps the rows that are complete, and prints where
 * their time went. Tell picks the files, takes the column names from the first line of the first
 * one, and hands each phase to Print. Column 0 is the frame's number, the last one its allocated
 * bytes, and those between are microseconds per phase. The number returned is the exit code: 0
 * after a report, 1 when nothing usable was found.
 */
using System.Globalization;

namespace Ostrel.Bench;

/// <summary>Tells where the time of recorded frames went: what the game has written with --profile.</summary>
public static class RecordedFrames
{
    /// <summary>So many of the slowest frames are named.</summary>
    private const int Slowest = 5;

    /// <param name="path">One file, or the folder of all: then the latest game counts.</param>
    public static int Tell(string path)
    {
        // Sorted by name, since LatestOf cuts the array at the last file numbered 0 and keeps what
        // follows.
        var files = Directory.Exists(path) ? LatestOf(Directory.GetFiles(path, "*." + AppProfiler.getExt()).Order().ToArray()) : File.Exists(path) ? [path] : [];
        if (files.Length == 0)
        {
            Console.Error.WriteLine($"{path} holds no recorded frames: play with --profile first.");
            return 1;
        }

        // A game that was killed leaves a line half written, or nothing at all.
        var names = File.ReadLines(files[0]).FirstOrDefault("").Split('\t');
        // Each file repeats the heading, so its first line is skipped. A row needs as many cells
        // as there are names, and a number in each; an empty first file gives one name, and then
        // no row passes.
        var frames = files.SelectMany(static file => File.ReadLines(file).Skip(1)).Select(static line => line.Split('\t'))
            .Where(frame => names.Length > 2 && frame.Length == names.Length && frame.All(static value => long.TryParse(value, CultureInfo.InvariantCulture, out _)))
            .Select(static frame => Array.ConvertAll(frame, static value => long.Parse(value, CultureInfo.InvariantCulture))).ToArray();
        if (frames.Length == 0)
        {
            Console.Error.WriteLine($"{path}: no frame was finished");
            return 1;
        }

        // With five columns this gives 1, 2 and 3.
        var phases = Enumerable.Range(1, names.Length - 2).ToArray();
        var whole = frames.Sum(frame => phases.Sum(phase => frame[phase]));
        Console.WriteLine($"{frames.Length} frames{"",-12}{"median",12}{"99 %",12}{"slowest",12}{"share",8}");
        foreach (var phase in phases)
        {
            // The divisor is at least 1, so recordings with nothing but zeros print 0 % instead of
            // dividing by zero.
            Print(names[phase], frames.Select(frame => frame[phase]), frames.Sum(frame => frame[phase]) / (double)Math.Max(1, whole));
        }

        // Sums each frame before sorting, so this median need not equal the sum of the medians
        // above.
        Print("all", frames.Select(frame => phases.Sum(phase => frame[phase])), 1);
        var bytes = frames.Select(static frame => frame[^1]).Order().ToArray();
        Console.WriteLine($"allocated: {bytes[bytes.Length / 2]} bytes a frame, {bytes[^1]} at most");
        foreach (var frame in frames.OrderByDescending(frame => phases.Sum(phase => frame[phase])).Take(Slowest))
        {
            var most = phases.MaxBy(phase => frame[phase]);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"frame {frame[0]}: {phases.Sum(phase => frame[phase]) / 1000.0:0.0} ms, {frame[most] / 1000.0:0.0} of it {names[most]}"));
        }

        return 0;
    }

    /// <summary>Each game counts its files from 0.</summary>
    private static string[] LatestOf(string[] files) => files[Math.Max(0, Array.FindLastIndex(files, static file => file.EndsWith($"_{AppProfiler.getBaseName()}0.{AppProfiler.getExt()}")))..];

    /// <summary>
    /// Needs at least one value. Of 200 frames the 99 % column shows index 198, the second slowest;
    /// up to 100 frames it equals the slowest.
    /// </summary>
    private static void Print(string name, IEnumerable<long> microseconds, double share)
    {
        var times = microseconds.Order().ToArray();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"  {name,-22}{times[times.Length / 2] / 1000.0,9:0.00} ms{times[times.Length * 99 / 100] / 1000.0,9:0.00} ms{times[^1] / 1000.0,9:0.00} ms{share,8:0%}"));
    }
}
