namespace Ostrel;

public sealed class StableLPair<T> : StablePair<long, T, StableLPair<T>>;

/// <summary>A stable table with 64-bit keys. The bit count of its buckets goes from 6 to 11.</summary>
public sealed class StableLKeyHash<T> : StableTable<long, T, StableLPair<T>>
{
    /// <summary>Writes the length of the table's order to the log whenever somebody walks through it.</summary>
    public bool debugLog;

    public StableLKeyHash() : base(10) { }
    public StableLKeyHash(bool useInLock) : base(10) { }
    public StableLKeyHash(int capabilityBytes) : base(capabilityBytes) { }

    /// <summary>Two numbers as one key. The second one counts with its sign, so a negative one lowers the high half.</summary>
    public T this[int key1, int key2]
    {
        get => this[((long)key1 << 32) + key2];
        set => Add(((long)key1 << 32) + key2, value);
    }

    public new Enumerator GetEnumerator()
    {
        var pairs = base.GetEnumerator();
        if (debugLog)
        {
            Logger.Log($"list count:{pairs.Length}");
        }

        return pairs;
    }

    protected override StableLPair<T> newPair() => new();
}
