using System.Diagnostics;
using System.Globalization;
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

    public BattleOfTwoTests() => host = ServerHost.Start(folder);

    public void Dispose()
    {
        foreach (var player in players)
        {
            player.Kill();
            player.Dispose();
        }

        host.Dispose();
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

        // And so is its course, as far as both have computed it: who is slower hears in the middle that it is over.
        Dictionary<string, string> courses(Task<string> output) => output.Result.Split('\n')
            .Where(line => line.StartsWith("fight=")).Select(line => line.Split(" hash=")).ToDictionary(line => line[0], line => line[1]);
        var course = courses(strong);
        Assert.All(courses(weak).Where(moment => course.ContainsKey(moment.Key)), moment => Assert.Equal(course[moment.Key], moment.Value));

        // Who of them hardly matters: at this pace a busy machine leaves the better player little time to think.
        Assert.Equal(["result=lost", "result=won"], new[] { end(weak), end(strong) }.Order());

        // A slow machine's complaints come after it; without a result they say why.
        static string end(Task<string> output) =>
            Array.FindLast(output.Result.Split('\n'), static line => line.Contains("result="))?.Split(" rounds=")[0] ?? output.Result;
    }

    private Task<string> play(string name, string level)
    {
        var player = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList =
            {
                typeof(Ostrel.Battle.Seat).Assembly.Location, "--server", $"127.0.0.1:{host.Gateway.Port}", "--name", name, "--west", level,
                "--pace", Pace.ToString(CultureInfo.InvariantCulture),
            },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        });
        players.Add(player);
        return hear();

        // Why somebody gave up comes last.
        async Task<string> hear()
        {
            var complaints = player.StandardError.ReadToEndAsync();
            return await player.StandardOutput.ReadToEndAsync() + await complaints;
        }
    }
}
