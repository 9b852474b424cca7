using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

/// <summary>
/// A hash table whose order depends on its keys alone: by bucket (the key's low bits), then by ascending key.
/// Every client of a battle therefore walks equal tables in the same order, however they were filled.
/// The number of buckets never changes. A table shared by threads is guarded by its owner.
/// </summary>
public abstract class StableTable<K, T, P>
    where K : struct, System.Numerics.IBinaryInteger<K>
    where P : StablePair<K, T, P>
{
    protected const int MinBytes = 6;
    protected const int MaxBytes = 11;

    private readonly P?[] items_;
    protected readonly int maxKey_;
    private readonly List<P> list_ = new();
    private readonly Lock listlock_ = new();
    private int num_;
    private bool dirty_;

    protected StableTable(int capabilityBytes)
    {
        var bucketCount = 1 << Math.Clamp(capabilityBytes, MinBytes, MaxBytes);
        items_ = new P?[bucketCount];
        maxKey_ = bucketCount - 1;
    }

    public int Count => num_;

    /// <summary>Reading a missing key gives the empty value.</summary>
    [MaybeNull]
    public T this[K key]
    {
        get => find(key) is { } pair ? pair.Value : default;
        set => Add(key, value);
    }

    protected abstract P newPair();
    protected abstract int bucketOf(K key);

    /// <summary>Adds the pair, or replaces the value of the one that has the key.</summary>
    public void Add(K key, T value)
    {
        dirty_ = true;
        ref var head = ref items_[bucketOf(key)];
        P? before = null;
        var after = head;
        while (after != null && after.Key <= key)
        {
            if (after.Key == key)
            {
                after.Value = value;
                return;
            }

            before = after;
            after = after.nextpointer_;
        }

        var added = newPair();
        added.Key = key;
        added.Value = value;
        added.nextpointer_ = after;
        if (before == null)
        {
            head = added;
        }
        else
        {
            before.nextpointer_ = added;
        }

        num_++;
    }

    public bool Remove(K key)
    {
        dirty_ = true;
        ref var head = ref items_[bucketOf(key)];
        P? before = null;
        for (var pair = head; pair != null; before = pair, pair = pair.nextpointer_)
        {
            if (pair.Key != key)
            {
                continue;
            }

            if (before == null)
            {
                head = pair.nextpointer_;
            }
            else
            {
                before.nextpointer_ = pair.nextpointer_;
            }

            pair.Value = default!;
            num_--;
            return true;
        }

        return false;
    }

    public bool ContainsKey(K key) => find(key) != null;

    public bool TryGetValue(K key, [MaybeNullWhen(false)] out T value)
    {
        var pair = find(key);
        value = pair != null ? pair.Value : default;
        return pair != null;
    }

    /// <summary>
    /// Empties only the first pair of each bucket: an enumeration under way still visits the others with their old
    /// values, on every client alike.
    /// </summary>
    public void Clear()
    {
        if (num_ == 0)
        {
            return;
        }

        dirty_ = true;
        for (var bucket = 0; bucket < items_.Length; bucket++)
        {
            var head = items_[bucket];
            if (head == null)
            {
                continue;
            }

            for (var pair = head; pair != null;)
            {
                var next = pair.nextpointer_;
                pair.nextpointer_ = null;
                pair = next;
            }

            head.Value = default!;
            items_[bucket] = null;
        }

        num_ = 0;
    }

    /// <summary>
    /// Walks the list that all plain enumerators share. Asking for another one after a change rebuilds that list under
    /// an unfinished enumeration, which then goes on at its position.
    /// </summary>
    public Enumerator GetEnumerator()
    {
        lock (listlock_)
        {
            if (dirty_)
            {
                fill(list_);
            }

            dirty_ = false;
            return new Enumerator(list_);
        }
    }

    /// <summary>Walks a list of its own.</summary>
    /// <param name="copy">For who asks in every frame: the list to use, which nobody else walks meanwhile.</param>
    public Enumerator GetSafeEnumerator(List<P>? copy = null)
    {
        lock (listlock_)
        {
            copy ??= new List<P>(num_);
            fill(copy);
            return new Enumerator(copy);
        }
    }

    private P? find(K key)
    {
        var pair = items_[bucketOf(key)];
        while (pair != null && pair.Key != key)
        {
            pair = pair.nextpointer_;
        }

        return pair;
    }

    private void fill(List<P> list)
    {
        list.Clear();
        foreach (var head in items_)
        {
            for (var pair = head; pair != null; pair = pair.nextpointer_)
            {
                if (pair.Value is not null)
                {
                    list.Add(pair);
                }
            }
        }
    }

    /// <summary>Visits the pairs; those that have lost their value since are left out, unless values are plain numbers.</summary>
    public struct Enumerator
    {
        private readonly List<P> list_;
        private int i_ = -1;

        internal Enumerator(List<P> list) => list_ = list;

        public readonly P Current => list_[i_];

        internal readonly int Length => list_.Count;

        public bool MoveNext()
        {
            var length = list_.Count;
            while (++i_ < length)
            {
                if (list_[i_].Value is not null)
                {
                    return true;
                }
            }

            return false;
        }
    }
}
