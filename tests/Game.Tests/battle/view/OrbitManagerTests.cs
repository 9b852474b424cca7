/*
 * Checks what happens to the list of orbit movers when it changes, or a mover throws, while a
 * frame walks through it. The movers write their names into calls, whose order is then compared.
 * OrbitManager is static, so Dispose empties it for the next test.
 */
namespace Ostrel.Game.Tests;

public sealed class OrbitManagerTests : IDisposable
{
    private readonly List<string> calls = [];

    public void Dispose() => OrbitManager.cleanupAll();

    private void leaves()
    {
        calls.Add("leaves");
        // He removes himself in the middle of the walk, which must not make the walk skip his
        // neighbour.
        OrbitManager.removeOrbitMover(leaves);
    }

    [Fact]
    public void A_mover_may_leave_or_fail_and_the_next_one_still_runs()
    {
        Faults.Expect("OrbitManager update exception");
        OrbitManager.addOrbitMover(leaves);
        OrbitManager.addOrbitMover(() => calls.Add("next"));
        OrbitManager.addOrbitMover(() => throw new InvalidOperationException());
        OrbitManager.addOrbitMover(() => calls.Add("stays"));
        Frame.Step(0.025f);
        Frame.Step(0.025f);
        // The first frame gives three names and the second two, since the thrower adds none and
        // doesn't keep the last mover from running.
        Assert.Equal(["leaves", "next", "stays", "next", "stays"], calls);

        OrbitManager.cleanupAll();
        Frame.Step(0.025f);
        Assert.Equal(5, calls.Count);
    }

    [Fact]
    public void Who_joins_during_the_walk_runs_in_it_unless_the_last_one_brings_him()
    {
        OrbitManager.addOrbitMover(() => brings("first"));
        OrbitManager.addOrbitMover(() => brings("second"));
        Frame.Step(0.025f);
        // When "second" runs, "of first" already stands behind it, so it isn't the last and its
        // own newcomer still gets a turn.
        Assert.Equal(["first", "second", "of first", "of second"], calls);
        OrbitManager.cleanupAll();
        calls.Clear();

        OrbitManager.addOrbitMover(() => brings("last"));
        Frame.Step(0.025f);
        Assert.Equal(["last"], calls);

        void brings(string name)
        {
            calls.Add(name);
            OrbitManager.addOrbitMover(() => calls.Add("of " + name));
        }
    }
}
