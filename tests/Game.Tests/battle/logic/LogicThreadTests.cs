/*
 * Checks the timing of the logic thread. The first tests drive a FramePace by hand through begin,
 * waitAfter and end, with made-up milliseconds, so they need no clock. The later ones start a real
 * LogicThread on an entry object that throws or sleeps, wait for its progress with Patience.Until,
 * and stop the thread before they compare counts.
 */
using System.Diagnostics;

namespace Ostrel.Game.Tests;

public sealed class LogicThreadTests
{
    [Fact]
    public void A_late_frame_is_made_up_by_shorter_waits()
    {
        var pace = new LogicThread.FramePace(32);
        var waits = new List<double>();
        foreach (var spent in new double[] { 0, 100, 0, 0 })
        {
            pace.begin(32, false);
            var wait = pace.waitAfter(spent);
            waits.Add(wait);
            // A frame lasts 1000 / 32 = 31.25 ms, and at least 10 ms of wait are counted even when
            // the schedule is behind. The second frame ends at 110 ms, 78.75 too late, so the
            // third wait is 31.25 - 78.75 = -47.5. That frame takes 10 ms and wins back 21.25,
            // which gives -26.25.
            pace.end(spent + Math.Max(wait, 10), false);
        }

        Assert.Equal([31.25, -68.75, -47.5, -26.25], waits);
    }

    [Fact]
    public void Time_at_the_pause_gate_and_forgiven_lag_are_never_made_up()
    {
        var pace = new LogicThread.FramePace(32);
        frame(200, false, false);
        Assert.True(pace.waitAfterNext(false) < 0);

        pace = new LogicThread.FramePace(32);
        frame(200, false, false);
        Assert.Equal(31.25, pace.waitAfterNext(true), 0.01);

        pace = new LogicThread.FramePace(32);
        frame(200, false, true);
        Assert.Equal(31.25, pace.waitAfterNext(false), 0.01);

        // What others have done meanwhile is, also after a wait.
        pace.begin(32, true, 2);
        // The third argument of begin is in seconds and counts as time already spent, even though
        // the frame was held.
        Assert.Equal(31.25 - 2000, pace.waitAfter(0), 0.01);

        // The local function shares the variable pace with the test, so it works on whichever pace
        // was assigned last.
        void frame(double spent, bool held, bool forgive)
        {
            pace.begin(32, held);
            pace.waitAfter(spent);
            pace.end(spent, forgive);
        }
    }

    [Fact]
    public void Another_play_speed_begins_a_new_schedule()
    {
        var pace = new LogicThread.FramePace(32);
        pace.begin(32, false);
        pace.waitAfter(500);
        pace.end(500, false);

        pace.begin(128, false);

        // At 128 frames a second a frame lasts 1000 / 128 ms; the 468.75 ms of lag from the old
        // speed are not carried over.
        Assert.Equal(7.8125, pace.waitAfter(0), 0.001);
    }

    [Fact]
    public void Frames_come_evenly_after_a_week_without_an_end()
    {
        var pace = new LogicThread.FramePace(32);
        // That is 19,353,600 frames, each lasting exactly its own wait, so any rounding error that
        // adds up would show in the last wait.
        for (var frame = 0; frame < 7 * 86400 * 32; frame++)
        {
            pace.begin(32, false);
            pace.end(pace.waitAfter(0), false);
        }

        pace.begin(32, false);
        Assert.Equal(31.25, pace.waitAfter(0), 0.01);
    }

    [Fact]
    public void A_frame_that_throws_costs_only_itself()
    {
        Faults.Expect("LogicThread: test");
        var entry = new Faulty();
        var thread = new LogicThread();
        var before = LogicTime.frameCount;
        thread.start(entry);
        Patience.Until(() => entry.frames >= 3);
        thread.stop();
        Assert.Equal(entry.frames, LogicTime.frameCount - before);
    }

    /// <summary>Otherwise the whole game would end there.</summary>
    [Fact]
    public void A_fault_while_a_battle_is_halted_costs_as_little()
    {
        Faults.Expect("LogicThread.standStill");
        using var battle = new TestBattle();
        var thread = new LogicThread();

        // Of nobody's seat nothing can be shown.
        (Battle.Current.mySeat, Battle.Current.showsAll) = (new PlayerControllerLogic(), true);
        App._pvc = App._pvcPaused = true;
        thread.start(new Player());
        Patience.Until(static () => Faults.Any);
        var frame = LogicTime.frameCount;
        App._pvcPaused = false;
        Patience.Until(() => LogicTime.frameCount > frame);
        thread.stop();
    }

    /// <summary>A battle against the computer would run three times as fast until it has made up for the night.</summary>
    [Fact]
    public void After_a_long_sleep_a_battle_against_the_computer_goes_on_at_its_usual_pace()
    {
        var entry = new Sleeper();
        var thread = new LogicThread();
        App._pvc = true;
        thread.start(entry);
        Patience.Until(() => entry.frames > 1);
        var watch = Stopwatch.StartNew();
        Thread.Sleep(500);
        thread.stop();
        // The stopwatch is read after the stop, so a slow machine raises the bound too. Nine
        // frames of slack cover the start, far fewer than two seconds of catching up would add.
        Assert.InRange(entry.frames, 2, 9 + (int)(watch.Elapsed.TotalSeconds * FrameManager.kFixedFrameCount));
    }

    private sealed class Sleeper : LogicObject
    {
        /// <summary>
        /// Written by the logic thread and read by the test thread, hence volatile.
        /// </summary>
        public volatile int frames;

        public override void fixedUpdate()
        {
            if (frames++ == 0)
            {
                Thread.Sleep(2000);
            }
        }
    }

    private sealed class Faulty : LogicObject
    {
        public volatile int frames;

        public override void fixedUpdate()
        {
            frames++;
            throw new InvalidOperationException("test");
        }
    }
}

/// <summary>
/// An extension method needs a static class that is not nested. FramePace is a struct, so without
/// ref begin would change a copy and the caller's schedule would stay as it was.
/// </summary>
internal static class FramePaceSteps
{
    public static double waitAfterNext(this ref LogicThread.FramePace pace, bool wasHeld)
    {
        pace.begin(32, wasHeld);
        return pace.waitAfter(0);
    }
}
