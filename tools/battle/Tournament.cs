using System.Collections.Concurrent;
using System.Diagnostics;
using System.Threading.Tasks;

namespace Ostrel.Battle;

/// <summary>Many battles side by side. A process holds one battle at a time, so each gets its own.</summary>
public static class Tournament
{
    private sealed record Outcome(bool Swapped, string Winner, int Rounds, bool Failed);

    public static int Play(Options options)
    {
        var games = Enumerable.Range(1, options.Many).SelectMany(seed => new[] { (seed, swapped: false), (seed, swapped: true) });
        var outcomes = new ConcurrentBag<Outcome>();
        Parallel.ForEach(games, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) },
            game => outcomes.Add(PlayOne(options, game.seed, game.swapped)));

        Console.WriteLine($"{"west",-28}{"east",-28}{"west wins",10}{"east wins",10}{"draws",7}{"rounds",8}{"shortest",10}{"longest",9}");
        foreach (var group in outcomes.GroupBy(outcome => outcome.Swapped).OrderBy(group => group.Key))
        {
            var (west, east) = group.Key ? (options.East, options.West) : (options.West, options.East);
            Console.WriteLine($"{west,-28}{east,-28}{group.Count(game => game.Winner == "west"),10}{group.Count(game => game.Winner == "east"),10}" +
                $"{group.Count(game => game.Winner == "draw"),7}{group.Average(game => game.Rounds),8:f1}{group.Min(game => game.Rounds),10}{group.Max(game => game.Rounds),9}");
        }

        var wins = outcomes.Count(game => game.Winner == (game.Swapped ? "east" : "west"));
        var losses = outcomes.Count(game => game.Winner == (game.Swapped ? "west" : "east"));
        Console.WriteLine($"{options.West} against {options.East}: {wins} won, {losses} lost, {outcomes.Count - wins - losses} drawn");
        var failed = outcomes.Count(game => game.Failed);
        if (failed > 0)
        {
            Console.Error.WriteLine(failed + " battles with faults");
        }

        return failed == 0 ? 0 : 1;
    }

    private static Outcome PlayOne(Options options, int seed, bool swapped)
    {
        var (west, east) = swapped ? (options.East, options.West) : (options.West, options.East);
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
        string[] arguments = ["--map", options.FourAgainstFour ? "4v4" : "1v1", "--seed", seed.ToString(), "--rounds", options.Rounds.ToString(), "--west", west, "--east", east];
        foreach (var argument in arguments)
        {
            start.ArgumentList.Add(argument);
        }

        using var process = Process.Start(start)!;
        var errors = process.StandardError.ReadToEndAsync();
        var lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        process.WaitForExit();
        if (process.ExitCode != 0)
        {
            Console.Error.WriteLine($"seed {seed}, {west} against {east}: {errors.Result}");
        }

        var result = lines.LastOrDefault(line => line.StartsWith("result=", StringComparison.Ordinal))?.Split(' ')
            .Select(word => word.Split('=')).ToDictionary(word => word[0], word => word[1]);
        return new Outcome(swapped, result?["result"] ?? "none", int.Parse(result?["rounds"] ?? "0"), process.ExitCode != 0);
    }
}
