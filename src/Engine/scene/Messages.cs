/*
 * Finds a component's method by its name at run time and calls it with at most one argument. Send
 * asks Find, which remembers its answer for each pair of type and name, and what the handler
 * throws is logged instead of reaching the sender.
 */
using System.Reflection;

namespace Ostrel.Engine;

/// <summary>Calls handlers by name.</summary>
internal static class Messages
{
    private static readonly Dictionary<(Type, string), MethodInfo?> handlers = new();

    internal static void Send(Component receiver, string message, object? argument)
    {
        // A receiver without such a method is passed over silently.
        if (Find(receiver.GetType(), message) is not { } handler)
        {
            return;
        }

        try
        {
            handler.Invoke(receiver, handler.GetParameters().Length == 0 ? null : [argument]);
        }
        catch (TargetInvocationException failure)
        {
            // Reflection wraps what the handler throws; the inner exception is the one that tells
            // the cause.
            EngineLog.Exception(failure.InnerException ?? failure);
        }
        catch (ArgumentException failure)
        {
            // Comes from an argument that doesn't fit the parameter's type, as the handler's own
            // exceptions arrive wrapped.
            EngineLog.Exception(failure);
        }
    }

    private static MethodInfo? Find(Type type, string message)
    {
        if (handlers.TryGetValue((type, message), out var known))
        {
            return known;
        }

        MethodInfo? handler = null;
        // Reflection leaves out private methods of base types, so each type is searched by itself,
        // the most derived first.
        for (var owner = type; owner != null && handler == null; owner = owner.BaseType)
        {
            handler = owner
                .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(method => method.Name == message && method.GetParameters().Length <= 1);
        }

        // Null is stored too, so a failed search isn't repeated.
        handlers.Add((type, message), handler);
        return handler;
    }
}
