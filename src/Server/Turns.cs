using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Server;

/// <summary>What waits, by whom it is for. Everybody takes turns, one entry each: who floods the server only keeps himself waiting.</summary>
internal sealed class Turns
{
    private readonly Dictionary<object, Queue<Action>> waiting = [];
    private readonly Queue<object> order = new();

    public bool IsEmpty => order.Count == 0;

    /// <summary>False when so many of his are waiting already.</summary>
    public bool TryAdd(object whose, int most, Action action)
    {
        if (!waiting.TryGetValue(whose, out var queue))
        {
            waiting.Add(whose, queue = new Queue<Action>());
            order.Enqueue(whose);
        }

        if (queue.Count >= most)
        {
            return false;
        }

        queue.Enqueue(action);
        return true;
    }

    public bool TryTake([NotNullWhen(true)] out Action? action)
    {
        if (!order.TryDequeue(out var whose))
        {
            action = null;
            return false;
        }

        var queue = waiting[whose];
        action = queue.Dequeue();
        if (queue.Count > 0)
        {
            order.Enqueue(whose);
        }
        else
        {
            waiting.Remove(whose);
        }

        return true;
    }

    public void Clear()
    {
        waiting.Clear();
        order.Clear();
    }
}
