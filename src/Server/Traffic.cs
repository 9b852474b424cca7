namespace Ostrel.Server;

/// <summary>What the command thread has had to do since it was last asked.</summary>
internal sealed class Traffic
{
    private readonly Lock gate = new();
    private int commands, slowest;
    private TimeSpan longest, busy;

    public void Count(int command, TimeSpan time)
    {
        lock (gate)
        {
            commands++;
            if (time > longest)
            {
                (slowest, longest) = (command, time);
            }
        }
    }

    /// <summary>Commands, and all that the server does by itself.</summary>
    public void CountWork(TimeSpan time)
    {
        lock (gate)
        {
            busy += time;
        }
    }

    /// <summary>How many commands there were, the slowest one with its time, and how long the thread had something to do. Begins anew.</summary>
    public (int Commands, int Slowest, TimeSpan Longest, TimeSpan Busy) Take()
    {
        lock (gate)
        {
            var result = (commands, slowest, longest, busy);
            (commands, slowest, longest, busy) = (0, 0, TimeSpan.Zero, TimeSpan.Zero);
            return result;
        }
    }
}
