/*
 * Holds the state that InputField.Show last passed to Set, and draws it in Fill: first the
 * selection or composing line, then the cursor. A focused field calls Set each frame, so an equal
 * state returns early and Refill runs only on a change, such as a blink.
 */
namespace Ostrel.Engine;

/// <summary>The cursor of a text field, and what is selected or still being composed.</summary>
internal sealed class TextMarks : Widget
{
    private const uint SelectionColour = 0x60ff9a40;

    private (Vector2 Cursor, Vector2 Other, float Height, bool Visible, bool Composing) state;

    protected internal override float Margin => 2000;

    internal void Set(Vector2 cursor, Vector2 other, float fontSize, bool visible, bool composing)
    {
        var next = (cursor, other, fontSize, visible, composing);
        if (next == state)
        {
            return;
        }

        state = next;
        Refill();
    }

    protected override void Fill(Quads quads)
    {
        var (cursor, other, size, visible, composing) = state;
        var half = size * 0.58f;
        // One rectangle spans both ends, so they must share a line.
        if (cursor.X != other.X && cursor.Y == other.Y)
        {
            var (left, right) = (Math.Min(cursor.X, other.X), Math.Max(cursor.X, other.X));
            var area = composing ? new Area(left, cursor.Y - half, right, cursor.Y - half + 1.5f) : new Area(left, cursor.Y - half, right, cursor.Y + half);
            quads.Add(null, area, default, composing ? Tint : SelectionColour);
        }

        if (visible)
        {
            quads.Add(null, new Area(quads.Snap(cursor.X), cursor.Y - half, quads.Snap(cursor.X + 2), cursor.Y + half), default, Tint);
        }
    }
}
