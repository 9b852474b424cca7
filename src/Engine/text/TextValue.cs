/*
 * Chooses by the wanted type how a text is read, and returns the value boxed as exactly that type,
 * so callers can cast it. Vectors are split into single numbers, colours are hex digits, a name
 * from the style file or four numbers, and whatever has no case of its own goes to the general
 * conversion. Text that doesn't fit ends in a FormatException, which the scene reader catches and
 * reports with the line's place.
 */
using System.Globalization;

namespace Ostrel.Engine;

/// <summary>Turns the written form of plain values into what a field takes.</summary>
internal static class TextValue
{
    /// <summary>Fails with a <see cref="FormatException"/> that says what was expected.</summary>
    internal static object Read(string text, Type type)
    {
        if (type == typeof(string))
        {
            return Unquote(text);
        }

        if (type == typeof(bool))
        {
            return text switch
            {
                "yes" => true,
                "no" => false,
                _ => throw new FormatException($"'{text}' is neither yes nor no"),
            };
        }

        if (type.IsEnum)
        {
            // Parsing accepts bare numbers too, so a value without a name is turned down. Flags
            // are let through, because a combination such as "A, B" often has no name of its own.
            return Enum.TryParse(type, text, out var named) && (Enum.IsDefined(type, named) || type.IsDefined(typeof(FlagsAttribute), false))
                ? named
                : throw new FormatException($"'{text}' is none of {string.Join(", ", Enum.GetNames(type))}");
        }

        if (type == typeof(Vector2))
        {
            return new Vector2(Numbers(text, 2));
        }

        if (type == typeof(Vector3))
        {
            return new Vector3(Numbers(text, 3));
        }

        if (type == typeof(Vector4))
        {
            // Empty text falls through to the four numbers and fails there with their message.
            return text.StartsWith('#') ? Colour(text)
                : text.Length > 0 && char.IsLetter(text[0]) ? Styles.Colour(text)
                : new Vector4(Numbers(text, 4));
        }

        if (type == typeof(Quaternion))
        {
            return Space.Turn(new Vector3(Numbers(text, 3)));
        }

        return Number(text, type);
    }

    /// <summary>
    /// Text without quotes at both ends stays as it is, backslashes included. The length test keeps
    /// a lone quote from being cut as a pair.
    /// </summary>
    internal static string Unquote(string text) => text.Length >= 2 && text[0] == '"' && text[^1] == '"'
        ? text[1..^1].Replace("\\n", "\n").Replace("\\\"", "\"").Replace("\\\\", "\\")
        : text;

    private static object Number(string text, Type type)
    {
        try
        {
            // The fixed culture reads "1.5" alike on every machine. A number too large for the
            // type, such as 300 for a byte, fails like one that is misspelt.
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException or InvalidCastException)
        {
            throw new FormatException($"'{text}' is no {type.Name}");
        }
    }

    private static float[] Numbers(string text, int count)
    {
        // Several blanks in a row count as one.
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return parts.Length == count
            ? Array.ConvertAll(parts, part => (float)Number(part, typeof(float)))
            : throw new FormatException($"'{text}' should be {count} numbers");
    }

    internal static Vector4 Colour(string text)
    {
        var digits = text.TrimStart('#');
        if (digits.Length == 6)
        {
            // Six digits mean full opacity.
            digits += "ff";
        }

        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var colour))
        {
            throw new FormatException($"'{text}' is no colour like #ff8800 or #ff880080");
        }

        // The highest byte comes first: #ff8800 becomes ff8800ff, so 255, 136, 0, 255, and divided
        // by 255 about (1, 0.53, 0, 1).
        return new Vector4(colour >> 24, (colour >> 16) & 255, (colour >> 8) & 255, colour & 255) / 255;
    }
}
