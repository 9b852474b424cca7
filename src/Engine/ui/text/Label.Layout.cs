/*
 * Breaks the label's text into letters and lines and fits them into its room. Measure does the
 * work once for a Letters.Session, and the members that give out sizes or cursor places call it
 * first. LayOut builds the lists anew for one font size and one line limit, by LayOutInOneLine
 * where that is enough; shrinking and Balance repeat it with other values, and Clamp cuts its
 * result. Letters hold their place from the start of their line, and StartOf adds the line's place
 * in the object only when asked.
 */
using System.Runtime.InteropServices;

namespace Ostrel.Engine;

// Letters and lines, in units. Nothing here depends on the window, so lines break alike on every screen.
public partial class Label
{
    private const float LineHeight = 1.25f;
    private const float SmallestFont = 7;

    /// <summary>Of pictures in the text, as a share of the font size.</summary>
    private const float PictureHeight = 1.2f;

    /// <summary>
    /// In the text's order. Tags leave no entry, a picture leaves one, and a line feed leaves a
    /// blank one.
    /// </summary>
    private readonly List<Letter> letters = new();
    /// <summary>
    /// They cover the letters without gaps, each starting where the one before ends. After a layout
    /// there is at least one, even for an empty text.
    /// </summary>
    private readonly List<Line> lines = new();
    /// <summary>
    /// A stack of the open colour tags; the last one counts.
    /// </summary>
    private readonly List<uint> colours = new();
    /// <summary>
    /// The session for which the layout holds; LayOutAgain sets it back to force a new one.
    /// </summary>
    private int laidOutFor = -1;
    private float printedFont;
    private Vector2 printed;

    /// <summary>The size of the text as it shows.</summary>
    public Vector2 PrintedSize
    {
        get
        {
            Measure();
            return printed;
        }
    }

    /// <summary>Where the text shows, in units from the object.</summary>
    public Area PrintedArea
    {
        get
        {
            Measure();
            var area = Area.Nothing;
            for (var line = 0; line < lines.Count; line++)
            {
                var start = StartOf(line);
                area = area.With(new Area(start.X, start.Y - printedFont * LineHeight, start.X + lines[line].Width, start.Y));
            }

            return area;
        }
    }

    /// <summary>The font size as it shows, after shrinking.</summary>
    public float PrintedFontSize
    {
        get
        {
            Measure();
            return printedFont;
        }
    }

    public int Lines
    {
        get
        {
            Measure();
            return lines.Count;
        }
    }

    /// <summary>Of the room beside a line, what stands before it.</summary>
    private float StartShare => align switch { TextAlign.Left => 0, TextAlign.Centre => 0.5f, TextAlign.Right => 1, _ => Pivot.Share().X };

    /// <summary>
    /// From the top of one line to the top of the next: a font size of 20 and a spacing of 4 give
    /// 29.
    /// </summary>
    private float LineStep => printedFont * LineHeight + spacing.Y;

    protected override void Measure()
    {
        if (laidOutFor == Letters.Session)
        {
            return;
        }

        // Noted before the work, so a Measure called in the meantime returns at once.
        laidOutFor = Letters.Session;
        var room = GivenSize - new Vector2(IconRoom, 0);
        // Where lines break: with Grow at the widest size, if one is set, else at the room's width
        // if the text wraps. Infinity leaves only the text's own line feeds.
        var limit = fit == TextFit.Grow ? widest > 0 ? widest - IconRoom : float.PositiveInfinity : wraps ? room.X : float.PositiveInfinity;
        LayOut(fontSize, limit);
        switch (fit)
        {
            case TextFit.Shrink:
                while (!FitsInto(room) && printedFont > SmallestFont)
                {
                    // One line is right at the first attempt; with several each step may break them elsewhere.
                    var share = float.IsInfinity(limit) ? Math.Min(room.X / printed.X, room.Y / printed.Y) : 0.94f;
                    // A text 200 wide in a room of 100 gets half the size. Spacing doesn't shrink
                    // with the font, so that may not be enough, and the cap of 0.995 makes further
                    // steps go on shrinking.
                    var smaller = printedFont * Math.Min(share, 0.995f);

                    // Blanks in no room make it no number.
                    LayOut(smaller > SmallestFont ? smaller : SmallestFont, limit);
                }

                Balance(limit);
                break;
            case TextFit.Clamp:
                // The added 1 forgives a room that is slightly too low: 49 units with a step of 25
                // still hold two lines. One line stays in any case.
                var fitting = Math.Max(1, (int)((room.Y + 1) / LineStep));
                Clamp(mostLines > 0 ? Math.Min(mostLines, fitting) : fitting, room.X);
                break;
            case TextFit.Grow:
                Fit(new Vector2(printed.X + IconRoom, Math.Max(printed.Y, IconPicture != null ? IconSize : 0)));
                break;
            case TextFit.GrowDown:
                Balance(limit);
                Fit(new Vector2(GivenSize.X, printed.Y));
                break;
        }

        if (mostLines > 0 && lines.Count > mostLines)
        {
            Clamp(mostLines, room.X);
        }
    }

