namespace Ostrel.Engine;

/// <summary>A ribbon through points of the world that always shows its broad side.</summary>
public class LineRenderer : Renderer
{
    public List<Vector3> Points = new();

    /// <summary>At even steps from the first point to the last.</summary>
    public float[] Widths = [0.2f];
    public Vector4[] Colours = [Vector4.One];

    /// <summary>Units of the ribbon that one length of the texture covers; 0 stretches it over the whole.</summary>
    public float TextureLength;

    /// <summary>Changes the number of points; new ones stand at the origin.</summary>
    public int PointCount
    {
        get => Points.Count;
        set
        {
            while (Points.Count < value)
                Points.Add(default);
            Points.RemoveRange(Math.Max(0, value), Points.Count - Math.Max(0, value));
        }
    }

    public virtual void Clear() => Points.Clear();

    public override Bounds WorldBounds => Points.Count == 0
        ? new Bounds(Object.Position, default)
        : Bounds.Around(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Points));
}
