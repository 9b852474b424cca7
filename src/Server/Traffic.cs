namespace Ostrel.Server;

/// <summary>What the command thread has had to do since it was last asked.</summary>
internal sealed class Traffic
{
    private readonly Lock gate = new();
    private int commands, slowest;
    private TimeSpan longest, busy, disk, pause, pausedBefore = GC.GetTotalPauseDuration(), pausedUntilNow = GC.GetTotalPauseDuration();

    /// <param name="time">Without the pauses in which memory was collected: they are no command's fault.</param>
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

            // The thread works many times between two collections.
            var paused = GC.GetTotalPauseDuration();
            pause = paused - pausedUntilNow is var last && last > pause ? last : pause;
            pausedUntilNow = paused;
        }
    }

    /// <summary>Until changes were safe, and their answers could go out.</summary>
    public void CountDisk(TimeSpan time)
    {
        lock (gate)
        {
            disk = time > disk ? time : disk;
        }
    }

    /// <summary>How many commands there were, the slowest one with its time, how long the thread had something to do, how long all threads stood
    /// still while memory was collected, in all and at a time, and the longest wait for the disk. Begins anew.</summary>
    public (int Commands, int Slowest, TimeSpan Longest, TimeSpan Busy, TimeSpan Paused, TimeSpan Pause, TimeSpan Disk) Take()
    {
        lock (gate)
        {
            var paused = GC.GetTotalPauseDuration();
            var result = (commands, slowest, longest, busy, paused - pausedBefore, pause, disk);
            pausedBefore = paused;
            (commands, slowest, longest, busy, pause, disk) = (0, 0, TimeSpan.Zero, TimeSpan.Zero, TimeSpan.Zero, TimeSpan.Zero);
            return result;
        }
    }
}
