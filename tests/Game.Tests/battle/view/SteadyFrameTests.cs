namespace Ostrel.Game.Tests;

public sealed class SteadyFrameTests
{
    /// <summary>Code that has not run often yet may still wrap numbers in objects, which ends when it is compiled for good.</summary>
    private const int MostFrames = 1000;

    /// <summary>What is new costs a little: a sound, a number, a unit. A frame in which everybody only goes on must not, or the game halts to clean up.</summary>
    [Fact]
    public void A_fight_that_goes_on_costs_no_memory()
    {
        using var played = new PlayedBattle(Window.OpenHidden(160, 90), quick: true);
        played.begin(1);
        try
        {
            while (ComputeContext.battleManager.table.Found().isBuilding())
            {
                compute();
            }

            PlayedBattle.run(static () => Scenes.All<Creep>().Any(static creep => creep.isDrawn));
            var least = long.MaxValue;
            for (var frame = 0; frame < MostFrames && least > 0; frame++)
            {
                compute();
                var before = GC.GetAllocatedBytesForCurrentThread();
                Frame.Step(1f / FrameManager.kFixedFrameCount);
                least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
            }

            Assert.Equal(0, least);
        }
        finally
        {
            played.end();
        }

        static void compute()
        {
            ComputeContext.getInstance().fixedUpdate();
            LogicTime.incFrameCount();
        }
    }
}
