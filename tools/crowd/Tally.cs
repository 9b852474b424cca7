using System.Globalization;

namespace Ostrel.Crowd;

/// <summary>How long answers took, and what went wrong. Parts of the crowd hand theirs over as a line of text.</summary>
internal sealed class Tally
{
    /// <summary>In tenths of a millisecond; the last place holds all that took longer.</summary>
    private readonly int[] counts = new int[100_001];
    private int lost, refused, lines, battles, absent;

    public int Lost => lost;

    public int Refused => refused;

    /// <summary>Lines for the whole world that somebody heard.</summary>
    public int Lines => lines;

    /// <summary>Seats whose battle came to its end.</summary>
    public int Battles => battles;

    /// <summary>They never got in.</summary>
    public int Absent => absent;

    public long Answers => counts.Sum(static count => (long)count);

    public void Count(TimeSpan time) => Interlocked.Increment(ref counts[Math.Clamp((int)(time.TotalMilliseconds * 10), 0, counts.Length - 1)]);

    public void CountLost() => Interlocked.Increment(ref lost);

    public void CountRefused() => Interlocked.Increment(ref refused);

    public void CountLine() => Interlocked.Increment(ref lines);

    public void CountBattle() => Interlocked.Increment(ref battles);

    public void CountAbsent() => Interlocked.Increment(ref absent);

    /// <summary>Begins anew. Who didn't get in is still not there.</summary>
    public void Clear()
    {
        Array.Clear(counts);
        lost = refused = lines = battles = 0;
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

    public override string ToString() => string.Join(' ', new[] { lost, refused, lines, battles, absent }
        .Concat(counts.Index().Where(static entry => entry.Item > 0).SelectMany(static entry => new[] { entry.Index, entry.Item }))
        .Select(static number => number.ToString(CultureInfo.InvariantCulture)));

    public void Add(string text)
    {
        var numbers = Array.ConvertAll(text.Split(' '), static number => int.Parse(number, CultureInfo.InvariantCulture));
        lost += numbers[0];
        refused += numbers[1];
        lines += numbers[2];
        battles += numbers[3];
        absent += numbers[4];
        for (var i = 5; i < numbers.Length; i += 2)
        {
            counts[numbers[i]] += numbers[i + 1];
        }
    }
}
