using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Server;

/// <summary>What waits, by whom it is for. Everybody takes turns, one entry each: who floods the server only keeps himself waiting.</summary>
internal sealed class Turns
{
    /// <summary>Frames may be a megabyte long. Whatever their number is, those of one must not fill the memory.</summary>
    private const int MostBytes = 4 << 20;

    private readonly Dictionary<object, Line> waiting = [];
    private readonly Queue<object> order = new();

    public bool IsEmpty => order.Count == 0;

    /// <summary>False when so many of his are waiting already, or too large ones.</summary>
    /// <param name="bytes">What the entry keeps in memory until its turn.</param>
    public bool TryAdd(object whose, int most, Action action, int bytes = 0)
    {
        if (!waiting.TryGetValue(whose, out var line))
        {
            waiting.Add(whose, line = new Line());
            order.Enqueue(whose);
        }

        if (line.Entries.Count >= most || line.Bytes + bytes > MostBytes)
        {
            return false;
        }

        line.Entries.Enqueue((action, bytes));
        line.Bytes += bytes;
        return true;
    }

    public bool TryTake([NotNullWhen(true)] out Action? action)
    {
        if (!order.TryDequeue(out var whose))
        {
            action = null;
            return false;
        }

        var line = waiting[whose];
        (action, var bytes) = line.Entries.Dequeue();
        line.Bytes -= bytes;
        if (line.Entries.Count > 0)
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

    private sealed class Line
    {
        public Queue<(Action Action, int Bytes)> Entries { get; } = new();

        public int Bytes { get; set; }
    }
}
