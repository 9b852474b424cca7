/*
 * Turns words into glyph arrays and keeps them by weight, so that a word is made again only after
 * its store was emptied. Of looks for single characters below 128 in a table and for all else in a
 * dictionary, and calls Make on a miss. Follow switches between shaped and estimated glyphs; as
 * kept ones hold the other kind's sizes, it empties every store and raises Session.
 */
namespace Ostrel.Engine;

/// <summary>
/// Words as glyphs, one for each character. Without a window their sizes are estimated, so that nothing of the text libraries
/// is loaded.
/// </summary>
internal static class Letters
{
    private const int MostKept = 30_000;

    private static readonly Dictionary<string, Glyph[]> plain = new();
    private static readonly Dictionary<string, Glyph[]> bold = new();
    /// <summary>
    /// Found by span, a known word needs no string; only storing a new one makes it.
    /// </summary>
    private static readonly Dictionary<string, Glyph[]>.AlternateLookup<ReadOnlySpan<char>> plainBySpan = plain.GetAlternateLookup<ReadOnlySpan<char>>();
    private static readonly Dictionary<string, Glyph[]>.AlternateLookup<ReadOnlySpan<char>> boldBySpan = bold.GetAlternateLookup<ReadOnlySpan<char>>();

    /// <summary>Figures and signs stand alone, and numbers change all the time.</summary>
    private static readonly Glyph[]?[] plainSingles = new Glyph[]?[128], boldSingles = new Glyph[]?[128];
    private static bool real;

    /// <summary>Changes with the sizes of all texts.</summary>
    internal static int Session { get; private set; }

    internal static void Follow(bool drawn)
    {
        if (drawn == real)
        {
            return;
        }

        real = drawn;
        plain.Clear();
        bold.Clear();
        Array.Clear(plainSingles);
        Array.Clear(boldSingles);
        Session++;
    }

    /// <summary>
    /// Hands out the kept array itself, so a caller that wrote into it would change the word for
    /// all later ones.
    /// </summary>
    internal static Glyph[] Of(ReadOnlySpan<char> word, bool heavy)
    {
        if (word.Length == 1 && word[0] < plainSingles.Length)
        {
            return (heavy ? boldSingles : plainSingles)[word[0]] ??= Make(word, heavy);
        }

        var known = heavy ? boldBySpan : plainBySpan;
        if (known.TryGetValue(word, out var glyphs))
        {
            return glyphs;
        }

        // A full store is emptied as a whole; arrays handed out before stay usable.
        if (known.Dictionary.Count >= MostKept)
        {
            known.Dictionary.Clear();
        }

        return known[word] = Make(word, heavy);
    }

    private static Glyph[] Make(ReadOnlySpan<char> word, bool heavy) => real ? Fonts.Shape(word, heavy) : Estimate(word);

    private static Glyph[] Estimate(ReadOnlySpan<char> word)
    {
        var glyphs = new List<Glyph>();
        foreach (var rune in word.EnumerateRunes())
        {
            // The first match wins, so M gets 0.85 before the capitals' 0.64. "Will" comes to 0.85
            // + 3 × 0.28 = 1.69.
            var width = rune.Value switch
            {
                >= 0x200b and <= 0x2060 => 0,
                >= 0x2e80 => 1,
                ' ' => 0.25f,
                'i' or 'l' or 'j' or '.' or ',' or ':' or ';' or '!' or '|' or '\'' => 0.28f,
                'm' or 'w' or 'M' or 'W' => 0.85f,
                >= 'A' and <= 'Z' => 0.64f,
                _ => 0.55f,
            };
            glyphs.Add(new Glyph(null, 0, width, default, TextBreaks.IsBlank(rune.Value)));
        }

        return glyphs.ToArray();
    }
}
