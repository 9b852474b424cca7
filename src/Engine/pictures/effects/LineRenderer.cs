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

    /// <summary>Lengths of the texture that run from the first point towards the last in a second; below 0 they come back.</summary>
    public float TextureSpeed;

    public virtual void Clear() => Points.Clear();

    public override Bounds WorldBounds => Points.Count == 0
        ? new Bounds(Object.Position, default)
        : Bounds.Around(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Points));
}
