namespace Ostrel;

/// <summary>A key with its value, as an enumerator of a stable table hands it out.</summary>
public abstract class StablePair<K, T, P>
{
    public K Key = default!;

    /// <summary>Empty once the pair was removed, so that an enumeration under way can pass over it.</summary>
    public T Value = default!;
    internal P? nextpointer_;
}
