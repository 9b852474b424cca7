namespace Ostrel.Engine;

/// <summary>Children of any size in rows from the upper left; each column is as wide and each row as high as its largest child.</summary>
public sealed class TableLayout : Arrangement
{
    /// <summary>0 for one row.</summary>
    public int Columns = 1;

    /// <summary>Between neighbours.</summary>
    public Vector2 Gap;

    /// <summary>Rows are stacked upwards from the object, the first one lowest.</summary>
    public bool Upwards;

    /// <summary>Which point of the whole lies at the object.</summary>
    public Pivot Pivot = Pivot.TopLeft;

    /// <summary>Where in its cell a child stands.</summary>
    public Pivot InCell = Pivot.TopLeft;

    protected override void Arrange(List<SceneObject> children)
    {
        var columns = Columns > 0 ? Columns : Math.Max(1, children.Count);
        var covered = children.ConvertAll(FlatPlace.CoveredBy);
        var widths = new float[columns];
        var heights = new float[(children.Count + columns - 1) / columns];
        for (var i = 0; i < children.Count; i++)
        {
            if (covered[i].IsNothing)
            {
                covered[i] = new Area(children[i].LocalPosition.X, children[i].LocalPosition.Y, children[i].LocalPosition.X, children[i].LocalPosition.Y);
            }

            widths[i % columns] = Math.Max(widths[i % columns], covered[i].Width);
            heights[i / columns] = Math.Max(heights[i / columns], covered[i].Height);
        }

        var used = Math.Min(columns, children.Count);
        var size = new Vector2(
            widths.Take(used).Sum() + Gap.X * Math.Max(0, used - 1),
            heights.Sum() + Gap.Y * Math.Max(0, heights.Length - 1));
        var corner = new Vector2(-Pivot.Share().X, 1 - Pivot.Share().Y) * size;
        var inCell = InCell.Share();
        var top = Upwards ? corner.Y - size.Y : corner.Y;
        for (var row = 0; row < heights.Length; row++)
        {
            if (Upwards)
            {
                top += heights[row];
            }

            var left = corner.X;
            for (var column = 0; column < columns && row * columns + column < children.Count; column++)
            {
                var i = row * columns + column;
                var child = children[i];
                var place = new Vector2(
                    left + (widths[column] - covered[i].Width) * inCell.X - covered[i].Left,
                    top - (heights[row] - covered[i].Height) * (1 - inCell.Y) - covered[i].Top);
                Put(child, new Vector2(child.LocalPosition.X, child.LocalPosition.Y) + place);
                left += widths[column] + Gap.X;
            }

            top += Upwards ? Gap.Y : -heights[row] - Gap.Y;
        }
    }
}
