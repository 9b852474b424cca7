namespace Ostrel.Server;

/// <summary>What the command thread has had to do since it was last asked.</summary>
internal sealed class Traffic
{
    private readonly Lock gate = new();
    private int commands, slowest;
    private TimeSpan longest;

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

    /// <summary>How many commands there were, and the slowest one with its time. Begins anew.</summary>
    public (int Commands, int Slowest, TimeSpan Longest) Take()
    {
        lock (gate)
        {
            var result = (commands, slowest, longest);
            (commands, slowest, longest) = (0, 0, TimeSpan.Zero);
            return result;
        }
    }
}
