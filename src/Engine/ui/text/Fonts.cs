/*
 * Cuts a word into runs that one font can show and has each run shaped by its FontFace, so that
 * mixed scripts come back as one array in the word's order. The main face for the weight is asked
 * first, the system only for a character that this face lacks. Faces and substitutes stay in
 * dictionaries, so that search happens once for a character and weight.
 */
using System.Text;
using SkiaSharp;

namespace Ostrel.Engine;

/// <summary>The system's fonts: a main one, and for each character that it lacks one that has it.</summary>
internal static class Fonts
{
    /// <summary>The first one that the system has. They show English and Chinese in one style.</summary>
    private static readonly string[] preferred =
    [
        "Noto Sans CJK SC", "Noto Sans SC", "Source Han Sans SC", "Source Han Sans CN", "PingFang SC", "Microsoft YaHei UI", "Microsoft YaHei",
        "WenQuanYi Micro Hei", "Noto Sans", "Segoe UI", "DejaVu Sans",
    ];

    /// <summary>
    /// Must stand above plain and heavy: static fields are set in the order of the text, and Main
    /// already fills this one. One face for a handle also lets Shape compare faces by reference.
    /// </summary>
    private static readonly Dictionary<nint, FontFace> faces = new();
    private static readonly Dictionary<(int Character, bool Heavy), FontFace> substitutes = new();
    private static readonly FontFace plain = Main(SKFontStyle.Normal);
    private static readonly FontFace heavy = Main(SKFontStyle.Bold);

    internal static Glyph[] Shape(ReadOnlySpan<char> word, bool bold)
    {
        var glyphs = new List<Glyph>();
        var face = bold ? heavy : plain;
        var start = 0;
        while (start < word.Length)
        {
            // Neighbours from the same font are shaped together.
            var chosen = FaceFor(RuneAt(word, start), face, bold);
            // The first test asks about the same character again and gets the same face, so a run
            // has at least one character and the outer loop moves on.
            var end = start;
            while (end < word.Length && FaceFor(RuneAt(word, end), face, bold) == chosen)
            {
                end += RuneAt(word, end).Utf16SequenceLength;
            }

            chosen.Shape(word[start..end], glyphs);
            start = end;
        }

        return glyphs.ToArray();
    }

    private static Rune RuneAt(ReadOnlySpan<char> word, int start)
    {
        // Half a surrogate pair gives the replacement character, one unit long, so the callers
        // still advance.
        Rune.DecodeFromUtf16(word[start..], out var rune, out _);
        return rune;
    }

    private static FontFace FaceFor(Rune character, FontFace face, bool bold)
    {
        if (face.Has(character.Value) || TextBreaks.IsBlank(character.Value))
        {
            return face;
        }

        if (substitutes.TryGetValue((character.Value, bold), out var known))
        {
            return known;
        }

        var found = SKFontManager.Default.MatchCharacter(null, bold ? SKFontStyle.Bold : SKFontStyle.Normal, ["zh-Hans", "en"], character.Value);
        // Without a match the main face is remembered, so the system isn't asked again.
        return substitutes[(character.Value, bold)] = found == null ? face : Known(found);
    }

    private static FontFace Main(SKFontStyle style)
    {
        foreach (var family in preferred)
        {
            if (SKFontManager.Default.MatchFamily(family, style) is { } found && found.FamilyName == family)
            {
                return Known(found);
            }
        }

        return Known(SKTypeface.Default);
    }

    private static FontFace Known(SKTypeface typeface)
    {
        if (!faces.TryGetValue(typeface.Handle, out var face))
        {
            faces.Add(typeface.Handle, face = new FontFace(typeface));
        }

        return face;
    }
}
