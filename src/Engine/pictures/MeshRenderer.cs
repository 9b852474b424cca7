namespace Ostrel.Engine;

/// <summary>Draws a mesh. Its world bounds are right at once, also while it is off.</summary>
public class MeshRenderer : Component
{
    public Mesh? Mesh;
    public Material? SharedMaterial;

    /// <summary>Without a mesh, a point where the object stands.</summary>
    public Bounds WorldBounds => (Mesh?.Bounds ?? default).ToWorld(Object);
}
