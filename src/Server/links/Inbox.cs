namespace Ostrel.Server;

/// <summary>
/// What waits for the command thread. The server's own business comes first. Players take turns, one command each, and so do
/// all strangers together: neither a flood of commands nor one of new clients keeps the others waiting.
/// </summary>
internal sealed class Inbox
{
    /// <summary>What doesn't fit is dropped: clients ask again.</summary>
    private const int MostOfPlayer = 256, MostOfStrangers = 4096;

    /// <summary>Guards all of it, and wakes the command thread.</summary>
    private readonly object gate = new();
    private readonly Queue<Action> business = new();
    private readonly Queue<Queue<Action>> turns = new();
    private readonly Queue<Action> strangers = new();
    private bool isClosed;

    public void Add(Action action)
    {
        lock (gate)
        {
            if (!isClosed)
            {
                business.Enqueue(action);
                Monitor.Pulse(gate);
            }
        }
    }

    /// <param name="client">None for a stranger.</param>
    public void Add(Client client, Action command)
    {
        var queue = client?.Waiting ?? strangers;
        lock (gate)
        {
            if (isClosed || queue.Count >= (client == null ? MostOfStrangers : MostOfPlayer))
            {
                return;
            }

            if (queue.Count == 0)
            {
                turns.Enqueue(queue);
            }

            queue.Enqueue(command);
            Monitor.Pulse(gate);
        }
    }

    /// <summary>Waits for the next one. False when none will come any more.</summary>
    public bool Take(out Action action)
    {
        lock (gate)
        {
            while (business.Count == 0 && turns.Count == 0 && !isClosed)
            {
                Monitor.Wait(gate);
            }

            if (business.TryDequeue(out action))
            {
                return true;
            }

            if (!turns.TryDequeue(out var queue) || !queue.TryDequeue(out action))
            {
                return false;
            }

            if (queue.Count > 0)
            {
                turns.Enqueue(queue);
            }

            return true;
        }
    }

    /// <summary>Nothing more is taken in. Of what is there only the server's own business is still handed out.</summary>
    public void Close()
    {
        lock (gate)
        {
            isClosed = true;
            turns.Clear();
            Monitor.Pulse(gate);
        }
    }
}
