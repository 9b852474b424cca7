using System.Text;

namespace Ostrel.Engine;

/// <summary>A line of text, or several, that the user writes. Input methods compose at the cursor.</summary>
public partial class InputField : TouchArea, ITouchListener
{
    private static InputField? current;

    private string text = "";
    private int cursor, selected;

    /// <summary>Shows the text. A text that is longer moves, so that the cursor stays in sight.</summary>
    public Label? Label;

    /// <summary>Shows while there is no text.</summary>
    public Label? Hint;

    /// <summary>Most characters; 0 for any number.</summary>
    public int Limit;
    public bool DigitsOnly;
    public bool Hidden;
    public bool SeveralLines;

    /// <summary>The user changed the text. Setting it by code is no event.</summary>
    public Handlers Changed = new();

    /// <summary>The user pressed Enter. Losing the focus afterwards is no second one.</summary>
    public Handlers Submitted = new();
    public Handlers Focused = new();
    public Handlers Left = new();

    /// <summary>The one that takes what is typed.</summary>
    public static InputField? Current => current.Alive() ? current : null;

    [Authored]
    public string Text
    {
        get => text;
        set
        {
            text = Fitting(value ?? "", 0);
            cursor = selected = text.Length;
            Show();
        }
    }

    public bool HasFocus
    {
        get => current == this;
        set
        {
            if (value == HasFocus)
            {
                return;
            }

            var before = current;
            current = value ? this : null;
            if (before.Alive())
            {
                before.Show();
                before.Left.Run(before.Object);
            }

            if (current == null)
            {
                TextEntry.Field = null;
            }

            if (!value)
            {
                return;
            }

            cursor = selected = text.Length;
            Show();
            Focused.Run(Object);
        }
    }

    /// <summary>Puts words in at the cursor, as if they were typed.</summary>
    public void Insert(string words)
    {
        var (from, to) = (Math.Min(cursor, selected), Math.Max(cursor, selected));
        var fitting = Fitting(words, text.Length == 0 ? 0 : CountOf(text) - CountOf(text[from..to]));
        if (fitting.Length == 0 && from == to)
        {
            return;
        }

        text = text[..from] + fitting + text[to..];
        cursor = selected = from + fitting.Length;
        Show();
        Changed.Run(Object);
    }

    /// <summary>What is typed next takes the place of the whole text.</summary>
    public void SelectAll()
    {
        HasFocus = true;
        (selected, cursor) = (0, text.Length);
        Show();
    }

    /// <summary>A touch outside takes the focus away.</summary>
    internal static void TouchedElsewhere(TouchArea? area)
    {
        if (Current is { } field && area != field)
        {
            field.HasFocus = false;
        }
    }

    void ITouchListener.OnPress(bool pressed)
    {
        if (!pressed)
        {
            return;
        }

        HasFocus = true;
        if (Label.Alive())
        {
            var point = Label.Object.ToLocal(InterfaceRoot.ToWorld(Touches.Position));
            cursor = selected = Math.Clamp(Label.IndexAt(new Vector2(point.X, point.Y)), 0, text.Length);
        }
    }

    void ITouchListener.OnDoubleTap() => SelectAll();

    protected internal override void OnCreated()
    {
        Label ??= Object.GetInTree<Label>(hiddenToo: true);
        if (Label != null)
        {
            (Label.Markup, Label.Wraps, Label.Fits) = (false, SeveralLines, SeveralLines ? TextFit.GrowDown : TextFit.Grow);
        }

        Show();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        HasFocus = false;
    }

    protected internal override void OnUpdate()
    {
        if (!HasFocus)
        {
            return;
        }

        while (HasFocus && TextEntry.TryTake(out var typed))
        {
            if (typed.Text.Length > 0)
            {
                Insert(typed.Text);
            }
            else
            {
                Press(typed);
            }
        }

        Show();
    }

    private void Press(Typed pressed)
    {
        var (key, command, marks) = (pressed.Key, pressed.WithControl, pressed.WithShift);
        switch (key)
        {
            case Key.A when command:
                SelectAll();
                break;
            case Key.V when command:
                Insert(Device.Clipboard);
                break;
            case Key.C or Key.X when command:
                if (cursor != selected && !Hidden)
                {
                    Device.Clipboard = text[Math.Min(cursor, selected)..Math.Max(cursor, selected)];
                }

                if (key == Key.X)
                {
                    Delete(0);
                }

                break;
            case Key.Backspace:
                Delete(-1);
                break;
            case Key.Delete:
                Delete(1);
                break;
            case Key.Left or Key.Right:
                Go(Step(cursor, key == Key.Left ? -1 : 1), marks);
                break;
            case Key.Up or Key.Down when SeveralLines && Label.Alive():
                var line = new Vector2(0, Label.PrintedFontSize * (key == Key.Up ? 1.25f : -1.25f));
                Go(Math.Clamp(Label.IndexAt(Label.CursorAt(cursor) + line), 0, text.Length), marks);
                break;
            case Key.Home or Key.Up:
                Go(0, marks);
                break;
            case Key.End or Key.Down:
                Go(text.Length, marks);
                break;
            case Key.Enter when SeveralLines && marks:
                Insert("\n");
                break;
            case Key.Enter:
                Submitted.Run(Object);
                break;
            case Key.Tab:
                Neighbour(marks ? -1 : 1)?.SelectAll();
                break;
            case Key.Escape:
                HasFocus = false;
                break;
        }
    }

    /// <summary>The next field of the same panel, round and round. Those of other windows are none of its business.</summary>
    private InputField? Neighbour(int direction)
    {
        var fields = Object.GetInAncestors<Panel>()?.Object.GetAllInTree<InputField>() ?? [];
        return fields.Count == 0 ? null : fields[(fields.IndexOf(this) + direction + fields.Count) % fields.Count];
    }

    private void Go(int place, bool marks)
    {
        cursor = place;
        if (!marks)
        {
            selected = place;
        }
    }

    private void Delete(int direction)
    {
        var other = cursor != selected ? selected : Step(cursor, direction);
        if (other == cursor)
        {
            return;
        }

        var (from, to) = (Math.Min(cursor, other), Math.Max(cursor, other));
        text = text.Remove(from, to - from);
        cursor = selected = from;
        Show();
        Changed.Run(Object);
    }

    /// <summary>The place before the next whole character.</summary>
    private int Step(int from, int direction)
    {
        var place = Math.Clamp(from + direction, 0, text.Length);
        return place > 0 && place < text.Length && char.IsLowSurrogate(text[place]) ? place + direction : place;
    }

    /// <summary>What of some words may stand in the field: no control characters or halves of characters, and no more than fits.</summary>
    private string Fitting(string words, int others)
    {
        var fitting = new StringBuilder();
        var count = others;

        // Pasted lines and columns stay apart where the field has one line.
        words = words.Replace("\r\n", "\n").Replace('\t', ' ');
        foreach (var rune in (SeveralLines ? words : words.Replace('\n', ' ')).EnumerateRunes())
        {
            if (Limit > 0 && count >= Limit)
            {
                break;
            }

            if (rune == Rune.ReplacementChar || Rune.IsControl(rune) && (rune.Value != '\n' || !SeveralLines))
            {
                continue;
            }

            if (DigitsOnly && rune.Value is < '0' or > '9')
            {
                continue;
            }

            fitting.Append(rune.ToString());
            count++;
        }

        return fitting.ToString();
    }

    private static int CountOf(string words)
    {
        var count = 0;
        foreach (var _ in words.EnumerateRunes())
        {
            count++;
        }

        return count;
    }
}
