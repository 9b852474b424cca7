using System.Diagnostics.CodeAnalysis;
using System.Net;

namespace Ostrel.Server;

/// <summary>Work that takes a processor for long, such as trying a password.</summary>
internal sealed class SlowWork
{
    /// <summary>Leaves most of the machine to the battles.</summary>
    private const int MostRunning = 2;
    private const int MostOfAddress = 32;

    /// <summary>Guards all of it.</summary>
    private readonly Lock gate = new();
    private readonly Turns turns = new();
    private int running;

    /// <summary>False when enough is waiting for the address.</summary>
    public bool TryAdd(IPAddress address, Action work)
    {
        lock (gate)
        {
            if (!turns.TryAdd(address, MostOfAddress, work))
            {
                return false;
            }

            if (running < MostRunning)
            {
                running++;
                ThreadPool.QueueUserWorkItem(_ => Run());
            }

            return true;
        }
    }

    private void Run()
    {
        while (TryTake(out var work))
        {
            work();
        }
    }

    private bool TryTake([NotNullWhen(true)] out Action? work)
    {
        lock (gate)
        {
            var isThere = turns.TryTake(out work);
            running -= isThere ? 0 : 1;
            return isThere;
        }
    }
}
