namespace Ostrel.Engine;

// The text with its cursor and selection.
public partial class InputField
{
    private const float BlinkTime = 0.55f;

    private TextMarks? marks;
    private float restingX = float.NaN;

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
        KeepInSight(end.X);

        var low = InterfaceRoot.ToPixel(Object.ToWorld(new Vector3(Area.Left, Area.Bottom, 0)));
        var high = InterfaceRoot.ToPixel(Object.ToWorld(new Vector3(Area.Right, Area.Top, 0)));
        TextEntry.Field = new Vector4(MathF.Round(low.X), MathF.Round(low.Y), MathF.Round(high.X - low.X), MathF.Round(high.Y - low.Y));
    }

    /// <summary>A text in one line moves below its panel so that the cursor shows.</summary>
    private void KeepInSight(float cursorX)
    {
        if (SeveralLines || Label!.Object.Parent?.Get<Panel>() is not { Clips: true } panel)
        {
            return;
        }

        var place = Label.Object.LocalPosition;
        if (float.IsNaN(restingX))
        {
            restingX = place.X;
        }

        var x = place.X + cursorX;
        var (left, right) = (panel.Area.Left + 2, panel.Area.Right - 4);
        var moved = x > right ? place.X - (x - right) : x < left ? place.X + (left - x) : place.X;
        Label.Object.LocalPosition = place with { X = Math.Min(moved, restingX) };
    }
}
