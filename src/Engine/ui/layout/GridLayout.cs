namespace Ostrel.Engine;

/// <summary>Children in cells of one size, from the upper left.</summary>
public sealed class GridLayout : Arrangement
{
    public Vector2 Cell = new(100, 100);

    /// <summary>How many stand side by side; 0 for all. In a grid that goes down first, how many stand below each other.</summary>
    public int Columns;

    /// <summary>As many stand side by side as the object's panel has room for.</summary>
    public bool FillsPanel;

    /// <summary>A few children stand as they would among many, instead of in the middle.</summary>
    public bool KeepsPlaces;

    /// <summary>Fills columns instead of rows.</summary>
    public bool DownFirst;

    /// <summary>Which point of the whole lies at the object.</summary>
    public Pivot Pivot = Pivot.TopLeft;

    /// <summary>The middle of a cell, seen from the object; the first cell's lies at the object of a grid that starts there.</summary>
    internal Vector2 PlaceOf(int index, int count)
    {
        var (most, size, pivot) = (MostOf(count), SizeOf(count), Pivot.Share());
        var start = new Vector2(-pivot.X * (size.X - Cell.X), (1 - pivot.Y) * (size.Y - Cell.Y));
        var (place, line) = (index % most, index / most);
        return start + (DownFirst ? new Vector2(line, -place) : new Vector2(place, -line)) * Cell;
    }

    /// <summary>What all cells cover together.</summary>
    internal Area WholeOf(int count)
    {
        var (first, size) = (PlaceOf(0, count), SizeOf(count));
        return new Area(first.X - Cell.X / 2, first.Y + Cell.Y / 2 - size.Y, first.X - Cell.X / 2 + size.X, first.Y + Cell.Y / 2);
    }

    protected override void Arrange(List<SceneObject> children)
    {
        if (Get<RecordList>() is { Filled: true } records)
        {
            records.Place(this);
            return;
        }

        for (var i = 0; i < children.Count; i++)
        {
            Put(children[i], PlaceOf(i, children.Count));
        }
    }

    private int MostOf(int count) => FillsPanel && Get<Panel>() is { } panel ? Math.Max(1, (int)(panel.Size.X / Cell.X))
        : Columns > 0 ? Columns
        : Math.Max(1, count);

    private Vector2 SizeOf(int count)
    {
        var most = MostOf(count);
        var (along, lines) = (KeepsPlaces ? most : Math.Min(most, count), (count + most - 1) / most);
        return (DownFirst ? new Vector2(lines, along) : new Vector2(along, lines)) * Cell;
    }
}
