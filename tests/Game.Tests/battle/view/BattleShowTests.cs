/*
 * Plays one computer battle twice from the same setup, first without a view and then with one, and
 * requires the same list of state hashes from both runs. The second run advances on a pool task
 * while the test thread steps picture frames and samples the shown agents. The tables are loaded
 * before either battle is made, and the static App.allVisible is reset at the end whatever the
 * result.
 */
using System.Threading.Tasks;

namespace Ostrel.Game.Tests;

/// <summary>A battle among computers in a real window without a display, its logic on a thread of its own.</summary>
public sealed class BattleShowTests
{
    private const int HashFrames = 64;
    private const int Frames = 100 * FrameManager.kFixedFrameCount;
    private static readonly ComputerBattle.Setup setup = new(false, 3, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal);

    [Fact]
    public void Whoever_looks_on_changes_nothing()
    {
        ComputerBattle.loadTables();
        var alone = new ComputerBattle(setup, false);
        var expected = play(alone);
        alone.end();

        App.allVisible = true;
        using var window = Window.OpenHidden(160, 90);
        var watched = new ComputerBattle(setup, true);
        try
        {
            var logic = Task.Run(() => play(watched));
            // The highest count of agents drawn in a single frame, not a sum, and a flag that
            // stays set after the first blow.
            var (most, struck) = (0, false);
            while (!logic.IsCompleted)
            {
                Frame.Step(0.05f);
                most = Math.Max(most, Agent.shown.Count(agent => agent.isDrawn));
                struck |= Agent.shown.Exists(agent => agent.getMonsterData()?.imFighting != null);
            }

            // Reading Result also rethrows a failure of the logic task, so it can't pass
            // unnoticed.
            Assert.Equal(expected, logic.Result);
            Assert.True(most > 5 && struck, $"{most} units were seen, and blows: {struck}");
            Assert.Equal(2, Scenes.All<KingController>().Count);
        }
        finally
        {
            App.allVisible = false;
            watched.end();
        }

        Frame.Step(0.05f);
        Assert.Empty(Agent.shown);
    }

    private static List<ulong> play(ComputerBattle battle)
    {
        List<ulong> hashes = [];
        while (battle.frame < Frames)
        {
            battle.fixedUpdate();
            LogicTime.incFrameCount();
            if (battle.frame % HashFrames == 0)
            {
                hashes.Add(BattleState.hash(battle.table));

                // The window keeps up, however busy the machine is.
                if (Window.Current != null)
                {
                    // Goes on once the frame number has risen by three, or after a second at the
                    // latest, so a stalled window slows the logic but can't hang it.
                    var seen = Frame.Number;
                    SpinWait.SpinUntil(() => Frame.Number > seen + 2, 1000);
                }
            }
        }

        return hashes;
    }
}
