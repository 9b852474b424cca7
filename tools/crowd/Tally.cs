using System.Collections.Concurrent;
using System.Text.Json;

namespace Ostrel.Crowd;

/// <summary>How long answers took, and what went wrong. Parts of the crowd hand theirs over as a line of text.</summary>
internal sealed class Tally
{
    /// <summary>In tenths of a millisecond; the last place holds all that took longer.</summary>
    private readonly int[] counts = new int[200_001];
    private readonly ConcurrentDictionary<string, int> refusals = [];
    private int lost, lines, battles, absent;

    public int Lost => lost;

    /// <summary>What the server refused, and why.</summary>
    public IEnumerable<KeyValuePair<string, int>> Refusals => refusals.OrderByDescending(static refusal => refusal.Value);

    /// <summary>Lines for the whole world that somebody heard.</summary>
    public int Lines => lines;

    /// <summary>Seats whose battle came to its end.</summary>
    public int Battles => battles;

    /// <summary>They never got in.</summary>
    public int Absent => absent;

    /// <summary>How long the crowd took to answer itself, without any server: the machine and the crowd are as slow as that.</summary>
    public Tally? Echoes { get; init; }

    public long Answers => counts.Sum(static count => (long)count);

    public void Count(TimeSpan time) => Interlocked.Increment(ref counts[Math.Clamp((int)(time.TotalMilliseconds * 10), 0, counts.Length - 1)]);

    public void CountLost() => Interlocked.Increment(ref lost);

    public void CountRefused(string reason) => refusals.AddOrUpdate(reason, 1, static (_, count) => count + 1);

    public void CountLine() => Interlocked.Increment(ref lines);

    public void CountBattle() => Interlocked.Increment(ref battles);

    public void CountAbsent() => Interlocked.Increment(ref absent);

    /// <summary>Begins anew. Who didn't get in is still not there.</summary>
    public void Clear()
    {
        Array.Clear(counts);
        refusals.Clear();
        Echoes?.Clear();
        lost = lines = battles = 0;
    }

    /// <summary>The milliseconds within which such a part of all answers came.</summary>
    public double Within(double part)
    {
        var left = (long)Math.Ceiling(Answers * part);
        for (var i = 0; i < counts.Length; i++)
        {
            left -= counts[i];
            if (left <= 0)
            {
                return (i + 1) / 10.0;
            }
        }

        return double.PositiveInfinity;
    }

    public override string ToString() => JsonSerializer.Serialize(ToSum());

    public void Add(string text) => Add(JsonSerializer.Deserialize<Sum>(text)!);

    private Sum ToSum() => new(
        lost, lines, battles, absent, refusals.ToDictionary(), Echoes?.ToSum(), counts.Index().Where(static entry => entry.Item > 0).ToDictionary(static entry => entry.Index, static entry => entry.Item));

    private void Add(Sum part)
    {
        lost += part.Lost;
        lines += part.Lines;
        battles += part.Battles;
        absent += part.Absent;
        foreach (var (reason, count) in part.Refusals)
        {
            refusals.AddOrUpdate(reason, count, (_, before) => before + count);
        }

        foreach (var (time, count) in part.Times)
        {
            counts[time] += count;
        }

        if (part.Echoes is { } echoes)
        {
            Echoes?.Add(echoes);
        }
    }

    private sealed record Sum(int Lost, int Lines, int Battles, int Absent, Dictionary<string, int> Refusals, Sum? Echoes, Dictionary<int, int> Times);
}
