/*
 * Starts one process of this same program for each seat and compares what they print. The public
 * Play runs a task per seat and waits for all; each task starts its process through Start, passes
 * every line to Compare, and starts the process again if it was killed on purpose. The tasks share
 * fights and its two counters under one lock, and results under another.
 */
using System.Diagnostics;
using System.Threading.Tasks;

namespace Ostrel.Battles;

/// <summary>
/// Several seats of one battle at a game server, a process each. Everything that stands on the table has to be equal for all of
/// them where a fight begins and in its course, also for those in trouble.
/// </summary>
public sealed class Party(Options options, TextWriter output)
{
    /// <summary>The seats that get into trouble, and when.</summary>
    private const int Slow = 1, Offline = 2, Killed = 3, KilledLater = 6, RoundOfTrouble = 3, LaterRound = 6;

    /// <summary>
    /// By the first two words of a line: the seat that reported it first and the rest of its line.
    /// Later reports are compared with that one, not with each other.
    /// </summary>
    private readonly Dictionary<string, (int Seat, string State)> fights = [];
    private readonly Dictionary<string, int> results = [];
    private int compared;
    private int differences;
    private int orders, late, rounds;

    public int Play()
    {
        // Seats that all made one up at their first start would keep only the last, and who is killed would come back as somebody else.
        _ = Device.UniqueId;
        Task.WaitAll(Enumerable.Range(0, options.Seats).Select(seat => Task.Run(() => Play(seat))));
        output.WriteLine($"{string.Join(", ", results.OrderBy(result => result.Key).Select(result => $"{result.Value} {result.Key}"))} after {rounds} rounds; {fights.Count} moments of fights seen {compared} times, {differences} times differently; {orders} orders for kings heard, {late} too late");
        return differences == 0 && results.GetValueOrDefault("failed") == 0 ? 0 : 1;
    }

    private void Play(int seat)
    {
        var isKilled = options.Trouble && seat is (Killed or KilledLater);
        // The space at the end keeps the step from fitting a longer number that begins with the
        // same digits.
        var fight = $"round={(seat == KilledLater ? LaterRound : RoundOfTrouble)} step={(int)CommandLayer.RoundStep.Battle} ";
        // Stands if the process ends without a result line.
        var result = "failed";
        while (true)
        {
            using var process = Start(seat);
            var wasKilled = false;
            while (process.StandardOutput.ReadLine() is { } line)
            {
                Compare(seat, line);
                if (line.StartsWith("result="))
                {
                    // Values sit at the odd places: "result=a b=12" gives a as words[1] and 12 as
                    // words[3], so the order of the pairs counts, not their names.
                    var words = line.Split(' ', '=');
                    (result, rounds) = (words[1], int.Parse(words[3]));
                    Interlocked.Add(ref orders, int.Parse(words[5]));
                    Interlocked.Add(ref late, int.Parse(words[7]));
                }

                // Cleared at the first kill, so that the process that comes back isn't killed at
                // the same fight again.
                if (isKilled && line.StartsWith(fight))
                {
                    (isKilled, wasKilled) = (false, true);
                    process.Kill();
                }
            }

            process.WaitForExit();
            if (!wasKilled)
            {
                break;
            }

            output.WriteLine($"seat {seat} is killed and comes back");
        }

        lock (results)
        {
            results[result] = results.GetValueOrDefault(result) + 1;
        }
    }

    private Process Start(int seat)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        // A pace of 5 becomes 2; 1 would become 0 and is kept at 1.
        var pace = options.Trouble && seat == Slow ? Math.Max(1, options.Pace / 2) : options.Pace;
        // No number of seats is passed on, so the child plays as a Seat and doesn't open a Party
        // of its own.
        string[] arguments =
        [
            "--server", options.Server!, "--name", options.Name + seat, "--map", options.Map, "--west", seat % 2 == 0 ? options.West : options.East,
            "--pace", pace.ToString(), .. options.Save == null ? [] : (string[])["--save", Path.Combine(options.Save, $"seat{seat}")],
            .. options.Trouble && seat == Offline ? (string[])["--offline", RoundOfTrouble.ToString()] : [],
        ];
        foreach (var argument in arguments)
        {
            start.ArgumentList.Add(argument);
        }

        return Process.Start(start)!;
    }

    private void Compare(int seat, string line)
    {
        // "round=3 step=5 a b" splits into "round=3", "step=5" and "a b"; a line of fewer than
        // three words is passed over.
        if (line.Split(' ', 3) is not [var round, var part, var state] || (part is not ("step=5" or "step=8") && !round.StartsWith("fight=")))
        {
            return;
        }

        lock (fights)
        {
            compared++;
            var fight = $"{round} {part}";
            if (!fights.TryAdd(fight, (seat, state)) && fights[fight].State != state)
            {
                differences++;
                output.WriteLine($"{fight}: seat {fights[fight].Seat} sees {fights[fight].State}, seat {seat} {state}");
            }
        }
    }
}
