/*
 * Pairs two values in a mutable reference type that compares by content: the operators lead to
 * Equals, and GetHashCode draws on the same two fields so that it stays consistent with Equals.
 */
namespace Ostrel;

/// <summary>Two values as one object, equal when the values are.</summary>
public class Tuple<T1, T2>
{
    /// <summary>
    /// Both fields feed the hash, so leave them unchanged while the pair is a key in a dictionary
    /// or set.
    /// </summary>
    public T1 first;
    public T2 second;

    public Tuple(T1 _first, T2 _second)
    {
        first = _first;
        second = _second;
    }

    [NoCaller("one of several forms; the others are in use")]
    public static bool IsNull(object obj) => obj is null;

    public static bool operator ==(Tuple<T1, T2>? a, Tuple<T1, T2>? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(Tuple<T1, T2>? a, Tuple<T1, T2>? b) => !(a == b);

    public override bool Equals(object? obj) =>
        obj is Tuple<T1, T2> other
        && EqualityComparer<T1>.Default.Equals(first, other.first)
        && EqualityComparer<T2>.Default.Equals(second, other.second);

    public override int GetHashCode()
    {
        // Order counts: the ints (1, 2) give (17 * 23 + 1) * 23 + 2 = 9018, while (2, 1) gives
        // 9040.
        var hash = 17;
        hash = hash * 23 + (first?.GetHashCode() ?? 0);
        hash = hash * 23 + (second?.GetHashCode() ?? 0);
        return hash;
    }

    public override string ToString() => $"<{first}, {second}>";
}
