/*
 * Checks how a label measures, wraps and fits its text, and which brackets count as markup. The
 * tests share a setup of font size 20 in a space of 200 x 500, where a Chinese character is 20
 * wide, so ten fill a line. Results are read right after a property is set, with no frame between,
 * so the label has to bring its layout up to date when it is read. Tests that add an atlas end
 * with Atlas.Forget, since atlases are static state.
 */
namespace Ostrel.Engine.Tests;

/// <summary>Without a window, so sizes are estimated; how lines break follows the same rules.</summary>
public sealed class LabelTests : IDisposable
{
    private readonly SceneObject thing = new("Label");
    private readonly Label label;

    public LabelTests()
    {
        // A test before this one may have had a window, and letters keep its sizes until the next frame.
        Frame.Step(0);
        label = thing.Add<Label>();
        (label.FontSize, label.Size, label.Align) = (20, new Vector2(200, 500), TextAlign.Left);
    }

    public void Dispose() => thing.ReleaseNow();

    /// <summary>
    /// Eight hex digits make a tag as six do; five digits, letters beyond f and a bracket left open
    /// stay text.
    /// </summary>
    [Theory]
    [InlineData("[ff0000]red[-] and [00ff0080]green[-]", "red and green")]
    [InlineData("[not a tag] [12345] [-", "[not a tag] [12345] [-")]
    [InlineData("[zz0000]x", "[zz0000]x")]
    public void OnlyWholeTagsAreMarkup(string text, string read)
    {
        Assert.Equal(read, Markup.Strip(text));
        label.Text = text;
        var tagged = label.PrintedSize;
        (label.Markup, label.Text) = (false, read);
        Assert.Equal(label.PrintedSize, tagged);
    }

    [Fact]
    public void PlayersWordsAreNoMarkup()
    {
        const string words = "[ff0000]me[-]";
        label.Text = words;
        var asMarkup = label.PrintedSize.X;
        label.Text = Markup.Literal(words);
        // As markup only the 2 letters of "me" show, as a literal all 13 characters do.
        Assert.True(label.PrintedSize.X > asMarkup * 3);
        Assert.Equal(words, Markup.Strip(Markup.Literal(words)));
    }

    /// <summary>
    /// Twelve Chinese characters need 240, hence two lines. A word too long for a line is broken
    /// inside, a closing line break opens one more, empty line, and an empty text still counts as
    /// one.
    /// </summary>
    [Theory]
    [InlineData("one two three four five six", 2)]
    [InlineData("第一第二第三第四第五第六", 2)]
    [InlineData("aaaaaaaaaaaaaaaaaaaaaaaaaaa", 2)]
    [InlineData("a\nb\n", 3)]
    [InlineData("", 1)]
    public void LongTextsGoOnInTheNextLine(string text, int lines)
    {
        label.Text = text;
        Assert.Equal(lines, label.Lines);
        Assert.True(label.PrintedSize.X <= 200.1f);
    }

    /// <summary>Where lines stand in the middle; others fill their room.</summary>
    [Theory]
    [InlineData("第一第二第三第四第五六", "第一第二第三\n第四第五六")]
    [InlineData("第一第二第三，第四第五", "第一第二第三，\n第四第五")]
    [InlineData("one two three four it", "one two\nthree four it")]
    [InlineData("incomprehensibility it", "incomprehensibility\nit")]
    [InlineData("one two three four it", "one two\nthree four it", TextFit.GrowDown)]
    public void NoShortWordStandsAloneBelowALongLine(string text, string wrapped, TextFit fit = TextFit.Shrink)
    {
        (label.Align, label.Fits, label.Text) = (TextAlign.Centre, fit, text);
        // Wrapped keeps the space at a break, so it is trimmed here. Eleven characters could fill
        // a line with ten and leave one alone; they are split 6 and 5 instead, or 7 and 4 where a
        // comma stays with the words before it.
        Assert.Equal(wrapped, string.Join('\n', label.Wrapped.Split('\n').Select(static line => line.Trim())));
    }

    /// <summary>
    /// Ten characters would fit, but then the next line would begin with the stop, or the first end
    /// with the bracket. So one more goes down and the first line is 9 x 20 = 180 wide.
    /// </summary>
    [Theory]
    [InlineData("第一第二第三第四第五。", 9)]
    [InlineData("第一第二第三第四第五！？", 9)]
    [InlineData("第一第二第三第四第（五）", 9)]
    public void NoLineBeginsWithAFullStopOrEndsWithABracketThatOpens(string text, int lettersInFirstLine)
    {
        label.Text = text;
        Assert.Equal((2, lettersInFirstLine * 20), (label.Lines, (int)label.PrintedSize.X));
    }

