/*
 * Tests a number's form, region code, birth date and check character in turn, and derives an age
 * from the birth date in it.
 */
using System.Globalization;

namespace Ostrel;

/// <summary>Checks resident identity numbers of the People's Republic of China (GB 11643-1999) and their holders' age.</summary>
public static class IdentityCardVerifier
{
    private const int Length = 18;
    /// <summary>
    /// The x between codes stops a match across two neighbours: without it, 45 and 54 would let the
    /// unlisted 55 through.
    /// </summary>
    private const string Provinces =
        "11x22x35x44x53x12x23x36x45x54x13x31x37x46x61x14x32x41x50x62x15x33x42x51x63x21x34x43x52x64x65x71x81x82x91";
    private const string CheckCharacters = "10x98765432";
    private static readonly int[] Weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];

    public static bool verify18(string? number)
    {
        if (number == null || number.Length < Length)
        {
            return false;
        }

        // The parser tolerates blanks at the ends, but a blank leaves at most 16 digits, which
        // fall below this bound. A leading zero fails likewise.
        if (!parse(number[..17], out var leading) || leading < 10_000_000_000_000_000)
        {
            return false;
        }

        if (!parse(number.Replace('x', '0').Replace('X', '0'), out _))
        {
            return false;
        }

        if (!Provinces.Contains(number[..2]) || !getBirthDay(number, out _))
        {
            return false;
        }

        var sum = 0;
        for (var i = 0; i < Weights.Length; i++)
        {
            // Subtracting '0' relies on the digit check above.
            sum += Weights[i] * (number[i] - '0');
        }

        // The remainder is an index: 2 selects x, which an upper-case X matches too.
        return CheckCharacters[sum % 11] == char.ToLowerInvariant(number[17]);
    }

    public static bool getBirthDay(string number, out DateTime date)
    {
        // A number that is too short leaves the present time here, so the date counts only when
        // the result is true.
        date = DateTime.Now;
        return number is { Length: >= Length }
            && DateTime.TryParseExact(number.AsSpan(6, 8), "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out date);
    }

    /// <summary>Compares calendar years only.</summary>
    public static bool checkLegalAge(string number, int age) =>
        getBirthDay(number, out var born) && DateTime.Now.Year - born.Year >= age;

    private static bool parse(string digits, out long value) => long.TryParse(digits,
        NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture, out value);
}
