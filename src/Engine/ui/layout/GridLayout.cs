namespace Ostrel.Engine;

/// <summary>Children in cells of one size, from the upper left.</summary>
public sealed class GridLayout : Arrangement
{
    public Vector2 Cell = new(100, 100);

    /// <summary>How many stand side by side; 0 for all. In a grid that goes down first, how many stand below each other.</summary>
    public int Columns;

    /// <summary>As many stand side by side as the object's panel has room for.</summary>
    public bool FillsPanel;

    /// <summary>Fills columns instead of rows.</summary>
    public bool DownFirst;

    /// <summary>Which point of the whole lies at the object.</summary>
    public Pivot Pivot = Pivot.TopLeft;

    protected override void Arrange(List<SceneObject> children)
    {
        var most = FillsPanel && Get<Panel>() is { } panel ? Math.Max(1, (int)(panel.Size.X / Cell.X))
            : Columns > 0 ? Columns
            : Math.Max(1, children.Count);
        var (along, lines) = (Math.Min(most, children.Count), (children.Count + most - 1) / most);
        var size = (DownFirst ? new Vector2(lines, along) : new Vector2(along, lines)) * Cell;
        var pivot = Pivot.Share();

        // The first cell's middle lies at the object of a grid that starts there.
        var start = new Vector2(-pivot.X * (size.X - Cell.X), (1 - pivot.Y) * (size.Y - Cell.Y));
        for (var i = 0; i < children.Count; i++)
        {
            var (place, line) = (i % most, i / most);
            var (column, row) = DownFirst ? (line, place) : (place, line);
            Put(children[i], start + new Vector2(column, -row) * Cell);
        }
    }
}