    /// <summary>A word alone below a long line looks lost where lines stand in the middle: they then get about the same length.</summary>
    private void Balance(float limit)
    {
        const float lost = 0.4f;
        var count = lines.Count;
        // Without line feeds, two or more lines mean that the limit is finite, so the search below
        // comes to an end.
        if (count < 2 || StartShare != 0.5f || lines[^1].Width > printed.X * lost || text.Contains('\n'))
        {
            return;
        }

        // Chinese may break within a word, but reads better when it breaks at a comma.
        var narrowest = lines.Sum(static line => line.Width) / count;
        foreach (var onlyAtPauses in (ReadOnlySpan<bool>)[true, false])
        {
            // Starts at the mean width, about the least that can hold the text in as many lines:
            // widths of 100, 100 and 31 give 77. The limit then grows by half a font size until
            // the last line is long enough.
            for (var narrower = narrowest; narrower < limit; narrower += printedFont / 2)
            {
                LayOut(printedFont, narrower);
                if (lines.Count == count && lines[^1].Width > printed.X * lost && BreaksWell(onlyAtPauses))
                {
                    return;
                }
            }
        }

        // The attempts have overwritten the lists, so the first layout must be made again.
        LayOut(printedFont, limit);
    }

    /// <summary>No word is cut because it is longer than a line.</summary>
    private bool BreaksWell(bool onlyAtPauses) => lines.Skip(1).All(line =>
    {
        // Balance rules out line feeds, so a later line has a letter of its own and one before it,
        // and both lookups find something.
        var before = letters[line.Start - 1].Index;
        return (TextBreaks.EndsLine(text, before) || TextBreaks.IsWide(text[letters[line.Start].Index])) && !(onlyAtPauses && char.IsLetterOrDigit(text[before]));
    });

    private bool FitsInto(Vector2 room) => printed.X <= room.X + 0.5f && printed.Y <= room.Y + 0.5f;

    private void LayOutAgain()
    {
        laidOutFor = -1;
        Refill();
    }

