/*
 * Groups six values in a mutable reference type that compares by content. Four constructors accept
 * a smaller tuple plus the remaining values, and all of them end in the one that assigns the
 * fields. The operators lead to Equals, which covers the same six fields as GetHashCode; a field
 * added to one must be added to the other.
 */
namespace Ostrel;

/// <summary>Six values as one object, equal when the values are.</summary>
public class Tuple6<T1, T2, T3, T4, T5, T6>
{
    /// <summary>
    /// Keep these unchanged while the object is a key in a hash table, or lookups will search under
    /// a different hash.
    /// </summary>
    public T1 first;
    public T2 second;
    public T3 third;
    public T4 fourth;
    public T5 five;
    public T6 six;

    public Tuple6(T1 _first, T2 _second, T3 _third, T4 _fourth, T5 _five, T6 _six)
    {
        first = _first;
        second = _second;
        third = _third;
        fourth = _fourth;
        five = _five;
        six = _six;
    }

    /// <summary>
    /// Reads the five values at once, so a null tuple throws here, and the new object doesn't
    /// follow later changes to the old one.
    /// </summary>
    public Tuple6(Tuple5<T1, T2, T3, T4, T5> _tuple5, T6 _six)
        : this(_tuple5.first, _tuple5.second, _tuple5.third, _tuple5.fourth, _tuple5.five, _six) { }

    public Tuple6(Tuple4<T1, T2, T3, T4> _tuple4, T5 _five, T6 _six)
        : this(_tuple4.first, _tuple4.second, _tuple4.third, _tuple4.fourth, _five, _six) { }

    public Tuple6(Tuple3<T1, T2, T3> _tuple3, T4 _fourth, T5 _five, T6 _six)
        : this(_tuple3.first, _tuple3.second, _tuple3.third, _fourth, _five, _six) { }

    /// <summary>
    /// Only the pair is unpacked: ((1, 2), 3, 4, 5, 6) ends up with the same fields as (1, 2, 3, 4,
    /// 5, 6).
    /// </summary>
    public Tuple6(Tuple<T1, T2> _tuple2, T3 _third, T4 _fourth, T5 _five, T6 _six)
        : this(_tuple2.first, _tuple2.second, _third, _fourth, _five, _six) { }

    [NoCaller("one of several forms; the others are in use")]
    public static bool IsNull(object obj) => obj is null;

    /// <summary>
    /// Testing a first keeps the call to Equals from running on null; that test uses "is", which
    /// doesn't come back to this operator.
    /// </summary>
    public static bool operator ==(Tuple6<T1, T2, T3, T4, T5, T6> a, Tuple6<T1, T2, T3, T4, T5, T6> b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(Tuple6<T1, T2, T3, T4, T5, T6> a, Tuple6<T1, T2, T3, T4, T5, T6> b) => !(a == b);

    /// <summary>
    /// A class derived from this type passes the test too, and only the six fields are then
    /// compared.
    /// </summary>
    public override bool Equals(object? obj) =>
        obj is Tuple6<T1, T2, T3, T4, T5, T6> other
        && EqualityComparer<T1>.Default.Equals(first, other.first)
        && EqualityComparer<T2>.Default.Equals(second, other.second)
        && EqualityComparer<T3>.Default.Equals(third, other.third)
        && EqualityComparer<T4>.Default.Equals(fourth, other.fourth)
        && EqualityComparer<T5>.Default.Equals(five, other.five)
        && EqualityComparer<T6>.Default.Equals(six, other.six);

    public override int GetHashCode()
    {
        // Null fields add 0 but still take part in the multiplication, so the later values keep
        // their weight.
        var hash = 17;
        hash = hash * 23 + (first?.GetHashCode() ?? 0);
        hash = hash * 23 + (second?.GetHashCode() ?? 0);
        hash = hash * 23 + (third?.GetHashCode() ?? 0);
        hash = hash * 23 + (fourth?.GetHashCode() ?? 0);
        hash = hash * 23 + (five?.GetHashCode() ?? 0);
        hash = hash * 23 + (six?.GetHashCode() ?? 0);
        return hash;
    }

    public override string ToString() => $"Tuple6<{first}, {second}, {third}, {fourth}, {five}, {six}>";
}
