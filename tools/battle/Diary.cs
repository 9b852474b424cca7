/*
 * Simulates fourteen days for twenty players and prints a table of averages, then what each source
 * of income brought. Live starts a server on the same temporary folder for each day, so the state
 * lasts from day to day while the server doesn't. Time is moved through the static Clock.Ahead,
 * which the players push on as well. The first ten players do the tasks; both tables set their
 * mean beside that of the other ten.
 */
using Ostrel.Server;

namespace Ostrel.Battles;

/// <summary>
/// Two weeks of players between their battles, by protocol, at a server of their own whose days pass at once: whether the evenings go on bringing
/// something. Half of them do what the daily tasks ask, the others ignore them.
/// </summary>
public sealed class Diary(int[] battles, TextWriter output)
{
    private const int Days = 14, PlayersOfAKind = 10;

    public int Live()
    {
        var folder = Directory.CreateTempSubdirectory("diary").FullName;
        try
        {
            DiaryPlayer[] players = [.. Enumerable.Range(0, 2 * PlayersOfAKind).Select(i => new DiaryPlayer($"player{i}", doesTasks: i < PlayersOfAKind, folder))];
            output.WriteLine("after each day, on average, of those who do what the tasks ask / who don't:");
            output.WriteLine($"{"day",3}{"battles",9}{"level",14}{"souls",14}{"diamonds",14}{"draws",14}{"fighters",14}{"heroes",14}{"pieces",14}{"best piece",14}{"plots",14}");
            // DayOfWeek is 0 on Sunday, so this is a Monday at 18:00 UTC, two to eight days ahead:
            // a Wednesday (3) adds 5 days, a Sunday 8. The offset is thus positive from the first
            // day on.
            var monday = DateTime.UtcNow.Date.AddDays(8 - (int)DateTime.UtcNow.DayOfWeek).AddHours(18);
            for (var day = 0; day < Days; day++)
            {
                // Reckoned anew from the real time, so that what the battles of the day before
                // added isn't carried over.
                Clock.Ahead = monday.AddDays(day) - DateTime.UtcNow;
                using (var server = ServerHost.Start(folder))
                {
                    foreach (var player in players)
                    {
                        // With battles of 4 and 3, day 0 has 4, day 1 has 3 and day 2 has 4 again.
                        player.Live(server.Gateway.Port, battles[day % battles.Length]);
                    }
                }

                // The server is disposed by now; Holdings reads the store in the folder itself.
                Tell(day + 1, players);
            }

            TellSources(players);
        }
        finally
        {
            // The offset is static and would otherwise outlive the diary, even after an exception.
            Clock.Ahead = TimeSpan.Zero;
            Directory.Delete(folder, recursive: true);
        }

        return 0;
    }

    private void Tell(int day, DiaryPlayer[] players)
    {
        // Holdings queries the store, so it is called once a player here and not once a column.
        // Its values stand in the order of the headings that Live prints; a new value needs a
        // heading there.
        var evenings = players.Select(player => (player.DoesTasks, Values: player.Holdings())).ToLookup(evening => evening.DoesTasks, evening => evening.Values);
        output.Write($"{day,3}{battles[(day - 1) % battles.Length],9}");
        for (var column = 0; column < evenings[true].First().Length; column++)
        {
            output.Write($"{$"{evenings[true].Average(values => values[column]):0.#} / {evenings[false].Average(values => values[column]):0.#}",14}");
        }

        output.WriteLine();
    }

    private void TellSources(DiaryPlayer[] players)
    {
        output.WriteLine($"{"from where, in two weeks",-36}{"souls",14}{"diamonds",14}");
        // Sources whose souls and diamonds both come to zero for a player don't count for him. The
        // rest are sorted by the souls they brought all players together.
        foreach (var source in players.SelectMany(player => player.Earned.Where(entry => entry.Value != default).Select(entry => entry.Key)).Distinct().OrderByDescending(source => players.Sum(player => player.Earned.GetValueOrDefault(source).Souls)))
        {
            string of(Func<(long Souls, long Diamonds), long> currency)
            {
                // A player without this source counts as zero, so the mean is over his whole group
                // and not just over those who earned something.
                double mean(bool doesTasks) => players.Where(player => player.DoesTasks == doesTasks).Average(player => currency(player.Earned.GetValueOrDefault(source)));
                return $"{mean(true):0} / {mean(false):0}";
            }

            output.WriteLine($"{source,-36}{of(earned => earned.Souls),14}{of(earned => earned.Diamonds),14}");
        }
    }
}