    private void LayOut(float size, float limit)
    {
        // Must come first, because WidthOf and LineStep reckon with it.
        printedFont = size;
        letters.Clear();
        lines.Clear();
        colours.Clear();
        if (LayOutInOneLine(size, limit))
        {
            return;
        }

        var colour = 0u;
        var x = 0f;
        var lineStart = 0;
        // Indices into letters, not into the text: the latest place where the line may break and
        // the one before that. A value not above lineStart means that there is none.
        var (breakAt, breakBefore) = (0, 0);
        for (var i = 0; i < text.Length;)
        {
            if (text[i] == '\n')
            {
                letters.Add(new Letter(new Glyph(null, 0, 0, default, Blank: true), x, colour, i++));
                EndLine(ref lineStart, letters.Count);
                (x, breakAt, breakBefore) = (0, lineStart, lineStart);
                continue;
            }

            if (markup && text[i] == '[' && Engine.Markup.Tag(text, i, out var next) is var tag and > 0)
            {
                if (next != null)
                {
                    colours.Add(next.Value);
                }
                else if (colours.Count > 0)
                {
                    // A closing tag brings back the colour around it; one too many changes
                    // nothing.
                    colours.RemoveAt(colours.Count - 1);
                }

                colour = colours.Count > 0 ? colours[^1] : 0;
                i += tag;
                continue;
            }

            if (markup && text[i] == '[' && Engine.Markup.Picture(text, i) is { Length: > 0 } name && AtlasIndex.Holding(name)?.Get(name) is { } picture)
            {
                var width = PictureHeight * size * picture.Size.X / picture.Size.Y;
                // A picture wider than the limit stays in a line of its own instead of leaving an
                // empty line above it.
                if (x + width > limit + 0.01f && letters.Count > lineStart)
                {
                    EndLine(ref lineStart, letters.Count);
                    x = 0;
                }

                // The advance is divided by the size, so that widths and cursor places are
                // reckoned as for letters.
                letters.Add(new Letter(new Glyph(null, 0, width / size, default, Blank: false), x, colour, i, picture));
                x += width;
                MayBreak();
                i += name.Length + Engine.Markup.PictureMarks;
                continue;
            }

            var length = TextBreaks.PieceLength(text, i);
            foreach (var glyph in Letters.Of(text.AsSpan(i, length), bold))
            {
                // Characters without advance, such as joiners, get no spacing either.
                var advance = glyph.Advance * size + (glyph.Advance > 0 ? spacing.X : 0);
                if (TextBreaks.IsWide(text[i]) && TextBreaks.MayStartLine(text[i]) && (letters.Count == lineStart || !IsOpening(letters[^1].Index)))
                {
                    MayBreak();
                }

                // A full stop takes the word before it along.
                if (breakAt == letters.Count && !TextBreaks.MayStartLine(text[i]))
                {
                    // If breaks were allowed before letters 1 and 2 and the stop is letter 2, the
                    // break goes back to 1, and letter 1 moves down with the stop.
                    breakAt = breakBefore;
                }

                // Blanks may hang over the limit, since WidthOf leaves them out at the end. The
                // first letter of a line stays even if it is too wide.
                if (!glyph.Blank && x + advance > limit + 0.01f && letters.Count > lineStart)
                {
                    // Without a place to break, the word is cut right before this letter.
                    var cut = breakAt > lineStart ? breakAt : letters.Count;
                    // What follows the cut moves to the start of the new line: with letters at 0,
                    // 10 and 20, x at 30 and a cut before the third, that one goes to 0 and x to
                    // 10.
                    var moved = cut < letters.Count ? letters[cut].X : x;
                    foreach (ref var letter in CollectionsMarshal.AsSpan(letters)[cut..])
                    {
                        letter.X -= moved;
                    }

                    x -= moved;
                    EndLine(ref lineStart, cut);
                    (breakAt, breakBefore) = (lineStart, lineStart);
                }

                letters.Add(new Letter(glyph, x, colour, i));
                x += advance;
                if (TextBreaks.EndsLine(text, i))
                {
                    MayBreak();
                }

                // There is one glyph for a character, so i keeps step with them; a surrogate pair
                // takes two units.
                i += char.IsHighSurrogate(text[i]) && i + 1 < text.Length ? 2 : 1;
            }
        }

        EndLine(ref lineStart, letters.Count);
        Print();

        void MayBreak()
        {
            // The same place may be offered twice, by the end of one character and the start of
            // the next. Counting it again would lose breakBefore.
            if (breakAt != letters.Count)
            {
                (breakBefore, breakAt) = (breakAt, letters.Count);
            }
        }
    }

    /// <summary>Most texts are short and fit, and need no look at where they may break or what tags they hold. False for all others.</summary>
    private bool LayOutInOneLine(float size, float limit)
    {
        const int longest = 48;
        if (text.Length > longest || text.Contains('\n') || (markup && text.Contains('[')))
        {
            return false;
        }

        var x = 0f;
        for (var i = 0; i < text.Length;)
        {
            foreach (ref readonly var glyph in Letters.Of(text.AsSpan(i, TextBreaks.PieceLength(text, i)), bold).AsSpan())
            {
                var advance = glyph.Advance * size + (glyph.Advance > 0 ? spacing.X : 0);
                if (!glyph.Blank && x + advance > limit + 0.01f)
                {
                    // LayOut goes on with the long way and needs the list empty.
                    letters.Clear();
                    return false;
                }

                letters.Add(new Letter(glyph, x, 0, i));
                x += advance;
                i += char.IsHighSurrogate(text[i]) && i + 1 < text.Length ? 2 : 1;
            }
        }

        lines.Add(new Line(0, letters.Count, WidthOf(0, letters.Count)));
        Print();
        return true;
    }

    /// <summary>
    /// A wide character after which no line may end, so the next one must not be parted from it.
    /// </summary>
    private bool IsOpening(int index) => TextBreaks.IsWide(text[index]) && !TextBreaks.EndsLine(text, index);

    private void EndLine(ref int start, int end)
    {
        lines.Add(new Line(start, end, WidthOf(start, end)));
        start = end;
    }

    /// <summary>Blanks at the end of a line don't count.</summary>
    private float WidthOf(int start, int end)
    {
        while (end > start && letters[end - 1].Glyph.Blank)
        {
            end--;
        }

        // The spacing after the last letter is left out too. A line of blanks has width 0.
        return end > start ? letters[end - 1].X + letters[end - 1].Glyph.Advance * printedFont : 0;
    }

