using System.Diagnostics;
using System.Reflection;
using System.Text.Json;

namespace Ostrel.Server;

/// <summary>
/// One process that computes fights. The game's state is a process's, so each has its own, and whatever goes wrong in it costs one fight.
/// Each job and each result is a line.
/// </summary>
internal sealed class RefereeProcess(CancellationToken end) : IDisposable
{
    /// <summary>The first argument that makes a server such a process; the folder of its assets follows.</summary>
    public const string Argument = "--judge";

    /// <summary>The longest fight of eight takes half a second of a processor that does nothing else.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private Process? process;

    /// <summary>The other end: answers what comes in until nothing more does.</summary>
    public static int Work(string assets)
    {
        Device.AssetFolder = assets;
        using var jobs = new StreamReader(Console.OpenStandardInput());
        using var results = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };

        // Whatever else wants to say something says it to the server's log.
        Console.SetOut(Console.Error);
        ComputeContext.loadTables();

        // A result may come a moment later; whoever plays waits for the server's answers.
        using (var self = Process.GetCurrentProcess())
        {
            self.PriorityClass = ProcessPriorityClass.BelowNormal;
        }

        while (jobs.ReadLine() is { } line)
        {
            using var fight = new JudgedFight(JsonSerializer.Deserialize<FightJob>(line) ?? throw new InvalidDataException("A job says nothing."));
            results.WriteLine(JsonSerializer.Serialize(fight.Play()));
        }

        return 0;
    }

    /// <summary>None when it fails; the next job finds a new process.</summary>
    public FightResult? Judge(FightJob job)
    {
        try
        {
            process ??= Start();
            process.StandardInput.WriteLine(JsonSerializer.Serialize(job));
            var answer = process.StandardOutput.ReadLineAsync(end).AsTask();
            if (answer.Wait(Patience, end) && answer.Result is { } line)
            {
                return JsonSerializer.Deserialize<FightResult>(line);
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Whatever it is, only this fight may suffer: where memory runs out he can't be started, or is ended in the midst of his answer.
            end.ThrowIfCancellationRequested();
            EngineLog.Error($"A referee is gone: {e.Message}");
        }

        Dispose();
        return null;
    }

    public void Dispose()
    {
        if (process != null)
        {
            process.Kill();
            process.Dispose();
            process = null;
        }
    }

    /// <summary>This program once more. Within another one, such as a test, it is started by its file.</summary>
    private static Process Start()
    {
        var own = typeof(RefereeProcess).Assembly;
        var isAlone = Assembly.GetEntryAssembly() == own && Path.GetFileNameWithoutExtension(Environment.ProcessPath) != "dotnet";
        var start = new ProcessStartInfo(isAlone && Environment.ProcessPath is { } program ? program : "dotnet") { RedirectStandardInput = true, RedirectStandardOutput = true };

        // It has one thread, and no others to stop.
        start.Environment["DOTNET_gcServer"] = "0";
        start.Environment.Remove("DOTNET_GCgen0size");
        foreach (var argument in isAlone ? [Argument, Device.AssetFolder] : new[] { own.Location, Argument, Device.AssetFolder })
        {
            start.ArgumentList.Add(argument);
        }

        return Process.Start(start) ?? throw new IOException($"{start.FileName} doesn't start.");
    }
}
