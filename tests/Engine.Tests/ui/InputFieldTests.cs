/*
 * Types into an input field as a keyboard would and checks its text, caret, focus and events. Text
 * and keys are reported to TextEntry and take effect in the frame that Type and Press step
 * afterwards; a test that needs several keys within one frame calls ReportKey itself. The
 * constructor builds a field with its label in a child and counts Changed and Submitted. Typing
 * reaches only a field that has the focus, given by a tap or through HasFocus.
 */
namespace Ostrel.Engine.Tests;

public sealed class InputFieldTests : IDisposable
{
    private readonly Pane pane = new();
    private readonly InputField field;
    private int changed, submitted;

    public InputFieldTests()
    {
        var thing = pane.Area("Field", 0, 0, 300, 40).Object;
        thing.Need<TouchArea>().ReleaseNow();
        var text = new SceneObject("Text");
        text.SetParent(thing, keepWorldPlacement: false);
        text.Add<Label>();
        field = thing.Add<InputField>();
        field.Changed.Add(() => changed++);
        field.Submitted.Add(() => submitted++);
    }

    public void Dispose() => pane.Dispose();

    private void Type(string text)
    {
        TextEntry.ReportText(text);
        Frame.Step(0.02f);
    }

    private static void Press(Key key)
    {
        TextEntry.ReportKey(key);
        Frame.Step(0.02f);
    }

    /// <summary>
    /// A limit of 0 is none. Control characters and half a surrogate pair are dropped, a
    /// two-character line break or a tab becomes one space, and the emoji counts as one of three
    /// characters though it takes two chars.
    /// </summary>
    [Theory]
    [InlineData(false, 0, "a\u0007b\r\nc\td", "ab c d")]
    [InlineData(false, 3, "你好🙂世界", "你好🙂")]
    [InlineData(false, 0, "x\ud83dy", "xy")]
    [InlineData(true, 4, "1a2b3c4d5", "1234")]
    public void OnlyWhatMayStandThereComesIn(bool digits, int limit, string typed, string kept)
    {
        (field.DigitsOnly, field.Limit) = (digits, limit);
        Pane.Tap(0, 0);
        Type(typed);
        Assert.Equal((kept, 1), (field.Text, changed));
    }

    [Fact]
    public void TabLeadsToTheNextFieldAndRoundAgain()
    {
        pane.Root.Add<Panel>();
        var thing = pane.Area("Password", 0, 100, 300, 40).Object;
        thing.Need<TouchArea>().ReleaseNow();
        var next = thing.Add<InputField>();
        next.Text = "old";
        field.HasFocus = true;
        Press(Key.Tab);
        Type("new");
        Assert.Equal(("", "new"), (field.Text, next.Text));
        Press(Key.Tab);
        Assert.True(field.HasFocus);
    }

    /// <summary>As fields of windows are made: the text hangs at the edge of a panel that cuts it.</summary>
    [Fact]
    public void TheEndOfALongTextStaysInSight()
    {
        var clip = new SceneObject("Clip");
        clip.SetParent(field.Object, keepWorldPlacement: false);
        var panel = clip.Add<Panel>();
        (panel.Clips, panel.Size) = (true, new Vector2(100, 40));
        clip.Add<Anchor>().Left = new Vector2(0, 14);
        var label = field.Label!;
        label.Pivot = Pivot.Left;
        label.Object.SetParent(clip, keepWorldPlacement: false);
        var anchor = label.Object.Add<Anchor>();
        anchor.Left = new Vector2(0, 4);
        Frame.Step(0.02f);
        field.HasFocus = true;
        Type("so many words that no panel of this width could ever show them");
        Frame.Step(0.02f);
        // With its pivot at the left, the label's x is where the text begins, and x plus width is
        // where it ends.
        Assert.InRange(label.Object.LocalPosition.X + label.Width, panel.Area.Left, panel.Area.Right);
        Press(Key.Home);
        Frame.Step(0.02f);
        Assert.InRange(label.Object.LocalPosition.X, panel.Area.Left, panel.Area.Left + 4);
        Press(Key.End);
        field.Text = "few";
        Frame.Step(0.02f);
        // A short text must not stay scrolled to where the long one ended.
        Assert.InRange(label.Object.LocalPosition.X, panel.Area.Left, panel.Area.Left + 4);
    }

    [Fact]
    public void SeveralLinesWrapAndAreReachedByTheArrows()
    {
        var thing = pane.Area("Letter", 0, 200, 100, 100).Object;
        thing.Need<TouchArea>().ReleaseNow();
        var label = thing.Add<Label>();
        label.Size = new Vector2(100, 100);
        // The field is set up while inactive, so that it wakes with SeveralLines already set.
        thing.Active = false;
        var letter = thing.Add<InputField>();
        letter.SeveralLines = true;
        thing.Active = true;
        letter.HasFocus = true;
        Type("one two three four");
        Assert.Equal((100, 3), (label.Width, label.Lines));
        Press(Key.Up);
        Type("!");
        // Up leads from the third line into the second; without it the mark would stand at index
        // 18, behind the last letter.
        Assert.InRange(letter.Text.IndexOf('!'), 4, 12);
    }

    [Fact]
    public void ASlowFrameKeepsWhichKeysWerePressedTogether()
    {
        field.HasFocus = true;
        field.Text = "old name";
        Input.ReportKey(Key.Control, true);
        TextEntry.ReportKey(Key.A);
        // Control is up again before the frame runs. If only the state at the frame counted,
        // nothing would be selected and "new" would be added to the old name.
        Input.ReportKey(Key.Control, false);
        TextEntry.ReportKey(Key.A);
        Type("new");
        Assert.Equal("new", field.Text);
    }

    [Fact]
    public void OneLineIsWrittenCorrectedAndSentOnce()
    {
        field.Text = "by code";
        Type("nobody listens");
        Assert.Equal(("by code", 0), (field.Text, changed));

        Pane.Tap(0, 0);
        Assert.NotNull(TextEntry.Field);
        // Text set by code isn't counted: the three changes are the backspace, which takes the
        // whole emoji, then c and b.
        field.Text = "a🙂";
        Press(Key.Backspace);
        Type("c");
        Press(Key.Left);
        Type("b");
        Assert.Equal(("abc", 3), (field.Text, changed));

        TextEntry.ReportComposing("ni");
        Frame.Step(0.02f);
        // What is being composed shows at the caret, between b and c, and leaves no trace in Text
        // once it is emptied.
        Assert.Equal("abnic", field.Label.Found().Text);
        TextEntry.ReportComposing("");
        Press(Key.Enter);
        // Losing the focus after Enter must not submit a second time.
        Pane.Tap(0, 300);
        Assert.Equal(("abc", 1, false), (field.Text, submitted, field.HasFocus));
        Assert.Null(TextEntry.Field);
    }
}
