using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ostrel;

/// <summary>
/// A hash table whose order depends on its keys alone: by bucket (the key's low bits), then by ascending key.
/// Every client of a battle therefore walks equal tables in the same order, however they were filled.
/// The number of buckets never changes. A table shared by threads is guarded by its owner.
/// </summary>
public abstract class StableTable<K, T, P>
    where K : struct, IBinaryInteger<K>
    where P : StablePair<K, T, P>
{
    protected const int MinBytes = 6;
    protected const int MaxBytes = 11;

    /// <summary>Where two keys lead to one quick place, the former is found by a walk: few should.</summary>
    private const int QuickPlacesForEach = 3;

    /// <summary>The first pair of each bucket.</summary>
    private readonly P?[] items_;
    private readonly List<P> list_ = new();
    private readonly Lock listlock_ = new();

    /// <summary>
    /// The latest pair whose mixed key leads to each place. Ids of one kind of unit differ in their high bits alone and share a
    /// bucket, so most are found here, without a walk through it.
    /// </summary>
    private P?[] quick_ = new P?[1 << MinBytes];
    private int num_;
    private bool dirty_;

    protected StableTable(int capabilityBytes)
    {
        items_ = new P?[1 << Math.Clamp(capabilityBytes, MinBytes, MaxBytes)];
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

    /// <summary>Adds the pair, or replaces the value of the one that has the key.</summary>
    public void Add(K key, T value)
    {
        ref var head = ref items_[bucketOf(key)];
        P? before = null;
        var after = head;
        while (after != null && after.Key <= key)
        {
            if (after.Key == key)
            {
                // The order stays, unless the pair had been left out of it.
                dirty_ |= after.Value is null || value is null;
                after.Value = value;
                return;
            }

            before = after;
            after = after.nextpointer_;
        }

        dirty_ = true;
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

        if (++num_ * QuickPlacesForEach > quick_.Length)
        {
            growQuick();
        }

        quick_[quickPlaceOf(quick_, key)] = added;
    }

    public bool Remove(K key)
    {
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

            ref var quick = ref quick_[quickPlaceOf(quick_, key)];
            if (quick == pair)
            {
                quick = null;
            }

            dirty_ = true;
            pair.Value = default!;
            num_--;
            return true;
        }

        return false;
    }

    public bool ContainsKey(K key) => find(key) != null;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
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
        Array.Clear(quick_);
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

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private P? find(K key)
    {
        var quick = quick_;
        var pair = quick[quickPlaceOf(quick, key)];
        return pair != null && pair.Key == key ? pair : walkTo(key);
    }

    private P? walkTo(K key)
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

    /// <summary>The key's low bits. Signs don't matter there.</summary>
    private int bucketOf(K key) => int.CreateTruncating(key) & (items_.Length - 1);

    private static int quickPlaceOf(P?[] quick, K key) =>
        (int)((uint)int.CreateTruncating(key) * 0x9E3779B1 >> (BitOperations.LeadingZeroCount((uint)quick.Length) + 1));

    private void growQuick()
    {
        var larger = new P?[quick_.Length * 2];
        foreach (var pair in quick_)
        {
            if (pair != null)
            {
                larger[quickPlaceOf(larger, pair.Key)] = pair;
            }
        }

        quick_ = larger;
    }

    /// <summary>Visits the pairs; those that have lost their value since are left out, unless values are plain numbers.</summary>
    public struct Enumerator
    {
        private readonly List<P> list_;
        private int i = -1;
        private P current_ = null!;

        internal Enumerator(List<P> list) => list_ = list;

        public readonly P Current => current_;

        internal readonly int Length => list_.Count;

        public bool MoveNext()
        {
            var pairs = CollectionsMarshal.AsSpan(list_);
            while ((uint)++i < (uint)pairs.Length)
            {
                current_ = pairs[i];
                if (current_.Value is not null)
                {
                    return true;
                }
            }

            return false;
        }
    }
}
