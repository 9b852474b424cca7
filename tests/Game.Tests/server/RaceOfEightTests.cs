/*
 * Plays a whole race with eight processes, each of which runs Racer from this assembly against one
 * TestServer. The test writes orders to their input and waits for each to be confirmed, so tasks
 * that are awaited together serve as meeting points. comeIn starts and logs in four players, found
 * makes them a team, and gather brings them into the room before a race. The server runs in the
 * test's own process, which is why Clock.Ahead can move its time.
 */
using System.Diagnostics;
using System.Globalization;
using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Two race teams of four whole games, from their founding over a race to the next one.</summary>
public sealed class RaceOfEightTests : IDisposable
{
    /// <summary>
    /// The places of players in a team. Mate is also where the slice of all but the founder begins.
    /// </summary>
    private const int Founder = 0, Mate = 1, TeamSize = 4;

    private readonly TestServer server = new();
    private readonly List<Process> racers = [];

    public void Dispose()
    {
        foreach (var racer in racers)
        {
            racer.Kill();
            racer.Dispose();
        }

        // The clock is static, so later tests would inherit the shift.
        Clock.Ahead = TimeSpan.Zero;
        server.Dispose();
    }

    /// <summary>
    /// The clock is moved to noon of the following day, so the shift can't be negative: at 15:00 it
    /// is 36 - 15 = 21 hours.
    /// </summary>
    [Fact]
    [Trait("Takes", "minutes")]
    public async Task They_gather_race_and_wait_for_the_next_race()
    {
        // Races are open from noon on, 8 hours ahead of UTC.
        Clock.Ahead = TimeSpan.FromHours(24 + 12) - DateTime.UtcNow.AddHours(8).TimeOfDay;
        var (foxes, wolves) = (await comeIn("fox"), await comeIn("wolf"));
        await Task.WhenAll(found(foxes, "Foxes"), found(wolves, "Wolves"));

        // Whoever comes first is the host. Without one of them he can't start.
        await Task.WhenAll(gather(foxes), gather(wolves));
        // With one mate gone the founder is refused for the number of players. The mate must be
        // back before both teams start.
        await tell(foxes[Mate], "press ready.leave", "reach RACE_MANAGE");
        await tell(foxes[Founder], "press ready.start", "read ReadyNumError");
        await tell(foxes[Mate], "press raceMgrStartBattle", "reach READY");
        await Task.WhenAll(tell(foxes[Founder], "press ready.start"), tell(wolves[Founder], "press ready.start"));

        // Everybody has to arrive before anybody is told to build.
        await Task.WhenAll(racers.Select(static racer => tell(racer, "arrive")));
        await Task.WhenAll(racers.Select(static racer => tell(racer, "build", "fight", "press final.team", "reach RACE_MANAGE")));
        // Either team may win. What counts is that there is one winner with 30 points and one
        // loser with 5.
        server.Change(static store => Assert.Equal(
            [(30, 1, 0), (5, 0, 1)],
            store.List("SELECT score, wins, losses FROM race_team ORDER BY score DESC", static row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2)))));

        // They are ready again, but the others aren't, until the hour is over.
        await gather(foxes);
        await tell(foxes[Founder], "press ready.start");
        Clock.Ahead += TimeSpan.FromHours(3);
        await Task.WhenAll(foxes.Select(static fox => tell(fox, "read raceReadyError_NextTurn", "reach RACE_MANAGE")));
    }

    private async Task<Process[]> comeIn(string name)
    {
        Process[] team = [.. Enumerable.Range(0, TeamSize).Select(_ => sitDown())];
        await Task.WhenAll(team.Select((racer, number) => tell(racer, "press login.play", $"write {name}{number}", "press nick.ok", "read race.title")));
        server.Change(store =>
        {
            store.Change("UPDATE player SET level = 10");
            // In LIKE the underscore matches exactly one character, so "fox_" finds fox0 to fox3.
            // Each is made a friend of the 3 others, in 12 rows.
            store.Change("INSERT INTO friend SELECT me.id, other.id FROM player me, player other WHERE me.id <> other.id AND me.name LIKE $1 AND other.name LIKE $1", name + "_");
        });
        return team;
    }

    /// <summary>One of them has to be asked twice.</summary>
    private static async Task found(Process[] team, string name)
    {
        await tell(team[Founder], "press race.title", "press raceTeamCreateChooseArea", "press 古林", $"write {name}", "press race.found", "reach RACE_MANAGE");
        // One press for each of the three mates. The first mate declines, and the other two join.
        await tell(team[Founder], "press race.free", "press ReadyInviteBtnOnline", "press ReadyInviteBtnOnline", "press ReadyInviteBtnOnline");
        await tell(team[Mate], "press DialogBtn_Cancle");
        await Task.WhenAll(team[(Mate + 1)..].Select(static mate => tell(mate, "press invite.join", "reach RACE_MANAGE")));

        // Nobody is asked again at once.
        Clock.Ahead += TimeSpan.FromSeconds(30);
        await tell(team[Founder], "press ReadyInvitedBtn");
        await tell(team[Mate], "press invite.join", "reach RACE_MANAGE");
    }

    private static async Task gather(Process[] team)
    {
        // The founder must see the room before the mates follow, or one of them could become its
        // host.
        await tell(team[Founder], "press raceMgrStartBattle", "read ready.start");
        await Task.WhenAll(team[Mate..].Select(static mate => tell(mate, "press raceMgrStartBattle", "reach READY")));
    }

    private static async Task tell(Process racer, params string[] orders)
    {
        foreach (var order in orders)
        {
            await racer.StandardInput.WriteLineAsync(order);
            // A process that has ended gives null here, so the test fails at the order that broke
            // it.
            Assert.Equal(Racer.Done, await racer.StandardOutput.ReadLineAsync());
        }
    }

    private Process sitDown()
    {
        var racer = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList = { typeof(Racer).Assembly.Location, Racer.Name, server.Host.Gateway.Port.ToString(CultureInfo.InvariantCulture) },
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        });
        // It is noted at once, so that Dispose ends it even if the test fails.
        racers.Add(racer.Found());
        return racer;
    }
}
