/*
 * Tests the background thread that calls registered actions again and again until stopRun. Actions
 * are pushed after startRun, because a new run drops earlier registrations.
 */
namespace Ostrel.Game.Tests;

public class ThreadStepperTests
{
    [Fact]
    public void ActionsAreCalledUntilTheStepperStops()
    {
        Faults.Expect("ThreadStepper exception");
        var calls = 0;
        var failures = 0;
        // Kept in a variable because popEvent needs the same delegate again.
        Action count = () => Interlocked.Increment(ref calls);
        Action fail = () =>
        {
            Interlocked.Increment(ref failures);
            throw new InvalidOperationException();
        };
        ThreadStepper.startRun();
        ThreadStepper.pushEvent(count);
        ThreadStepper.pushEvent(fail);
        // Two calls of each show that an exception neither ends the thread nor removes the action.
        Patience.Until(() => failures >= 2 && calls >= 2);
        ThreadStepper.popEvent(count);
        ThreadStepper.stopRun();
        Assert.False(ThreadStepper.IsAlive);

        // A new run starts without registrations, and an action may end its own stepper.
        calls = 0;
        ThreadStepper.startRun();
        ThreadStepper.pushEvent(() =>
        {
            Interlocked.Increment(ref calls);
            ThreadStepper.stopRun();
        });
        Patience.Until(() => !ThreadStepper.IsAlive);
        // Leaves time for a further call, which would raise the count to 2.
        Thread.Sleep(60);
        Assert.Equal(1, calls);
    }
}
