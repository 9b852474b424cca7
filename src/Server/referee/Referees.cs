using System.Collections.Concurrent;

namespace Ostrel.Server;

/// <summary>Computes fights beside the server, in as many processes as the work needs, up to a number.</summary>
internal sealed class Referees(int most) : IDisposable
{
    private readonly BlockingCollection<(FightJob Job, Action<FightResult?> Done)> waiting = [];
    private readonly CancellationTokenSource end = new();
    private int workers;
    private int idle;

    /// <summary>Calls back on another thread; with nothing when the fight can't be computed.</summary>
    public void Judge(FightJob job, Action<FightResult?> done)
    {
        waiting.Add((job, done));
        if (waiting.Count > Volatile.Read(ref idle) && workers < most)
        {
            workers++;
            new Thread(Work) { Name = "Referee " + workers, IsBackground = true }.Start();
        }
    }

    public void Dispose() => end.Cancel();

    private void Work()
    {
        using var process = new RefereeProcess(end.Token);
        try
        {
            while (true)
            {
                Interlocked.Increment(ref idle);
                var (job, done) = waiting.Take(end.Token);
                Interlocked.Decrement(ref idle);

                // What went wrong once may have been the process.
                done(process.Judge(job) ?? process.Judge(job));
            }
        }
        catch (OperationCanceledException)
        {
            // The server ends.
        }
    }
}
