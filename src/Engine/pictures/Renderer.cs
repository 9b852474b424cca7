namespace Ostrel.Engine;

/// <summary>Something that cameras see. Its world bounds are right at once, also while it is off.</summary>
public abstract class Renderer : Component
{
    /// <summary>All that are switched on, for whoever draws them.</summary>
    internal static readonly List<Renderer> Shown = new();

    private int place;
    private Material? own;

    /// <summary>Used by others, too: a change shows on all of them.</summary>
    public Material? SharedMaterial;

    /// <summary>The renderer's own material: a copy that keeps the name, made when first asked for.</summary>
    public Material Material
    {
        get
        {
            if (own == null || own != SharedMaterial)
            {
                SharedMaterial = own = SharedMaterial?.Copy() ?? new Material();
            }

            return own;
        }
        set => SharedMaterial = own = value;
    }

    public abstract Bounds WorldBounds { get; }

    protected internal override void OnEnabled()
    {
        place = Shown.Count;
        Shown.Add(this);
    }

    protected internal override void OnDisabled()
    {
        var last = Shown[^1];
        Shown[place] = last;
        last.place = place;
        Shown.RemoveAt(Shown.Count - 1);
    }
}
