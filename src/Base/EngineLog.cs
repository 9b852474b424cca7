namespace Ostrel;

public enum LogKind { Error, Assertion, Warning, Plain, Exception }

/// <summary>The engine's own log: the console and whoever listens.</summary>
public static class EngineLog
{
    /// <summary>Told of everything that is logged on the main thread.</summary>
    public static event Action<string, string, LogKind>? OnMainThread;

    /// <summary>Told of everything that is logged, on the thread that logs it.</summary>
    public static event Action<string, string, LogKind>? OnAnyThread;

    public static void Info(string message) => Report(message, "", LogKind.Plain);
    public static void Warning(string message) => Report(message, "", LogKind.Warning);
    public static void Error(string message) => Report(message, Environment.StackTrace, LogKind.Error);
    public static void Exception(Exception exception)
    {
        // A class that can't be set up hides the reason behind it.
        if (exception is TypeInitializationException)
        {
            exception = exception.GetBaseException();
        }

        Report($"{exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? "", LogKind.Exception);
    }

    /// <summary>Whether the caller is the main thread. Without an engine there is none.</summary>
    internal static Func<bool> IsMainThread { get; set; } = static () => false;

    /// <summary>Shows plain lines on the console, too.</summary>
    public static bool Verbose = Environment.GetEnvironmentVariable("OSTREL_VERBOSE") is not null and not "";

    private static void Report(string message, string stack, LogKind kind)
    {
        if (kind != LogKind.Plain || Verbose)
        {
            // The standard output belongs to what a tool has to say.
            Console.Error.WriteLine(kind == LogKind.Exception ? $"{message}\n{stack}" : message);
        }

        if (IsMainThread())
        {
            Tell(OnMainThread, message, stack, kind);
        }

        Tell(OnAnyThread, message, stack, kind);
    }

    /// <summary>A listener that fails must not hit whoever only logged something.</summary>
    private static void Tell(Action<string, string, LogKind>? listeners, string message, string stack, LogKind kind)
    {
        if (listeners == null)
        {
            return;
        }

        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(message, stack, kind);
            }
            catch (Exception failure)
            {
                Console.Error.WriteLine(failure);
            }
        }
    }
}
