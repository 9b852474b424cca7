/*
 * Starts a server and four crowd processes, lets them run together and prints how soon the answers
 * came. Run learns the port from the server's first line, gives each part its share through Split
 * and waits until each has reported its players. A line to each part then starts the measuring.
 * Meanwhile Watch samples the server; afterwards each part returns one line, which goes into the
 * tally that Tell judges.
 */
using System.Diagnostics;
using System.Globalization;
using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Crowd;

/// <summary>A server of its own, a crowd of a few processes around it, and what comes out.</summary>
internal sealed class Measurement(Options options, TextWriter output)
{
    private const int Parts = 4;

    /// <summary>What a server opens beside links.</summary>
    private const int OtherFiles = 500;

    /// <summary>In hexadecimals. The server has what assets/server/README.md gives it.</summary>
    private const string RoomForGarbage = "DOTNET_GCgen0size", GarbageOfServer = "8000000";

    /// <summary>When the crowd itself collects memory, that must not count as the server's delay: it does so after 256 MB.</summary>
    private const string GarbageOfCrowd = "10000000";

    /// <summary>99 of 100 answers come so soon.</summary>
    private const double GoalMS = 50;

    private readonly Tally tally = new() { Echoes = new Tally() };

    /// <returns>Whether the answers came soon enough, all of them.</returns>
    public bool Run()
    {
        var folder = Directory.CreateTempSubdirectory("ostrel");
        // Port 0 lets the system choose a free one, which is why it has to be read from the
        // output.
        using var server = Start(typeof(ServerHost).Assembly.Location, ["--listen", "127.0.0.1:0", "--data", folder.FullName, "--pace", options.Pace.ToString(CultureInfo.InvariantCulture)],
            (RoomForGarbage, GarbageOfServer));
        List<Process> parts = [];
        try
        {
            var port = int.Parse((server.StandardOutput.ReadLine() ?? "").Split(',')[0].Split(':')[^1], CultureInfo.InvariantCulture);
            // Somebody has to go on reading, or a full pipe would stop the server at its next
            // output.
            _ = server.StandardOutput.ReadToEndAsync();
            parts.AddRange(Split(port).Select(part => Start(typeof(Part).Assembly.Location, part.ToArguments(), (RoomForGarbage, GarbageOfCrowd))));
            foreach (var part in parts)
            {
                part.StandardOutput.ReadLine();
            }

            output.WriteLine($"All are here after {(DateTime.Now - server.StartTime).TotalSeconds:0} s.");
            parts.ForEach(static part => part.StandardInput.WriteLine());
            Watch(server);
            // Blocks until the part has finished measuring; null means that it ended without a
            // result.
            parts.ForEach(part => tally.Add(part.StandardOutput.ReadLine() ?? throw new InvalidDataException("a part of the crowd is gone")));
            return Tell();
        }
        finally
        {
            // Nothing here asks the server to end, so a good run kills it too. It must be gone
            // before its data folder is deleted.
            foreach (var process in parts.Append(server).Where(static process => !process.HasExited))
            {
                process.Kill();
                process.WaitForExit();
            }

            parts.ForEach(static part => part.Dispose());
            folder.Delete(recursive: true);
        }
    }

    private static Process Start(string program, string[] arguments, params ReadOnlySpan<(string Name, string Value)> settings)
    {
        var start = new ProcessStartInfo("dotnet") { RedirectStandardOutput = true, RedirectStandardInput = true };
        foreach (var (name, value) in settings)
        {
            start.Environment[name] = value;
        }

        foreach (var argument in arguments.Prepend(program))
        {
            start.ArgumentList.Add(argument);
        }

        return Process.Start(start)!;
    }

    /// <summary>Each part has its share of everything. Whoever finds no file left for his link comes over UDP, which takes none.</summary>
    private IEnumerable<Options> Split(int port)
    {
        // A fighter holds a second link, to his table. With 2000 players, 200 of them fighting,
        // and a limit of 1024 files, 2000 + 200 + 500 - 1024 = 1676 come over UDP; the bound is
        // the 1800 who don't fight.
        var links = options.Players + Roster.Fighters(options.Battles);
        var datagrams = Math.Clamp(links + OtherFiles - MostFiles(), 0, options.Players - Roster.Fighters(options.Battles));
        if (datagrams > 0)
        {
            output.WriteLine($"{datagrams} players in the lobby come over UDP: a process may open only {MostFiles()} files here.");
        }

        var first = 0;
        for (var i = 0; i < Parts; i++)
        {
            var part = options with
            {
                Players = Share(options.Players, i), Battles = Share(options.Battles, i), Arrivals = Math.Max(1, options.Arrivals / Parts), First = first, Port = port, Datagrams = Share(datagrams, i),
            };
            first += part.Players;
            yield return part;
        }
    }

    /// <summary>
    /// Rounds so that the shares add up to the whole: 50 battles become 12, 13, 12 and 13.
    /// </summary>
    private static int Share(int all, int part) => (all * (part + 1) / Parts) - (all * part / Parts);

    private static int MostFiles()
    {
        const string Limits = "/proc/self/limits", Line = "Max open files";
        var limit = File.Exists(Limits) ? File.ReadLines(Limits).First(static line => line.StartsWith(Line, StringComparison.Ordinal))[Line.Length..] : "";
        // Behind the name stand the soft limit, the hard limit and the unit; the second counts.
        // "unlimited", or a system without the file, gives int.MaxValue, and then nobody needs
        // UDP.
        return limit.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [_, var hard, ..] && int.TryParse(hard, out var most) ? most : int.MaxValue;
    }

    private void Watch(Process server)
    {
        const int Steps = 6;
        var used = server.TotalProcessorTime;
        for (var i = 0; i < Steps; i++)
        {
            Thread.Sleep(TimeSpan.FromSeconds((double)options.Seconds / Steps));
            // Process keeps the values it has read until it is refreshed.
            server.Refresh();
            var now = server.TotalProcessorTime;
            // Processor time over elapsed time: 15 s used in a step of 10 s are 1.50 cores.
            output.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"  server: {(now - used).TotalSeconds * Steps / options.Seconds:0.00} cores, {server.WorkingSet64 >> 20} MB"));
            used = now;
        }
    }

    private bool Tell()
    {
        output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
            {options.Players - tally.Absent} online, {options.Battles} battles, one line for the world a second, {options.Seconds} s:
              {tally.Answers} answers, {tally.Answers / (double)options.Seconds:0} a second; half of them within {tally.Within(0.5):0.0} ms, 99 of 100 within {tally.Within(0.99):0.0} ms, all within {tally.Within(1):0} ms
              {tally.Lost} lost; {tally.Battles} seats came to the end of a battle; {tally.Lines / (double)options.Seconds:0} lines heard a second
              the crowd answered itself within {tally.Echoes!.Within(0.5):0.0} ms, 99 of 100 times within {tally.Echoes.Within(0.99):0.0} ms: so much is the machine's delay, not the server's
            """));
        foreach (var (reason, count) in tally.Refusals)
        {
            output.WriteLine($"  refused {count} times: {reason}");
        }

        // Refusals are listed but don't decide; one absent player or one lost answer is enough to
        // fail.
        return tally.Absent == 0 && tally.Lost == 0 && tally.Within(0.99) <= GoalMS;
    }
}
