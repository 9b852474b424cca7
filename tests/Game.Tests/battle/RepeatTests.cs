/*
 * Plays battles from fixed seeds and compares their step lines, within this process, against a
 * second process and against a run kept in a file. Most tests go through Match with an Options
 * record and read its text output; keepWithFault drives a ComputerBattle frame by frame instead,
 * so that it can plant a known difference. Load keeps the processors busy during a replay, to show
 * that timing has no influence on the result.
 */
using System.Diagnostics;
using Ostrel.Battles;

namespace Ostrel.Game.Tests;

/// <summary>A battle is the same wherever and whenever it is played: all clients of one battle depend on that.</summary>
public sealed class RepeatTests
{
    private static readonly string program = Path.Combine(AppContext.BaseDirectory, "Ostrel.Battle.dll");

    [Theory]
    [InlineData("1v1", "hard", "normal", 11)]
    [InlineData("1v1", "plain", "idiot", 4)]
    [InlineData("4v4", "normal", "hard", 5)]
    public void A_battle_repeats_in_this_process_and_in_another_while_the_machine_is_busy(string map, string west, string east, int rounds)
    {
        var options = new Options { Map = map, Seed = 7, Rounds = rounds, West = west, East = east };

        // It takes a while to start.
        using var other = start(options);
        var first = play(options);
        // A battle with another seed on the other map comes between the two runs, so anything it
        // leaves behind in static state would show up in the second.
        play(options with { Seed = 8, Rounds = 1, Map = map == "4v4" ? "1v1" : "4v4" });
        using var busy = new Load();
        var second = play(options);

        // Guards against an empty success: without step lines the comparisons below would pass on
        // nothing.
        Assert.True(first.Length > rounds);
        Assert.Equal(first, second);
        // ReadToEnd returns only when the other process closes its output, so this also waits for
        // its battle to finish.
        Assert.Equal(first, steps(other.StandardOutput.ReadToEnd()));
    }

    [Fact]
    public void Another_battle_differs()
    {
        var options = new Options { Rounds = 1, Seed = 7 };

        Assert.NotEqual(play(options), play(options with { Seed = 8 }));
    }

    [Fact]
    public void A_kept_run_names_the_first_difference()
    {
        var file = Path.GetTempFileName();
        try
        {
            var options = new Options { Rounds = 1, Seed = 7 };
            play(options with { Save = file });

            Assert.DoesNotContain("differs", compare(options with { Compare = file }));
            Assert.Matches(@"differs in frame \d+: (seat 7|unit \d+ \(\w+\)),? \w+", compare(options with { Compare = file, East = "plain:1_nongming" }));
        }
        finally
        {
            File.Delete(file);
        }
    }

    [Fact]
    public void A_difference_of_one_hit_point_is_found_in_its_frame()
    {
        const int changed = 1500;
        var file = Path.GetTempFileName();
        try
        {
            var expected = keepWithFault(file, changed);

            Assert.Contains($"differs in frame {changed}: {expected}{Environment.NewLine}", compare(new Options { Rounds = 1, Seed = 7, Compare = file }));
        }
        finally
        {
            File.Delete(file);
        }
    }

    /// <summary>Keeps a battle whose east king loses a hit point in the last frame.</summary>
    private static string keepWithFault(string file, int frames)
    {
        ComputerBattle.loadTables();
        var battle = new ComputerBattle(new ComputerBattle.Setup(false, 7, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), false);
        // Disposed when the method returns, so the file is closed before the caller compares
        // against it.
        using var kept = new RunWriter(file);
        var king = KingBattle.Instance.getKingMonster(KingPos.East);
        while (battle.frame < frames)
        {
            battle.fixedUpdate();
            LogicTime.incFrameCount();
            // Takes the point only when the frame count reaches the limit, and before the table is
            // added, so the kept run differs in that last frame alone.
            king.Found().residualHP_ -= battle.frame == frames ? 1 : 0;
            kept.Add(battle.table);
        }

        battle.end();
        // The replay still has the lost point, hence the + 1: with 99 left in the kept run, the
        // text reads "hit points: 100, kept 99".
        return $"unit {king.Found().monsterID} ({king.basicName}), hit points: {king.residualHP + 1}, kept {king.residualHP}";
    }

    /// <summary>The line of every step, with the hash of all seats and units.</summary>
    private static string[] play(Options options)
    {
        var output = new StringWriter();
        Assert.Equal(0, new Match(options, output).Play());
        return steps(output.ToString());
    }

    /// <summary>
    /// Leaves the result of Play unchecked, unlike play, since callers judge only the text.
    /// </summary>
    private static string compare(Options options)
    {
        var output = new StringWriter();
        new Match(options, output).Play();
        return output.ToString();
    }

    /// <summary>
    /// Trimming drops the carriage return that a split at '\n' leaves on some platforms, so both
    /// outputs compare equal.
    /// </summary>
    private static string[] steps(string output) => [.. output.Split('\n').Where(line => line.StartsWith("round=", StringComparison.Ordinal)).Select(line => line.Trim())];

    private static Process start(Options options) => Process.Start(new ProcessStartInfo("dotnet",
        [program, "--map", options.Map, "--seed", $"{options.Seed}", "--rounds", $"{options.Rounds}", "--west", options.West, "--east", options.East])
    {
        RedirectStandardOutput = true,
    }).Found();

    /// <summary>Takes every core away again and again, for a moment.</summary>
    private sealed class Load : IDisposable
    {
        private readonly Thread[] threads;
        /// <summary>
        /// Volatile, so that the workers see the change made by the disposing thread.
        /// </summary>
        private volatile bool over;

        public Load()
        {
            threads = [.. Enumerable.Range(0, Environment.ProcessorCount).Select(_ => new Thread(work))];
            foreach (var thread in threads)
            {
                thread.Start();
            }
        }

        private void work()
        {
            while (!over)
            {
                // Spins for about 5 ms and then sleeps as long, so the battle still gets time but
                // is interrupted at irregular points.
                for (var end = Environment.TickCount64 + 5; Environment.TickCount64 < end;)
                {
                }

                Thread.Sleep(5);
            }
        }

        public void Dispose()
        {
            over = true;
            // Joining makes sure that no worker goes on loading the machine during later tests.
            foreach (var thread in threads)
            {
                thread.Join();
            }
        }
    }
}
