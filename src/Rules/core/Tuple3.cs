/*
 * Groups three values in a mutable reference type that compares by content. The operators lead to
 * Equals, which reads the same three fields as GetHashCode, so a change to the fields must reach
 * both methods.
 */
namespace Ostrel;

/// <summary>Three values as one object, equal when the values are.</summary>
public class Tuple3<T1, T2, T3>
{
    public T1 first;
    public T2 second;
    public T3 third;

    public Tuple3(T1 _first, T2 _second, T3 _third)
    {
        first = _first;
        second = _second;
        third = _third;
    }

    /// <summary>
    /// Copies the two values out of the pair and keeps no link to it; a null pair throws before
    /// anything is stored.
    /// </summary>
    public Tuple3(Tuple<T1, T2> _tuple2, T3 _third)
        : this(_tuple2.first, _tuple2.second, _third) { }

    [NoCaller("one of several forms; the others are in use")]
    public static bool IsNull(object obj) => obj is null;

    /// <summary>
    /// Null on the left is settled here, since Equals can't be called on it; null on the right
    /// fails the type test in Equals.
    /// </summary>
    public static bool operator ==(Tuple3<T1, T2, T3>? a, Tuple3<T1, T2, T3>? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(Tuple3<T1, T2, T3>? a, Tuple3<T1, T2, T3>? b) => !(a == b);

    public override bool Equals(object? obj) =>
        obj is Tuple3<T1, T2, T3> other
        && EqualityComparer<T1>.Default.Equals(first, other.first)
        && EqualityComparer<T2>.Default.Equals(second, other.second)
        && EqualityComparer<T3>.Default.Equals(third, other.third);

    public override int GetHashCode()
    {
        // A null field counts as 0, so it never throws here.
        var hash = 17;
        hash = hash * 23 + (first?.GetHashCode() ?? 0);
        hash = hash * 23 + (second?.GetHashCode() ?? 0);
        hash = hash * 23 + (third?.GetHashCode() ?? 0);
        return hash;
    }

    public override string ToString() => $"Tuple3<{first}, {second}, {third}>";
}
