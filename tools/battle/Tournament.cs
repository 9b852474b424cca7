/*
 * Plays many battles and sums up how they went. Play cuts the seeds into small parts and gives
 * each to PlaySome, which starts this same program again and reads its output. PlayInTurn is the
 * counterpart that plays seeds one after another in its own process and closes each battle with a
 * line that begins with Ended. At that line PlaySome turns what it has read into an Outcome, and
 * once all parts are through, Play prints the totals and PrintCourse the rounds.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Threading.Tasks;

namespace Ostrel.Battles;

/// <summary>Many battles side by side. A process holds one battle at a time, so there are several.</summary>
public static class Tournament
{
    /// <summary>A king who falls from above this health in one fight was never in danger before.</summary>
    private const int Unharmed = 70;

    /// <summary>A battle that is decided here has twenty dull rounds before it.</summary>
    private const int RoundOfLead = 10;

    /// <summary>A process that has played some computes the next one in half the time.</summary>
    private const int BattlesOfAProcess = 5;

    /// <summary>What a process tells after each of its battles: 0 for one without a fault.</summary>
    private const string Ended = "ended=";

    public static int Play(Options options)
    {
        // A battle between equals is the same from both sides.
        var areEqual = options.West == options.East;
        // Different sides play each seed twice, with places swapped; equal ones play twice the
        // seeds instead, so the number of battles stays the same. With Many at 12 that is 24
        // battles either way: parts of 5, 5 and 2 seeds for each direction, or 5, 5, 5, 5 and 4.
        var parts = from swapped in areEqual ? [false] : new[] { false, true }
                    from seeds in Enumerable.Range(1, areEqual ? 2 * options.Many : options.Many).Chunk(BattlesOfAProcess)
                    select (seeds, swapped);
        // Parts finish on several threads and in no fixed order, so the tables below sort by their
        // keys.
        var played = new ConcurrentBag<Outcome>();
        // Leaves one processor free, but on a machine with a single one still plays one part at a
        // time.
        Parallel.ForEach(parts, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) },
            part => PlaySome(options, part.seeds, part.swapped, played.Add));

        Outcome[] outcomes = [.. played];
        Console.WriteLine($"{"west",-28}{"east",-28}{"west wins",10}{"east wins",10}{"draws",7}{"rounds",8}{"shortest",10}{"longest",9}");
        foreach (var group in outcomes.GroupBy(outcome => outcome.Swapped).OrderBy(group => group.Key))
        {
            var (west, east) = group.Key ? (options.East, options.West) : (options.West, options.East);
            Console.WriteLine($"{west,-28}{east,-28}{group.Count(game => game.Winner == "west"),10}{group.Count(game => game.Winner == "east"),10}" +
                $"{group.Count(game => game.Winner == "draw"),7}{group.Average(game => game.Rounds),8:f1}{group.Min(game => game.Rounds),10}{group.Max(game => game.Rounds),9}");
        }

        if (options.West != options.East)
        {
            // Counted for the first side of the options, which sits in the east when swapped. What
            // is neither won nor lost counts as drawn.
            var wins = outcomes.Count(game => game.Winner == (game.Swapped ? "east" : "west"));
            var losses = outcomes.Count(game => game.Winner == (game.Swapped ? "west" : "east"));
            Console.WriteLine($"{options.West} against {options.East}: {wins} won, {losses} lost, {outcomes.Length - wins - losses} drawn");
        }

        PrintCourse(outcomes);
        // Battles with faults are part of the tables above too; here they decide the exit code.
        var failed = outcomes.Count(game => game.Failed);
        if (failed > 0)
        {
            Console.Error.WriteLine(failed + " battles with faults");
        }

        return failed == 0 ? 0 : 1;
    }

    /// <summary>Whether there was suspense: when battles ended, and what each round cost the kings on the way.</summary>
    private static void PrintCourse(Outcome[] outcomes)
    {
        Console.WriteLine("ended in round: " + string.Join("  ", outcomes.GroupBy(game => game.Rounds).OrderBy(group => group.Key).Select(group => $"{group.Key}:{group.Count()}")));
        Console.WriteLine($"minutes: {outcomes.Average(game => game.Minutes):f0} on average, {outcomes.Min(game => game.Minutes):f0} to {outcomes.Max(game => game.Minutes):f0}");
        Console.WriteLine($"{"round",5}{"kings",8}{"hit",6}{"lost",7}{"health",8}{"fighters left",15}{"attackers",11}{"seconds",9}");
        // A battle counts only in rounds it fought, so later rows rest on fewer battles.
        foreach (var fights in outcomes.SelectMany(game => game.Fights).GroupBy(fight => fight.Round).OrderBy(group => group.Key))
        {
            // Pairs each king's health before the fight, First, with that after it, Second.
            var kings = fights.SelectMany(fight => fight.Before.Zip(fight.After)).ToArray();
            var hits = kings.Where(king => king.Second < king.First).ToArray();
            // The share of kings hit is rounded down, 3 of 8 giving 37%. The loss is averaged over
            // those hit alone, and the check for none is needed because Average throws on an empty
            // sequence; DefaultIfEmpty does the same service for fighters and attackers.
            Console.WriteLine($"{fights.Key,5}{kings.Length,8}{hits.Length * 100 / kings.Length,5}%{(hits.Length == 0 ? 0 : hits.Average(king => king.First - king.Second)),6:f0}%{kings.Average(king => king.First),7:f0}%" +
                $"{fights.SelectMany(fight => fight.Fighters).DefaultIfEmpty().Average(),14:f0}%{fights.SelectMany(fight => fight.Attackers).DefaultIfEmpty().Average(),10:f0}%{fights.Average(fight => fight.Seconds),9:f0}");
        }

        // Side is the loser's index, 0 for west and 1 for east, so 1 - Side is the winner's. Draws
        // are left out.
        var fallen = outcomes.Where(game => game.Winner is "west" or "east").Select(game => (game.Fights, Side: game.Winner == "west" ? 1 : 0)).ToArray();
        if (fallen.Length > 0)
        {
            Console.WriteLine($"the fallen king lost health in {fallen.Average(king => king.Fights.Count(fight => fight.After[king.Side] < fight.Before[king.Side])):f1} fights " +
                $"and had {fallen.Average(king => king.Fights[^1].Before[king.Side]):f0}% before the last; " +
                $"{fallen.Count(king => king.Fights[^1].Before[king.Side] > Unharmed)} of {fallen.Length} fell from above {Unharmed}%");
            // The winner's lead in troops: with 5000 to 4200 and west winning, Side is 1 and the
            // lead 800; had east won, it would be -800. Battles without troops for that round give
            // 0 and drop out together with even ones.
            var led = fallen.Select(king => king.Fights.LastOrDefault(fight => fight.Round == RoundOfLead)?.Troops is { } troops ? troops[1 - king.Side] - troops[king.Side] : 0).Where(lead => lead != 0).ToArray();
            Console.WriteLine($"who had more in fighters after round {RoundOfLead} won {led.Count(static lead => lead > 0)} of {led.Length}");
        }
    }

    /// <summary>In this process.</summary>
    public static int PlayInTurn(Options options)
    {
        var failures = 0;
        foreach (var seed in options.Seeds)
        {
            // At a table the seed is not used, so the list of seeds only says how many battles to
            // play.
            var result = options.Table ? new TableMatch(options, Console.Out).Play() : new Match(options with { Seed = seed }, Console.Out).Play();
            // Has to follow all the battle's own lines on the same output, because the reading
            // process cuts there.
            Console.WriteLine(Ended + result);
            failures += result;
        }

        return failures;
    }

    private static void PlaySome(Options options, int[] seeds, bool swapped, Action<Outcome> add)
    {
        var (west, east) = swapped ? (options.East, options.West) : (options.West, options.East);
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
        string[] arguments = ["--map", options.Map, "--seeds", string.Join(',', seeds), "--rounds", options.Rounds.ToString(), "--west", west, "--east", east, "--table", options.Table ? "on" : "off"];
        // Passed one by one, so that a side's description with spaces stays a single argument
        // without quoting.
        foreach (var argument in arguments)
        {
            start.ArgumentList.Add(argument);
        }

        using var process = Process.Start(start)!;
        // Read alongside the output: a child that fills the error pipe while nobody empties it
        // would stop, and the loop below would wait for it forever.
        var errors = process.StandardError.ReadToEndAsync();
        List<string> lines = [];
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(Ended))
            {
                add(new Outcome(lines, swapped, line != Ended + 0));
                // A new list, not a cleared one, since the outcome was given the old.
                lines = [];
            }
            else
            {
                lines.Add(line);
            }
        }

        process.WaitForExit();
        // Lines without a closing one belong to a battle that never reached its end.
        if (lines.Count > 0)
        {
            // It broke off.
            add(new Outcome(lines, swapped, true));
        }

        // The exit code can be read only after the wait above. By then the error stream has come
        // to its end as well, so its text can be fetched here.
        if (process.ExitCode != 0)
        {
            Console.Error.WriteLine($"seeds {string.Join(", ", seeds)}, {west} against {east}: {errors.Result}");
        }
    }
}
