/*
 * Checks the clocks that Frame.Step moves on and the recording of frame timings to a file that
 * can't be written. The clocks are static and run on from test to test, so they are compared with
 * their values at the start.
 */
namespace Ostrel.Engine.Tests;

public class FrameTests
{
    [Fact]
    public void Clocks()
    {
        var (number, time, real) = (Frame.Number, Frame.Time, Frame.RealTime);
        Assert.True(number >= 1 && time > 0);
        Frame.Scale = 2;
        Frame.Step(0.1f);
        Frame.Scale = 1;
        Assert.Equal(number + 1, Frame.Number);
        Assert.Equal(0.2f, Frame.Delta);
        Assert.Equal(time + 0.2f, Frame.Time, 4);
        Assert.Equal(real + 0.1f, Frame.RealTime, 4);

        // Forty steps a second, whatever the frames are like.
        var steps = 0;
        for (var i = 0; i < 600; i++)
        {
            Frame.Step(1 / 60f);
            steps += Frame.EffectSteps;
        }

        // 600 frames of 1/60 s make 10 s, so 400 steps; one more or less depends on the fraction
        // carried in.
        Assert.InRange(steps, 399, 401);
    }

    [Fact]
    public void AFullDiskEndsTheTimingsAndNotTheGame()
    {
        Faults.Expect("No space left on device");
        FrameTimings.Record("/dev/full");
        // Timings wait in memory before they are written, so the full disk may show only after
        // many frames.
        for (var i = 0; i < 1000 && FrameTimings.Recording; i++)
        {
            Frame.Step(0.02f);
        }

        Assert.False(FrameTimings.Recording);
    }

    /// <summary>What waited in memory meets the full disk only at the end.</summary>
    [Fact]
    public void TimingsThatCannotBeFinishedEndAllTheSame()
    {
        Faults.Expect("No space left on device");
        FrameTimings.Record("/dev/full");
        Frame.Step(0.02f);
        FrameTimings.Stop();
        Frame.Step(0.02f);
        Assert.False(FrameTimings.Recording);
    }
}
