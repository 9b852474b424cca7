namespace Ostrel.Server;

/// <summary>How often somebody may try in vain within a while.</summary>
internal sealed class TryLimit(int most, TimeSpan within)
{
    private const int Few = 64;

    private readonly Dictionary<string, Queue<DateTime>> failures = new(StringComparer.OrdinalIgnoreCase);
    private int tidiedAt = Few;

    public bool IsReached(string who)
    {
        if (!failures.TryGetValue(who, out var times))
        {
            return false;
        }

        while (times.TryPeek(out var first) && Clock.Steady - first > within)
        {
            times.Dequeue();
        }

        if (times.Count == 0)
        {
            failures.Remove(who);
        }

        return times.Count >= most;
    }

    public void Forgive(string who) => failures.Remove(who);

    public void Count(string who)
    {
        if (!failures.TryGetValue(who, out var times))
        {
            Tidy();
            failures.Add(who, times = new Queue<DateTime>());
        }

        times.Enqueue(Clock.Steady);
    }

    /// <summary>Only when there are twice as many as were left the last time: a look at all of them for each new one would keep everybody waiting.</summary>
    private void Tidy()
    {
        if (failures.Count < tidiedAt)
        {
            return;
        }

        foreach (var other in failures.Keys)
        {
            IsReached(other);
        }

        tidiedAt = Math.Max(Few, 2 * failures.Count);
    }
}
