/*
 * Drives TaskManager and its coroutine scheduler frame by frame. Handlers made by See write their
 * names into a list, and Step runs one frame and returns the names of that frame, so each expected
 * text is one frame's work in order. The manager is global, hence initManager before and
 * finiManager after each test.
 */
namespace Ostrel.Game.Tests;

public sealed class TaskTests : IDisposable
{
    private readonly List<string> seen = new();

    public TaskTests()
    {
        TaskManager.initManager();
    }

    public void Dispose()
    {
        TaskManager.finiManager();
    }

    private string Step(float seconds = 0.02f)
    {
        Frame.Step(seconds);
        var result = string.Join(' ', seen);
        // Emptied after each frame, so that a name can't turn up in the next result.
        seen.Clear();
        return result;
    }

    private Action See(string what, Action? then = null) => () =>
    {
        seen.Add(what);
        then?.Invoke();
    };

    [Fact]
    public void TasksRunWhenTheirDelayIsOver()
    {
        new Thread(() => TaskManager.addTask(0, See("now"))).Start();
        // The other thread may add its task at any time, so frames are run until one has shown it.
        SpinWait.SpinUntil(() => Step() == "now", 5000);
        TaskManager.addTask(0.03f, See("later"));
        Assert.Equal("", Step());
        Assert.Equal("", Step());
        // Two steps of 0.02 exceed the delay of 0.03, and the task runs in the step after them.
        Assert.Equal("later", Step());
        Assert.Equal("", Step());
        // The results fit frames of 0.025 seconds, cut towards zero: 0.1 makes 4, 0.024 makes 0.96
        // and so 0, and -0.05 makes -2.
        Assert.Equal((4, 0, -2), (TaskManager.getFrameCount(0.1f), TaskManager.getFrameCount(0.024f), TaskManager.getFrameCount(-0.05f)));
    }

    [Fact]
    public void HandlersPostAndRemoveTasks()
    {
        TaskAction? victim = null;
        TaskManager.addTask(0, See("first", () =>
        {
            // The variable is filled only further down, which works because handlers don't run
            // before Step. The victim is due in the same frame and still has to be left out.
            TaskManager.removeTask(victim);
            TaskManager.addTask(0, See("posted", () => TaskManager.addTask(0, See("next frame"))));
        }));
        victim = TaskManager.addTask(0, See("victim"));
        TaskManager.addTask(0, See("failing", () => throw new InvalidOperationException()));
        // A failing handler doesn't keep the others from running. What a handler posts runs at the
        // end of the same frame, but what that one posts waits for the next.
        Assert.Equal("first failing posted", Step());
        Assert.Contains(nameof(HandlersPostAndRemoveTasks), Assert.Single(Faults.Take()));
        Assert.Equal("next frame", Step());
        TaskManager.addTask(0, See("dropped"));
        TaskManager.cleanupAll();
        Assert.Equal("", Step());
    }

    [Fact]
    public void RoutinesWaitForFramesSecondsAndEachOther()
    {
        var scheduler = TaskManager.scheduler();
        IEnumerator First()
        {
            seen.Add("a");
            yield return null;
            seen.Add("b");
            // A number of type int waits for frames, a float for seconds: "c" comes two frames
            // after "b".
            yield return 2;
            seen.Add("c");
            yield return 0.03f;
            seen.Add("d");
        }

        IEnumerator Second(CoroutineNode other)
        {
            yield return other;
            seen.Add("after");
        }

        // The inner call runs first, and the second routine then waits for the node it returns. It
        // goes on in the frame after "d".
        scheduler.StartCoroutine(Second(scheduler.StartCoroutine(First())));
        Assert.Equal(["a", "b", "", "c", "", "d", "after", ""], Enumerable.Range(0, 8).Select(_ => Step()));
        Assert.False(scheduler.HasCoroutines());
    }

    [Fact]
    public void AStoppedRoutineDoesNotRunAgain()
    {
        Faults.Expect("Unexpected coroutine yield type: System.String");
        var scheduler = TaskManager.scheduler();
        IEnumerator Loop(string name, Action? then = null)
        {
            while (true)
            {
                See(name, then)();
                yield return null;
            }
        }

        scheduler.StartCoroutine(Loop("oldest"));
        var victim = scheduler.StartCoroutine(Loop("victim"));
        scheduler.StartCoroutine(Loop("newest", () => scheduler.StopCoroutine(victim)));
        // The newest routine runs first, so the victim is stopped before its first turn.
        Assert.Equal("newest oldest", Step());

        IEnumerator Wrong()
        {
            yield return "text";
        }

        scheduler.StartCoroutine(Wrong());
        // The wrong type breaks off the whole pass. The routine is the newest and so comes first,
        // and the two loops miss this frame; in the next they run again.
        Assert.Equal("", Step());
        Assert.Equal("newest oldest", Step());
        scheduler.StopAllCoroutines();
        Assert.Equal("", Step());
    }
}
