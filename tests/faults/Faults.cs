using System.Diagnostics;
using Ostrel.Engine;
using Xunit.Abstractions;

namespace Ostrel.Tests;

/// <summary>
/// A player's game goes on after a fault, a test doesn't: errors in the log, exceptions that a frame caught and assertions that don't hold
/// fail the test that set them going, also from a thread that it started. Whoever expects a fault says which.
/// </summary>
public static class Faults
{
    private static readonly Lock gate = new();

    /// <summary>Goes along with every thread and task that a test starts, and outlives the test with them.</summary>
    private static readonly AsyncLocal<TestFaults?> own = new();

    private static readonly HashSet<TestFaults> late = [];
    private static TestFaults latest = new();

    private static TestFaults Current => own.Value ?? latest;

    /// <summary>A fault with this text is no failure of this test. That it doesn't come is one.</summary>
    public static void Expect(string part)
    {
        lock (gate)
        {
            Current.Expected.Add(part);
        }
    }

    /// <summary>Something has failed that will fail the test, too. Asked by those who can say where.</summary>
    public static bool Any
    {
        get
        {
            lock (gate)
            {
                return Current.Heard.Count > 0;
            }
        }
    }

    /// <summary>What came until now, for a test that judges it itself.</summary>
    public static string[] Take()
    {
        lock (gate)
        {
            return Current.Take();
        }
    }

    public static void Hear(string text, string? stack = null)
    {
        lock (gate)
        {
            Current.Heard.Add((text, Current.Heard.Count < TestFaults.MostTold ? OwnCode(stack ?? new StackTrace(1, true).ToString()) : ""));
            if (Current.Ended)
            {
                late.Add(Current);
            }
        }
    }

    internal static void ListenToEngine() => EngineLog.OnAnyThread += static (message, stack, kind) =>
    {
        if (kind is LogKind.Error or LogKind.Exception or LogKind.Assertion)
        {
            Hear(message, stack);
        }
    };

    /// <summary>Without the machinery that runs tests.</summary>
    private static string OwnCode(string stack) =>
        string.Join('\n', stack.Split('\n').Where(static line => line.Contains(" Ostrel.") && !line.Contains(" Ostrel.Tests.")));

    internal static void Begin(ITest test)
    {
        lock (gate)
        {
            own.Value = latest = new TestFaults { Test = test };
        }
    }

    /// <summary>What is wrong with the test that ends, or null.</summary>
    internal static string? End()
    {
        lock (gate)
        {
            var verdict = Current.Verdict();
            Current.Take();
            Current.Ended = true;
            return verdict;
        }
    }

    /// <summary>Tests that had ended when something that they had left behind failed.</summary>
    internal static List<(ITest Test, string Verdict)> TakeLate()
    {
        lock (gate)
        {
            var told = new List<(ITest, string)>();
            foreach (var faults in late)
            {
                if (faults is { Test: { } test } && faults.Verdict() is { } verdict)
                {
                    told.Add((test, verdict));
                }

                faults.Take();
            }

            late.Clear();
            return told;
        }
    }
}
