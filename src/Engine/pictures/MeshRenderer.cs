namespace Ostrel.Engine;

/// <summary>Draws a mesh.</summary>
public class MeshRenderer : Renderer
{
    public Mesh? Mesh;
    public bool CastsShadow = true;

    /// <summary>What this one's mesh and material have in common with others, so that they are drawn together.</summary>
    internal Batch? Batch { get; set; }

    /// <summary>Without a mesh, a point where the object stands.</summary>
    public override Bounds WorldBounds => Object.ToWorld(Mesh?.Bounds ?? default);

    /// <summary>A forgotten reference to one thing of a battlefield mustn't keep all of its ground in memory.</summary>
    protected internal override void OnDestroyed() => (Mesh, Batch) = (null, null);
}
