namespace Ostrel.Game.Tests;

public sealed class OrbitManagerTests : IDisposable
{
    private readonly List<string> calls = [];

    public void Dispose() => OrbitManager.cleanupAll();

    private void leaves()
    {
        calls.Add("leaves");
        OrbitManager.removeOrbitMover(leaves);
    }

    [Fact]
    public void A_mover_may_leave_or_fail_and_the_next_one_still_runs()
    {
        Faults.Expect("OrbitManager update exception");
        OrbitManager.addOrbitMover(leaves);
        OrbitManager.addOrbitMover(() => throw new InvalidOperationException());
        OrbitManager.addOrbitMover(() => calls.Add("stays"));
        Frame.Step(0.025f);
        Frame.Step(0.025f);
        Assert.Equal(["leaves", "stays", "stays"], calls);

        OrbitManager.cleanupAll();
        Frame.Step(0.025f);
        Assert.Equal(3, calls.Count);
    }
}
