namespace Ostrel.Bench;

/// <summary>
/// A speed that matters, next to something known. Every class that derives from this one is found and run; give each a file
/// of its own under benchmarks/.
/// </summary>
public abstract class Benchmark
{
    /// <summary>What is done, in a few words; one table carries it as its heading.</summary>
    public abstract string Title { get; }

    /// <summary>The ways to do it. The first one is what the others are compared with.</summary>
    public abstract IEnumerable<Way> Ways();

    /// <summary>What the times mean, for a line below the table; none where they speak for themselves.</summary>
    /// <param name="medians">Nanoseconds, in the order of the ways.</param>
    public virtual string? Meaning(IReadOnlyList<double> medians) => null;
}

/// <summary>
/// One way to do it. A run does the thing <paramref name="Times"/> times and returns some result, so that no work is left
/// out as unneeded.
/// </summary>
public sealed record Way(string Name, int Times, Func<object?> Run);
