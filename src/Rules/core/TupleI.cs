/*
 * Adds arithmetic by component to a pair of ints, and conversions to and from Vector2. Equality
 * and hash come from Tuple, so a result equals any pair of ints with the same values.
 */
namespace Ostrel;

/// <summary>Two whole numbers that can be calculated with like a point.</summary>
public class TupleI(int a, int b) : Tuple<int, int>(a, b)
{
    [NoCaller("one of several forms; the others are in use")]
    public static TupleI zero => new(0, 0);
    public static TupleI one => new(1, 1);

    public static TupleI operator +(TupleI a, TupleI b) => new(a.first + b.first, a.second + b.second);
    public static TupleI operator -(TupleI a, TupleI b) => new(a.first - b.first, a.second - b.second);
    public static TupleI operator *(TupleI a, TupleI b) => new(a.first * b.first, a.second * b.second);
    /// <summary>
    /// Fractions are dropped towards zero, and a zero in either component of b throws
    /// DivideByZeroException.
    /// </summary>
    public static TupleI operator /(TupleI a, TupleI b) => new(a.first / b.first, a.second / b.second);

    public static implicit operator Vector2(TupleI tuple) => new(tuple.first, tuple.second);
    /// <summary>
    /// Fractions are cut off, not rounded: (2.8, -2.8) becomes (2, -2).
    /// </summary>
    public static implicit operator TupleI(Vector2 vector) => new((int)vector.X, (int)vector.Y);
}
