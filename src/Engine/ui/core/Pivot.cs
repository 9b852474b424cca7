namespace Ostrel.Engine;

/// <summary>Which point of a rectangle lies at its object's position.</summary>
public enum Pivot
{
    Centre, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight,
}

public static class Pivots
{
    /// <summary>From the lower left corner, 0 to 1 on both axes.</summary>
    public static Vector2 Share(this Pivot pivot) => new(
        pivot switch
        {
            Pivot.Left or Pivot.TopLeft or Pivot.BottomLeft => 0,
            Pivot.Right or Pivot.TopRight or Pivot.BottomRight => 1,
            _ => 0.5f,
        },
        pivot switch
        {
            Pivot.Bottom or Pivot.BottomLeft or Pivot.BottomRight => 0,
            Pivot.Top or Pivot.TopLeft or Pivot.TopRight => 1,
            _ => 0.5f,
        });
}
