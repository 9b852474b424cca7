using System.Runtime.InteropServices;

namespace Ostrel.Engine;

// The quads: a block for the shadow, one for the outline and one for the letters themselves, each with one quad for each
// character except blanks, in the text's order.
public partial class Label
{
    /// <summary>How far above the middle of its line a letter's foot stands below it, as a share of the font size.</summary>
    private const float Foot = 0.36f;

    /// <summary>Above this many pixels nobody sees a shift of less than one.</summary>
    private const float FineShift = 36;

    /// <summary>How many quads each block has.</summary>
    public int Blocked { get; private set; }

    protected override void Fill(Quads quads)
    {
        Measure();
        FillLetters(quads);

        // Behind them, because the letters' quads are counted from the first one.
        AddIcon(quads);
    }

    private void FillLetters(Quads quads)
    {
        if (letters.Count == 0 || letters.TrueForAll(static letter => letter.Glyph.Face == null && letter.Picture == null))
        {
            return;
        }

        var stroke = MathF.Round(outline * quads.PixelsPerUnit * 4) / 4;
        if (outline > 0)
        {
            stroke = Math.Max(stroke, 0.75f);
        }

        if (shadow != Vector2.Zero)
        {
            AddBlock(quads, stroke, shadow, QuadVertex.Pack(shadowColour), null);
        }

        if (outline > 0)
        {
            AddBlock(quads, stroke, default, QuadVertex.Pack(outlineColour), null);
        }

        var before = quads.Count;
        AddBlock(quads, 0, default, Tint, TintBy(lowerColour));
        Blocked = quads.Count - before;
        Filled?.Invoke(this, quads);
    }

    /// <summary>Pictures keep their own colours, but throw a shadow like letters.</summary>
    private void AddPicture(Quads quads, in Letter letter, Vector2 lineStart, uint colour)
    {
        var size = new Vector2(letter.Glyph.Advance, PictureHeight) * printedFont;
        var (page, part) = AtlasIndex.Holding(Engine.Markup.Picture(text, letter.Index))!.Find(letter.Picture!, quads.PixelsPerUnit * Image.DetailFor(size.Y / letter.Picture!.Size.Y));
        var (left, bottom) = (quads.Snap(lineStart.X + letter.X), quads.Snap(lineStart.Y - (printedFont * LineHeight + size.Y) / 2));

        // Its place is counted, but as long as its file is being read there is nothing to see.
        quads.Add(page, new Area(left, bottom, left + size.X, bottom + size.Y), part, page == null ? 0 : colour);
    }

    private void AddBlock(Quads quads, float stroke, Vector2 shift, uint colour, uint? lower)
    {
        var unit = quads.PixelsPerUnit;
        var pixels = MathF.Round(printedFont * unit * 4) / 4;
        for (var line = 0; line < lines.Count; line++)
        {
            var start = StartOf(line) + shift;
            var foot = start.Y - printedFont * (LineHeight / 2 + Foot);
            foreach (ref readonly var letter in CollectionsMarshal.AsSpan(letters)[lines[line].Start..lines[line].End])
            {
                if (letter.Glyph.Blank)
                {
                    continue;
                }

                if (letter.Picture != null)
                {
                    AddPicture(quads, letter, start, lower == null ? colour : QuadVertex.Pack(Light with { W = 1 }));
                    continue;
                }

                var x = (start.X + letter.X + letter.Glyph.Offset.X * printedFont) * unit;
                x = pixels < FineShift ? MathF.Round(x * 4) / 4 : MathF.Round(x);
                var whole = MathF.Floor(x);
                var y = MathF.Round((foot + letter.Glyph.Offset.Y * printedFont) * unit);
                var picture = GlyphPages.Find(letter.Glyph, pixels, x - whole, stroke);
                var place = new Area(
                    (whole + picture.Left) / unit, (y + picture.Bottom) / unit,
                    (whole + picture.Left + picture.Width) / unit, (y + picture.Bottom + picture.Height) / unit);
                var own = letter.Colour != 0 && lower != null;
                quads.Add(picture.Page, place, picture.Part, own ? letter.Colour : lower ?? colour, own ? letter.Colour : colour);
            }
        }
    }
}