    /// <summary>
    /// A hyphen between digits is no place to break, one between letters is.
    /// </summary>
    [Theory]
    [InlineData("it rests on 2026-12-24", "it rests on \n2026-12-24")]
    [InlineData("it is half-done, well-nigh", "it is half-done, well-\nnigh")]
    public void ADateStaysWhole(string text, string wrapped)
    {
        label.Text = text;
        Assert.Equal(wrapped, label.Wrapped);
    }

    [Fact]
    public void ABubbleIsAsWideAsItsTextUpToItsWidest()
    {
        (label.Fits, label.Widest) = (TextFit.Grow, 150);
        label.Text = "short";
        Assert.InRange(label.Width, 20, 80);
        label.Text = "one two three four five six";
        Assert.InRange(label.Width, 80, 150);
        Assert.Equal(2, label.Lines);
        Assert.Equal(1, label.Wrapped.Count(static letter => letter == '\n'));
    }

    [Fact]
    public void PicturesOfTheAtlasTakeTheirRoomInTheText()
    {
        Atlas.Add(new Atlas("icons", [1], new() { ["coin"] = new AtlasPicture(new Vector2(20, 10), default, []) }));
        label.Text = "5";
        var plain = label.PrintedSize.X;
        label.Text = "5[=coin]";
        // The picture is made 1.2 times the font size high, 24, and keeps its shape of 20 x 10,
        // which makes it 48 wide.
        Assert.Equal(plain + 20 * 1.2f * 2, label.PrintedSize.X, 0.1f);
        Assert.Equal("5", Markup.Strip(label.Text));
        label.Text = "[=none]";
        Assert.True(label.PrintedSize.X > plain * 4);
        Atlas.Forget();
    }

    [Fact]
    public void AnIconTakesItsRoomFromTheText()
    {
        Atlas.Add(new Atlas("signs", [1], new() { ["coin"] = new AtlasPicture(new Vector2(10), default, []) }));
        // Without wrapping, the label is now exactly as large as its text, so the icon's 30 can
        // only come out of the text's room.
        label.Text = "a text that just fills it";
        (label.Wraps, label.Size) = (false, label.PrintedSize);
        (label.Icon, label.IconSize) = ("coin", 30);
        Assert.True(label.PrintedSize.X <= label.Width - 30);
        label.Fits = TextFit.Grow;
        Assert.True(label.Width >= label.PrintedSize.X + 30);
        Atlas.Forget();
    }

    [Fact]
    public void SizesCanBeReadAtOnce()
    {
        label.Fits = TextFit.Grow;
        label.Text = "wide";
        var width = label.Width;
        label.Text = "wide and wider";
        Assert.True(label.Width > width * 2);

        (label.Fits, label.Size) = (TextFit.Shrink, new Vector2(60, 30));
        Assert.True(label.PrintedFontSize < 20 && label.PrintedSize.X <= 60.5f && label.PrintedSize.Y <= 30.5f);

        (label.Size, label.Wraps, label.Text) = (Vector2.Zero, false, " ");
        // Even no room at all must leave a font size of at least 1.
        Assert.InRange(label.PrintedFontSize, 1, 20);
        label.Text = "wide and wider";

        (label.Fits, label.Size, label.Wraps) = (TextFit.Clamp, new Vector2(60, 30), false);
        Assert.Equal(20, label.PrintedFontSize);
        Assert.True(label.PrintedSize.X <= 60.1f);

        (label.Fits, label.Size, label.Wraps) = (TextFit.GrowDown, new Vector2(60, 30), true);
        Assert.Equal((60, true), (label.Width, label.Height > 40));
    }

    [Fact]
    public void ATextSetByCodeOutlivesTheKeyOfTheFile()
    {
        Texts.Forget();
        Faults.Expect("texts show their keys");
        label.Key = "no.such.key";
        Assert.Equal("no.such.key", label.Text);
        label.Text = "12 coins";
        // Waking must not look up the key again and write over the text.
        thing.Active = false;
        thing.Active = true;
        Assert.Equal("12 coins", label.Text);
    }

    [Fact]
    public void ThousandsOfLabelsGoAsEasilyAsTheyCame()
    {
        var list = new SceneObject("List");
        for (var i = 0; i < 3000; i++)
        {
            new SceneObject("Row", list).Add<Label>();
        }

        var before = GC.GetAllocatedBytesForCurrentThread();
        list.ReleaseNow();
        // One MiB for 3000 rows is about 350 bytes each. Copying the list's children at each
        // removal would take some 36 MB: 3000 times 1500 references on average, of 8 bytes.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }
}
