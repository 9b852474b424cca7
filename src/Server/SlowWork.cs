using System.Diagnostics.CodeAnalysis;
using System.Net;

namespace Ostrel.Server;

/// <summary>Work that takes a processor for long, such as trying a password.</summary>
internal sealed class SlowWork
{
    /// <summary>A house full of players who all come back when the server does.</summary>
    private const int MostOfAddress = 100;

    /// <summary>Leaves half of the machine to the battles. After a restart thousands of passwords wait.</summary>
    private static readonly int mostRunning = Math.Max(2, Environment.ProcessorCount / 2);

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

            if (running < mostRunning)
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