    private void Print()
    {
        var width = 0f;
        foreach (var line in lines)
        {
            width = Math.Max(width, line.Width);
        }

        // No spacing follows the last line: three steps of 29 with a spacing of 4 make 83.
        printed = new Vector2(width, lines.Count * LineStep - spacing.Y);
    }

    /// <summary>Leaves so many lines, and dots where something is missing.</summary>
    private void Clamp(int most, float width)
    {
        var last = Math.Min(most, lines.Count) - 1;
        if (lines.Count <= most && lines[last].Width <= width + 0.5f)
        {
            return;
        }

        var dot = Letters.Of(".", bold)[0];
        var (start, end, _) = lines[last];
        // Takes letters away until three dots fit, and blanks too, so that the dots follow a
        // letter directly. At width 100, font size 20 and a dot of 0.25 the last letter must end
        // by 85. If none is left, the dots stand alone.
        while (end > start && (letters[end - 1].Glyph.Blank || letters[end - 1].X + (letters[end - 1].Glyph.Advance + 3 * dot.Advance) * printedFont > width))
        {
            end--;
        }

        var x = end > start ? letters[end - 1].X + letters[end - 1].Glyph.Advance * printedFont : 0;
        var (colour, index) = end > start ? (letters[end - 1].Colour, letters[end - 1].Index + 1) : (0u, 0);
        // This also drops the letters of the lines that are removed below.
        letters.RemoveRange(end, letters.Count - end);
        for (var i = 0; i < 3; i++)
        {
            letters.Add(new Letter(dot, x + i * dot.Advance * printedFont, colour, index));
        }

        lines.RemoveRange(last, lines.Count - last);
        lines.Add(new Line(start, letters.Count, WidthOf(start, letters.Count)));
        Print();
    }

    /// <summary>The upper left corner of a line, from the object.</summary>
    private Vector2 StartOf(int line)
    {
        var area = Area;
        // Y points up. With a height of 100, a text of 40 and a pivot share of 0.5, the text
        // begins 30 below the top.
        var top = area.Top - (1 - Pivot.Share().Y) * (area.Height - printed.Y);
        var before = IconRoom;
        return new Vector2(area.Left + before + StartShare * (area.Width - before - lines[line].Width), top - line * LineStep);
    }

    private int LineOf(int letter) => Math.Max(0, lines.FindIndex(line => letter < line.End));

    /// <summary>Where a cursor before the character of that index stands: the middle of its height, from the object.</summary>
    internal Vector2 CursorAt(int index)
    {
        Measure();
        // An index within a tag has no letter, so the next one behind it counts.
        var letter = letters.FindIndex(letter => letter.Index >= index);
        var line = letter < 0 ? lines.Count - 1 : LineOf(letter);
        // Behind the last letter if none follows, or at the line's start if the last line is
        // empty, as after a closing line feed.
        var x = letter >= 0 ? letters[letter].X : letters.Count > lines[line].Start ? letters[^1].X + letters[^1].Glyph.Advance * printedFont : 0;
        return StartOf(line) + new Vector2(x, -printedFont * LineHeight / 2);
    }

    /// <summary>The index of the character before which a cursor at that point belongs.</summary>
    internal int IndexAt(Vector2 point)
    {
        Measure();
        // Points above or below the text count for the first or last line.
        var line = Math.Clamp((int)((StartOf(0).Y - point.Y) / LineStep), 0, lines.Count - 1);
        var x = point.X - StartOf(line).X;
        for (var i = lines[line].Start; i < lines[line].End; i++)
        {
            // The middle of a letter decides: for one from 10 to 20, 14 lies before it and 16
            // behind. A line feed ends the search, so the cursor stays in its line.
            if (x < letters[i].X + letters[i].Glyph.Advance * printedFont / 2 || text[letters[i].Index] == '\n')
            {
                return letters[i].Index;
            }
        }

        // Behind the line's last letter is the place before the next line's first one, or the end
        // of the text.
        return lines[line].End < letters.Count ? letters[lines[line].End].Index : text.Length;
    }

    /// <summary>
    /// X can change, because a cut moves letters to the next line. A Colour of 0 means that no tag
    /// sets one.
    /// </summary>
    private record struct Letter(Glyph Glyph, float X, uint Colour, int Index, AtlasPicture? Picture = null);

    /// <summary>
    /// End is the index behind the last letter.
    /// </summary>
    private readonly record struct Line(int Start, int End, float Width);
}
