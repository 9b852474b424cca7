using System.Globalization;

namespace Ostrel.Engine;

/// <summary>
/// Colours within texts: "[rrggbb]" or "[rrggbbaa]" starts one and "[-]" ends it. "[=icon_gold]" is a picture of any atlas.
/// A bracket that is no such tag is text.
/// </summary>
public static class Markup
{
    /// <summary>Blank and without width, so it changes a tag into text and nothing else.</summary>
    private const char Breaker = '\u2060';

    /// <summary>What stands around a picture's name.</summary>
    internal const int PictureMarks = 3;

    /// <summary>Players' own words: what looks like a tag stays text. Whoever wrote nothing has none.</summary>
    public static string Literal(string? words) => words?.Replace("[", "[" + Breaker) ?? "";

    /// <summary>The text as it reads, without tags.</summary>
    public static string Strip(string text)
    {
        var plain = new System.Text.StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
        {
            if (Tag(text, i, out _) is var length and > 0)
            {
                i += length - 1;
            }
            else if (Picture(text, i) is { Length: > 0 } name)
            {
                i += name.Length + PictureMarks - 1;
            }
            else if (text[i] != Breaker)
            {
                plain.Append(text[i]);
            }
        }

        return plain.ToString();
    }

    /// <summary>The name of the picture whose tag stands there; empty when there is none.</summary>
    internal static string Picture(string text, int start)
    {
        if (text[start] != '[' || start + 1 >= text.Length || text[start + 1] != '=')
        {
            return "";
        }

        var end = text.IndexOf(']', start);
        return end < 0 ? "" : text[(start + 2)..end];
    }

    /// <summary>The length of the tag that stands there; 0 when there is none. No colour ends the last one.</summary>
    internal static int Tag(string text, int start, out uint? colour)
    {
        colour = null;
        if (text[start] != '[' || start + 2 >= text.Length)
        {
            return 0;
        }

        if (text[start + 1] == '-' && text[start + 2] == ']')
        {
            return 3;
        }

        foreach (var digits in (ReadOnlySpan<int>)[6, 8])
        {
            var end = start + 1 + digits;
            if (end >= text.Length || text[end] != ']')
            {
                continue;
            }

            if (!uint.TryParse(text.AsSpan(start + 1, digits), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            {
                return 0;
            }

            if (digits == 6)
            {
                value = value << 8 | 0xff;
            }

            colour = System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(value);
            return digits + 2;
        }

        return 0;
    }
}
