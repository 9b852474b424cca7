namespace Ostrel;

public sealed class StableIPair<T> : StablePair<int, T, StableIPair<T>>;

/// <summary>A stable table with 32-bit keys. The bit count of its buckets goes from 6 to 11.</summary>
public sealed class StableIKeyHash<T> : StableTable<int, T, StableIPair<T>>
{
    public StableIKeyHash() : base(10) { }
    public StableIKeyHash(bool useInLock) : base(10) { }
    public StableIKeyHash(int capabilityBytes) : base(capabilityBytes) { }

    protected override StableIPair<T> newPair() => new();
}
