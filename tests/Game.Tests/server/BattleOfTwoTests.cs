using System.Diagnostics;
using System.Globalization;
using System.Text;
using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Whole clients, a process each, which play a battle at a whole server.</summary>
public sealed class BattleOfTwoTests : IDisposable
{
    /// <summary>Twelve seconds on an idle machine.</summary>
    private const int LongestMS = 180000;
    private const int Pace = 100;

    private readonly string folder = Directory.CreateTempSubdirectory("ostrel").FullName;
    private readonly ServerHost host;
    private readonly List<Process> players = [];

    public BattleOfTwoTests()
    {
        host = ServerHost.Start(folder);
        EngineLog.OnAnyThread += hearDoubt;
    }

    public void Dispose()
    {
        foreach (var player in players)
        {
            player.Kill();
            player.Dispose();
        }

        host.Dispose();
        EngineLog.OnAnyThread -= hearDoubt;
        Clock.Pace = 1;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Both_see_the_same_fights_from_the_login_to_the_showdown()
    {
        var weak = play("ann", "idiot");
        var strong = play("bob", "hard");

        Assert.True(Task.WaitAll([weak, strong], LongestMS));

        // Where a fight begins, everything that stands on the table is equal.
        string[] fights(Task<string> output) => [.. output.Result.Split('\n').Where(line => line.Contains("step=5 ") || line.Contains("step=8 "))];
        Assert.NotEmpty(fights(weak));
        Assert.Equal(fights(weak), fights(strong));
        compareCourses(weak.Result, strong.Result);

        // Who of them hardly matters: at this pace a busy machine leaves the better player little time to think.
        Assert.Equal(["result=lost", "result=won"], new[] { end(weak), end(strong) }.Order());

        // A slow machine's complaints come after it; without a result they say why.
        static string end(Task<string> output) =>
            Array.FindLast(output.Result.Split('\n'), static line => line.Contains("result="))?.Split(" rounds=")[0] ?? output.Result.TrimEnd().Split('\n')[^1];
    }

    /// <summary>His new client has seen nothing of the rounds before. On the large map creeps turn off to the king when they leave their lane.</summary>
    [Fact]
    public async Task Who_is_killed_and_comes_back_sees_the_same_fights_as_the_others()
    {
        // On a busy machine a fast battle is over before he is back.
        var seen = 0;
        for (var pace = 30; seen < 3 && pace > 3; pace /= 2)
        {
            Task<string>[] others = [.. new[] { "ann", "eve", "gus" }.Select(name => play(name + pace, "idiot", "2v2", pace))];
            await play("bob" + pace, "idiot", "2v2", pace, killedInFight: 2);
            var returns = play("bob" + pace, "idiot", "2v2", pace, killedInFight: 5);
            Assert.True(returns.Wait(LongestMS));
            players.ForEach(player => player.Kill());
            seen = compareCourses(returns.Result, await others[0]);
        }

        Assert.True(seen > 2, $"{seen} fights were seen by both");
    }

    /// <summary>Whole clients don't cheat, and see the same: the server has no reason to doubt what they say.</summary>
    private static void hearDoubt(string message, string stack, LogKind kind)
    {
        if (kind == LogKind.Warning)
        {
            Faults.Hear(message, stack);
        }
    }

    /// <summary>As far as both have computed a fight: who is slower hears in the middle that it is over.</summary>
    /// <returns>How many fights both have seen.</returns>
    private static int compareCourses(string one, string other)
    {
        var course = courses(other);
        var shared = courses(one).Where(moment => course.ContainsKey(moment.Key)).ToArray();
        Assert.All(shared, moment => Assert.Equal((moment.Key, course[moment.Key]), (moment.Key, moment.Value)));
        return shared.Select(moment => moment.Key.Split(' ')[0]).Distinct().Count();

        static Dictionary<string, string> courses(string output) => output.Split('\n')
            .Where(line => line.StartsWith("fight=")).Select(line => line.Split(" hash=")).ToDictionary(line => line[0], line => line[1]);
    }

    /// <param name="killedInFight">The number of the fight that the process begins last.</param>
    private Task<string> play(string name, string level, string map = "1v1", int pace = Pace, int killedInFight = int.MaxValue)
    {
        Clock.Pace = pace;
        var player = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList =
            {
                typeof(Ostrel.Battles.Seat).Assembly.Location, "--server", $"127.0.0.1:{host.Gateway.Port}", "--name", name, "--west", level,
                "--map", map, "--pace", pace.ToString(CultureInfo.InvariantCulture),
            },

            // Each has a device of his own, by which the server knows him again.
            Environment = { ["XDG_DATA_HOME"] = Path.Combine(folder, name) },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        });
        players.Add(player.Found());
        return hear();

        // Why somebody gave up comes last.
        async Task<string> hear()
        {
            var complaints = player.StandardError.ReadToEndAsync();
            var output = new StringBuilder();
            while (await player.StandardOutput.ReadLineAsync() is { } line)
            {
                output.Append(line).Append('\n');
                if (line.Contains("step=5 ") && --killedInFight == 0)
                {
                    player.Kill();
                }
            }

            return output + await complaints;
        }
    }
}
