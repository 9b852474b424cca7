namespace Ostrel.Engine;

// The text with its cursor and selection.
public partial class InputField
{
    private const float BlinkTime = 0.55f;

    private TextMarks? marks;
    private Vector3? resting;

    private void Show()
    {
        if (!Label.Alive())
        {
            return;
        }

        var composing = HasFocus ? TextEntry.Composing : "";
        var shown = Hidden ? new string('•', text.Length) : text;
        Label.Text = composing.Length == 0 ? shown : shown.Insert(cursor, composing);
        if (Hint.Alive())
        {
            Hint.Enabled = Label.Text.Length == 0;
        }

        if (!HasFocus)
        {
            if (marks != null)
            {
                marks.Enabled = false;
            }

            return;
        }

        marks ??= Label.Object.Add<TextMarks>();
        marks.Enabled = true;
        (marks.Depth, marks.Colour) = (Label.Depth, Label.Colour);
        var end = Label.CursorAt(cursor + composing.Length);
        var visible = Frame.RealTime % (BlinkTime * 2) < BlinkTime || TextEntry.Typed.Count > 0;
        marks.Set(end, Label.CursorAt(composing.Length > 0 ? cursor : selected), Label.PrintedFontSize, visible, composing.Length > 0);
        KeepInSight(end);

        var low = InterfaceRoot.ToPixel(Object.ToWorld(new Vector3(Area.Left, Area.Bottom, 0)));
        var high = InterfaceRoot.ToPixel(Object.ToWorld(new Vector3(Area.Right, Area.Top, 0)));
        TextEntry.Field = new Vector4(MathF.Round(low.X), MathF.Round(low.Y), MathF.Round(high.X - low.X), MathF.Round(high.Y - low.Y));
    }

    /// <summary>The text moves below its panel so that the cursor shows. When it becomes shorter it comes back as far as there is room.</summary>
    private void KeepInSight(Vector2 cursor)
    {
        if (Label!.Object.Parent?.Get<Panel>() is not { Clips: true } panel)
        {
            return;
        }

        var place = Label.Object.LocalPosition;
        var rest = resting ??= place;
        var last = Label.CursorAt(Label.Text.Length);
        if (SeveralLines)
        {
            var half = Label.PrintedFontSize * 0.7f;
            var y = Within(place.Y, cursor.Y - half, cursor.Y + half, panel.Area.Bottom, panel.Area.Top);
            Label.Object.LocalPosition = place with { Y = Math.Max(Math.Min(y, panel.Area.Bottom - (last.Y - half)), rest.Y) };
            return;
        }

        var (left, right) = (panel.Area.Left + 2, panel.Area.Right - 4);
        var x = Math.Min(Math.Max(Within(place.X, cursor.X, cursor.X, left, right), right - last.X), rest.X);
        Label.Object.LocalPosition = place with { X = x };
        if (Label.Object.Get<Anchor>() is { } anchor)
        {
            // It would put the text back before the next picture.
            anchor.Left.Y += x - place.X;
        }
    }

    /// <summary>Where the text must stand so that a part of it lies between two edges.</summary>
    private static float Within(float place, float from, float to, float low, float high) =>
        place + to > high ? high - to : place + from < low ? low - from : place;
}
