namespace Ostrel.Engine;

/// <summary>Takes the room of rows that aren't there, so that a list scrolls as if they were.</summary>
internal sealed class Extent : Widget
{
    internal void Cover(in Area area)
    {
        Size = new Vector2(area.Width, area.Height);
        Object.LocalPosition = new Vector3(area.Middle, 0);
    }

    protected override void Fill(Quads quads) { }
}
