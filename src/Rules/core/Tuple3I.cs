/*
 * Adds arithmetic by component to a triple of ints, and conversions to and from Vector3. Equality,
 * hash and text come from Tuple3, so results compare by value.
 */
namespace Ostrel;

/// <summary>Three whole numbers that can be calculated with like a point.</summary>
public class Tuple3I(int a, int b, int c) : Tuple3<int, int, int>(a, b, c)
{
    [NoCaller("one of several forms; the others are in use")]
    public static Tuple3I zero => new(0, 0, 0);
    /// <summary>
    /// Builds a new object on each read, so a caller that changes its fields affects nobody else.
    /// </summary>
    public static Tuple3I one => new(1, 1, 1);

    public static Tuple3I operator +(Tuple3I a, Tuple3I b) => new(a.first + b.first, a.second + b.second, a.third + b.third);
    public static Tuple3I operator -(Tuple3I a, Tuple3I b) => new(a.first - b.first, a.second - b.second, a.third - b.third);
    public static Tuple3I operator *(Tuple3I a, Tuple3I b) => new(a.first * b.first, a.second * b.second, a.third * b.third);
    /// <summary>
    /// Whole-number division drops the fraction, so 7 / 2 gives 3 and -7 / 2 gives -3; a zero in
    /// any component of b throws DivideByZeroException.
    /// </summary>
    public static Tuple3I operator /(Tuple3I a, Tuple3I b) => new(a.first / b.first, a.second / b.second, a.third / b.third);

    public static implicit operator Vector3(Tuple3I tuple) => new(tuple.first, tuple.second, tuple.third);
    /// <summary>
    /// The casts cut towards zero instead of rounding: 1.9 becomes 1 and -1.9 becomes -1.
    /// </summary>
    public static implicit operator Tuple3I(Vector3 vector) => new((int)vector.X, (int)vector.Y, (int)vector.Z);
}
