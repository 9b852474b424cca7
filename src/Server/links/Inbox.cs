using System.Diagnostics.CodeAnalysis;
using System.Net;

namespace Ostrel.Server;

/// <summary>
/// What waits for the command thread. The server's own business comes first. Players take turns, one command each, and so do the
/// addresses from which strangers come: neither a flood of commands nor one of new clients keeps the others waiting.
/// </summary>
internal sealed class Inbox
{
    /// <summary>What doesn't fit is dropped: clients ask again.</summary>
    private const int MostOfPlayer = 256, MostOfAddress = 4096;

    /// <summary>Guards all of it, and wakes the command thread.</summary>
    private readonly object gate = new();
    private readonly Queue<Action> business = new();
    private readonly Turns turns = new();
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

    /// <param name="bytes">How long the command's frame is.</param>
    public void Add(Client player, Action command, int bytes) => Add(player, MostOfPlayer, command, bytes);

    /// <param name="stranger">Where somebody is who hasn't logged in.</param>
    public void Add(IPAddress stranger, Action command, int bytes = 0) => Add(stranger, MostOfAddress, command, bytes);

    /// <summary>Waits for the next one. False when none will come any more.</summary>
    public bool Take([NotNullWhen(true)] out Action? action)
    {
        lock (gate)
        {
            while (business.Count == 0 && turns.IsEmpty && !isClosed)
            {
                Monitor.Wait(gate);
            }

            return business.TryDequeue(out action) || turns.TryTake(out action);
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

    private void Add(object whose, int most, Action command, int bytes)
    {
        lock (gate)
        {
            if (!isClosed && turns.TryAdd(whose, most, command, bytes))
            {
                Monitor.Pulse(gate);
            }
        }
    }
}
