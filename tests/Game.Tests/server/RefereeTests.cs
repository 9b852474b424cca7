/*
 * Plays duels between an honest and a lying guest on a server that has a referee, and compares the
 * server's notices with a second computation. The loop in play goes round by round: both finish
 * building, bob lies, ann reports, and judge computes the same fight from what ann has heard. The
 * end of each round goes into the job of the next. The pace of the clock is shared by the whole
 * process, so it is set before the host starts and put back in Dispose.
 */
using System.Net;
using Ostrel.Server;
using Guest = Ostrel.Game.Tests.BattleTableTests.Fighter;

namespace Ostrel.Game.Tests;

/// <summary>A server that computes the fights itself.</summary>
public sealed class RefereeTests : IDisposable
{
    /// <summary>A fight of a minute is over in a moment.</summary>
    private const int Pace = 600;

    private const int PatienceMS = 60_000;

    private readonly string folder = Directory.CreateTempSubdirectory("ostrel").FullName;
    private readonly ServerHost host;
    /// <summary>
    /// These referees are apart from the one inside the host, so the expected result doesn't come
    /// from the server under test.
    /// </summary>
    private readonly Referees judges = new(1);

    public RefereeTests()
    {
        Clock.Pace = Pace;
        host = ServerHost.Start(folder, new IPEndPoint(IPAddress.Loopback, 0), null, referees: 1);
    }

    public void Dispose()
    {
        Clock.Pace = 1;
        judges.Dispose();
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Whoever_lies_at_every_report_gets_what_he_has_earned() => lieThrough(battles: 1);

    [Fact]
    [Trait("Takes", "minutes")]
    public void Ten_battles_end_as_if_nobody_had_lied() => lieThrough(battles: 10);

    private void lieThrough(int battles)
    {
        for (var battle = 0; battle < battles; battle++)
        {
            using var ann = new Guest(host, "ann" + battle);
            using var bob = new Guest(host, "bob" + battle);
            foreach (var player in new[] { ann, bob })
            {
                player.match();
            }

            foreach (var player in new[] { ann, bob })
            {
                player.join();
            }

            ann.begin();
            bob.begin();
            play(ann, bob);
        }
    }

    /// <summary>What the referee has to find is computed here from the news that the honest player hears.</summary>
    private void play(Guest ann, Guest bob)
    {
        // The first round has no round before it, so its job is built with null here.
        EndRound.Notice? last = null;
        while (true)
        {
            ann.finishBuild();
            bob.finishBuild();
            var fight = ann.hear<FinishBuild.Notice>(FinishBuild.ID);
            bob.hear<FinishBuild.Notice>(FinishBuild.ID);
            bob.lie(ann.id);
            ann.sayOver();
            var truth = judge(FightJob.Of(ann.start, last, fight));
            // As long as both kings stand, Fallen is Unk and another round follows. Ann sits in
            // the west: she must have won exactly if the east has fallen.
            if (truth.Fallen != KingPos.Unk)
            {
                var end = ann.hear<EndBattle.Notice>(EndBattle.ID);
                Assert.Equal(truth.Fallen == KingPos.East, end.players.Single(player => player.playerid_ == ann.id).win_ == 1);
                return;
            }

            last = ann.hear<EndRound.Notice>(EndRound.ID);
            bob.hear<EndRound.Notice>(EndRound.ID);
            Assert.Equal(truth.PKWinner, last.pkResult);
            var kings = truth.Kings[^1];
            Assert.True(last.kings.ekinghp_ >= kings.East && last.kings.wkinghp_ >= kings.West);
            foreach (var earning in truth.PKWinner == 0 ? truth.Earnings : [])
            {
                // Gold for the deaths may come on top of the computed earning: with 10 earned and
                // deaths worth 3 and 4, anything from 10 to 17 passes. Rounds with a PKWinner
                // aren't compared.
                Assert.InRange(last.resources.Single(purse => purse.playerid_ == earning.PlayerID).killmonstergold_, earning.Gold, earning.Gold + truth.Deaths.Sum(death => death.Gold));
            }
        }
    }

    private FightResult judge(FightJob job)
    {
        FightResult? result = null;
        using var isDone = new ManualResetEventSlim();
        judges.Judge(job, found =>
        {
            // The result is stored before the signal, so whoever wakes from the wait finds it.
            result = found;
            isDone.Set();
        });
        Assert.True(isDone.Wait(PatienceMS) && result != null);
        return result;
    }
}
