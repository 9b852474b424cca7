/*
 * Turns words into glyphs with HarfBuzz and glyphs into outlines with Skia, both from one
 * typeface. Shaping runs on a fixed scale, so its advances and offsets are shares of the font size
 * and don't depend on pixels; outlines need an SKFont of the wanted size, made on first use and
 * kept. Shape refills the one shared buffer, so two calls on the same face must not overlap.
 */
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Ostrel.Engine;

/// <summary>One font: shapes words and gives the outlines of its glyphs.</summary>
internal sealed class FontFace
{
    /// <summary>
    /// An advance of 2048 on this scale becomes 0.5, half the font size.
    /// </summary>
    private const int Units = 4096;

    /// <summary>Each character keeps a glyph of its own, because code counts them.</summary>
    private static readonly Feature[] features = [Feature.Parse("-liga"), Feature.Parse("-clig"), Feature.Parse("-dlig")];

    private readonly Font shaper;
    private readonly HarfBuzzSharp.Buffer buffer = new();
    private readonly Dictionary<float, SKFont> sizes = new();
    private readonly SKTypeface typeface;

    internal FontFace(SKTypeface typeface)
    {
        this.typeface = typeface;
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        var face = new Face(blob, index) { UnitsPerEm = typeface.UnitsPerEm };
        shaper = new Font(face);
        shaper.SetScale(Units, Units);
        shaper.SetFunctionsOpenType();
    }

    /// <summary>
    /// Glyph 0 stands for a missing character. The answer doesn't depend on the size, so any will
    /// do.
    /// </summary>
    internal bool Has(int character) => SizeOf(16).GetGlyph(character) != 0;

    /// <summary>Adds one glyph for each character.</summary>
    internal void Shape(ReadOnlySpan<char> word, List<Glyph> glyphs)
    {
        buffer.ClearContents();
        buffer.AddUtf16(word);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer, features);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();

        var place = 0;
        foreach (var rune in word.EnumerateRunes())
        {
            // Clusters count UTF-16 units, as place does. A character merged into its neighbour's
            // cluster finds no match and stays this blank without advance; of several glyphs in
            // one cluster the first is taken.
            var glyph = new Glyph(this, 0, 0, default, Blank: true);
            for (var i = 0; i < infos.Length; i++)
            {
                if (infos[i].Cluster != place)
                {
                    continue;
                }

                var position = positions[i];
                glyph = new Glyph(this, (ushort)infos[i].Codepoint, (float)position.XAdvance / Units,
                    new Vector2(position.XOffset, position.YOffset) / Units, TextBreaks.IsBlank(rune.Value));
                break;
            }

            if (rune.Value is >= 0x200b and <= 0x200f or 0x2060 or 0xfeff or < ' ')
            {
                glyph = glyph with { Advance = 0 };
            }

            glyphs.Add(glyph);
            place += rune.Utf16SequenceLength;
        }
    }

    /// <summary>In pixels from the glyph's origin, y down; none for blanks and for glyphs that are pictures.</summary>
    internal SKPath? Outline(ushort glyph, float pixels) => SizeOf(pixels).GetGlyphPath(glyph);

    /// <summary>
    /// Callers must not dispose the font, because later calls with the same size get it again.
    /// </summary>
    internal SKFont SizeOf(float pixels)
    {
        if (!sizes.TryGetValue(pixels, out var font))
        {
            sizes.Add(pixels, font = new SKFont(typeface, pixels) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias });
        }

        return font;
    }
}
