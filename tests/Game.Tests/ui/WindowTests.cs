using Ostrel.Stage;

namespace Ostrel.Game.Tests;

public sealed class WindowTests : IDisposable
{
    private readonly List<string> faults_ = [];

    public WindowTests()
    {
        Ground.KnowGame();
        EngineLog.OnAnyThread += note;
    }

    public void Dispose()
    {
        EngineLog.OnAnyThread -= note;
        OpenWindow.CloseAll();
        Ground.Clear();
    }

    /// <summary>In every state of its sample, and whatever is pressed in it.</summary>
    [Fact]
    public void EveryWindowOpensTakesAllTouchesAndCloses()
    {
        foreach (var window in Sources.Windows(null))
        {
            var sample = Sources.SampleOf(window);
            foreach (var state in sample.States)
            {
                faults_.Clear();
                var opened = OpenWindow.Open(window, sample, state);
                wait(() => opened.Ready);
                foreach (var area in InterfaceRoot.Main.Object.GetAllInTree<TouchArea>())
                {
                    if (area.Alive())
                    {
                        area.Tap();
                        Frame.Step(0.05f);
                    }
                }

                OpenWindow.CloseAll();
                Frame.Step(0.05f);
                Assert.True(faults_.Count == 0, $"{window}:{state}: {string.Join('\n', faults_)}");
            }
        }
    }

    private static void wait(Func<bool> done)
    {
        for (var time = 0f; time < 30 && !done(); time += 0.05f)
        {
            Frame.Step(0.05f);
        }

        Assert.True(done());
    }

    private void note(string message, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Exception or LogKind.Assertion)
        {
            faults_.Add(message + '\n' + stack);
        }
    }
}
