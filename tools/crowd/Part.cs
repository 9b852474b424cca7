/*
 * Plays one process's share of the crowd, directed through its standard streams. Run starts the
 * Greet thread, lets Gather bring the visitors in at a steady rate, writes a line once all have
 * entered or given up, and waits for a line before it measures. Whoever got in lives in a task of
 * his own until Run cancels it at the end. All share one tally, which is printed as the result.
 */
using System.Diagnostics;
using System.Threading.Tasks;

namespace Ostrel.Crowd;

/// <summary>The players of one process. It says when they are here, measures once it is told to, and hands over what it has counted.</summary>
internal sealed class Part(Options options)
{
    /// <summary>So many take turns in speaking to the world: nobody may say much.</summary>
    private const int Speakers = 100;

    /// <summary>Games try again when they don't get in.</summary>
    private const int MostTries = 5;

    private readonly Tally tally = new() { Echoes = new Tally() };
    /// <summary>
    /// Has its full capacity from the start: Greet's thread reads the list while Gather still adds,
    /// and so the array beneath isn't replaced.
    /// </summary>
    private readonly List<Visitor> visitors = new(options.Players);

    public async Task Run()
    {
        using var end = new CancellationTokenSource();
        new Thread(Greet) { IsBackground = true }.Start();
        await Gather(end.Token);
        Console.WriteLine("here");
        Console.ReadLine();
        tally.Clear();
        _ = Echo.Listen(tally.Echoes!, end.Token);
        for (var second = 0; second < options.Seconds; second++)
        {
            await Task.Delay(TimeSpan.FromSeconds(1));
            if (options.First == 0)
            {
                // Counts back from the last visitor, since fighters stand at the front: of 250,
                // numbers 249 down to 150 speak, then 249 again. Not awaited, so a slow answer
                // doesn't hold up the next second.
                _ = visitors[visitors.Count - 1 - (second % Math.Min(visitors.Count, Speakers))].Say($"Line {second}: who comes along for a battle of eight?");
            }
        }

        Console.WriteLine(tally);
        await end.CancelAsync();
        visitors.ForEach(static visitor => visitor.Dispose());
    }

    /// <summary>A few after the others.</summary>
    private void Greet()
    {
        const int Steps = 10;
        for (var step = 0; ; step++)
        {
            Thread.Sleep(1000 / Steps);
            // Each visitor has a turn once in ten steps, about once a second: index 37 at steps 7,
            // 17 and 27.
            for (var i = step % Steps; i < visitors.Count; i += Steps)
            {
                visitors[i].Greet();
            }
        }
    }

    private async Task Gather(CancellationToken end)
    {
        var rules = Roster.Rules(options.Battles).ToArray();
        var began = Stopwatch.GetTimestamp();
        var entering = new List<Task>();
        for (var i = 0; i < options.Players; i++)
        {
            var number = options.First + i;
            var visitor = i < rules.Length ? new Fighter(options, tally, number, rules[i]) : new Visitor(options, tally, number);
            visitors.Add(visitor);
            entering.Add(Enter(visitor, i >= options.Players - options.Datagrams, end));
            // Reckoned from the start, so lost time is caught up: at 75 a second the loop goes on
            // after index 150 once 2 s have passed.
            var ahead = TimeSpan.FromSeconds((double)i / options.Arrivals) - Stopwatch.GetElapsedTime(began);
            if (ahead > TimeSpan.Zero)
            {
                await Task.Delay(ahead);
            }
        }

        await Task.WhenAll(entering);
    }

    private async Task Enter(Visitor visitor, bool isDatagram, CancellationToken end)
    {
        for (var i = 0; i < MostTries; i++)
        {
            if (await visitor.Enter(isDatagram))
            {
                _ = Live(visitor, end);
                return;
            }
        }

        tally.CountAbsent();
    }

    private static async Task Live(Visitor visitor, CancellationToken end)
    {
        try
        {
            await visitor.Live(end);
        }
        catch (OperationCanceledException)
        {
            // All go home.
        }
        catch (Exception e)
        {
            // Standard output carries the lines that Measurement reads, so errors must go
            // elsewhere. The other visitors play on.
            Console.Error.WriteLine(e);
        }
    }
}
