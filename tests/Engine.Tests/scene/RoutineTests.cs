/*
 * Pins down when a routine's steps run relative to frames and what ends it. Each test starts an
 * iterator on the owner component, drives time by hand with Frame.Step, and compares the entries
 * the iterator left in steps. Taken empties that list, so every comparison covers just what
 * happened since the one before.
 */
namespace Ostrel.Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly SceneObject top = new("top");
    private readonly Witness owner;
    private readonly List<string> steps = new();

    public RoutineTests() => owner = top.Add<Witness>();

    public void Dispose()
    {
        top.ReleaseNow();
        // The list behind Witness is static, so entries left here would show up in another test.
        Witness.Take();
    }

    [Fact]
    public void RoutinesRunToTheirWaits()
    {
        var open = false;
        IEnumerator Inner()
        {
            steps.Add("inner");
            yield return null;
            steps.Add("inner end");
        }

        IEnumerator Steps()
        {
            steps.Add("start");
            yield return null;
            steps.Add("next frame");
            yield return Wait.Seconds(0.05f);
            steps.Add("later");
            yield return Wait.Until(() => open);
            steps.Add("open");
            yield return Inner();
            steps.Add("end");
        }

        var routine = owner.StartRoutine(Steps());
        // StartRoutine runs the steps up to the first yield at once, before a frame has passed.
        Assert.Equal(["start"], Taken());
        Frame.Step(0.02f);
        Assert.Equal(["next frame"], Taken());
        Frame.Step(0.02f);
        Frame.Step(0.02f);
        // The wait of 0.05 began in the frame before; two steps make 0.04, and the third brings
        // 0.06 and ends it.
        Assert.Empty(Taken());
        Frame.Step(0.02f);
        Assert.Equal(["later"], Taken());
        Frame.Step(0.02f);
        open = true;
        Frame.Step(0.02f);
        // The nested iterator starts in the same frame in which the condition is found true.
        Assert.Equal(["open", "inner"], Taken());
        Frame.Step(0.02f);
        Frame.Step(0.02f);
        Assert.Equal(["inner end", "end"], Taken());
        Assert.True(routine.Done);
    }

    [Fact]
    public void TheEndOfTheFrameComesAfterTheUpdates()
    {
        IEnumerator Steps()
        {
            while (true)
            {
                yield return Wait.EndOfFrame;
                steps.Add($"end {Witness.Take()}");
            }
        }

        // Drops the created and enabled entries from the constructor, so that the first frame's
        // text starts with "started".
        Witness.Take();
        owner.StartRoutine(Steps());
        Frame.Step(0.02f);
        Frame.Step(0.02f);
        Assert.Equal(["end top:started top:update top:late", "end top:update top:late"], Taken());
    }

    [Fact]
    public void StepsThatRunAsOneStopAsOne()
    {
        IEnumerator Inner()
        {
            yield return null;
            steps.Add("inner end");
        }

        IEnumerator Steps()
        {
            yield return Inner();
        }

        // The outer routine is stopped while it waits for Inner, which must not go on alone and
        // add its entry.
        owner.StopRoutine(owner.StartRoutine(Steps()));
        Frame.Step(0.02f);
        Assert.Empty(Taken());
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("stop all")]
    [InlineData("hide")]
    [InlineData("disable")]
    [InlineData("destroy")]
    public void RoutinesEndForGood(string how)
    {
        IEnumerator Steps()
        {
            while (true)
            {
                steps.Add("step");
                yield return null;
            }
        }

        var routine = owner.StartRoutine(Steps());
        switch (how)
        {
            case "stop":
                owner.StopRoutine(routine);
                break;
            case "stop all":
                owner.StopAllRoutines();
                break;
            case "hide":
                top.Active = false;
                // Switched back on before the next frame: a routine that was merely paused would
                // add a second "step" and fail the test.
                top.Active = true;
                break;
            case "disable":
                owner.Enabled = false;
                owner.Enabled = true;
                break;
            case "destroy":
                owner.ReleaseNow();
                break;
        }

        Frame.Step(0.02f);
        Assert.Equal(["step"], Taken());
        Assert.True(routine.Done);
    }

    private string[] Taken()
    {
        var taken = steps.ToArray();
        steps.Clear();
        return taken;
    }
}
