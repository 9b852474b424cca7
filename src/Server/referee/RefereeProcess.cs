using System.Diagnostics;
using System.Text.Json;

namespace Ostrel.Server;

/// <summary>
/// One process that computes fights. The game's state is a process's, so each has its own, and whatever goes wrong in it costs one fight.
/// Each job and each result is a line.
/// </summary>
internal sealed class RefereeProcess(CancellationToken end) : IDisposable
{
    private const string Program = "Ostrel.Referee.dll";

    /// <summary>The longest fight of eight takes half a second of a processor that does nothing else.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private Process process;

    /// <summary>None when it fails; the next job finds a new process.</summary>
    public FightResult Judge(FightJob job)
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
        catch (IOException e)
        {
            Console.Error.WriteLine($"A referee is gone: {e.Message}");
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

    /// <summary>The program lies in a folder of its own beside the server, for it brings the whole game; beside a test it lies with all others.</summary>
    private static Process Start()
    {
        var program = Array.Find([Path.Combine(AppContext.BaseDirectory, "referee", Program), Path.Combine(AppContext.BaseDirectory, Program)], File.Exists)
            ?? throw new FileNotFoundException($"There is no {Program} beside the server");
        return Process.Start(new ProcessStartInfo("dotnet") { ArgumentList = { program, Device.AssetFolder }, RedirectStandardInput = true, RedirectStandardOutput = true });
    }
}
