using System.Reflection;
using Ostrel.Engine;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Ostrel.Tests;

/// <summary>Runs the tests of an assembly as always, and lets no test pass that had a fault.</summary>
public sealed class HearingFramework : XunitTestFramework
{
    public HearingFramework(IMessageSink diagnostics)
        : base(diagnostics)
    {
        Faults.ListenToEngine();
    }

    /// <summary>Raised behind each test, on its thread, to take away what it has left.</summary>
    internal static event Action? Ended;

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) => new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    private sealed class Executor(AssemblyName assembly, ISourceInformationProvider sources, IMessageSink diagnostics)
        : XunitTestFrameworkExecutor(assembly, sources, diagnostics)
    {
        protected override void RunTestCases(IEnumerable<IXunitTestCase> cases, IMessageSink sink, ITestFrameworkExecutionOptions options)
        {
            // Otherwise a test's end is told while the next one runs already.
            options.SetValue("xunit.execution.SynchronousMessageReporting", true);
            base.RunTestCases(cases, new Judge(sink), options);
        }
    }

    private sealed class Judge(IMessageSink next) : LongLivedMarshalByRefObject, IMessageSink
    {
        public bool OnMessage(IMessageSinkMessage message)
        {
            if (message is ITestPassed or ITestFailed)
            {
                CleanUp();
            }

            switch (message)
            {
                case ITestAssemblyFinished:
                    TellLate();
                    break;
                case ITestStarting starting:
                    TellLate();
                    Faults.Begin(starting.Test);
                    break;
                case ITestPassed passed when Faults.End() is { } verdict:
                    message = new TestFailed(passed.Test, passed.ExecutionTime, passed.Output, new XunitException(verdict));
                    break;
                case ITestFailed failed when Faults.End() is { } verdict:
                    message = new TestFailed(failed.Test, failed.ExecutionTime, failed.Output,
                        failed.ExceptionTypes, [failed.Messages[0] + '\n' + verdict, .. failed.Messages[1..]], failed.StackTraces, failed.ExceptionParentIndices);
                    break;
            }

            return next.OnMessage(message);
        }

        /// <summary>What is wrong with it fails the test.</summary>
        private static void CleanUp()
        {
            try
            {
                FinishLoading();
                Ended?.Invoke();
            }
            catch (Exception failure)
            {
                Faults.Hear($"After the test: {failure}");
            }
        }

        /// <summary>What a test asked for would otherwise arrive in the next one, which may have other files.</summary>
        private static void FinishLoading()
        {
            if (!SpinWait.SpinUntil(
                static () =>
                {
                    if (Frame.Loading)
                    {
                        Frame.Step(0.02f);
                    }

                    return !Frame.Loading;
                },
                60_000))
            {
                Faults.Hear("The test has left something behind that never ends loading.");
            }
        }

        /// <summary>What tests left behind can fail when they have passed long ago.</summary>
        private void TellLate()
        {
            foreach (var (test, verdict) in Faults.TakeLate())
            {
                next.OnMessage(new TestCleanupFailure(test, new XunitException("After the test had ended: " + verdict)));
            }
        }
    }
}
