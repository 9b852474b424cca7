/*
 * Groups five values in a mutable reference type that compares by content. The shorter
 * constructors unpack a smaller tuple and hand its values to the main one, so the fields are
 * assigned in one place. The operators lead to Equals, which covers the same five fields as
 * GetHashCode.
 */
namespace Ostrel;

/// <summary>Five values as one object, equal when the values are.</summary>
public class Tuple5<T1, T2, T3, T4, T5>
{
    /// <summary>
    /// The fields can be written from outside, and a write changes the hash: don't alter an object
    /// that serves as a key.
    /// </summary>
    public T1 first;
    public T2 second;
    public T3 third;
    public T4 fourth;
    public T5 five;

    public Tuple5(T1 _first, T2 _second, T3 _third, T4 _fourth, T5 _five)
    {
        first = _first;
        second = _second;
        third = _third;
        fourth = _fourth;
        five = _five;
    }

    /// <summary>
    /// The smaller tuple supplies the leading values in order; later changes to its fields don't
    /// reach this object.
    /// </summary>
    public Tuple5(Tuple4<T1, T2, T3, T4> _tuple4, T5 _five)
        : this(_tuple4.first, _tuple4.second, _tuple4.third, _tuple4.fourth, _five) { }

    public Tuple5(Tuple3<T1, T2, T3> _tuple3, T4 _fourth, T5 _five)
        : this(_tuple3.first, _tuple3.second, _tuple3.third, _fourth, _five) { }

    public Tuple5(Tuple<T1, T2> _tuple2, T3 _third, T4 _fourth, T5 _five)
        : this(_tuple2.first, _tuple2.second, _third, _fourth, _five) { }

    [NoCaller("one of several forms; the others are in use")]
    public static bool IsNull(object obj) => obj is null;

    /// <summary>
    /// Two nulls are equal, and null against an object is not, whichever side it stands on.
    /// </summary>
    public static bool operator ==(Tuple5<T1, T2, T3, T4, T5> a, Tuple5<T1, T2, T3, T4, T5> b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(Tuple5<T1, T2, T3, T4, T5> a, Tuple5<T1, T2, T3, T4, T5> b) => !(a == b);

    /// <summary>
    /// The type test also turns away null and tuples with other type arguments; the default
    /// comparers then allow null fields.
    /// </summary>
    public override bool Equals(object? obj) =>
        obj is Tuple5<T1, T2, T3, T4, T5> other
        && EqualityComparer<T1>.Default.Equals(first, other.first)
        && EqualityComparer<T2>.Default.Equals(second, other.second)
        && EqualityComparer<T3>.Default.Equals(third, other.third)
        && EqualityComparer<T4>.Default.Equals(fourth, other.fourth)
        && EqualityComparer<T5>.Default.Equals(five, other.five);

    public override int GetHashCode()
    {
        // Multiplying before each addition makes the position of a value count, so swapped values
        // usually hash differently.
        var hash = 17;
        hash = hash * 23 + (first?.GetHashCode() ?? 0);
        hash = hash * 23 + (second?.GetHashCode() ?? 0);
        hash = hash * 23 + (third?.GetHashCode() ?? 0);
        hash = hash * 23 + (fourth?.GetHashCode() ?? 0);
        hash = hash * 23 + (five?.GetHashCode() ?? 0);
        return hash;
    }

    public override string ToString() => $"Tuple5<{first}, {second}, {third}, {fourth}, {five}>";
}
