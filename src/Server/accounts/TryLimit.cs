namespace Ostrel.Server;

/// <summary>How often somebody may try in vain within a while.</summary>
internal sealed class TryLimit(int most, TimeSpan within)
{
    private readonly Dictionary<string, Queue<DateTime>> failures = new(StringComparer.OrdinalIgnoreCase);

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
            foreach (var other in failures.Keys)
            {
                IsReached(other);
            }

            failures.Add(who, times = new Queue<DateTime>());
        }

        times.Enqueue(Clock.Steady);
    }
}
